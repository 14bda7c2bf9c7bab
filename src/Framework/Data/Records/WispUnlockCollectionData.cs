using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>Unlocked map items as old saves kept them; patches move them to the general unlocks.</summary>
public sealed class WispUnlockCollectionData : SerializableData
{
    [JsonPropertyName("um")] public Dictionary<string, string> UnlockMapWithString = [];
    [JsonIgnore, MirroredIn(nameof(UnlockMapWithString))] public Dictionary<string, WispUnlockData> UnlockMap = [];
}

public sealed class WispUnlockData : SerializableData
{
    [JsonPropertyName("udid")] public string? DefinitionId;
    [JsonPropertyName("uda")] public int Amount;
}
