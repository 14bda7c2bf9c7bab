using System.Globalization;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>A player's letter box.</summary>
internal sealed class MessageCalls(MessageStore messages, string appId)
{
    public Outcome Read(Call call)
    {
        if (ToId(call.Query("_cursor") ?? "0") is not { } cursor || !int.TryParse(call.Query("_limit") ?? "100", CultureInfo.InvariantCulture, out var count)
            || Math.Abs((long)count) > Limits.MessagesRead) return Outcome.Refused(400, "bad-request");
        return Outcome.Ok(new JsonArray([.. messages.Read(call.Player, cursor, count).Select(Describe)]));
    }

    /// <summary>Without ids nothing is deleted.</summary>
    public Outcome Delete(Call call)
    {
        var ids = (call.Query("mids") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (ids.Length > Limits.MessagesDeleted) return Outcome.Refused(400, "bad-request");
        foreach (var id in ids.Select(ToId).OfType<long>()) messages.Delete(call.Player, id);
        return Outcome.Ok(new JsonObject { ["mids"] = new JsonArray([.. ids.Select(id => JsonValue.Create(id))]) });
    }

    /// <summary>
    /// Games give out goods on the word of a letter, so that only the backend may write most of them. What friends and members of
    /// a clan may write to each other comes with them; until then nobody has anybody to write to.
    /// </summary>
    public Outcome Send(Call call) => Outcome.Refused(403, "forbidden");

    private JsonNode Describe(StoredMessage message)
    {
        var answer = new JsonObject
        {
            ["mid"] = string.Create(CultureInfo.InvariantCulture, $"{message.Id / 1000}.{message.Id % 1000:000}"),
            ["type"] = message.Type,
            ["message"] = JsonNode.Parse(message.Body),
            ["exp"] = message.Expires,
        };
        if (message.From is { } sender) answer["from"] = AppUserId.Format(sender, appId);
        return answer;
    }

    /// <summary>Ids travel as seconds with a fraction, which some games have kept as a floating number.</summary>
    private static long? ToId(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) && Math.Abs(seconds) < long.MaxValue / 1000
            ? (long)Math.Round(seconds * 1000)
            : null;
}
