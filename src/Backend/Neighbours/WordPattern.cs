namespace BrindleCove.Backend.Neighbours;

/// <summary>
/// One word as people type it: a letter may stand three times and more ("heeelp", "pillls"), "ä" may be "ae" or "a", and after "*" the
/// word goes on as it likes. Numbers stand as they are: 4000 isn't 40.
/// </summary>
internal sealed class WordPattern(string word)
{
    private const char AnyEnding = '*';
    private const int FewestWhenStretched = 3;

    public bool Matches(ReadOnlySpan<char> text) => Matches(word, text);

    /// <summary>Whether a word that begins with this letter can match at all.</summary>
    public bool MayBegin(char letter) => word[0] == letter || word[0] switch
    {
        AnyEnding => true,
        'ä' => letter == 'a',
        'ö' => letter == 'o',
        'ü' => letter == 'u',
        'ß' => letter == 's',
        _ => false,
    };

    private static bool Matches(ReadOnlySpan<char> pattern, ReadOnlySpan<char> text)
    {
        if (pattern.IsEmpty) return text.IsEmpty;
        var letter = pattern[0];
        var run = CountRun(pattern, letter);
        var rest = pattern[run..];
        if (letter == AnyEnding)
        {
            for (var taken = 0; taken <= text.Length; taken++)
                if (Matches(rest, text[taken..])) return true;
            return false;
        }

        var there = CountRun(text, letter);
        if (run == 1 && Spellings(letter) is { Length: > 0 } spellings)
        {
            foreach (var spelling in spellings)
                if (text.StartsWith(spelling, StringComparison.Ordinal) && Matches(rest, text[spelling.Length..])) return true;
            for (var taken = 1; taken <= (letter == 'ß' ? Math.Min(there, 1) : there); taken++)
                if (Matches(rest, text[taken..])) return true;
            return false;
        }

        if (there < run) return false;
        if (Matches(rest, text[run..])) return true;
        if (char.IsAsciiDigit(letter)) return false;
        for (var taken = Math.Max(run + 1, FewestWhenStretched); taken <= there; taken++)
            if (Matches(rest, text[taken..])) return true;
        return false;
    }

    private static int CountRun(ReadOnlySpan<char> text, char letter)
    {
        var end = text.IndexOfAnyExcept(letter);
        return end < 0 ? text.Length : end;
    }

    private static string[] Spellings(char letter) => letter switch
    {
        'ä' => ["ae", "a"],
        'ö' => ["oe", "o"],
        'ü' => ["ue", "u"],
        'ß' => ["ss", "s"],
        _ => [],
    };
}
