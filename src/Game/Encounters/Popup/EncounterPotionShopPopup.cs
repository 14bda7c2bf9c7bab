using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Bank;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.PowerUps.Popup;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>Potions for gems, in three packs.</summary>
public sealed class EncounterPotionShopPopup : BrcBasePopup
{
    public RectTransform ItemRoot { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        for (var order = 1; order <= EncounterPopupTemplates.Packs.Count; order++) EncounterPopupTemplates.Packs[order - 1].Create(ItemRoot).Init(order);
    }
}

/// <summary>A pack of potions.</summary>
public sealed class EncounterPotionShopItem : PowerUpPack
{
    protected override string SettingsOf => "EncounterShopPopup";
    protected override int PowerUp => PowerUpType.EncounterPotion;
    protected override int Reason => LogConstants.ENCOUNTER_PURCHASE;
    protected override GemSpendReasonType GemReason => GemSpendReasonType.BuyWithGem;
    protected override BankPopupShowSource Source => BankPopupShowSource.EncounterPopup;
}
