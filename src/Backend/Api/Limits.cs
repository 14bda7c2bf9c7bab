using System.Globalization;
using System.Text;

namespace BrindleCove.Backend.Api;

/// <summary>How much one player may send and keep.</summary>
internal static class Limits
{
    public const int TargetCharacters = 16 * 1024;
    public const int BodyBytes = 16 * 1024 * 1024;
    public const int JsonDepth = 32;
    public const int BatchEntries = 200;
    public const int BatchAnswerCharacters = 32 * 1024 * 1024;
    public const int UsersAskedFor = 100;
    public const int FriendsNamed = 500;
    public const int DocumentCharacters = 4 * 1024 * 1024;
    public const int Documents = 64;
    public const int Patches = 100_000;
    public const int SlotCharacters = 64 * 1024;
    public const int Slots = 16;
    public const int PublicNameCharacters = 40;
    public const int MessagesRead = 500;
    public const int MessagesDeleted = 100;
    public const int AuxiliaryCharacters = 200;
    public const int LetterCharacters = 4000;
    public const int LettersKept = 1000;
    public const int Questions = 200;
    public const int QuestionCharacters = 2000;
    public const int FactCharacters = 16_000;
    public const int PointsAtOnce = 100_000;
    public const int BoardTagCharacters = 1000;
    public const int ChatCharacters = 500;
    public const int MemberNameCharacters = 300;
    public const int ClanNameCharacters = 30;
    public const int ClanAboutCharacters = 300;
    public const int ClanFilterGroups = 10;
    public const int ClansFound = 100;
    public const int CounterCharacters = 4000;
    public const int CountersRead = 200;

    /// <summary>
    /// Whether a text that others read is short enough and has no control characters. Other signs that can't be seen pass: emoji need some.
    /// </summary>
    public static bool IsPlain(string text, int characters) => text.Length <= characters && !text.Any(char.IsControl);

    /// <summary>These look like nothing, though they count as letters or signs.</summary>
    private const string EmptySigns = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>Nobody would see anything of it.</summary>
    public static bool IsBlank(string text) => text.EnumerateRunes().All(sign =>
        Rune.IsWhiteSpace(sign) || EmptySigns.Contains(sign.ToString(), StringComparison.Ordinal) || Rune.GetUnicodeCategory(sign)
            is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark);
}
