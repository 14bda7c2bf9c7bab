using System.Text;

namespace BrindleCove.Framework.Ui.Texts;

public static class FormatText
{
    /// <summary>Breaks a line before the word that would fill it. Every line ends in a blank.</summary>
    public static string AdjustToMaxLineLength(string text, int lineLength) =>
        string.Join('\n', text.Split('\n').Select(line => Break(line, lineLength)));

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
