using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Documents;

/// <summary>
/// Changes to a document: "replace" and "remove" of a member, or of one entry of a member. What the path says after its
/// second slash is the entry's key as it stands, whatever signs it holds.
/// </summary>
internal sealed record DocumentPatch(string Member, string? Key, bool Removes, JsonNode? Value)
{
    /// <exception cref="JsonException">One of them can't be understood, so none may be applied.</exception>
    public static List<DocumentPatch> ReadAll(JsonArray patches) => [.. patches.Select(Read)];

    public void ApplyTo(JsonObject document)
    {
        if (Key == null) Apply(document, Member);
        else if (document[Member] is JsonObject entries) Apply(entries, Key);
        else if (!Removes) document[Member] = new JsonObject { [Key] = Value?.DeepClone() };
    }

    private void Apply(JsonObject target, string name)
    {
        if (Removes) target.Remove(name);
        else target[name] = Value?.DeepClone();
    }

    private static DocumentPatch Read(JsonNode? patch)
    {
        if (patch is not JsonObject fields) throw new JsonException("No patch");
        var removes = fields.Text("op") switch
        {
            "replace" => false,
            "remove" => true,
            _ => throw new JsonException("Another operation"),
        };
        return fields.Text("path")?.Split('/', 3) switch
        {
            ["", { Length: > 0 } member] => new DocumentPatch(member, null, removes, fields["value"]),
            ["", { Length: > 0 } member, var key] => new DocumentPatch(member, key, removes, fields["value"]),
            _ => throw new JsonException("No path"),
        };
    }
}
