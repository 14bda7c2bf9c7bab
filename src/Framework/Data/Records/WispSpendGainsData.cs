using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>What was spent towards the next reward for spending.</summary>
public sealed class WispSpendGainsData : SerializableData
{
    // Key: prefix, type and sub-type of what is spent.
    [JsonPropertyName("sg")] public Dictionary<string, int> SpendGainCounters = [];
}
