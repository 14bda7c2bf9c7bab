using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Logs;

/// <summary>Takes log records from games, if the host wants them.</summary>
internal sealed class LogCalls(LogStore store, bool isOn)
{
    private const int MostRecords = 500;

    private static readonly string[] Switches =
    [
        "FirehoseDevLogEnable", "FirehoseActionLogEnable", "FirehoseAccessLogEnable", "FirehoseDiffLogEnable", "FirehoseStateLogEnable",
        "FirehosePaymentLogEnable", "FirehosePerformanceLogEnabled",
    ];
    private static readonly string[] Streams = ["dev", "access", "action", "state", "payment", "diff", "performance"];

    /// <summary>Tells games to send records of all kinds, or none. A game that runs takes what isn't named to be as before.</summary>
    public IEnumerable<KeyValuePair<string, string>> Settings() =>
        Switches.Select(key => KeyValuePair.Create(key, isOn ? "true" : "false"));

    /// <summary>A name for one run of a game, which leads to nobody.</summary>
    public Outcome CreateIdentity(Call call) => isOn ? Outcome.Ok(new JsonObject { ["identityId"] = Guid.NewGuid().ToString() }) : Off;

    /// <summary>Each record is taken or refused by itself.</summary>
    public Outcome Take(Call call)
    {
        if (!isOn) return Off;
        var stream = call["stream"];
        if (!Streams.Contains(stream)) return Outcome.Refused(404, "unknown-stream");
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
