using System.Globalization;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Sounds;

/// <summary>One line of a text source, as words. Lines that begin with "#" are remarks.</summary>
/// <param name="Place">The file and the number of the line, for messages.</param>
public sealed record SourceLine(string Place, string[] Words)
{
    public string First => Words[0];

    public static IEnumerable<SourceLine> Read(string path) =>
        File.ReadLines(path)
            .Select((text, index) => new SourceLine(
                $"{path}({index + 1})", text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries)))
            .Where(line => line.Words.Length > 0 && !line.First.StartsWith('#'));

    public string Word(int index) =>
        index < Words.Length ? Words[index] : throw new FormatException($"\"{First}\" needs {index} value{(index > 1 ? "s" : "")}");

    /// <summary>The words after the given number of first ones, as pairs of a name and a value.</summary>
    public Dictionary<string, string> Pairs(int after, params string[] known)
    {
        var pairs = new Dictionary<string, string>();
        for (var i = after; i < Words.Length; i += 2)
        {
            if (!known.Contains(Words[i]))
            {
                throw new FormatException($"\"{Words[i]}\" is none of: {string.Join(", ", known)}");
            }

            if (i + 1 == Words.Length)
            {
                throw new FormatException($"\"{Words[i]}\" has no value");
            }

            pairs[Words[i]] = Words[i + 1];
        }
        return pairs;
    }

    /// <summary>Lets the reader's complaint name the line, unless it names a place in another file.</summary>
    public void Explain(Action read)
    {
        try { read(); }
        catch (FormatException mistake) { throw new FormatException(AuthorMistakes.At(Place, mistake.Message), mistake); }
    }

    public static double ToNumber(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"\"{text}\" is no number");
}
