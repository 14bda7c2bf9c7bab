/*
 * Tries out movement data by handing it to the parsers of rigs and clips and turning what they
 * throw into mistakes. Clips does so for the JSON files of people's moves, Figures for the
 * "figure" that a named row may carry. Both go through FaultOf, which runs an action and gives
 * back its error message or null. Only a figure that parses goes on to LostPaths, which compares
 * the paths of its curves with the names of its parts.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Figures;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>
/// The game can read how people move. What moves at items and decorations can be put together, and each of its moves finds what it moves.
/// </summary>
public sealed class FigureRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) => [.. Clips(content), .. Figures(content)];

    /// <summary>
    /// The file is read inside the action, so broken JSON becomes a mistake of that file, too, and
    /// the files after it are still checked.
    /// </summary>
    private static IEnumerable<Mistake> Clips(GameContent content) =>
        from file in ContentFolders.FilesIn(Path.Combine(content.Folders.Sources, PeopleBundles.Clips), "*.json")
        let name = Path.GetFileName(file)
        let fault = FaultOf(() => Clip.Parse(name, ContentJson.ReadObject(file).ToJsonString()))
        where fault != null
        select new Mistake($"{PeopleBundles.Clips}/{name}", "the whole file", $"nobody can move like that: {fault}");

    /// <summary>
    /// An unreadable figure yields just its parse error, since looking for lost paths makes sense
    /// only once joints, views and moves can be read. Without "moves" an empty object stands in,
    /// and only the rig is tried.
    /// </summary>
    private static IEnumerable<Mistake> Figures(GameContent content) =>
        from row in content.Named.All
        let figure = (row.Value as JsonObject)?["figure"] as JsonObject
        where figure != null
        let moves = figure["moves"] as JsonObject ?? []
        from fault in FaultOf(() => Read(figure, moves)) is { } unreadable ? [unreadable] : LostPaths(figure, moves)
        select Mistake.InBundle(row.Bundle, row.Name, $"its \"figure\" can't be made: {fault}");

    /// <summary>
    /// Called for its exceptions alone; what the parsers return is dropped. The first failure ends
    /// it, so a figure with two broken moves shows the second after the first is mended.
    /// </summary>
    private static void Read(JsonObject figure, JsonObject moves)
    {
        RigShape.Parse(figure.ToJsonString());
        foreach (var (name, move) in moves) Clip.Parse(name, move!.ToJsonString());
    }

    private static IEnumerable<string> LostPaths(JsonObject figure, JsonObject moves)
    {
        var parts = ContentRow.PartsOf(figure["joints"]).Select(joint => $"{joint["name"]}")
            .Concat(ContentRow.PartsOf(figure["views"]).Select(row => $"{row["slot"]}")).Append("").ToHashSet(); // the whole has no name
        // A path is compared as a whole and never split. Curves without one are skipped, and
        // Distinct names a lost path once per figure, however many curves use it.
        return ContentRow.PartsOf(moves).Select(curve => curve["path"]).OfType<JsonValue>().Select(path => $"{path}").Distinct()
            .Where(path => !parts.Contains(path)).Select(path => $"nothing in it is called \"{path}\".");
    }

    /// <summary>None if the game can read it.</summary>
    private static string? FaultOf(Action read)
    {
        // Exceptions of other kinds than those listed pass through and end the check, so a new
        // kind that a parser throws for bad content belongs in the list.
        try
        {
            read();
            return null;
        }
        catch (Exception error) when (error is FormatException or ArgumentException or JsonException or ContentException
            or KeyNotFoundException or InvalidOperationException or IndexOutOfRangeException) // a field is missing, or of another kind
        {
            return error.Message;
        }
    }
}
