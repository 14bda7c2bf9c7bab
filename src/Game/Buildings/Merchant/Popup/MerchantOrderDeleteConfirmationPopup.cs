/*
 * Asks the player to confirm before an order or a film is removed from the market. OnStart turns
 * the popup's data into a name for the title and an action to run, so the rest of the method
 * serves both kinds. Only the send-away button runs that action; the keep button and a click
 * outside just hide the popup.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>Asks before somebody is sent away.</summary>
public sealed class MerchantOrderDeleteConfirmationPopup : BrcBasePopup
{
    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    // Set by the template.
    public LocalizedLabelUI WaitText { get; set; } = null!;
    public VelButton SendAwayButton { get; set; } = null!;
    public VelButton KeepButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        var (name, sendAway) = Data switch
        {
            MerchantOrderDeleteConfirmationPopupData { MerchantOrder: var order } =>
                (NameOf(order), () => _merchantManager.DeleteOrder(order)),
            MerchantAdDeleteConfirmationPopupData film => (_localizationManager.GetLocalizedString("market.film"), film.OnRemoveCallback),
            _ => ("", (Action?)null),
        };
        // Data of another kind, or a film without a callback, ends here, before a title is set or
        // a button gets its handler.
        if (sendAway == null)
        {
            PopupManager.Hide(this);
            return;
        }

        this.Frame().Title.Text = _localizationManager.GetLocalizedString("market.sendaway.title", "name", name);
        // A film has no next customer to wait for, so WaitText isn't written for it.
        if (Data is MerchantOrderDeleteConfirmationPopupData) TellWait();
        KeepButton.Clicked.Add(OnOutsideClick);
        SendAwayButton.Clicked.Add(() =>
        {
            sendAway();
            PopupManager.Hide(this);
        });
    }

    /// <summary>Says roughly how long the next customer usually takes, in hours at most: nobody knows it exactly.</summary>
    private void TellWait()
    {
        var wait = TimeSpan.FromSeconds(_merchantManager.GetUsualWait());
        WaitText.SetLocalizationTextKey("market.sendaway.wait", "time", new DurationText(TimeFormat.Default, 1, TimeSpanKey.Hour)
            .Write(wait, _localizationManager));
    }

    /// <summary>
    /// An order without a known customer gives an empty name, and the question is still asked,
    /// because only a missing action closes the popup.
    /// </summary>
    private string NameOf(MerchantOrderModel order) => _merchantManager.GetCustomer(order) is { } customer
        ? _localizationManager.GetLocalizedString(_characterInfoManager.GetInfo(customer.CharacterId).TranslationKey)
        : "";
}
