using BrindleCove.ContentTools.Sounds.Instruments;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Music;

/// <summary>Plays a score: swing, small human freedoms, the place of each player, the room around them.</summary>
public static class Performance
{
    private const double TailSeconds = 3;

    /// <summary>So many notes are played at once: all together would fill half a gigabyte.</summary>
    private const int Handful = 64;

    private const double LooseSeconds = 0.009;

    /// <summary>The whole group leans forward and back by that much, once in eight bars.</summary>
    private const double BreathSeconds = 0.03;

    /// <summary>Low notes of an instrument come from a little further left, as from where its player sits.</summary>
    private const double PanPerSemitone = 0.014;

    public static Stereo Render(Tune tune, Score score)
    {
        var seconds = score.Beats * 60 / tune.Tempo + (tune.IsLoop ? 0 : TailSeconds);
        var length = (int)Math.Round(seconds * Tone.SampleRate);
        var dry = new Stereo(length, tune.IsLoop);
        var toRoom = new Stereo(length, tune.IsLoop);
        var middles = score.Notes.GroupBy(note => note.Part).ToDictionary(notes => notes.Key, notes => notes.Average(note => note.Pitch));
        foreach (var handful in score.Notes.Select((note, index) => (note, index)).Chunk(Handful))
        {
            var played = new (double Second, float[] Sound)[handful.Length];
            Parallel.For(0, handful.Length, i => played[i] = Play(tune, handful[i].note, handful[i].index));
            foreach (var ((note, _), (second, sound)) in handful.Zip(played))
            {
                var pan = Math.Clamp(note.Part.Pan + (note.Pitch - middles[note.Part]) * PanPerSemitone, -1, 1);
                var gain = Stereo.Decibels(note.Part.Gain);
                dry.Add(sound, second, gain, pan);
                toRoom.Add(sound, second, gain * note.Part.Room, pan * 0.5);
            }
        }

        dry.Add(tune.Room.Answer(toRoom), 1);
        Daylight.Apply(dry);
        var mix = tune.IsLoop ? dry : dry.Trimmed(0.0003);
        mix.Scale(Stereo.Decibels(tune.Loudness - Loudness.Of(mix).Integrated));
        return mix;
    }

    private static (double Second, float[] Sound) Play(Tune tune, Note note, int index)
    {
        var chance = new Random(tune.Seed * 10_007 + index);
        var tone = new Tone(Pitch.Hertz(note.Pitch), note.Beats * 0.96 * 60 / tune.Tempo, chance)
        {
            Force = Math.Clamp(note.Force + Around(chance, 0.1), 0.1, 1),
        };
        return (SecondOf(tune, note), Orchestra.Play(note.Part.Instrument, tone));
    }

    /// <summary>Notes that one player plays together are early or late together.</summary>
    private static double SecondOf(Tune tune, Note note)
    {
        var player = tune.Parts.IndexOf(note.Part);
        var loose = note.Beat > 0 ? Around(new Random(tune.Seed + (int)(note.Beat * 48) * 64 + player), LooseSeconds) : 0;
        var breath = BreathSeconds * Math.Sin(2 * Math.PI * note.Beat / (8 * tune.Beats));
        var beat = note.Beat + (Math.Abs(note.Beat % 1 - 0.5) < 0.01 ? tune.Swing / 2 : 0);
        return beat * 60 / tune.Tempo + note.Late + loose + breath;
    }

    private static double Around(Random chance, double range) => (chance.NextDouble() + chance.NextDouble() - 1) * range;
}
