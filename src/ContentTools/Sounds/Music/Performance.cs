using BrindleCove.ContentTools.Sounds.Instruments;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Music;

/// <summary>Plays a score: swing, small human freedoms, the place of each player, the room around them.</summary>
public static class Performance
{
    private const double TailSeconds = 3;
    private const double LooseSeconds = 0.007;

    public static Stereo Render(Tune tune, Score score)
    {
        var seconds = score.Beats * 60 / tune.Tempo + (tune.IsLoop ? 0 : TailSeconds);
        var length = (int)Math.Round(seconds * Tone.SampleRate);
        var dry = new Stereo(length, tune.IsLoop);
        var toRoom = new Stereo(length, tune.IsLoop);
        foreach (var player in score.Notes.Select((note, index) => (note, index)).GroupBy(entry => entry.note.Part))
        {
            var gain = Stereo.Decibels(player.Key.Gain);
            var played = player.AsParallel().AsOrdered().Select(entry => Play(tune, entry.note, entry.index));
            foreach (var (second, sound) in played)
            {
                dry.Add(sound, second, gain, player.Key.Pan);
                toRoom.Add(sound, second, gain * player.Key.Room, player.Key.Pan * 0.5);
            }
        }
        dry.Add(Room.Named(tune.Room).Answer(toRoom), 1);
        Daylight.Apply(dry);
        var mix = tune.IsLoop ? dry : dry.Trimmed(0.0003);
        mix.Scale(Stereo.Decibels(tune.Loudness - Loudness.Of(mix).Integrated));
        return mix;
    }

    private static (double Second, float[] Sound) Play(Tune tune, Note note, int index)
    {
        var chance = new Random(tune.Seed * 10_007 + index);
        double Around(double range) => (chance.NextDouble() + chance.NextDouble() - 1) * range;
        var beat = note.Beat + (Math.Abs(note.Beat % 1 - 0.5) < 0.01 ? tune.Swing / 2 : 0);
        var second = beat * 60 / tune.Tempo + note.Late + (note.Beat > 0 ? Around(LooseSeconds) : 0);
        var tone = new Tone(Pitch.Hertz(note.Pitch), note.Beats * 0.96 * 60 / tune.Tempo, chance)
        {
            Force = Math.Clamp(note.Force + Around(0.06), 0.1, 1),
        };
        return (second, Orchestra.Play(note.Part.Instrument, tone));
    }
}
