namespace BrindleCove.Backend.Neighbours;

/// <summary>What one language calls people and clans, and what neighbours say in it.</summary>
/// <param name="Names">Where they aren't those of the tables.</param>
internal sealed record LinesFile(NameParts Others, IReadOnlyDictionary<string, string>? Names = null);

internal sealed record NameParts(string[] First, string[] Second);
