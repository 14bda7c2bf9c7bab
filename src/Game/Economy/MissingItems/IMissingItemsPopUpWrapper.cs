using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>Tells the player that something is missing, and offers what gems can buy.</summary>
public interface IMissingItemsPopUpWrapper
{
    /// <summary>What can't be bought is never offered. If it is short as well, the deed isn't done after the purchase.</summary>
    void Show(BuyMissingItemsPopupData data);

    /// <summary>Something is short that gems can buy.</summary>
    bool CanOffer(IReadOnlyList<ExchangeData> requirements);

    /// <summary>Only says so.</summary>
    void ShowTooltip();
}
