using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Shop.Offers.Special;

/// <summary>What has happened with one offer so far. Times are server seconds.</summary>
public sealed class SpecialOfferModel(string offerRefId)
{
    public string OfferRefId { get; } = offerRefId;
    public int BuyCount { get; set; }

    /// <summary>How often it has opened by itself since it came.</summary>
    public int ShowCount { get; set; }

    /// <summary>When it came, or was bought.</summary>
    public long LastActivatedTime { get; set; }
    public long LastShownTime { get; set; }
    public long LastBuyTime { get; set; }

    public static SpecialOfferModel Of(string offerRefId, WispSpecialOfferData data) => new(offerRefId)
    {
        BuyCount = data.BuyCount,
        ShowCount = data.ShowCount,
        LastActivatedTime = data.LastActivatedTime,
        LastShownTime = data.LastShownTime,
        LastBuyTime = data.LastBuyTime,
    };

    public WispSpecialOfferData ConvertToWisp() => new()
    {
        OfferRefId = OfferRefId,
        BuyCount = BuyCount,
        ShowCount = ShowCount,
        LastActivatedTime = LastActivatedTime,
        LastShownTime = LastShownTime,
        LastBuyTime = LastBuyTime,
    };
}

/// <summary>Which offers stand before the player now, and what became of those before.</summary>
public sealed class SpecialOffersModel
{
    /// <summary>In the order in which they came.</summary>
    public List<string> ActiveOffersRefIds { get; } = [];

    /// <summary>They ended without having been bought, and wait until no other one may come.</summary>
    public List<string> RejectedOffers { get; } = [];
    public Dictionary<string, SpecialOfferModel> SpecialOfferHistory { get; } = [];

    public SpecialOffersModel() { }

    public SpecialOffersModel(WispSpecialOffersData data)
    {
        ActiveOffersRefIds.AddRange(data.ActiveOffersRefIds);
        RejectedOffers.AddRange(data.RejectedOffers);
        foreach (var (refId, offer) in data.SpecialOfferHistory) SpecialOfferHistory[refId] = SpecialOfferModel.Of(refId, offer);
    }

    /// <summary>Begins it, if there is none yet.</summary>
    public SpecialOfferModel HistoryOf(string refId)
    {
        if (!SpecialOfferHistory.TryGetValue(refId, out var history)) SpecialOfferHistory.Add(refId, history = new(refId));
        return history;
    }

    public void Clear()
    {
        ActiveOffersRefIds.Clear();
        RejectedOffers.Clear();
        SpecialOfferHistory.Clear();
    }

    public void WriteTo(WispSpecialOffersData data)
    {
        data.ActiveOffersRefIds = [.. ActiveOffersRefIds];
        data.RejectedOffers = [.. RejectedOffers];
        data.SpecialOfferHistory = SpecialOfferHistory.ToDictionary(offer => offer.Key, offer => offer.Value.ConvertToWisp());
    }
}
