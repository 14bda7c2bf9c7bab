using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace BrindleCove.Backend.Neighbours;

/// <summary>
/// Finds what a message calls for. Jokes are for talk of the island alone: what no list knows could be anything. The lists are
/// read when somebody comes to a chat, for many players never do.
/// </summary>
internal sealed partial class Understanding
{
    private const int FewWords = 5;
    private const int LongestThing = 14;

    /// <summary>With all that smart quotes, pasted texts and foreign keyboards put in their place.</summary>
    private const string Apostrophes = "'’‘‛`´ʼʻʹ′＇";
    private const string Disguises = "01!34@5$";
    private const string Letters = "oiieaass";

    /// <summary>Those that lists of words tell. The others are for what is left.</summary>
    private static readonly Meaning[] Listed = [.. Enum.GetValues<Meaning>().TakeWhile(meaning => meaning != Meaning.Talk)];

    /// <summary>Words of danger count in all languages: people fall back into the one they grew up with.</summary>
    private readonly Lazy<Dictionary<string, Phrases>> _phrases =
        new(() => Lines.Languages().ToDictionary(language => language, Phrases.In));

    /// <summary>Reads the lists on another thread, so that the first message needn't wait for them.</summary>
    public void Prepare()
    {
        if (!_phrases.IsValueCreated) _ = Task.Run(() => _phrases.Value);
    }

    /// <param name="text">As it was written.</param>
    /// <param name="language">One that neighbours speak.</param>
    /// <param name="name">Of whoever wrote it: newcomers introduce themselves.</param>
    /// <param name="named">The neighbour it speaks to by name.</param>
    public Meaning MeaningOf(string text, string language, string? name = null, string? named = null)
    {
        var readings = ReadingsOf(text);
        string[][] all = [.. readings, Unmask(Join(Plain(text, unseen: "")))]; // no cry for help is missed for a sign too many
        var isShort = readings[0].Length <= FewWords;
        var words = Without(named, readings[0]);
        var isChat = IsAll("Chatting") && !(Fits("Kindness") && Fits("Apology")); // kind words and "sorry": that may be a farewell
        var isSmallTalk = isChat || IsGreeting();
        var isOfIsland = Fits("Island") || (isShort && Fits("Cheer")) || IsAll("Newcomer") || isSmallTalk;
        foreach (var meaning in Listed)
            if (CanMean(meaning) && Means(meaning)) return meaning;
        if (!isOfIsland) return Meaning.Lost;
        if (text.Contains('?', StringComparison.Ordinal)) return Meaning.Question;
        return Fits("Island") || isChat ? Meaning.Talk : Meaning.Nod;

        bool CanMean(Meaning meaning) => meaning switch
        {
            Meaning.Grave or Meaning.Loss or Meaning.Heavy or Meaning.Real or Meaning.Joke => true,
            Meaning.Rude => isShort,
            Meaning.Tidings or Meaning.Doings or Meaning.Invitation or Meaning.Offer or Meaning.Kindness => isChat,
            Meaning.Question => isOfIsland && (!isSmallTalk || IsAll("Newcomer")), // "How do I go on" could mean anything
            _ => isShort || isOfIsland,
        };

        bool Means(Meaning meaning) => meaning switch
        {
            Meaning.Grave or Meaning.Heavy => _phrases.Value.Values.Any(phrases => IsIn(phrases, meaning.ToString(), all)),
            Meaning.Loss => IsIn(_phrases.Value[language], meaning.ToString(), all),
            Meaning.Real => Fits("Real") || (Fits("Being") && !Fits("Doings")), // "What are you baking?" doubts nobody
            Meaning.Hello => Fits("Hello") && !Fits("Until"), // "Bis morgen, alle!" isn't "Morgen, alle!"
            Meaning.Joke => Fits("Joke") || IsAll("Laughing"), // people also laugh where they would rather cry
            _ => Fits(meaning.ToString()),
        };

        // A greeting alone says little: many a cry for help begins with one. Every other word must be harmless, too.
        bool IsGreeting()
        {
            var own = WordsOf(name ?? "");
            return Fits("Hello") && _phrases.Value[language].IsAll("Greeting", [.. words.Where(word => !own.Contains(word))]);
        }

        bool Fits(string list) => IsIn(_phrases.Value[language], list, readings);
        static bool IsIn(Phrases phrases, string list, string[][] readings) =>
            Array.Exists(readings, reading => phrases.Find(list, reading));
        bool IsAll(string list) => _phrases.Value[language].IsAll(list, words);
    }

