/*
 * Keeps restoration data for each map: the item's position, stage and partial progress. The maps
 * travel as text under "arm", while the typed dictionary, paired with it by MirroredIn, stays out
 * of the JSON.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispRestorationsByMapData : SerializableData
{
    [JsonPropertyName("arm")] public Dictionary<string, string> RestorationsOfMapWithString = [];
    [JsonIgnore, MirroredIn(nameof(RestorationsOfMapWithString))]
    public Dictionary<string, WispRestorationsOfMapData> RestorationsOfMap = [];
}

public sealed class WispRestorationsOfMapData : SerializableData
{
    [JsonPropertyName("ami")] public string? MapIndex;
    [JsonPropertyName("arl")] public List<WispMapItemRestorationData> MapItemRestorations = [];
}

public sealed class WispMapItemRestorationData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("c")] public int Stage;
    [JsonPropertyName("ir")] public int IsRestored;
    /// <summary>
    /// Starts as a new object, so JSON without "pp" leaves it non-null; an explicit null would
    /// replace it.
    /// </summary>
    [JsonPropertyName("pp")] public WispPartialProgressData PartialProgress = new();
}
