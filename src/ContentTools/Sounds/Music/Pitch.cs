namespace BrindleCove.ContentTools.Sounds.Music;

/// <summary>Notes are numbered in semitones: C4 is 60, A4 (440 Hz) is 69.</summary>
public static class Pitch
{
    private const string Letters = "C D EF G A B";

    public static double Hertz(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    /// <summary>Reads a note ("F#4", "Bb3") or a frequency ("190") as hertz.</summary>
    public static double ToHertz(string text) =>
        text.Length > 0 && char.IsDigit(text[0]) ? SourceLine.ToNumber(text) : Hertz(Note(text));

    public static int Note(string name)
    {
        var step = Step(name, out var rest);
        return int.TryParse(rest, out var octave)
            ? step + 12 * (octave + 1)
            : throw new FormatException($"\"{name}\" is no note; write C4, F#4, Bb3");
    }

    /// <summary>The semitones above C of the note that a name begins with, -1 for Cb, and what follows.</summary>
    public static int Step(string name, out string rest)
    {
        var step = name.Length == 0 || name[0] == ' ' ? -1 : Letters.IndexOf(name[0]);
        if (step < 0)
        {
            throw new FormatException($"\"{name}\" does not begin with a note name");
        }

        var sign = name.Length < 2 ? 0 : name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        rest = name[(sign == 0 ? 1 : 2)..];
        return step + sign;
    }

    public static string Name(int note) => $"{"C C#D D#E F F#G G#A A#B ".Substring(note % 12 * 2, 2).Trim()}{note / 12 - 1}";
}
