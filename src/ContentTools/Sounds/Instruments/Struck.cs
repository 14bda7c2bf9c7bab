using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <param name="Ratio">Pitch against the tone's own.</param>
/// <param name="Seconds">Time in which it fades by 60 dB, at A4.</param>
public readonly record struct Partial(double Ratio, double Level, double Seconds);

/// <param name="Knock">The noise of the mallet or hand: strength, pitch and seconds.</param>
/// <param name="Sinks">Semitones by which a skin's pitch falls just after the stroke.</param>
/// <param name="FollowsLength">An effect's length shortens it; a bar of an instrument rings as it likes.</param>
public sealed record StruckKind(
    Partial[] Partials, (double Level, double Hertz, double Seconds) Knock, double Sinks = 0, bool FollowsLength = false);

/// <summary>Things that are struck: each rings with a few pitches of its own, which fade at their own speed.</summary>
public static class Struck
{
    public static readonly StruckKind Marimba = new(
        [new(1, 1, 1.1), new(3.93, 0.24, 0.2), new(9.2, 0.08, 0.07)], (0.22, 1500, 0.018));
    public static readonly StruckKind Kalimba = new(
        [new(1, 1, 1.5), new(2, 0.12, 0.8), new(3.01, 0.05, 0.5), new(5.42, 0.15, 0.28), new(7.9, 0.06, 0.12)], (0.14, 2600, 0.012));
    public static readonly StruckKind Glockenspiel = new(
        [new(1, 1, 2.6), new(2.76, 0.22, 0.8), new(5.4, 0.07, 0.25)], (0.06, 4000, 0.008));
    public static readonly StruckKind Wood = new(
        [new(1, 1, 0.10), new(2.57, 0.5, 0.06), new(4.63, 0.22, 0.035)], (0.5, 1100, 0.025), 0.6, true);
    public static readonly StruckKind Stone = new(
        [new(1, 1, 0.07), new(1.52, 0.7, 0.06), new(2.36, 0.45, 0.045), new(3.71, 0.25, 0.03)], (0.8, 1900, 0.03), 0.2, true);
    public static readonly StruckKind Coin = new(
        [new(1, 1, 0.30), new(1.49, 0.45, 0.22), new(2.31, 0.2, 0.12), new(3.2, 0.06, 0.06)], (0.05, 3000, 0.006), 0, true);
    public static readonly StruckKind HandDrum = new(
        [new(1, 1, 0.38), new(1.59, 0.4, 0.16), new(2.14, 0.22, 0.10), new(2.65, 0.1, 0.07)], (0.25, 700, 0.03), 2.5);

    private const double ReferenceHertz = 440;

    public static float[] Strike(Tone tone, StruckKind kind)
    {
        // Longer bars ring longer, so low notes fade more slowly.
        var slower = kind.FollowsLength
            ? tone.Seconds / kind.Partials[0].Seconds
            : Math.Clamp(Math.Sqrt(ReferenceHertz / tone.Hertz), 0.4, 1.6);
        var sound = Tone.Silence(kind.Partials[0].Seconds * slower);
        foreach (var partial in kind.Partials)
        {
            AddPartial(sound, tone, kind, partial, slower);
        }

        AddKnock(sound, tone, kind);
        FadeEnd(sound);
        return sound;
    }

    private static void AddPartial(float[] sound, Tone tone, StruckKind kind, Partial partial, double slower)
    {
        var phase = 0.0;
        var hard = partial.Ratio > 1 ? 0.4 + 0.9 * tone.Force : 1;
        var fade = Math.Exp(-6.9 / (partial.Seconds * slower * Tone.SampleRate));
        var level = partial.Level * hard * tone.Between(0.9, 1.1);
        for (var i = 0; i < sound.Length; i++)
        {
            var second = i / (double)Tone.SampleRate;
            var hertz = tone.HertzAt(second) * partial.Ratio;
            if (kind.Sinks > 0)
            {
                hertz *= Math.Pow(2, kind.Sinks / 12 * Math.Exp(-second * 60));
            }

            if (hertz > 16000)
            {
                return;
            }

            phase += 2 * Math.PI * hertz / Tone.SampleRate;
            sound[i] += (float)(level * Math.Sin(phase) * Math.Min(1, i / 60.0));
            level *= fade;
        }
    }

    private static void AddKnock(float[] sound, Tone tone, StruckKind kind)
    {
        var colour = new Filter(kind.Knock.Hertz, 0.8);
        var fade = Math.Exp(-6.9 / (kind.Knock.Seconds * 2 * Tone.SampleRate));
        var level = 4 * kind.Knock.Level * (0.5 + tone.Force);
        for (var i = 0; i < sound.Length && level > 1e-5; i++, level *= fade)
        {
            sound[i] += (float)(colour.Band(tone.Noise()) * level * Math.Min(1, i / 40.0));
        }
    }

    private static void FadeEnd(float[] sound)
    {
        var fade = Math.Min(sound.Length, Tone.SampleRate / 100);
        for (var i = 0; i < fade; i++)
        {
            sound[sound.Length - 1 - i] *= i / (float)fade;
        }
    }
}
