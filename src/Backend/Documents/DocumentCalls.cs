/*
 * Reads and patches players' documents. Callers get their own in full through ReadAll, while for
 * other players both reading calls return only the view that Profiles makes for the caller. Patch
 * writes solely to the caller's documents, and holds the profile to stricter rules because others
 * see it.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Documents;

/// <summary>The player's own documents in full, those of others as far as everybody may see them.</summary>
internal sealed class DocumentCalls(DocumentStore documents, Profiles profiles, SlotCalls slots, BackendOptions options)
{
    public Outcome ReadAll(Call call)
    {
        if (AppUserId.Parse(call["user"], options.AppId) is not { } player) return Outcome.UnknownUser;
        if (player == call.Player) return Outcome.Ok(documents.ReadAll(player));
        return profiles.Of(player, call.Player) is { } view
            ? Outcome.Ok(new JsonObject { [Profiles.Keyword] = view })
            : Outcome.UnknownUser;
    }

    public Outcome Patch(Call call)
    {
        var keyword = call["keyword"];
        // The check for length is needed because All is true of an empty text.
        if (keyword.Length == 0 || !keyword.All(char.IsAsciiLetter)) return Outcome.BadRequest;
        if (call.Query("session") is { } session && slots.IsOtherSession(call.Player, session))
            return Outcome.Refused(409, "other-session"); // else the saves of two games would mix, however late one arrives

        var patches = DocumentPatch.ReadAll(call.ReadArray());
        // One patch that the public profile doesn't allow refuses the whole request, before any is
        // stored.
        return keyword != Profiles.Keyword || patches.All(PublicProfile.Allows)
            ? documents.Patch(call.Player, keyword, patches)
            : Outcome.Refused(400, "bad-profile");
    }

    /// <summary>Players that don't exist are left out.</summary>
    public Outcome ReadOfMany(Call call)
    {
        // Repeated ids are dropped before the count, and must be, as a JsonObject can't hold a key
        // twice.
        var users = call.Query("users")?.Split(',', StringSplitOptions.RemoveEmptyEntries).Distinct().ToList();
        if (users == null || users.Count > Limits.UsersAskedFor) return Outcome.BadRequest;
        if (call["schema"] != Profiles.Keyword) return Outcome.Forbidden;
        return Outcome.Ok(new JsonObject(users
            .Select(user => KeyValuePair.Create(user,
                AppUserId.Parse(user, options.AppId) is { } player ? (JsonNode?)profiles.Of(player, call.Player) : null))
            .Where(view => view.Value != null)));
    }
}
