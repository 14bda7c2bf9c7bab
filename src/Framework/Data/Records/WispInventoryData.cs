using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>What the player holds, by sub-type written as text.</summary>
public sealed class WispInventoryData : SerializableData
{
    [JsonPropertyName("st")] public int Stage;
    [JsonPropertyName("sc")] public Dictionary<string, int> Score = [];
    [JsonPropertyName("ri")] public Dictionary<string, int> ResourceItem = [];
    [JsonPropertyName("pw")] public Dictionary<string, int> PowerUp = [];
    [JsonPropertyName("di")] public Dictionary<string, int> DecorationItem = [];
    [JsonPropertyName("ai")] public Dictionary<string, int> Avatars = [];

    // What was already paid towards the next storage stage.
    [JsonPropertyName("pp"), MirroredIn(nameof(PartialProgressWithString))] public WispPartialProgressData PartialProgress = new();
    [JsonPropertyName("pps")] public string? PartialProgressWithString;
}
