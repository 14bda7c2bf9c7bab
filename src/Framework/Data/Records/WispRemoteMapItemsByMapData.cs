/*
 * Holds altered map items and used key items for each map, nested as record, map and item. The
 * JSON carries the maps as text under "arm"; MirroredIn pairs the typed dictionary with that text,
 * and JsonIgnore keeps it out.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispRemoteMapItemsByMapData : SerializableData
{
    [JsonPropertyName("arm")] public Dictionary<string, string> RemoteMapItemsOfMapWithString = [];
    [JsonIgnore, MirroredIn(nameof(RemoteMapItemsOfMapWithString))]
    public Dictionary<string, WispRemoteMapItemsOfMapData> RemoteMapItemsOfMap = [];
}

public sealed class WispRemoteMapItemsOfMapData : SerializableData
{
    [JsonPropertyName("ami")] public string? MapIndex;
    [JsonPropertyName("aml")] public List<WispAlteredMapItemData> AlteredMapItems = [];
    [JsonPropertyName("ukml")] public List<string> UsedKeyMapItems = [];
}

public sealed class WispAlteredMapItemData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    /// <summary>
    /// Written as "c", which in the side quest records names the completed flag; here that flag is
    /// "ic".
    /// </summary>
    [JsonPropertyName("c")] public int Stage;
    [JsonPropertyName("ic")] public int IsCompleted;
}
