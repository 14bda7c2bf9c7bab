using System.Text;

namespace BrindleCove.Framework.Ui.Texts;

public static class FormatText
{
    /// <summary>Breaks a line before the word that would fill it, even if that is its first. A blank follows each word.</summary>
    public static string AdjustToMaxLineLength(string text, int lineLength) =>
        string.Join('\n', text.Split('\n').Select(line => Break(line, lineLength)));

    /// <summary>As many lines as <see cref="AdjustToMaxLineLength"/> makes, but about equally long ones.</summary>
    public static string BreakEvenly(string text, int lineLength) =>
        string.Join('\n', text.Split('\n').Select(line => BreakLineEvenly(line, lineLength)));

    private static string BreakLineEvenly(string text, int lineLength)
    {
        var lines = Break(text, lineLength);
        for (var length = lineLength - 1; length > 0; length--)
        {
            var narrower = Break(text, length);
            if (narrower.Count(letter => letter == '\n') > lines.Count(letter => letter == '\n')) break;
            lines = narrower;
        }

        return lines;
    }

    private static string Break(string text, int lineLength)
    {
        var (result, line) = (new StringBuilder(), new StringBuilder());
        foreach (var word in text.Split(' '))
        {
            if (line.Length + word.Length >= lineLength)
            {
                result.Append(line).Append('\n');
                line.Clear();
            }

            line.Append(word).Append(' ');
        }

        return result.Append(line).ToString();
    }
}
