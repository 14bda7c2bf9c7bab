using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>"Spend so many gems?"</summary>
public sealed class GemSpendConfirmationPopup : BrcBasePopup
{
    private const string TextPrefix = "ui.popup.gem.confirmation.";

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private GemSpendConfirmationPopupData? _data;

    // Set by the template.
    public NoConfirmationGemButton GemButton { get; set; } = null!;
    public VelButton CloseButton { get; set; } = null!;
    public Label DescriptionText { get; set; } = null!;

    public override bool CanFreezeCamera => false;

    public void Refresh(int price) => GemButton.Refresh(price);

    public override void OnOutsideClick() => Cancel();

    public override void OnClose()
    {
        base.OnClose();
        GemButton.Interactable = false;
    }

    protected override void OnStart()
    {
        _data = Data as GemSpendConfirmationPopupData;
        if (_data == null || !_data.IsSourceActive())
        {
            PopupManager.Hide(this);
            return;
        }
        CloseButton.Clicked.RemoveAll();
        CloseButton.Clicked.Add(Cancel);
        GemButton.Init(_data.Price, Confirm, _data.Reason);
        DescriptionText.Text = _localizationManager.GetLocalizedString(TextPrefix + TextOf(_data.Reason));
    }

    private void Confirm()
    {
        PopupManager.Hide(this);
        _data?.OnGemSpendConfirmed?.Invoke();
    }

    private void Cancel()
    {
        _data?.OnCancelCallback?.Invoke();
        PopupManager.Hide(this);
    }

    private static string TextOf(GemSpendReasonType reason) => reason switch
    {
        GemSpendReasonType.TimeSkip => "timedescription",
        GemSpendReasonType.BuyInsufficientResources => "buyinsufficientresources",
        GemSpendReasonType.BuyProductionSlot => "buyproductionslot",
        GemSpendReasonType.BuyEnergy => "buyenergy",
        GemSpendReasonType.BuyDynamite => "buydynamite",
        GemSpendReasonType.BuyRestorationStageResources => "buyrestorationstageresources",
        GemSpendReasonType.MerchantOrderTimeSkip => "merchantordertimeskip",
        GemSpendReasonType.CargoShipTimeSkip => "cargoshiptimeskip",
        GemSpendReasonType.TavernCooldownTimeSkip => "taverncooldowntimeskip",
        _ => "description",
    };
}
