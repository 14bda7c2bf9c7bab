/*
 * Remembers which offers are active or rejected and, by offer, how often and when it was shown or
 * bought. The two lists go straight into the JSON; the history goes as text, its typed twin held
 * out by JsonIgnore.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispSpecialOffersData : SerializableData
{
    [JsonPropertyName("said")] public List<string> ActiveOffersRefIds = [];
    [JsonPropertyName("sro")] public List<string> RejectedOffers = [];

    // By offer.
    [JsonPropertyName("soh")] public Dictionary<string, string> SpecialOfferHistoryWithString = [];
    [JsonIgnore, MirroredIn(nameof(SpecialOfferHistoryWithString))]
    public Dictionary<string, WispSpecialOfferData> SpecialOfferHistory = [];
}

public sealed class WispSpecialOfferData : SerializableData
{
    [JsonPropertyName("sbc")] public int BuyCount;
    [JsonPropertyName("sid")] public string? OfferRefId;
    [JsonPropertyName("ssc")] public int ShowCount;
    /// <summary>
    /// Stays 0 if the JSON lacks it.
    /// </summary>
    [JsonPropertyName("slbt")] public long LastBuyTime;
    [JsonPropertyName("slst")] public long LastShownTime;
    [JsonPropertyName("slat")] public long LastActivatedTime;
}
