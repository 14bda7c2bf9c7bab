using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Logs;

/// <summary>Takes log records from games, if the host wants them.</summary>
internal sealed class LogCalls(LogStore store, bool isOn)
{
    private const int MostRecords = 500;

    /// <summary>Each kind of record, with the setting that makes games send it.</summary>
    private static readonly (string Stream, string Switch)[] Kinds =
    [
        ("dev", "FirehoseDevLogEnable"), ("action", "FirehoseActionLogEnable"), ("access", "FirehoseAccessLogEnable"),
        ("diff", "FirehoseDiffLogEnable"), ("state", "FirehoseStateLogEnable"), ("payment", "FirehosePaymentLogEnable"),
        ("performance", "FirehosePerformanceLogEnabled"),
    ];

    /// <summary>Tells games to send records of all kinds, or none. A game that runs takes what isn't named to be as before.</summary>
    public IEnumerable<KeyValuePair<string, string>> Settings() =>
        Kinds.Select(kind => KeyValuePair.Create(kind.Switch, isOn ? "true" : "false"));

    /// <summary>A name for one run of a game, which leads to nobody.</summary>
    public Outcome CreateIdentity(Call call) => isOn ? Outcome.Ok(new JsonObject { ["identityId"] = Guid.NewGuid().ToString() }) : Off;

    /// <summary>Each record is taken or refused by itself.</summary>
    public Outcome Take(Call call)
    {
        if (!isOn) return Off;
        var stream = call["stream"];
        if (!Array.Exists(Kinds, kind => kind.Stream == stream)) return Outcome.Refused(404, "unknown-stream");
        if (call.ReadObject()["records"] is not JsonArray records) return Outcome.MalformedBody;
        if (records.Count > MostRecords) return Outcome.Refused(413, "too-many-records");

        var (lines, errors) = (new List<LogLine>(), new JsonArray());
        foreach (var record in records)
        {
            var line = Read(record);
            if (line is { } kept) lines.Add(kept);
            errors.Add(line == null ? "malformed-record" : null);
        }
        store.Keep(stream, lines);
        return Outcome.Ok(new JsonObject { ["failed"] = records.Count - lines.Count, ["errors"] = errors });
    }

    private static Outcome Off => Outcome.Refused(404, "no-logs-wanted");

    private LogLine? Read(JsonNode? record)
    {
        try
        {
            return store.Clean(Convert.FromBase64String(record?.GetValue<string>() ?? throw new FormatException("Nothing")));
        }
        catch (Exception e) when (e is FormatException or JsonException or InvalidOperationException)
        {
            return null;
        }
    }
}
