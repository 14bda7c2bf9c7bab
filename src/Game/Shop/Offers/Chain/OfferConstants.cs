namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>What catalogue and server call the gangway and its settings.</summary>
public static class OfferConstants
{
    /// <summary>Its packages in the catalogue.</summary>
    public const string IapChainOfferCategory = "chainoffer";
    public const string ABChainOfferActiveKey = "chain_offer_active";
    public const string ABChainOfferEventIds = "chain_offer_event_ids";
    public const string ABChainOfferEventIdsIndexKey = "chain_offer_event_id_index";
}
