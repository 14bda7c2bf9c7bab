using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <param name="PluckedAt">Where the finger pulls, as a part of the string; the middle sounds roundest.</param>
/// <param name="Rings">Seconds until an open string has faded by 60 dB.</param>
/// <param name="Sparkles">The same for its high overtones (3 kHz).</param>
/// <param name="Finger">How soft the finger is: overtones above this are missing from the start.</param>
/// <param name="Body">Resonances of the wood: hertz and strength.</param>
/// <param name="Damped">Seconds in which the string is silenced after its note; 0 = it rings on.</param>
public sealed record StringKind(
    double PluckedAt, double Rings, double Sparkles, double Finger, (double Hertz, double Gain)[] Body, double Damped);

/// <summary>
/// Plucked strings after Karplus and Strong: a wave runs round a delay line as long as one period
/// and loses a little of its edge with every turn.
/// </summary>
public static class Strings
{
    public static readonly StringKind Ukulele = new(0.23, 1.7, 0.45, 5000, [(265, 0.9), (430, 0.7), (980, 0.4)], 0.09);
    public static readonly StringKind Harp = new(0.36, 3.2, 0.9, 3400, [(190, 0.5), (360, 0.4)], 0);
    public static readonly StringKind Guitar = new(0.28, 2.8, 0.7, 4600, [(104, 0.9), (208, 1.1), (395, 0.6), (1250, 0.3)], 0.12);
    public static readonly StringKind UprightBass = new(0.25, 2.4, 0.16, 1900, [(62, 0.9), (104, 0.8), (205, 0.5), (800, 0.5)], 0.12);

    private const double SparkleHertz = 3000;
    private const int PushSamples = Tone.SampleRate / 250;

    public static float[] Pluck(Tone tone, StringKind kind)
    {
        var rings = kind.Rings * Math.Clamp(Math.Sqrt(330 / tone.Hertz), 0.5, 1.6);
        var sound = Tone.Silence(kind.Damped > 0 ? Math.Min(rings, tone.Seconds + kind.Damped) : rings);
        // A string swings up and down, but also to and fro, a hair slower: so a held note blooms.
        Swing(sound, tone, kind, tone.Hertz, rings, 1);
        Swing(sound, tone, kind, tone.Hertz * 0.9989, rings * 0.7, 0.4);

        var body = new Resonances(kind.Body, 3.5);
        for (var i = 0; i < sound.Length; i++)
        {
            // The finger that leaves the string gives the wood a push.
            var push = i < PushSamples ? 0.8 * tone.Force * Math.Sin(Math.PI * i / PushSamples) : 0;
            var heard = sound[i] + body.Heard(sound[i] + push);
            sound[i] = (float)(heard * Hand(i, sound.Length, kind.Damped));
        }
        return sound;
    }

    private static void Swing(float[] sound, Tone tone, StringKind kind, double hertz, double rings, double level)
    {
        var period = Tone.SampleRate / hertz;
        var edge = EdgeLoss(hertz, rings, kind.Sparkles);
        var whole = (int)(period - edge - 0.2);
        var rest = period - edge - whole;
        var tuning = (1 - rest) / (1 + rest);
        var keep = Math.Pow(10, -3 / (rings * hertz));

        var line = PulledString(tone, kind, whole);
        double last = line[^1], tunedIn = last, tuned = last;
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            var wave = line[at];
            var softened = keep * ((1 - edge) * wave + edge * last);
            last = wave;
            tuned = tuning * (softened - tuned) + tunedIn;
            tunedIn = softened;
            line[at] = tuned;
            if (++at == whole)
            {
                at = 0;
            }

            sound[i] += (float)(wave * level);
        }
    }

    /// <summary>How much of its neighbour each sample takes on, so that the high overtones fade in time.</summary>
    private static double EdgeLoss(double hertz, double rings, double sparkles)
    {
        var perTurn = Math.Pow(10, -3 / (sparkles * hertz)) / Math.Pow(10, -3 / (rings * hertz));
        var loss = (1 - perTurn * perTurn) / (1 - Math.Cos(2 * Math.PI * SparkleHertz / Tone.SampleRate));
        return Math.Clamp((1 - Math.Sqrt(Math.Max(0, 1 - 2 * loss))) / 2, 0.02, 0.5);
    }

    /// <summary>The string at the moment it is let go, with a trace of the finger's skin.</summary>
    private static double[] PulledString(Tone tone, StringKind kind, int length)
    {
        var finger = new Filter(kind.Finger * (0.5 + tone.Force), 0.6);
        var pulled = new double[length];
        for (var i = 0; i < length; i++)
        {
            pulled[i] = (i < length * kind.PluckedAt ? 1 - kind.PluckedAt : -kind.PluckedAt) + 0.12 * tone.Noise();
        }
        // The wave runs in a circle: without a first round its end would not meet its beginning, and click.
        foreach (var sample in pulled)
        {
            finger.Low(sample);
        }

        var line = pulled.Select(finger.Low).ToArray();
        var middle = line.Average();
        for (var i = 0; i < length; i++)
        {
            line[i] -= middle;
        }

        return line;
    }

    private static double Hand(int sample, int length, double damped)
    {
        var left = (length - 1 - sample) / (double)Tone.SampleRate;
        var fade = Math.Max(0.03, damped);
        var start = Math.Min(1, sample / 40.0);
        return start * Tone.Rising(left / fade);
    }
}
