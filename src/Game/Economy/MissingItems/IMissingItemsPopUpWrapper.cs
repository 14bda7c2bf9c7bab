using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>Tells the player that something is missing, and offers what gems can buy.</summary>
public interface IMissingItemsPopUpWrapper
{
    /// <summary>
    /// What can't be bought is only named. If it is short, the deed isn't done after the purchase. Whoever lacks nothing but coins is led
    /// to where they are earned.
    /// </summary>
    void Show(BuyMissingItemsPopupData data);

    /// <summary>Gems can buy all that is short.</summary>
    bool CanBuyRest(IReadOnlyList<ExchangeData> requirements);

    /// <summary>Only says so.</summary>
    void ShowTooltip();
}
