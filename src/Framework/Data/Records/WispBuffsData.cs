/*
 * Keeps the buffs twice: as a list of JSON texts for the file and as typed records to work with,
 * entry for entry in the same order.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispBuffsData : SerializableData
{
    [JsonPropertyName("bl")] public List<string> BuffsListWithString = [];
    [JsonIgnore, MirroredIn(nameof(BuffsListWithString))] public List<WispBuffData> BuffsList = [];
}

public sealed class WispBuffData : SerializableData
{
    [JsonPropertyName("bn")] public string? BuffName;

    // A float as its shortest invariant text.
    [JsonPropertyName("bv")] public string? BuffValue;

    [JsonPropertyName("bkv")] public string? BuffParameters;
}
