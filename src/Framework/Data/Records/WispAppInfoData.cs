using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>Which versions and devices wrote this save.</summary>
public sealed class WispAppInfoData : SerializableData
{
    private const string Developer = "developer";

    // Moved to the settings, as are the next three.
    [JsonPropertyName("so")] public int SoundEnabled;

    [JsonPropertyName("mu")] public int MusicEnabled;
    [JsonPropertyName("no")] public int NotificationEnabled;
    [JsonPropertyName("lng")] public string? Language;
    [JsonPropertyName("sno")] public int SessionNo;

    // Seconds.
    [JsonPropertyName("stt")] public int SessionTotalDuration;

    [JsonPropertyName("fvs")] public string? FirstVersion;

    // By patch version.
    [JsonPropertyName("vh")] public Dictionary<string, string> PatchHistoryWithString = [];
    [JsonIgnore, MirroredIn(nameof(PatchHistoryWithString))] public Dictionary<string, WispPatchInfoData> PatchHistory = [];

    // When each device last took the save over.
    [JsonPropertyName("duh")] public Dictionary<string, long> UpdateHistory = [];

    [JsonPropertyName("ld")] public string? LastDevice;
    [JsonPropertyName("lu")] public long LastUpdateTime;

    /// <summary>False: there is no save where this comes from, and any other copy may take its place.</summary>
    [JsonIgnore] public bool IsOfSave => !string.IsNullOrEmpty(LastDevice);

    /// <summary>
    /// Whoever mends a save in the cloud says so in the place of its last device. Else that device would write its own copy over it.
    /// </summary>
    [JsonIgnore] public bool IsMended => LastDevice == Developer;
}

public sealed class WispPatchInfoData : SerializableData
{
    [JsonPropertyName("av")] public string? AppVersion;
    [JsonPropertyName("dv")] public string? DataVersion;
    [JsonPropertyName("pt")] public long PatchTime;
}
