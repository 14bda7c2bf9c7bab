using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Accounts;

/// <summary>Further ways to log in as a player: a page in the harbour book, or the identity of another device.</summary>
/// <param name="onJoined">Hears which player has got one, and of which vendor, also when they add it again.</param>
internal sealed class IdentityCalls(
    AccountStore accounts, MessageStore messages, Credentials credentials, string appId, Action<long, string> onJoined)
{
    /// <summary>
    /// Tells whoever plays to stop. It waits for a machine that sleeps, but not for the next start: that one knows what has changed.
    /// </summary>
    public const string EndOfSession = "Session";

    private const int EndOfSessionSeconds = LiveCalendar.Day;
    private const string Attribution = "af";

    /// <summary>Adds one that nobody has yet.</summary>
    public Outcome Add(Call call)
    {
        if (Read(call) is not var (vid, uvid)) return Outcome.InvalidCredentials;
        var owner = accounts.Find(vid, uvid);
        if (owner == null && accounts.MayJoin(vid, call.Player)) accounts.Add(vid, uvid, call.Player);
        else if (owner?.Number != call.Player) return Outcome.Refused(409, "user-exists");

        onJoined(call.Player, vid);
        return Outcome.Secret(
            new JsonObject { ["action"] = "added", ["appuid"] = AppUserId.Format(call.Player, appId), ["vuid"] = $"{uvid}.{vid}" });
    }

    /// <summary>Takes one from the player who has it, and nothing else of theirs.</summary>
    public Outcome Merge(Call call)
    {
        if (Read(call) is not var (vid, uvid)) return Outcome.InvalidCredentials;
        if (accounts.Find(vid, uvid) is not { } owner) return Outcome.UnknownUser;
        if (owner.Number == call.Player) return Answer();
        if (owner.Refusal is { } refusal) return refusal;
        if (accounts.AreApart(owner.Number, call.Player)) return Outcome.Refused(409, "other-vendor-user");

        accounts.Move(vid, uvid, call.Player);

        // Whoever plays the other game has to stop. Their letter comes from here: the game that asked may never hear that it was done.
        if (vid != Vendors.Device) messages.Send(owner.Number, call.Player, EndOfSession, [], EndOfSessionSeconds);
        onJoined(call.Player, vid);
        return Answer($"{uvid}.{vid}");
    }

    /// <summary>How a service beside the game calls the player. Nobody can log in with it.</summary>
    public Outcome NoteAuxiliary(Call call)
    {
        if (call["name"] != Attribution) return Outcome.Refused(404, "unknown-auxiliary");
        if (call.ReadObject().Text("auxuid") is not { Length: > 0 and <= Limits.AuxiliaryCharacters } id)
            return Outcome.BadRequest;
        accounts.NoteAuxiliary(call.Player, Attribution, id);
        return Outcome.Ok(new JsonObject { ["auxuid"] = id });
    }

    private static Outcome Answer(params string[] moved) => Outcome.Secret(new JsonObject
    {
        ["moved_vuids"] = new JsonArray([.. moved.Select(id => JsonValue.Create(id))]),
        ["failed_vuids"] = new JsonArray(),
    });

    /// <summary>The identity that the caller has proven to be theirs.</summary>
    private (string Vid, string Uvid)? Read(Call call)
    {
        var body = call.ReadObject();
        var (vid, uvid) = (body.Text("vid") ?? "", body.Text("uvid") ?? "");
        return credentials.Prove(vid, uvid, body.Text("credentials")) ? (vid, uvid) : null;
    }
}
