using BrindleCove.ContentTools.Sounds.Instruments;
using BrindleCove.ContentTools.Sounds.Music;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds;

/// <summary>One line of an effect: an instrument or material with its place in time, pitch and loudness.</summary>
/// <param name="Pitches">In hertz. Each variant takes the next.</param>
/// <param name="EndPitches">Where it glides to, if it does.</param>
public sealed record Layer(string Instrument, double[] Pitches, double[] EndPitches)
{
    public double At { get; init; }
    public double Length { get; init; }
    public double Rise { get; init; }
    public double Gain { get; init; }
    public double Pan { get; init; }
    public int Times { get; init; }
    public double Every { get; init; }
    public double Step { get; init; }
    public double Vary { get; init; }
}

/// <summary>A short sound of the game, as its text source describes it.</summary>
public sealed class Effect
{
    /// <summary>What an effect gets whose text has no "loudness": its loudest 0.4 seconds, in LUFS.</summary>
    private const double LoudnessIfLeftOut = -20;

    /// <summary>How far to either side things lie that are all around.</summary>
    private const double Apart = 0.65;

    private readonly List<Layer> _layers = [];
    private Room _room = Room.Small;
    private double _roomGain = 0.12;
    private double _loudness = LoudnessIfLeftOut;

    public int Variants { get; private set; } = 1;

    public static Effect Read(string path)
    {
        var effect = new Effect();
        foreach (var line in SourceLine.Read(path))
        {
            line.Explain(() => effect.Take(line));
        }

        if (effect._layers.Count == 0)
        {
            throw new FormatException("nothing sounds; add a line that begins with an instrument");
        }

        return effect;
    }

    /// <summary>Renders one variant; the same number always gives the same sound.</summary>
    public Stereo Render(int variant, int seed)
    {
        var chance = new Random(seed * 31 + variant);
        var seconds = _layers.Max(layer => layer.At + layer.Times * layer.Every + layer.Length) + 2.5;
        var dry = new Stereo((int)(seconds * Tone.SampleRate), false);
        foreach (var layer in _layers)
        {
            for (var time = 0; time < layer.Times; time++)
            {
                AddStroke(dry, layer, variant, time, chance);
            }
        }

        dry.Add(_room.Answer(dry), _roomGain);
        dry.Scale(1 / Math.Max(1e-6, dry.Peak()));
        var mix = dry.Trimmed();
        mix.Scale(Stereo.Decibels(_loudness - Loudness.Of(mix).LoudestMoment));
        return mix;
    }

    private static void AddStroke(Stereo dry, Layer layer, int variant, int time, Random chance)
    {
        double Around(double range) => (chance.NextDouble() * 2 - 1) * range;
        var loose = layer.Vary > 0 ? 1 : 0;
        var shift = Math.Pow(2, (layer.Step * time + Around(layer.Vary)) / 12);
        var tone = new Tone(Of(layer.Pitches, variant) * shift, layer.Length * (1 + Around(0.1) * loose), chance)
        {
            EndHertz = layer.EndPitches.Length == 0 ? 0 : Of(layer.EndPitches, variant) * shift,
            Rise = layer.Rise,
        };
        var second = layer.At + time * layer.Every * (1 + Around(0.12) * loose);
        var gain = Stereo.Decibels(layer.Gain + Around(1.5) * loose);
        if (!Orchestra.IsAllAround(layer.Instrument))
        {
            Add(layer.Pan + Around(0.15));
            return;
        }

        // Left and right hear different leaves, drops and stones.
        gain *= Math.Sqrt(0.5);
        Add(layer.Pan - Apart);
        Add(layer.Pan + Apart);

        void Add(double pan) =>
            dry.Add(Damped(Orchestra.Play(layer.Instrument, tone), layer.Length), second, gain, Math.Clamp(pan, -1, 1));
    }

    /// <summary>
    /// A hand on what would ring on: it fades from two thirds of the length on, and ends a third after it. What is over sooner fades from
    /// its middle on.
    /// </summary>
    private static float[] Damped(float[] sound, double length)
    {
        var end = Math.Min(sound.Length, (int)(length * 1.3 * Tone.SampleRate));
        for (var i = end / 2; i < end; i++)
        {
            sound[i] *= (float)Math.Pow(Math.Cos(Math.PI / 2 * (i - end / 2) / (end - end / 2)), 2);
        }

        return sound[..end];
    }

    private static double Of(double[] values, int variant) => values[variant % values.Length];

    private void Take(SourceLine line)
    {
        switch (line.First)
        {
            case "variants": Variants = (int)SourceLine.ToNumber(line.Word(1)); break;
            case "loudness": _loudness = SourceLine.ToNumber(line.Word(1)); break;
            case "room":
                _room = Room.Named(line.Word(1));
                _roomGain = SourceLine.ToNumber(line.Word(2));
                break;
            default: _layers.Add(ReadLayer(line)); break;
        }
    }

    private static Layer ReadLayer(SourceLine line)
    {
        if (!Orchestra.Has(line.First))
        {
            throw new FormatException($"\"{line.First}\" is neither a setting nor an instrument");
        }

        var values = line.Pairs(1, "at", "pitch", "to", "length", "rise", "gain", "pan", "times", "every", "step", "vary");
        double Value(string name, double otherwise) =>
            values.TryGetValue(name, out var text) ? SourceLine.ToNumber(text) : otherwise;
        double[] Pitches(string text) => [.. text.Split('/').Select(Pitch.ToHertz)];
        return new(line.First, Pitches(values.GetValueOrDefault("pitch", "440")), values.TryGetValue("to", out var to) ? Pitches(to) : [])
        {
            At = Value("at", 0),
            Length = Value("length", 0.7),
            Rise = Value("rise", 0),
            Gain = Value("gain", 0),
            Pan = Value("pan", 0),
            Times = (int)Value("times", 1),
            Every = Value("every", 0.1),
            Step = Value("step", 0),
            Vary = Value("vary", 0),
        };
    }
}
