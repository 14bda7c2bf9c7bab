using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>What a larger storage costs.</summary>
public sealed class InventoryUpgradePopupData() : PopupData("InventoryUpgradePopup")
{
    /// <summary>Who opened it: the player or the game.</summary>
    public int OpenLogConstant { get; init; }

    /// <summary>Where the player came from.</summary>
    public BasePopup? SourcePopup { get; init; }
    public IReadOnlyList<ExchangeData> RequiredItems { get; init; } = [];
}

/// <summary>The price of a larger storage is on the screen.</summary>
public sealed record InventoryUpgradePopupOpenedSignal;
