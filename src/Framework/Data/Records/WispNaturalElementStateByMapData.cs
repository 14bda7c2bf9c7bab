/*
 * Saves one state number for each key of a dictionary. The JSON gets the string form, and
 * MirroredIn ties the typed form to it.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispNaturalElementStateByMapData : SerializableData
{
    [JsonPropertyName("nes")] public Dictionary<string, string> NaturalStationaryElementStateByMapWithString = [];
    [JsonIgnore, MirroredIn(nameof(NaturalStationaryElementStateByMapWithString))]
    public Dictionary<string, WispNaturalStationaryElementData> NaturalStationaryElementStateByMap = [];
}

public sealed class WispNaturalStationaryElementData : SerializableData
{
    /// <summary>
    /// A missing key reads as 0.
    /// </summary>
    [JsonPropertyName("cs")] public int CurrentState;
}
