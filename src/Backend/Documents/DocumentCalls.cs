using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Documents;

/// <summary>The player's own documents in full, those of others as far as everybody may see them.</summary>
internal sealed class DocumentCalls(DocumentStore documents, BackendOptions options)
{
    private const string Public = "Common";
    private const string Name = "na";

    private static readonly string[] PublicMembers = ["l", Name, "aid", "lpr", "lgp", "ull", "optout"];

    public Outcome ReadAll(Call call)
    {
        if (AppUserId.Parse(call["user"], options.AppId) is not { } player) return Outcome.Refused(404, "user-not-found");
        if (player == call.Player) return Outcome.Ok(documents.ReadAll(player));
        return PublicViewOf(player) is { } view ? Outcome.Ok(new JsonObject { [Public] = view }) : Outcome.Refused(404, "user-not-found");
    }

    public Outcome Patch(Call call)
    {
        var keyword = call["keyword"];
        return keyword.Length > 0 && keyword.All(char.IsAsciiLetter)
            ? documents.Patch(call.Player, keyword, DocumentPatch.ReadAll(call.ReadArray()))
            : Outcome.Refused(400, "bad-request");
    }

    /// <summary>Players that don't exist are left out.</summary>
    public Outcome ReadOfMany(Call call)
    {
        var users = call.Query("users")?.Split(',', StringSplitOptions.RemoveEmptyEntries).Distinct().ToList();
        if (users == null || users.Count > Limits.UsersAskedFor) return Outcome.Refused(400, "bad-request");
        if (call["schema"] != Public) return Outcome.Refused(403, "forbidden");
        return Outcome.Ok(new JsonObject(users
            .Select(user => KeyValuePair.Create(user, AppUserId.Parse(user, options.AppId) is { } player ? PublicViewOf(player) : null))
            .Where(view => view.Value != null)));
    }

    private JsonNode? PublicViewOf(long player)
    {
        if (documents.Read(player, Public) is not { } document) return null;
        var view = new JsonObject(PublicMembers
            .Where(member => document[member] != null)
            .Select(member => KeyValuePair.Create(member, document[member]?.DeepClone())));
        if (view[Name] is JsonValue name && name.TryGetValue<string>(out var text) && text.Length > Limits.PublicNameCharacters)
            view[Name] = text[..Limits.PublicNameCharacters];
        return view;
    }
}
