using System.Globalization;
using System.Text;

namespace BrindleCove.Game.Common.Company;

/// <summary>What players write, as others may see it. Labels that show it read no markup.</summary>
public static class PlayersWords
{
    private const char Joiner = '\u200D'; // some emoji are several in one

    /// <summary>Letters and signs by their kind, but there is nothing in them.</summary>
    private const string EmptySigns = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>In one line, and without signs that hide what follows or turn it round.</summary>
    public static string ToLine(string? text) =>
        text == null ? "" : text.Any(IsUnseen) ? string.Concat(text.Select(letter => IsUnseen(letter) ? ' ' : letter)).Trim() : text;

    /// <summary>Nobody would see anything of it.</summary>
    public static bool IsBlank(string? text) => text == null || text.EnumerateRunes().All(IsEmpty);

    /// <summary>An accent or a sign that only chooses how another one looks is nothing by itself.</summary>
    private static bool IsEmpty(Rune sign) => Rune.IsWhiteSpace(sign) || EmptySigns.Contains(sign.ToString())
        || Rune.GetUnicodeCategory(sign) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark;

    private static bool IsUnseen(char letter) => letter != Joiner && char.GetUnicodeCategory(letter)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
