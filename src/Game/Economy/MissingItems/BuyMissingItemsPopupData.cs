using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>Something costs more than the player has, and gems may buy the rest.</summary>
public sealed class BuyMissingItemsPopupData() : PopupData(nameof(BuyMissingItemsPopup))
{
    public BuyMissingItemsPopupData(string infoTranslationKey, IReadOnlyList<ExchangeData> requiredItems, int reasonId, Action? onComplete)
        : this(infoTranslationKey, requiredItems, reasonId, 0, null, onComplete) { }

    public BuyMissingItemsPopupData(
        string infoTranslationKey, IReadOnlyList<ExchangeData> requiredItems, int reasonId, int reasonItemId,
        IReadOnlyDictionary<string, object?>? extra, Action? onComplete) : this() =>
        (InfoTranslationKey, RequiredItems, ReasonId, ReasonItemId, Extra, OnComplete) =
            (infoTranslationKey, requiredItems, reasonId, reasonItemId, extra, onComplete);

    /// <summary>Says what it is for.</summary>
    public string InfoTranslationKey { get; init; } = "";

    /// <summary>
    /// From a caller: everything that the deed still costs. In the window: what is short of it and for sale, with the whole amounts.
    /// </summary>
    public IReadOnlyList<ExchangeData> RequiredItems { get; init; } = [];

    /// <summary>What is short as well, but no gems can buy.</summary>
    public IReadOnlyList<ExchangeData> NotForSale { get; init; } = [];

    /// <summary>Under which numbers log and exchanges know the purchase.</summary>
    public int ReasonId { get; init; }
    public int ReasonItemId { get; init; }
    public IReadOnlyDictionary<string, object?>? Extra { get; init; }

    /// <summary>The deed itself, which can be done once everything has been bought.</summary>
    public Action? OnComplete { get; init; }

    /// <summary>The deed can still be done. Without it nothing is bought.</summary>
    public Func<bool> IsSourceActive { get; init; } = () => true;
}
