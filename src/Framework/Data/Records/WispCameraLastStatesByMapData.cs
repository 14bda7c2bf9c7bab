/*
 * Keeps where the camera last stood on each map, as one JSON text per map for the file and as a
 * typed record under the same key, so that one map's state can be removed alone.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispCameraLastStatesByMapData : SerializableData
{
    [JsonPropertyName("crm")] public Dictionary<string, string> CameraLastStatesOfMapWithString = [];
    [JsonIgnore, MirroredIn(nameof(CameraLastStatesOfMapWithString))]
    public Dictionary<string, WispCameraLastStateData> CameraLastStatesOfMap = [];
}

public sealed class WispCameraLastStateData : SerializableData
{
    [JsonPropertyName("mi")] public string? MapIndex;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("m")] public float NormalizedZoom;
}
