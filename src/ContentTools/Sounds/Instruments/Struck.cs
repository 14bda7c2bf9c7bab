using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <param name="Ratio">Pitch against the tone's own.</param>
/// <param name="Seconds">Time in which it fades by 60 dB, at A4.</param>
public readonly record struct Partial(double Ratio, double Level, double Seconds);

/// <param name="Knock">The noise of the mallet or hand: strength, pitch and seconds.</param>
/// <param name="Sinks">Semitones by which a skin's pitch falls just after the stroke.</param>
/// <param name="FollowsLength">It rings as long as the effect's line says; a bar of an instrument rings as it likes.</param>
public sealed record StruckKind(
    Partial[] Partials, (double Level, double Hertz, double Seconds) Knock, double Sinks = 0, bool FollowsLength = false)
{
    /// <summary>The box or frame that every blow shakes, whatever the note. Without it a bar is only a beep.</summary>
    public (double Hertz, double Level, double Seconds)[] Box { get; init; } = [];

    /// <summary>Seconds in which felt silences it after its note; 0 = it rings on.</summary>
    public double Damped { get; init; }
}

/// <summary>Things that are struck: each rings with a few pitches of its own, which fade at their own speed.</summary>
public static class Struck
{
    public static readonly StruckKind Marimba = new(
        [new(1, 1, 1.2), new(2.01, 0.07, 0.5), new(3.96, 0.3, 0.26), new(6.1, 0.05, 0.12), new(9.4, 0.1, 0.08)], (0.22, 1500, 0.018))
    {
        Box = [(118, 0.16, 0.16), (236, 0.16, 0.11), (515, 0.08, 0.06)],
    };
    public static readonly StruckKind Kalimba = new(
        [new(1, 1, 1.6), new(2, 0.22, 1), new(3.01, 0.12, 0.7), new(4.03, 0.05, 0.4), new(5.42, 0.15, 0.3), new(7.9, 0.07, 0.14)],
        (0.14, 2600, 0.012))
    {
        Box = [(146, 0.2, 0.18), (318, 0.2, 0.12), (690, 0.07, 0.06)],
    };
    public static readonly StruckKind Glockenspiel = new(
        [new(1, 1, 2.6), new(2.76, 0.26, 0.9), new(5.4, 0.1, 0.3), new(8.9, 0.03, 0.12)], (0.06, 4000, 0.008))
    {
        Box = [(420, 0.06, 0.07)],
    };
    public static readonly StruckKind Piano = new(
        [new(1, 1, 3.6), new(2.001, 0.6, 2.8), new(3.004, 0.34, 2.1), new(4.01, 0.2, 1.6), new(5.02, 0.11, 1.2), new(6.03, 0.07, 0.9),
            new(7.05, 0.04, 0.7)],
        (0.1, 900, 0.03))
    {
        Box = [(92, 0.14, 0.14), (205, 0.1, 0.1)],
        Damped = 0.25,
    };
    public static readonly StruckKind Wood = new(
        [new(1, 1, 0.10), new(2.57, 0.5, 0.06), new(4.63, 0.22, 0.035)], (0.5, 1100, 0.025), 0.6, true);
    public static readonly StruckKind Stone = new(
        [new(1, 1, 0.07), new(1.52, 0.7, 0.06), new(2.36, 0.45, 0.045), new(3.71, 0.25, 0.03)], (0.8, 1900, 0.03), 0.2, true);
    public static readonly StruckKind Coin = new(
        [new(1, 1, 0.30), new(1.49, 0.45, 0.22), new(2.31, 0.3, 0.14), new(3.2, 0.14, 0.08), new(4.43, 0.06, 0.05)], (0.05, 3000, 0.006), 0,
        true);
    public static readonly StruckKind HandDrum = new(
        [new(1, 1, 0.38), new(1.59, 0.4, 0.16), new(2.14, 0.22, 0.10), new(2.65, 0.1, 0.07)], (0.25, 700, 0.03), 2.5);

    private const double ReferenceHertz = 440;
    private const double Silent = 1e-4;

    /// <summary>No bar is quite even: each of its pitches is two, a hair apart, which drift in and out of step.</summary>
    private const double Uneven = 1.0021;

