using BrindleCove.ContentTools.Sounds.Instruments;

namespace BrindleCove.ContentTools.Sounds.Music;

/// <summary>Finds what an ear would find sour: notes a semitone or a minor ninth apart that sound together for a while.</summary>
public static class Clashes
{
    public static IEnumerable<string> In(Tune tune, Score score)
    {
        var notes = score.Notes.Where(note => Orchestra.IsPitched(note.Part.Instrument)).OrderBy(note => note.Beat).ToArray();
        for (var i = 0; i < notes.Length; i++)
        {
            for (var j = i + 1; j < notes.Length && notes[j].Beat < notes[i].Beat + notes[i].Beats; j++)
            {
                var together = Math.Min(notes[i].Beat + notes[i].Beats, notes[j].Beat + notes[j].Beats) - notes[j].Beat;
                var apart = Math.Abs(notes[i].Pitch - notes[j].Pitch);
                // A major seventh is a colour; a semitone and a minor ninth are not.
                if (together >= 0.5 && apart is 1 or 13)
                {
                    yield return $"bar {(int)(notes[j].Beat / tune.Beats) + 1}, beat {notes[j].Beat % tune.Beats + 1}: "
                        + $"{notes[i].Part.Name} {Pitch.Name(notes[i].Pitch)} against {notes[j].Part.Name} {Pitch.Name(notes[j].Pitch)}";
                }
            }
        }
    }
}
