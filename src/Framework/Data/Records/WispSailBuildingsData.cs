/*
 * Stores buildings with their subtype, stage and partial progress, in lists rather than
 * dictionaries, so an entry has no key and must be found by its contents.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispSailBuildingsData : SerializableData
{
    [JsonPropertyName("sb")] public List<string> SailBuildingsWithString = [];
    [JsonIgnore, MirroredIn(nameof(SailBuildingsWithString))] public List<WispSailBuildingData> SailBuildings = [];
}

public sealed class WispSailBuildingData : SerializableData
{
    [JsonPropertyName("st")] public string? Subtype;
    /// <summary>
    /// Saved as "uda", a name that WispUnlockData uses for an amount.
    /// </summary>
    [JsonPropertyName("uda")] public int Stage;
    [JsonPropertyName("pp")] public WispPartialProgressData PartialProgress = new();
}
