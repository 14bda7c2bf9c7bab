namespace BrindleCove.Backend.Neighbours;

/// <summary>What one language calls people and clans, and what neighbours say in it.</summary>
/// <param name="Abouts">What clans say of themselves.</param>
/// <param name="Own">The line by which one knows somebody.</param>
/// <param name="Goods">What grows in their beds.</param>
/// <param name="Tasks">Names of the shared tasks by their ids.</param>
/// <param name="Deeds">What there is to do for them.</param>
/// <param name="Advice">What they know of goods and beds.</param>
/// <param name="Dates">Lines for one day of the year, by month and day.</param>
/// <param name="Names">Where they aren't those of the tables.</param>
internal sealed record LinesFile(
    NameParts Others, IReadOnlyDictionary<string, string> Abouts, IReadOnlyDictionary<string, string> Own, string[] Goods,
    IReadOnlyDictionary<string, string> Tasks, IReadOnlyDictionary<string, string> Deeds,
    IReadOnlyDictionary<Voice, IReadOnlyDictionary<Occasion, string[]>> Voices, string[][] Duets,
    IReadOnlyDictionary<Occasion, string[]> Everybody, Advice[] Advice, IReadOnlyDictionary<DayOfWeek, string> Weekdays,
    IReadOnlyDictionary<string, string> Dates, IReadOnlyDictionary<string, string>? Names = null);

internal sealed record NameParts(string[] First, string[] Second);

/// <param name="About">Entries as in the lists of words; one of them stands in the question.</param>
internal sealed record Advice(string Say, string[] About);
