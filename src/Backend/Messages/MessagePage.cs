using System.Globalization;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>Which messages somebody asks for.</summary>
/// <param name="Cursor">An id that isn't among them.</param>
/// <param name="Count">The oldest after the cursor; below 0 the newest before it. The oldest comes first either way.</param>
internal readonly record struct MessagePage(long Cursor, int Count)
{
    public static MessagePage? Of(Call call) =>
        MessageIds.Parse(call.Query("_cursor") ?? "0") is { } cursor
            && int.TryParse(call.Query("_limit") ?? "100", CultureInfo.InvariantCulture, out var count)
            && Math.Abs((long)count) <= Limits.MessagesRead
            ? new(cursor, count)
            : null;
}

internal sealed record StoredMessage(long Id, long? From, string Type, string Body, long Expires)
{
    public JsonNode ToJson(string appId)
    {
        var answer = new JsonObject
        {
            ["mid"] = MessageIds.Format(Id),
            ["type"] = Type,
            ["message"] = JsonNode.Parse(Body),
            ["exp"] = Expires,
        };
        if (From is { } sender) answer["from"] = AppUserId.Format(sender, appId);
        return answer;
    }
}
