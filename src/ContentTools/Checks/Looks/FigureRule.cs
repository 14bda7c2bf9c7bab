using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>What moves at items and decorations can be put together, and each of its moves finds what it moves.</summary>
public sealed class FigureRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from row in content.Named.All
        let figure = (row.Value as JsonObject)?["figure"] as JsonObject
        where figure != null
        from fault in FaultsOf(figure)
        select new Mistake($"bundles/{row.Bundle}.json", row.Name, $"its \"figure\" can't be made: {fault}.");

    private static IEnumerable<string> FaultsOf(JsonObject figure)
    {
        var moves = figure["moves"] as JsonObject ?? [];
        try
        {
            RigShape.Parse(figure.ToJsonString());
            foreach (var (name, move) in moves) Clip.Parse(name, move!.ToJsonString());
        }
        catch (Exception error) when (error is FormatException or ArgumentException)
        {
            return [error.Message];
        }

        var parts = ContentRow.PartsOf(figure["joints"]).Select(joint => $"{joint["name"]}")
            .Concat(ContentRow.PartsOf(figure["views"]).Select(row => $"{row["slot"]}")).Append("").ToHashSet(); // the whole has no name
        return ContentRow.PartsOf(moves).Select(curve => curve["path"]).OfType<JsonValue>().Select(path => $"{path}").Distinct()
            .Where(path => !parts.Contains(path)).Select(path => $"nothing in it is called \"{path}\"");
    }
}
