/*
 * Keeps timers with their client, duration and begin date, saved as text entries and held typed in
 * memory, the two paired by MirroredIn.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispTimeEntryData : SerializableData
{
    // By the timer's own random key.
    [JsonPropertyName("ted")] public Dictionary<string, string> TimeEntryListWithString = [];
    [JsonIgnore, MirroredIn(nameof(TimeEntryListWithString))] public Dictionary<string, WispTimeEntryInfoData> TimeEntryList = [];
}

public sealed class WispTimeEntryInfoData : SerializableData
{
    [JsonPropertyName("cn")] public string? ClientName;
    [JsonPropertyName("clk")] public string? ClientObjectKey;
    /// <summary>
    /// Under SaveJson.Options, 90 is written as 90.0, and NaN or infinity as 0.0.
    /// </summary>
    [JsonPropertyName("ds")] public float DurationSeconds;
    [JsonPropertyName("is")] public int IsRepeating;

    // Invariant date and time.
    [JsonPropertyName("bd")] public string? BeginDate;
}
