namespace BrindleCove.Backend.Neighbours;

/// <summary>What neighbours are called and what they say, in one language.</summary>
internal sealed class Lines(LinesFile file)
{
    private const string Usual = "en";

    /// <summary>The language in which they speak to somebody who plays in this one.</summary>
    public static string LanguageFor(string? language) => language != null && ContentFiles.Has(FileOf(language)) ? language : Usual;

    public static Lines Read(string language) => new(ContentFiles.Read<LinesFile>(FileOf(language)));

    public string NameOf(Neighbour neighbour)
    {
        if (neighbour.IsKnown) return NameOf(neighbour.Name);
        var (first, second) = (file.Others.First, file.Others.Second);
        return first[neighbour.Number % first.Length] + second[neighbour.Number / first.Length % second.Length];
    }

    /// <param name="name">Of a known person or a clan, as the tables call them.</param>
    public string NameOf(string name) => file.Names?.GetValueOrDefault(name) ?? name;

    private static string FileOf(string language) => $"lines.{language}.json";
}
