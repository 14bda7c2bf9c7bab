using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Checks;

/// <summary>
/// What rows have done in their fields so far, noted in "content/tried.json". Rules know only mistakes that somebody has made before; most
/// others begin with something that nobody has done.
/// </summary>
public static class TriedContent
{
    private const string FileName = "tried.json";

    /// <summary>What nobody has done before. It may be right: a look in the game tells.</summary>
    public static IReadOnlyList<Mistake> FindNew(GameContent content)
    {
        if (!File.Exists(FileOf(content))) return [];
        var tried = ContentJson.ReadObject(FileOf(content)).ToDictionary(kind => kind.Key, kind => new Tried(kind.Value!.AsArray()));
        var files = new TableFiles(content.Folders);
        return
        [
            .. FieldUse.AllIn(content).GroupBy(use => use.Part.Json).SelectMany(FindNewIn).DistinctBy(use => (use.Part.Row, use.Kind))
                .Select(use => files.Locate(use.Tell(tried.GetValueOrDefault(use.Kind, Tried.Nothing).Compare(use)))),
        ];

        // The first part of its kind is told once, by one of its fields. Where others are known, an unknown field is new in the program.
        IEnumerable<FieldUse> FindNewIn(IEnumerable<FieldUse> part) => part.Any(use => tried.ContainsKey(use.Kind))
            ? part.Where(use => tried.TryGetValue(use.Kind, out var known) && !known.Has(use))
            : part.Where(use => !Tried.Nothing.Has(use)).Take(1);
    }

    /// <summary>Notes all that the content does now.</summary>
    public static void Note(GameContent content)
    {
        var lines = FieldUse.AllIn(content).GroupBy(use => use.Kind).OrderBy(kind => kind.Key, StringComparer.Ordinal)
            .Select(kind => $"  {JsonSerializer.Serialize(kind.Key)}: {ContentJson.OneLine(Tried.ListOf(kind))}");
        File.WriteAllText(FileOf(content), $"{{\n{string.Join(",\n", lines)}\n}}\n");
    }

    private static string FileOf(GameContent content) => Path.Combine(content.Folders.Sources, FileName);

    /// <summary>All words that stand in fields of one kind, and the least and the greatest number.</summary>
    private sealed class Tried(JsonArray list)
    {
        public static readonly Tried Nothing = new([FieldUse.Nothing]);

        /// <summary>So many times as much, or as little, is no ordinary new row.</summary>
        private const int Clearly = 3;

        private readonly List<string> _words = [.. list.Where(IsWord).Select(word => $"{word}")];
        private readonly List<double> _numbers = [.. list.Where(value => !IsWord(value)).Select(number => number!.GetValue<double>())];

        public static JsonArray ListOf(IEnumerable<FieldUse> uses)
        {
            var words = uses.Where(use => use.Number == null).Select(use => use.Word).Distinct().Order(StringComparer.Ordinal);
            var numbers = uses.Select(use => use.Number).OfType<double>().Order().ToList();
            return
            [
                .. words.Select(word => JsonValue.Create(word)),
                .. numbers.Take(1).Union(numbers.TakeLast(1)).Select(number => JsonValue.Create(number)),
            ];
        }

        public bool Has(FieldUse use)
        {
            if (use.Number is not { } number) return _words.Contains(use.Word);
            if (_numbers.Count == 0) return false;
            var (least, most) = (_numbers[0], _numbers[^1]);
            if (use.IsCount || (most == 1 && number > 1)) return number <= most; // where all have 1, more may not be provided for
            return (number >= least && number <= most) || (number * Clearly > least && number < most * Clearly);
        }

        /// <returns>What is new about it.</returns>
        public string Compare(FieldUse use)
        {
            if (use.Number == null && use.Word == FieldUse.Nothing) return $"nobody has left out \"{use.Place}\" yet.";
            var words = use.Number == null ? string.Join(", ", _words.Except([FieldUse.Nothing, FieldUse.Something])) : "";
            var known = words == "" ? string.Join(" to ", _numbers) : words;
            if (known == "") return $"nobody has made use of \"{use.Place}\" yet.";
            var what = use.Number == null ? use.Word : use.IsCount ? $"{use.Number} entries" : $"{use.Number}";
            return $"nobody has tried {what} in \"{use.Place}\" yet, only {known}.";
        }

        private static bool IsWord(JsonNode? value) => value!.GetValueKind() == JsonValueKind.String;
    }
}