    /// <summary>The last thing of the island in a message that is short enough to repeat, with a great letter in front.</summary>
    /// <param name="text">As it was written.</param>
    /// <param name="language">One that neighbours speak.</param>
    public string? ThingIn(string text, string language)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
            .Select(word => word.Trim('?', '!', '.', ',', ';', ':', '"'));
        return words.LastOrDefault(word => word.Length is > 0 and <= LongestThing && word.All(char.IsLetter)
            && _phrases.Value[language].Find("Island", WordsOf(word))) is { } thing
            ? char.ToUpperInvariant(thing[0]) + thing[1..]
            : null;
    }

    public static bool IsLong(string text) => WordsOf(text).Length > FewWords;

    /// <summary>In small letters, without apostrophes or unseen signs, and with the letters that signs between letters stand for.</summary>
    public static string[] WordsOf(string text) => ReadingsOf(text)[0];

    /// <summary>
    /// The words if each "!" ends a sentence, as in "Help me!please", if it is an "i" between letters, as in "d!e", and if single letters
    /// with signs between them are one word, as in "d.i.e". Signs that nobody sees may stand in the middle of a word, or between two.
    /// </summary>
    public static string[][] ReadingsOf(string text)
    {
        var lower = Plain(text, unseen: "");
        string[][] readings =
            [Unmask(lower.Replace('!', ' ')), Unmask(lower), Unmask(Spelled().Replace(lower, match => Join(match.Value)))];
        return text.Any(IsUnseen) ? [.. readings, Unmask(Plain(text, unseen: " ").Replace('!', ' '))] : readings;
    }

    private static string[] Without(string? name, string[] words) => name == null ? words : $" {string.Join(' ', words)} "
        .Replace($" {string.Join(' ', WordsOf(name))} ", " ", StringComparison.Ordinal).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static string Plain(string text, string unseen) =>
        string.Concat(string.Concat(text.Where(sign => !Apostrophes.Contains(sign, StringComparison.Ordinal))
                .Select(sign => IsUnseen(sign) ? unseen : sign.ToString()))
            .Normalize(NormalizationForm.FormKC) // "𝓱𝓮𝓵𝓹" is "help"
            .ToLowerInvariant()
            .Where(sign => char.GetUnicodeCategory(sign) != UnicodeCategory.NonSpacingMark)); // those of "ä" are part of it by now

    /// <summary>Such as the hyphen at which a page could have broken a word.</summary>
    private static bool IsUnseen(char sign) => char.GetUnicodeCategory(sign) is UnicodeCategory.Format
        or UnicodeCategory.OtherNotAssigned; // one of these, U+FFFE, can't be normalized

    [GeneratedRegex(@"(?<!\p{L})\p{L}(?:[^\p{L}\p{N}\s]\p{L})+(?!\p{L})")]
    private static partial Regex Spelled();

    /// <summary>Without the signs that stand alone between two letters, as in "can,t" or "d.i.e".</summary>
    private static string Join(string lower) => string.Concat(lower.Where((sign, i) => char.IsLetterOrDigit(sign)
        || char.IsWhiteSpace(sign) || i == 0 || i + 1 == lower.Length || !char.IsLetter(lower[i - 1]) || !char.IsLetter(lower[i + 1])));

    private static string[] Unmask(string lower)
    {
        var plain = new StringBuilder(lower.Length);
        for (var i = 0; i < lower.Length; i++)
        {
            var disguise = Disguises.IndexOf(lower[i], StringComparison.Ordinal);
            var isInside = disguise >= 0 && i > 0 && i + 1 < lower.Length && IsLetter(lower[i - 1]) && IsLetter(lower[i + 1]);
            var sign = isInside ? Letters[disguise] : lower[i];
            plain.Append(char.IsLetterOrDigit(sign) ? sign : ' ');
        }
        return plain.ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    private static bool IsLetter(char sign) => char.IsAsciiLetterLower(sign) || sign is 'ä' or 'ö' or 'ü';
}
