using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>The single map event of old saves; a patch moves it to the event group.</summary>
public sealed class WispEventData : SerializableData
{
    [JsonPropertyName("etmpn")] public string? EventTemplateName;
    [JsonPropertyName("ecm")] public int CurrentMapOrder;

    // Never read.
    [JsonPropertyName("etet")] public int TotalEventTokens;

    [JsonPropertyName("elsd")] public string? LastStartDate;
    [JsonPropertyName("eq")] public List<string> QuestsWithString = [];
    [JsonIgnore, MirroredIn(nameof(QuestsWithString))] public List<WispEventQuestProgressData> Quests = [];
}
