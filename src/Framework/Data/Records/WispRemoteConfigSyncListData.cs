using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>Remote values as the player has read them. Each stays so until its index rises, an immutable one for good.</summary>
public sealed class WispRemoteConfigSyncListData : SerializableData
{
    [JsonPropertyName("rcs")] public Dictionary<string, string> RemoteConfigSyncsWithString = [];
    [JsonIgnore, MirroredIn(nameof(RemoteConfigSyncsWithString))]
    public Dictionary<string, WispRemoteConfigSyncData> RemoteConfigSyncs = [];
}

public sealed class WispRemoteConfigSyncData : SerializableData
{
    [JsonPropertyName("ck")] public string? ConfigKey;
    [JsonPropertyName("cv")] public string? ConfigValue;
    [JsonPropertyName("cik")] public string? ConfigIndexKey;
    [JsonPropertyName("civ")] public int ConfigIndexValue;
    [JsonPropertyName("ctgk")] public string? ConfigTestGroupKey;
    [JsonPropertyName("ctgv")] public string? ConfigTestGroupValue;
    [JsonPropertyName("da")] public long DateModified;
    [JsonPropertyName("im")] public int Immutable;
}
