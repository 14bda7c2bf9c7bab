namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>One sound to be made: a note of a tune or a stroke of an effect.</summary>
public sealed record Tone(double Hertz, double Seconds, Random Chance)
{
    public const int SampleRate = 44100;

    /// <summary>Raised to minus this, e is 60 decibels below 1.</summary>
    private const double SixtyDecibels = 6.9;

    /// <summary>How hard it is struck, plucked or blown, 0 to 1. Harder is louder and brighter.</summary>
    public double Force { get; init; } = 0.7;

    /// <summary>The pitch at the end of the sound; 0 = it stays.</summary>
    public double EndHertz { get; init; }

    /// <summary>Seconds until full loudness, for sounds that swell; 0 = the instrument's own way.</summary>
    public double Rise { get; init; }

    public double HertzAt(double second) =>
        EndHertz <= 0 ? Hertz : Hertz * Math.Pow(EndHertz / Hertz, Math.Min(1, second / Seconds));

    public double Noise() => Chance.NextDouble() * 2 - 1;

    public double Between(double low, double high) => low + Chance.NextDouble() * (high - low);

    /// <summary>What a sound is multiplied by from one sample to the next if it fades by 60 dB in so many seconds.</summary>
    public static double Fading(double seconds) => Math.Exp(-SixtyDecibels / (seconds * SampleRate));

    public static float[] Silence(double seconds) => new float[(int)(seconds * SampleRate) + 1];

    /// <summary>From silence to full loudness without a corner, while the part goes from 0 to 1. Above 1 it stays there.</summary>
    public static double Rising(double part) => part >= 1 ? 1 : Math.Pow(Math.Sin(Math.PI / 2 * part), 2);

    /// <summary>Seconds until full loudness, for an instrument that usually takes so many.</summary>
    public double RiseOr(double usual) => Rise > 0 ? Rise : usual;

    /// <summary>Full loudness for the length of the tone, then softly down to silence within the release.</summary>
    public double Ending(double second, double release) => Math.Pow(Math.Clamp((Seconds + release - second) / release, 0, 1), 2);

    /// <summary>Rises gently, then fades by 60 dB until the end.</summary>
    public double Swell(double second, double defaultRise = 0.005)
    {
        var rise = RiseOr(defaultRise);
        if (second < rise)
        {
            return Rising(second / rise);
        }

        var rest = Math.Max(0.001, Seconds - rise);
        return Math.Exp(-SixtyDecibels * (second - rise) / rest);
    }
}
