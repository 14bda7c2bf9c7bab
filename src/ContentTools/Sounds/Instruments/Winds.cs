using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <param name="Overtones">Strength of the first, second, third... overtone.</param>
public sealed record WindKind(double[] Overtones, double Breath, double Attack, double VibratoCents);

/// <summary>Things that are blown, by mouth or by bellows.</summary>
public static class Winds
{
    public static readonly WindKind Flute = new([1, 0.42, 0.24, 0.10, 0.06, 0.03], 0.18, 0.05, 11);
    public static readonly WindKind Whistle = new([1, 0.12, 0.05], 0.06, 0.045, 12);

    /// <summary>
    /// A pipe that is closed at one end: every second overtone is missing, which makes it sound hollow and a little curious.
    /// </summary>
    public static readonly WindKind Clarinet = new([1, 0.03, 0.44, 0.03, 0.2, 0.03, 0.09], 0.06, 0.045, 5);

    /// <summary>How much weaker than the first each overtone of a reed is.</summary>
    private static readonly double[] ReedSoftness = [.. Enumerable.Range(1, 7).Select(n => Math.Pow(n, 1.25))];

    private const double Release = 0.14;
    private const double BellowsRelease = 0.5;

    public static float[] Blow(Tone tone, WindKind kind)
    {
        var sound = Tone.Silence(tone.Seconds + Release);
        var breath = new Filter(tone.Hertz, 3);
        var lips = new Filter(4500, 0.5);
        var unsteady = new Filter(5, 0.5);
        double phase = 0, vibratoHertz = tone.Between(4.4, 5.3), vibrato = 0, force = 0, turn = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var second = i / (double)Tone.SampleRate;
            var noise = tone.Noise();
            var shaky = 500 * unsteady.Low(noise);
            if (i % 32 == 0)
            {
                // The player leans into a long note: vibrato comes late, and the note begins a shade flat.
                vibrato = Math.Clamp((second - 0.25) * 2, 0, 1) * Math.Sin(2 * Math.PI * vibratoHertz * second);
                var cents = kind.VibratoCents * vibrato - 18 * Math.Exp(-second * 40) + shaky;
                turn = 2 * Math.PI * tone.HertzAt(second) * Math.Pow(2, cents / 1200) / Tone.SampleRate;
                // More breath brings more overtones, and they speak a little after the note itself.
                force = tone.Force * (1 + 0.3 * vibrato) * (1 - 0.5 * Math.Exp(-second * 18));
            }

            phase += turn;
            var air = (breath.Band(noise) + 0.25 * lips.Band(noise)) * kind.Breath * (1 + 3 * Math.Exp(-second * 30));
            sound[i] =
                (float)((Overtones(phase, kind.Overtones, force) + air) * (1 + 0.1 * vibrato) * Breathing(tone, second, kind.Attack));
        }
        return sound;
    }

    /// <summary>A small accordion: two reeds a hair apart, quiet and dark enough to lie under a tune.</summary>
    public static float[] Accordion(Tone tone)
    {
        var sound = Tone.Silence(tone.Seconds + BellowsRelease);
        var box = new Filter(1500, 0.6);
        double first = tone.Chance.NextDouble(), second = first + 0.1;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = i / (double)Tone.SampleRate;
            var hertz = tone.HertzAt(time) / Tone.SampleRate;
            first += hertz * 1.0014;
            second += hertz * 0.9986;
            var bellows = Math.Pow(Math.Min(1, time / tone.RiseOr(0.35)), 2) * tone.Ending(time, BellowsRelease);
            sound[i] = (float)(box.Low(Reed(first) + Reed(second)) * bellows);
        }
        return sound;
    }

    private static double Reed(double turns)
    {
        var sum = 0.0;
        for (var n = 1; n <= ReedSoftness.Length; n++)
        {
            sum += Math.Sin(2 * Math.PI * turns * n) / ReedSoftness[n - 1];
        }

        return sum;
    }

    private static double Overtones(double phase, double[] levels, double force)
    {
        // Each overtone's sine follows from the two before it.
        double sum = 0, before = 0, now = Math.Sin(phase);
        var twice = 2 * Math.Cos(phase);
        for (var n = 0; n < levels.Length; n++)
        {
            sum += now * levels[n] * (n == 0 ? 1 : 0.3 + force);
            (now, before) = (twice * now - before, now);
        }

        return sum;
    }

    private static double Breathing(Tone tone, double second, double attack)
    {
        var settle = 0.82 + 0.18 * Math.Exp(-second * 2.5);
        return Tone.Rising(second / tone.RiseOr(attack)) * settle * tone.Ending(second, Release);
    }
}