    public static float[] Strike(Tone tone, StruckKind kind)
    {
        // Longer bars ring longer, so low notes fade more slowly.
        var slower = kind.FollowsLength
            ? tone.Seconds / kind.Partials[0].Seconds
            : Math.Clamp(Math.Sqrt(ReferenceHertz / tone.Hertz), 0.4, 1.6);
        var rings = kind.Partials[0].Seconds * slower;
        var sound = Tone.Silence(kind.Damped > 0 ? Math.Min(rings, tone.Seconds + kind.Damped) : rings);
        foreach (var partial in kind.Partials)
        {
            AddPartial(sound, tone, kind, partial, slower);
        }

        foreach (var (hertz, level, seconds) in kind.Box)
        {
            AddRing(sound, hertz * tone.Between(0.97, 1.03), level * (0.5 + tone.Force), seconds, 0);
        }

        AddKnock(sound, tone, kind);
        FadeEnd(sound, Math.Max(0.01, kind.Damped));
        return sound;
    }

    private static void AddPartial(float[] sound, Tone tone, StruckKind kind, Partial partial, double slower)
    {
        var hertz = tone.Hertz * partial.Ratio;
        if (hertz > 16000)
        {
            return;
        }

        var hard = partial.Ratio > 1 ? 0.4 + 0.9 * tone.Force : 1;
        var level = partial.Level * hard * tone.Between(0.9, 1.1);
        var seconds = partial.Seconds * slower;
        if (kind.Sinks > 0 || tone.EndHertz > 0)
        {
            AddGlide(sound, tone, kind, partial.Ratio, level, seconds);
            return;
        }

        AddRing(sound, hertz, level, seconds, 0);
        AddRing(sound, hertz * Uneven, level * 0.25, seconds, tone.Between(0, 2 * Math.PI));
    }

    /// <summary>A pitch that fades. Each sample follows from the two before it, which is quicker than asking for a sine.</summary>
    private static void AddRing(float[] sound, double hertz, double level, double seconds, double phase)
    {
        var turn = 2 * Math.PI * hertz / Tone.SampleRate;
        var fade = Tone.Fading(seconds);
        var (now, before) = (level * Math.Sin(phase), level * Math.Sin(phase - turn) / fade);
        var (more, less) = (2 * fade * Math.Cos(turn), fade * fade);
        var end = Math.Min(sound.Length, (int)(seconds * Tone.SampleRate * 1.4));
        for (var i = 0; i < end; i++)
        {
            sound[i] += (float)(now * Math.Min(1, i / 60.0));
            (now, before) = (more * now - less * before, now);
        }
    }

    private static void AddGlide(float[] sound, Tone tone, StruckKind kind, double ratio, double level, double seconds)
    {
        var phase = 0.0;
        var fade = Tone.Fading(seconds);
        for (var i = 0; i < sound.Length && level > Silent; i++, level *= fade)
        {
            var second = i / (double)Tone.SampleRate;
            var sunk = Math.Pow(2, kind.Sinks / 12 * Math.Exp(-second * 60));
            phase += 2 * Math.PI * tone.HertzAt(second) * ratio * sunk / Tone.SampleRate;
            sound[i] += (float)(level * Math.Sin(phase) * Math.Min(1, i / 60.0));
        }
    }

    private static void AddKnock(float[] sound, Tone tone, StruckKind kind)
    {
        var colour = new Filter(kind.Knock.Hertz, 0.8);
        var fade = Tone.Fading(kind.Knock.Seconds * 2);
        var level = 4 * kind.Knock.Level * (0.5 + tone.Force);
        for (var i = 0; i < sound.Length && level > 1e-5; i++, level *= fade)
        {
            sound[i] += (float)(colour.Band(tone.Noise()) * level * Math.Min(1, i / 40.0));
        }
    }

    private static void FadeEnd(float[] sound, double seconds)
    {
        var fade = Math.Min(sound.Length, (int)(seconds * Tone.SampleRate));
        for (var i = 0; i < fade; i++)
        {
            sound[sound.Length - 1 - i] *= i / (float)fade;
        }
    }
}
