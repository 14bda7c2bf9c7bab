/*
 * Keeps cascade progress as a list of strings in the save. The typed list beside it stays out of
 * the JSON and is tied to those strings by MirroredIn.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispCascadesData : SerializableData
{
    /// <summary>
    /// The strings carry the saved data: System.Text.Json skips the list marked JsonIgnore.
    /// </summary>
    [JsonPropertyName("cps")] public List<string> CascadeProgressListWithString = [];
    [JsonIgnore, MirroredIn(nameof(CascadeProgressListWithString))] public List<WispCascadeProgressData> CascadeProgressList = [];
}

public sealed class WispCascadeProgressData : SerializableData
{
    [JsonPropertyName("ci")] public string? CascadeId;
    [JsonPropertyName("ti")] public string? TrackId;
    [JsonPropertyName("ts")] public int TrackStage;
    [JsonPropertyName("tp")] public int StageProgress;

    // When the track's turn began; 0 in old saves.
    [JsonPropertyName("tb")] public long Begun;
}
