using System.Text.Json;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>A zone as the author of the island wrote it.</summary>
/// <param name="Keep">Nothing grows there.</param>
public sealed record Zone(string Name, RectI Cells, IReadOnlyList<RectI> Keep);

/// <summary>The game doesn't know the zones of an island, only what was made of them. They are read where they are written.</summary>
public static class ZoneNames
{
    private static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>In the order of the file. None for an island whose file can't be read at the moment: the plate tells why.</summary>
    public static IReadOnlyList<Zone> Of(string island)
    {
        if (ContentFolder.FindSources() is not { } sources
            || Path.Combine(sources, "maps", island, "map.json") is var file && !File.Exists(file)) return [];
        try
        {
            using var map = JsonDocument.Parse(File.ReadAllText(file), Lenient);
            return map.RootElement.TryGetProperty("zones", out var zones)
                ? [.. zones.EnumerateObject()
                    .Select(zone => new Zone(zone.Name, RectOf(zone.Value.GetProperty("cells")), KeptFree(zone.Value)))]
                : [];
        }
        catch (Exception error) when (error is JsonException or IOException or KeyNotFoundException or InvalidOperationException)
        {
            return [];
        }
    }

    private static List<RectI> KeptFree(JsonElement zone) =>
        zone.TryGetProperty("keep", out var areas) ? [.. areas.EnumerateArray().Select(RectOf)] : [];

    private static RectI RectOf(JsonElement numbers) =>
        new(numbers[0].GetInt32(), numbers[1].GetInt32(), numbers[2].GetInt32(), numbers[3].GetInt32());
}
