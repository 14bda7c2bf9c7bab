/*
 * Sells potions, or what stands for them with some animals, in packs for gems. The data brings the
 * picture and the strength of one piece; OnStart picks texts and packs by that picture. Each pack
 * then tells its base class, PowerUpPack, what is bought and under which reason it is booked.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Encounters.Popup;

/// <param name="picture">What helps there.</param>
/// <param name="amount">How much one of it does.</param>
public sealed class EncounterPotionShopPopupData(string picture, int amount) : PopupData(nameof(EncounterPotionShopPopup))
{
    public string Picture => picture;
    public int Amount => amount;
}

/// <summary>Potions for gems, in three packs. Some animals prefer biscuits.</summary>
public sealed class EncounterPotionShopPopup : GamePopup<EncounterPotionShopPopupData>
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label InfoText { get; set; } = null!; // both are set by the template
    public RectTransform ItemRoot { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(EncounterPotions.FindKey(Data.Picture, "title"));
        // The amount is put into the text as plain digits, whatever the culture of the device.
        InfoText.Text = _localizationManager.GetLocalizedString(
            EncounterPotions.FindKey(Data.Picture, "text"), "amount", Data.Amount.ToString(CultureInfo.InvariantCulture));
        // The index starts at 0, but packs are numbered from 1. A picture that isn't in
        // EncounterPotions.AllPictures has no entry in Packs and throws here.
        foreach (var (i, pack) in EncounterPopupTemplates.Packs[Data.Picture].Index()) pack.Create(ItemRoot).Init(i + 1);
    }
}

/// <summary>A pack of potions.</summary>
public sealed class EncounterPotionShopItem : PowerUpPack
{
    protected override string SettingsOf => "EncounterShopPopup";
    /// <summary>
    /// The same power-up whichever picture is shown: biscuits and potions share one stock.
    /// </summary>
    protected override int PowerUp => PowerUpType.EncounterPotion;
    protected override int Reason => LogConstants.ENCOUNTER_PURCHASE;
    protected override GemSpendReasonType GemReason => GemSpendReasonType.BuyWithGem;
    protected override BankPopupShowSource Source => BankPopupShowSource.EncounterPopup;
}
