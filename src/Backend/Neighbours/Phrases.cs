namespace BrindleCove.Backend.Neighbours;

/// <summary>
/// The lists of one language that say what a message is about. An entry is made of words, of ".." for up to four words of any kind,
/// and of the names of other lists in angle brackets.
/// </summary>
internal sealed class Phrases
{
    private const string AnyWords = "..";
    private const int MostAnyWords = 4;

    private readonly Dictionary<string, Phrase[]> _lists;
    private readonly Dictionary<string, WordPattern> _words = [];

    public Phrases(IReadOnlyDictionary<string, string[]> lists) =>
        _lists = lists.ToDictionary(list => list.Key, list => list.Value.Select(Read).ToArray());

    public static Phrases In(string language) => new(ListsOf(language));

    /// <summary>A single list, which names no other: that takes hardly any time.</summary>
    public static Phrases In(string language, string list) =>
        new(ListsOf(language).Where(entry => entry.Key == list).ToDictionary());

    /// <summary>Whether an entry of the list stands anywhere in the message.</summary>
    public bool Find(string list, string[] message)
    {
        var search = new Search(this, message);
        for (var start = 0; start < message.Length; start++)
            if (search.EndsOf(list, start).Count > 0) return true;
        return false;
    }

    /// <summary>Whether the message is an entry of the list and nothing else.</summary>
    public bool IsAll(string list, string[] message) => new Search(this, message).EndsOf(list, 0).Contains(message.Length);

    private static Dictionary<string, string[]> ListsOf(string language) =>
        ContentFiles.Read<Dictionary<string, string[]>>($"words.{language}.json");

    private Phrase Read(string entry) => new([.. entry.Split(' ').Select(ReadPart)]);

    private Part ReadPart(string part)
    {
        if (part == AnyWords) return new Part(null, null);
        if (part[0] == '<') return new Part(null, part[1..^1]);
        return new Part(_words.TryGetValue(part, out var known) ? known : _words[part] = new WordPattern(part), null);
    }

    private sealed record Phrase(Part[] Parts);

    /// <summary>A word, a list, or neither for any words.</summary>
    private readonly record struct Part(WordPattern? Word, string? List);

    /// <summary>Remembers where entries of a list end, for many phrases ask for the same lists.</summary>
    private sealed class Search(Phrases phrases, string[] message)
    {
        private readonly Dictionary<(string List, int Start), List<int>> _ends = [];

        public List<int> EndsOf(string list, int start)
        {
            if (_ends.TryGetValue((list, start), out var known)) return known;
            var ends = new List<int>();
            if (start < message.Length)
                foreach (var phrase in phrases._lists[list])
                    if (phrase.Parts[0].Word?.MayBegin(message[start][0]) != false) Follow(phrase.Parts, start, ends);
            return _ends[(list, start)] = ends;
        }

        private void Follow(ReadOnlySpan<Part> parts, int at, List<int> ends)
        {
            if (parts.IsEmpty)
            {
                if (!ends.Contains(at)) ends.Add(at);
                return;
            }

            var (word, list) = parts[0];
            if (word != null)
            {
                if (at < message.Length && word.Matches(message[at])) Follow(parts[1..], at + 1, ends);
            }
            else if (list != null)
            {
                foreach (var end in EndsOf(list, at)) Follow(parts[1..], end, ends);
            }
            else
            {
                for (var skipped = 0; skipped <= MostAnyWords && at + skipped <= message.Length; skipped++)
                    Follow(parts[1..], at + skipped, ends);
            }
        }
    }
}
