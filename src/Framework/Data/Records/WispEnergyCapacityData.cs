using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispEnergyCapacityData : SerializableData
{
    [JsonPropertyName("s")] public int Stage;

    // Seconds for one energy. 0: as configured.
    [JsonPropertyName("ap")] public int AddPeriod;

    // What was already paid towards the next stage.
    [JsonPropertyName("pp"), MirroredIn(nameof(PartialProgressWithString))] public WispPartialProgressData PartialProgress = new();
    [JsonPropertyName("pps")] public string? PartialProgressWithString;
}
