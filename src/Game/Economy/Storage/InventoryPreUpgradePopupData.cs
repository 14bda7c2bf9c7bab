using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>The offer to enlarge the storage.</summary>
public sealed class InventoryPreUpgradePopupData() : PopupData("InventoryPreUpgradePopup")
{
    /// <summary>Who opened it: the player or the game.</summary>
    public int OpenLogConstant { get; init; }

    /// <summary>Where the player came from.</summary>
    public BasePopup? SourcePopup { get; init; }
    public IReadOnlyList<ExchangeData> RequiredItems { get; init; } = [];
}
