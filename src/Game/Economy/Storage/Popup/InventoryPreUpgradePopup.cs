using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>The storage is full: offers to make it larger.</summary>
public sealed class InventoryPreUpgradePopup : GamePopup<InventoryPreUpgradePopupData>
{
    public VelButton UpgradeButton { get; set; } = null!; // set by the template

    /// <summary>The player was clicking on goods, and may be about to click on the next.</summary>
    public override bool ComesByItself => true;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        UpgradeButton.Clicked.Add(() =>
        {
            PopupManager.Hide(this);
            PopupManager.Show(new InventoryUpgradePopupData
            {
                OpenLogConstant = Data.OpenLogConstant,
                SourcePopup = Data.SourcePopup,
                RequiredItems = Data.RequiredItems,
            });
        });
    }
}

/// <summary>The offer to enlarge the storage.</summary>
public sealed class InventoryPreUpgradePopupData() : PopupData(nameof(InventoryPreUpgradePopup))
{
    /// <summary>Who opened it: the player or the game.</summary>
    public int OpenLogConstant { get; init; }

    /// <summary>Where the player came from.</summary>
    public BasePopup? SourcePopup { get; init; }
    public IReadOnlyList<ExchangeData> RequiredItems { get; init; } = [];
}
