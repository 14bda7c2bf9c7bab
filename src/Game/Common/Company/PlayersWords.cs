using System.Globalization;

namespace BrindleCove.Game.Common.Company;

/// <summary>What players write, as others may see it. Labels that show it read no markup.</summary>
public static class PlayersWords
{
    private const char Joiner = '\u200D'; // some emoji are several in one

    /// <summary>In one line, and without signs that hide what follows or turn it round.</summary>
    public static string ToLine(string? text) =>
        text == null ? "" : text.Any(IsUnseen) ? string.Concat(text.Select(letter => IsUnseen(letter) ? ' ' : letter)).Trim() : text;

    /// <summary>Nobody would see anything of it.</summary>
    public static bool IsBlank(string? text) =>
        text == null || text.All(letter => letter == Joiner || char.IsWhiteSpace(letter) || IsUnseen(letter));

    private static bool IsUnseen(char letter) => letter != Joiner && char.GetUnicodeCategory(letter)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
