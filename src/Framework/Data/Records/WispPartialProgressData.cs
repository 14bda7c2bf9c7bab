using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>A requirement that is paid in parts. Entry by entry, the first list counts towards the second.</summary>
public sealed class WispPartialProgressData : SerializableData
{
    [JsonPropertyName("pxd")] public List<ExchangeData> PartiallyGivenExchanges = [];
    [JsonPropertyName("pxcd")] public List<ExchangeData> PartialExchangeCaps = [];
}
