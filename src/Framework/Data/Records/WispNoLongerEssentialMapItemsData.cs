/*
 * Saves ids of map items that no longer count as essential. The dictionary by map is written as
 * strings with a typed twin, beside a flat list from old saves.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispNoLongerEssentialMapItemsData : SerializableData
{
    // Only patches of old saves read it.
    [JsonPropertyName("list")] public List<string> NoLongerEssentialMapItemDefinitionIds = [];

    /// <summary>
    /// Tells maps apart, which the flat list above can't.
    /// </summary>
    [JsonPropertyName("nlm")] public Dictionary<string, string> NoLongerEssentialByMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(NoLongerEssentialByMapDictWithString))]
    public Dictionary<string, WispNoLongerEssentialByMapData> NoLongerEssentialByMapDict = [];
}

public sealed class WispNoLongerEssentialByMapData : SerializableData
{
    [JsonPropertyName("dil")] public List<string> DefinitionIdList = [];
}
