using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>The season pass.</summary>
public sealed class WispGoldPassEventData : SerializableData
{
    [JsonPropertyName("gpei")] public int GoldPassEventId;
    [JsonPropertyName("es")] public int EventStatus;
    [JsonPropertyName("ia")] public int IsGoldPassActivated;

    // By stage: flags of the free and the gold gift.
    [JsonPropertyName("cg")] public Dictionary<string, int> ClaimedGifts = [];

    [JsonPropertyName("lss")] public int LastShownStage;
    [JsonPropertyName("lssc")] public int LastShownScore;

    // Came when no season ran, or one that had its pass.
    [JsonPropertyName("wp")] public int WaitingPasses;
}
