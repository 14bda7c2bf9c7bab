using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <param name="Mouth">Resonances of throat and beak: hertz and strength.</param>
/// <param name="Tremble">How fast and how strongly the voice shakes.</param>
/// <param name="Arch">Semitones by which the pitch rises towards the middle of the call.</param>
public sealed record VoiceKind((double Hertz, double Gain)[] Mouth, (double Hertz, double Depth) Tremble, double Arch);

/// <summary>Toy animals: a buzzing voice, shaped by the mouth.</summary>
public static class Animals
{
    public static readonly VoiceKind Hen = new([(950, 1), (1700, 0.6), (2700, 0.15)], (31, 0.25), 5);
    public static readonly VoiceKind Goat = new([(620, 1), (1150, 0.7), (2300, 0.2)], (9.5, 0.6), 2);

    public static float[] Call(Tone tone, VoiceKind kind)
    {
        var sound = Tone.Silence(tone.Seconds);
        var mouth = new Resonances(kind.Mouth.Select(place => (place.Hertz * tone.Between(0.95, 1.05), place.Gain)), 4);
        var turns = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var second = i / (double)Tone.SampleRate;
            var part = second / tone.Seconds;
            var shake = Math.Sin(2 * Math.PI * kind.Tremble.Hertz * second);
            var semitones = kind.Arch * Math.Sin(Math.PI * Math.Min(1, part)) + 0.5 * shake * kind.Tremble.Depth;
            turns += tone.HertzAt(second) * Math.Pow(2, semitones / 12) / Tone.SampleRate;
            var buzz = Buzz(turns) + 0.08 * tone.Noise();
            var opens = Math.Pow(Math.Sin(Math.PI * Math.Pow(Math.Min(1, part), 0.6)), 1.2);
            sound[i] = (float)(mouth.Heard(buzz) * opens * (1 - kind.Tremble.Depth * (0.5 + 0.5 * shake)));
        }
        return sound;
    }

    private static double Buzz(double turns)
    {
        var sum = 0.0;
        for (var n = 1; n <= 10; n++)
        {
            sum += Math.Sin(2 * Math.PI * turns * n) / n;
        }

        return sum;
    }
}
