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
    public static List<DocumentPatch> ReadAll(JsonArray patches) =>
        patches.Count <= Limits.Patches ? [.. patches.Select(Read)] : throw new JsonException("Too many");

    /// <summary>In their order. Each list is opened once: to take something out of an object takes the longer the more it holds.</summary>
    public static void Apply(IEnumerable<DocumentPatch> patches, JsonObject document)
    {
        var members = Open(document);
        var lists = new Dictionary<string, Dictionary<string, JsonNode?>>();
        foreach (var patch in patches)
        {
            if (patch.Key == null)
            {
                lists.Remove(patch.Member);
                patch.Apply(members, patch.Member);
            }
            else if (lists.TryGetValue(patch.Member, out var entries)) patch.Apply(entries, patch.Key);
            else if (members.GetValueOrDefault(patch.Member) is JsonObject list) patch.Apply(lists[patch.Member] = Open(list), patch.Key);
            else if (!patch.Removes) patch.Apply(lists[patch.Member] = [], patch.Key);
        }

        foreach (var (member, entries) in lists) members[member] = new JsonObject(entries);
        foreach (var (member, value) in members) document.Add(member, value);
    }

    /// <summary>Takes everything out of it.</summary>
    private static Dictionary<string, JsonNode?> Open(JsonObject target)
    {
        var entries = target.ToDictionary();
        target.Clear();
        return entries;
    }

    private void Apply(Dictionary<string, JsonNode?> target, string name)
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
