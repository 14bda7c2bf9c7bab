using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>Tells the player that something is missing, and offers what gems can buy.</summary>
public interface IMissingItemsPopUpWrapper
{
    /// <summary>
    /// Beside what can be bought, the rest is only named, and then the deed isn't done after the purchase. Where nothing can be bought, the
    /// player hears no names. Whoever lacks only coins is led to where they are earned.
    /// </summary>
    void Show(BuyMissingItemsPopupData data);

    /// <summary>Gems can buy all that is short.</summary>
    bool CanBuyRest(IReadOnlyList<ExchangeData> requirements);

    /// <summary>Only says so.</summary>
    void ShowTooltip();
}
