using System.Globalization;

namespace BrindleCove.Backend.Neighbours;

/// <summary>What neighbours are called and what they say, in one language.</summary>
internal sealed class Lines(string language, LinesFile file)
{
    private const string Usual = "en";
    private const int MorningFrom = 4;
    private const int MorningTo = 11;
    private const int EveningFrom = 18;

    /// <summary>Between the second names of two who follow each other, as they do in clans. No divisor of how many there are.</summary>
    private const int NameStep = 7;

    private readonly Lazy<Phrases> _rude = new(() => Phrases.In(language, nameof(Meaning.Rude)));
    private readonly Lazy<Phrases> _advice = new(() => new Phrases(file.Advice.ToDictionary(advice => advice.Say, advice => advice.About)));

    public string Language => language;

    public string[][] Duets => file.Duets;

    public string[] Goods => file.Goods;

    /// <summary>The language in which they speak to somebody who plays in this one.</summary>
    public static string LanguageFor(string? language) => language != null && ContentFiles.Has(FileOf(language)) ? language : Usual;

    public static Lines Read(string language) => new(language, ContentFiles.Read<LinesFile>(FileOf(language)));

    public string NameOf(Neighbour neighbour)
    {
        if (neighbour.IsKnown) return NameOf(neighbour.Name);
        var (first, second) = (file.Others.First, file.Others.Second);
        var place = neighbour.Number % first.Length;
        return first[place] + second[((neighbour.Number / first.Length) + (place * NameStep)) % second.Length];
    }

    /// <param name="name">Of a known person or a clan, as the tables call them.</param>
    public string NameOf(string name) => file.Names?.GetValueOrDefault(name) ?? name;

    /// <param name="clan">As the table calls it.</param>
    public string AboutOf(string clan) => file.Abouts.GetValueOrDefault(clan) ?? "";

    public string TaskName(int task) => file.Tasks[WireText.Of(task)];

    /// <summary>What there is to do for it.</summary>
    public string DeedOf(int task) => file.Deeds[WireText.Of(task)];

    /// <summary>Nobody says such a name aloud.</summary>
    public bool IsRude(string name) =>
        Array.Exists(Understanding.ReadingsOf(name), words => _rude.Value.Find(nameof(Meaning.Rude), words));

    /// <summary>All that somebody could say now.</summary>
    public IReadOnlyList<string> For(Occasion occasion, Neighbour who, DateTimeOffset time)
    {
        if (file.Everybody.TryGetValue(occasion, out var everybody)) return everybody;
        if (occasion == Occasion.Own) return file.Own.TryGetValue(who.Name, out var own) ? [own] : [];
        var voice = file.Voices[who.Voice];
        if (occasion is not (Occasion.Day or Occasion.Tidings)) return voice[occasion];
        return time.Hour switch
        {
            >= MorningFrom and < MorningTo => [.. voice[Occasion.Day], .. voice[Occasion.Morning]],
            >= EveningFrom or < MorningFrom => [.. voice[Occasion.Day], .. voice[Occasion.Evening]],
            _ => voice[Occasion.Day],
        };
    }

    /// <summary>All that helps with a question, the best first.</summary>
    public IEnumerable<string> AdviceOn(string question)
    {
        var words = Understanding.WordsOf(question);
        return file.Advice.Select(advice => advice.Say).Where(line => _advice.Value.Find(line, words));
    }

    /// <summary>The line of the day.</summary>
    public string ForDate(DateTimeOffset day) =>
        file.Dates.GetValueOrDefault(string.Create(CultureInfo.InvariantCulture, $"{day.Month}-{day.Day}")) ?? file.Weekdays[day.DayOfWeek];

    /// <summary>All that neighbours speak.</summary>
    public static IEnumerable<string> Languages() => ContentFiles.Names("lines.").Select(name => name.Split('.')[1]);

    private static string FileOf(string language) => $"lines.{language}.json";
}
