/*
 * Saves where characters stood and how they were turned, map by map. The outer record writes a
 * dictionary of strings, and MirroredIn ties that to the typed dictionary, whose values list the
 * characters of one map.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispCharacterLastStatesByMapData : SerializableData
{
    [JsonPropertyName("arm")] public Dictionary<string, string> CharacterLastStatesOfMapWithString = [];
    /// <summary>
    /// Not in the JSON itself, so a change made here lasts only if it also reaches the strings.
    /// </summary>
    [JsonIgnore, MirroredIn(nameof(CharacterLastStatesOfMapWithString))]
    public Dictionary<string, WispCharacterLastStatesOfMapData> CharacterLastStatesOfMap = [];
}

public sealed class WispCharacterLastStatesOfMapData : SerializableData
{
    [JsonPropertyName("lmi")] public string? MapIndex;
    [JsonPropertyName("chl")] public List<WispCharacterLastStateData> CharacterLastStates = [];
}

public sealed class WispCharacterLastStateData : SerializableData
{
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("n")] public string? TemplateName;

    // Degrees.
    [JsonPropertyName("r")] public float Rotation;
}
