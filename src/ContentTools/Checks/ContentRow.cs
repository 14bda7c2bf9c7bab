using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Checks;

/// <summary>A row of a table as its author wrote it, for what holds wherever it stands.</summary>
/// <param name="Name">What tells it apart from the others, such as "QuestId 1143".</param>
public sealed record ContentRow(string Table, string Name, JsonObject Json)
{
    /// <summary>Itself and everything in it that has fields.</summary>
    public IEnumerable<JsonObject> Parts() => PartsOf(Json);

    public Mistake Wrong(string cure) => Mistake.InTable(Table, Name, cure);

    /// <summary>The same for what stands outside the tables.</summary>
    public static IEnumerable<JsonObject> PartsOf(JsonNode? node) => node switch
    {
        JsonObject part => part.SelectMany(field => PartsOf(field.Value)).Prepend(part),
        JsonArray list => list.SelectMany(PartsOf),
        _ => [],
    };
}
