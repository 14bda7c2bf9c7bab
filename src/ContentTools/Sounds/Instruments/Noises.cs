using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <summary>Sounds without a clear pitch. That of the tone says how dark or bright they are, but for tambourine and shaker.</summary>
public static class Noises
{
    /// <summary>Beads need that long to reach the other side. Longer, and the player would seem late.</summary>
    private const double Slide = 0.012;

    /// <summary>Air that moves past, a page that turns.</summary>
    public static float[] Sweep(Tone tone, double narrow) => Coloured(
        tone, narrow, Math.Max(tone.Hertz, tone.EndHertz) * 2.5, tone.Noise,
        (noise, second) => noise * tone.Swell(second, tone.Seconds * 0.3));

    /// <summary>A brush that is flicked over a skin: on the beat, and gone before the next one.</summary>
    public static float[] Brush(Tone tone) =>
        Sweep(tone with { Seconds = Math.Min(tone.Seconds, 0.24), Rise = 0.012 }, 0.6);

    /// <summary>Small jingles on a ring.</summary>
    public static float[] Tambourine(Tone tone)
    {
        var sound = Tone.Silence(0.22);
        var jingles = new[] { 5900, 7400, 9100, 11300 }.Select(hertz => new Filter(hertz * tone.Between(0.98, 1.02), 14)).ToArray();
        for (var i = 0; i < sound.Length; i++)
        {
            var second = i / (double)Tone.SampleRate;
            var noise = tone.Noise();
            sound[i] = (float)(jingles.Sum(jingle => jingle.Band(noise)) * Math.Min(1, second / 0.002) * Math.Exp(-second * 32));
        }
        return sound;
    }

    /// <summary>Beads in a gourd: they slide, then land together.</summary>
    public static float[] Shaker(Tone tone)
    {
        var sound = Tone.Silence(0.13);
        var colour = new Filter(6400 * tone.Between(0.93, 1.07), 1.1);
        var soften = new Filter(10000, 0.6);
        for (var i = 0; i < sound.Length; i++)
        {
            var second = i / (double)Tone.SampleRate;
            var slide = 0.25 * Math.Min(1, second / Slide) * Math.Exp(-second * 25);
            var land = second < Slide ? 0 : Math.Min(1, (second - Slide) / 0.004) * Math.Exp(-(second - Slide) * 60);
            sound[i] = (float)(soften.Low(colour.Band(tone.Noise())) * (slide + land));
        }
        return sound;
    }

    /// <summary>Sailcloth or a shirt on the line: dull noise that flutters.</summary>
    public static float[] Cloth(Tone tone)
    {
        var flutter = tone.Between(13, 19);
        return Coloured(tone, 0.7, Math.Max(tone.Hertz, tone.EndHertz) * 2.2, tone.Noise, (noise, second) =>
        {
            var fold = 0.55 + 0.45 * Math.Sin(2 * Math.PI * flutter * second * (1 - 0.3 * second / tone.Seconds));
            return noise * fold * tone.Swell(second, 0.03);
        });
    }

    /// <summary>Many tiny ticks: leaves that rustle when they are dense, gravel when they are few.</summary>
    public static float[] Crackle(Tone tone, double ticksPerSecond, double narrow)
    {
        var tick = 0.0;
        var fade = Math.Exp(-1 / (0.0035 * Tone.SampleRate));
        return Coloured(tone, narrow, tone.Hertz * 2, Tick, (noise, second) => noise * tone.Swell(second));

        double Tick()
        {
            if (tone.Chance.NextDouble() < ticksPerSecond / Tone.SampleRate)
            {
                tick += Math.Pow(tone.Chance.NextDouble(), 2);
            }

            tick *= fade;
            return tone.Noise() * tick;
        }
    }

    /// <summary>Bubbles: each sings a short rising note. A little splash lies below them.</summary>
    public static float[] Water(Tone tone)
    {
        var sound = Tone.Silence(tone.Seconds);
        var splash = new Filter(tone.Hertz * 1.3, 0.6);
        for (var i = 0; i < sound.Length; i++)
        {
            sound[i] = (float)(0.10 * splash.Band(tone.Noise()) * tone.Swell(i / (double)Tone.SampleRate, 0.02));
        }

        for (var second = 0.0; second < tone.Seconds * 0.75; second += tone.Between(0.008, 0.045))
        {
            AddBubble(sound, tone, second);
        }

        return sound;
    }

    /// <summary>Noise around the pitch of the tone, wherever that moves.</summary>
    /// <param name="softHertz">What lies above is dulled.</param>
    /// <param name="noise">Called once for each sample.</param>
    /// <param name="shape">Makes a sample as loud as it is to be at that second.</param>
    private static float[] Coloured(Tone tone, double narrow, double softHertz, Func<double> noise, Func<double, double, double> shape)
    {
        var sound = Tone.Silence(tone.Seconds);
        var colour = new Filter(tone.Hertz, narrow);
        var soften = new Filter(softHertz, 0.6);
        for (var i = 0; i < sound.Length; i++)
        {
            var second = i / (double)Tone.SampleRate;
            if (i % 32 == 0)
            {
                colour.Tune(tone.HertzAt(second), narrow);
            }

            sound[i] = (float)shape(soften.Low(colour.Band(noise())), second);
        }
        return sound;
    }

    private static void AddBubble(float[] sound, Tone tone, double start)
    {
        var hertz = tone.HertzAt(start) * Math.Pow(2, tone.Between(-0.8, 0.9));
        var length = tone.Between(0.03, 0.08);
        var level = tone.Between(0.15, 1) * tone.Swell(start, 0.02);
        var from = (int)(start * Tone.SampleRate);
        var phase = 0.0;
        for (var i = 0; i < length * Tone.SampleRate && from + i < sound.Length; i++)
        {
            var part = i / (length * Tone.SampleRate);
            phase += 2 * Math.PI * hertz * (1 + 0.5 * part) / Tone.SampleRate;
            sound[from + i] += (float)(level * Math.Sin(phase) * Math.Min(1, part * 10) * Math.Pow(1 - part, 2));
        }
    }
}
