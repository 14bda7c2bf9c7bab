using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispSettingsData : SerializableData
{
    // On at 1.
    [JsonPropertyName("so")] public int SoundEnabled;

    // On at 1.
    [JsonPropertyName("mu")] public int MusicEnabled;

    // Off at 0.
    [JsonPropertyName("no")] public int NotificationEnabled;

    // On at 1.
    [JsonPropertyName("hf")] public int HapticEnabled;

    [JsonPropertyName("lng")] public string? Language;

    // 1 once the player has written to the help desk.
    [JsonPropertyName("hw")] public int HasWritten;

    // What the player has switched: on at 1, off at 0.
    [JsonPropertyName("ch")] public Dictionary<string, int> Choices = [];
}
