/*
 * A flat record of four numbers under short keys; a key the JSON lacks leaves its field at 0.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispChainOfferData : SerializableData
{
    [JsonPropertyName("ei")] public int EventId;
    [JsonPropertyName("es")] public int EventStatus;
    [JsonPropertyName("lcsi")] public int LastClaimedStageIndex;
    [JsonPropertyName("st")] public long StartTime;
}
