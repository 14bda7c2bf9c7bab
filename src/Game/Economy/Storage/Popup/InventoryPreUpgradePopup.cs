using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>The storage is full: offers to make it larger.</summary>
public sealed class InventoryPreUpgradePopup : BrcBasePopup
{
    public VelButton UpgradeButton { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        UpgradeButton.Clicked.Add(() =>
        {
            PopupManager.Hide(this);
            if (Data is not InventoryPreUpgradePopupData offer) return;
            PopupManager.Show(new InventoryUpgradePopupData
            {
                OpenLogConstant = offer.OpenLogConstant,
                SourcePopup = offer.SourcePopup,
                RequiredItems = offer.RequiredItems,
            });
        });
    }
}
