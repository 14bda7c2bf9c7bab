using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispDecorationData : SerializableData
{
    // The last number given to a claimable item.
    [JsonPropertyName("dic")] public int DecorationItemIdCount;

    [JsonPropertyName("dis")] public List<string> DecorationItemSlotsWithString = [];
    [JsonIgnore, MirroredIn(nameof(DecorationItemSlotsWithString))] public List<WispDecorationItemSlotData> DecorationItemSlots = [];
    [JsonPropertyName("di")] public List<string> DecorationItemsWithString = [];
    [JsonIgnore, MirroredIn(nameof(DecorationItemsWithString))] public List<WispDecorationItemData> DecorationItems = [];
}

public sealed class WispDecorationItemData : SerializableData
{
    [JsonPropertyName("didi")] public string? DecorationItemDefinitionId;
    [JsonPropertyName("type")] public int Type;
    [JsonPropertyName("pct")] public int PlacedCount;
    [JsonPropertyName("count")] public int Count;
    [JsonPropertyName("ccc")] public int ChargeConvertCount;
    [JsonPropertyName("rcl")] public int RemainClaimLimit;

    // Seconds left when the item was taken off its slot.
    [JsonPropertyName("rcdl")] public int RemainCooldownLimit;

    [JsonPropertyName("flp")] public int Flipped;
}

public sealed class WispDecorationItemSlotData : SerializableData
{
    [JsonPropertyName("midi")] public string? MapItemDefinitionId;
    [JsonPropertyName("s")] public int State;
    [JsonPropertyName("didi")] public string? DecorationItemDefinitionId;

    // None in older saves: there all copies of an item were turned together.
    [JsonPropertyName("flp")] public int? Flipped;
}
