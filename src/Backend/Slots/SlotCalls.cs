using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Slots;

/// <summary>Small values of a player that vanish on time, such as which of their games plays.</summary>
/// <param name="onGameBegun">Hears which player has begun to play, also if another game of theirs still runs.</param>
internal sealed class SlotCalls(Database database, TimeProvider clock, Action<long> onGameBegun)
{
    private const long LongestSeconds = 360 * LiveCalendar.Day;

    /// <summary>Until when a player may not chat. Games only read it, and nothing here writes it yet.</summary>
    private const string ChatBan = "clanMsgBlock";

    /// <summary>Where each game writes its id when it begins. The last one counts.</summary>
    private const string Session = "session";

    private long Now => clock.Seconds();

    /// <summary>Another game of the player has begun since the one of this id.</summary>
    public bool IsOtherSession(long player, string id) =>
        database.Value<string>($"SELECT value FROM slots WHERE num={player} AND slot={Session} AND expires>{Now}") is { } latest
            && latest != JsonValue.Create(id).ToJsonString(WireText.Compact);

    public Outcome Read(Call call) => database.Rows(
        $"SELECT ttl, value FROM slots WHERE num={call.Player} AND slot={call["slot"]} AND expires>{Now}",
        row => Outcome.Ok(new JsonObject { ["ttl"] = row.GetInt64(0), ["value"] = JsonNode.Parse(row.GetString(1)) }))
        .FirstOrDefault() ?? Outcome.Refused(404, "slot-not-found");

    public Outcome Write(Call call)
    {
        var body = call.ReadObject();
        var seconds = body.Number("ttl") ?? LiveCalendar.Day;
        var value = body["value"]?.ToJsonString(WireText.Compact);
        if (value == null || seconds is < 1 or > LongestSeconds) return Outcome.BadRequest;
        if (value.Length > Limits.SlotCharacters) return Outcome.Refused(413, "value-too-large");
        if (call["slot"] == ChatBan) return Outcome.Forbidden;
        if (HasNoRoomFor(call["slot"], call.Player)) return Outcome.Refused(400, "too-many-slots");
        if (call["slot"] == Session && !IsLastSession(call.Player, value)) onGameBegun(call.Player);

        database.Run($"""
            INSERT INTO slots(num, slot, value, ttl, expires) VALUES({call.Player}, {call["slot"]}, {value}, {seconds}, {Now + seconds})
            ON CONFLICT DO UPDATE SET value=excluded.value, ttl=excluded.ttl, expires=excluded.expires
            """);
        return Outcome.Ok();
    }

    public void Sweep(long until) => database.Run($"DELETE FROM slots WHERE expires<={until} AND slot<>{Session}");

    /// <summary>
    /// A game that runs for long, or wakes after days, writes its id again once that has run out. It is still the same game, and an order
    /// to stop may wait for it. The id therefore stays until another takes its place.
    /// </summary>
    private bool IsLastSession(long player, string value) =>
        database.Value<string>($"SELECT value FROM slots WHERE num={player} AND slot={Session}") == value;

    private bool HasNoRoomFor(string slot, long player) =>
        database.Value<long>($"SELECT count(*) FROM slots WHERE num={player} AND slot<>{slot} AND expires>{Now}") >= Limits.Slots;
}
