using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>A player's letter box.</summary>
/// <param name="kinds">What players may write to each other.</param>
/// <param name="bringMail">Told before a player looks: what neighbours have sent meanwhile is put into their box now.</param>
internal sealed class MessageCalls(
    MessageStore messages, IEnumerable<LetterKind> kinds, AccountStore accounts, Neighbourhood neighbours, Action<long> bringMail,
    string appId)
{
    private readonly Dictionary<string, LetterKind> _kinds = kinds.ToDictionary(kind => kind.Type, StringComparer.Ordinal);

    public Outcome Read(Call call)
    {
        bringMail(call.Player);
        return MessagePage.Of(call) is { } page
            ? Outcome.Ok(new JsonArray([.. messages.Read(call.Player, page).Select(message => message.ToJson(appId))]))
            : Outcome.BadRequest;
    }

    /// <summary>Without ids nothing is deleted.</summary>
    public Outcome Delete(Call call)
    {
        var ids = (call.Query("mids") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (ids.Length > Limits.MessagesDeleted) return Outcome.BadRequest;
        foreach (var id in ids.Select(MessageIds.Parse).OfType<long>()) messages.Delete(call.Player, id);
        return Outcome.Ok(new JsonObject { ["mids"] = new JsonArray([.. ids.Select(id => JsonValue.Create(id))]) });
    }

    /// <summary>The letter is from whoever the token names, whatever it says.</summary>
    public Outcome Send(Call call)
    {
        var body = call.ReadObject();
        if (_kinds.GetValueOrDefault(body.Text("type") ?? "") is not { } kind) return Outcome.Forbidden;
        if (body["message"] is not (null or JsonObject) || body["message"]?.ToJsonString().Length > Limits.LetterCharacters)
            return Outcome.BadRequest;
        if (AppUserId.Parse(call["user"], appId) is not { } receiver
            || (!neighbours.Has(receiver) && accounts.Find(receiver) is not { IsDeleted: false }))
            return Outcome.InvalidUserId;

        var letter = new Letter(call.Player, receiver, kind.Form(body["message"] as JsonObject ?? []));
        if (kind.Refuse(letter) is { } refusal) return refusal;
        var seconds = body.Number("exp") is > 0 and var asked ? Math.Min(asked, kind.LifetimeSeconds) : kind.LifetimeSeconds;
        var id = neighbours.Has(receiver)
            ? messages.DrawId() // they have read it already
            : messages.Send(receiver, call.Player, kind.Type, letter.Body, seconds);
        return Outcome.Ok(new JsonObject { ["mid"] = MessageIds.Format(id) });
    }
}
