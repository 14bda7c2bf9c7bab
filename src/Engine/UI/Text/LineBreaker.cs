using System.Globalization;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Finds where lines may end: at spaces and hyphens, and between the signs of scripts that are written without spaces.</summary>
internal static class LineBreaker
{
    /// <summary>A line ends before these only at a space or in need.</summary>
    private const string Closing = "!%),.:;?]}»’”…‰、。々〉》」』】〕〗ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶー・ヽヾゝゞ！％），．：；？］｝～";

    /// <summary>A line ends behind these only in need.</summary>
    private const string Opening = "([{«‘“〈《「『【〔〖（［｛￥＄";

    public static Break[] Find(string text)
    {
        var breaks = new Break[text.Length];
        for (var i = 1; i < text.Length; i++) breaks[i] = Before(text, i);
        return breaks;
    }

    private static Break Before(string text, int i)
    {
        var (before, after) = (text[i - 1], text[i]);
        if (before == '\n') return Break.Forced;
        if (IsPart(after) || IsAccent(after) || before == '\u200d') return Break.Never;
        if (IsSpace(after)) return Break.Never;
        if (IsSpace(before) || before == '\u200b') return Break.Allowed;
        if (before is '-' or '–' or '—' && i > 1 && char.IsLetter(text[i - 2]) && char.IsLetter(after)) return Break.Allowed;

        var split = IsSpaceless(before) || IsSpaceless(after) || IsLeadingVowel(after);
        return split && !Closing.Contains(after) && !Opening.Contains(before) ? Break.Allowed : Break.InNeed;
    }

    /// <summary>A no-break space is not among them.</summary>
    public static bool IsSpace(char c) => c is ' ' or '\t' or '\n' or '\u3000' or (>= '\u2000' and <= '\u200a');

    /// <summary>Not seen by itself: the second half of a character, a joiner, or a sign that chooses how the one before looks.</summary>
    public static bool IsPart(char c) => char.IsLowSurrogate(c) || c is '\u200d' or (>= '\ufe00' and <= '\ufe0f');

    /// <summary>Ideographs and kana. Korean is written with spaces.</summary>
    private static bool IsSpaceless(char c) => c is (>= '\u2e80' and <= '\u312f') or (>= '\u31a0' and <= '\u9fff')
        or (>= '\uf900' and <= '\ufaff') or (>= '\uff00' and <= '\uffef') or (>= '\ud840' and <= '\ud87f');

    /// <summary>Thai and Lao have no signs between words, but a vowel written first always begins a syllable.</summary>
    private static bool IsLeadingVowel(char c) => c is (>= '\u0e40' and <= '\u0e44') or (>= '\u0ec0' and <= '\u0ec4');

    private static bool IsAccent(char c) => char.GetUnicodeCategory(c)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;
}
