using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Game.Shop.Offers.Popup;

namespace BrindleCove.Game.Shop.Offers.Present;

/// <inheritdoc/>
public sealed class PopOfferPopupData(string popupName, Offer offer) : OfferPopupData(popupName, offer);

/// <summary>
/// A present: in a window if the player has found it, and on a card at the rim of the island if it came by itself. Who leaves it is asked
/// once whether they mean it.
/// </summary>
public class PopOfferPopup : OfferPopup
{
    private const string Question = "popoffer.confirmation.popup.";

    [Inject] private readonly IAcquaintances _acquaintances = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private ConfirmationPopup? _question;
    private bool _isPaymentSucess;

    /// <summary>They have taken it, or don't want it. Else something that came between has closed it, such as a journey.</summary>
    private bool _isAnswered;

    public Image Giver { get; set; } = null!; // all of these are set by the template
    public Label Remark { get; set; } = null!;
    public bool IsCard { get; set; }

    /// <summary>Whether they mean to leave it. Also while the answered question goes away.</summary>
    public bool IsAsking => _question.IsAlive();

    /// <summary>The parcel is opened long after the click that sent somebody there, and the next click may mean something else.</summary>
    public override bool ComesByItself => true;
    public override bool StandsAside => IsCard;
    public override bool IsPatient => IsCard;
    public override bool IsBlockerVisible => !IsCard;

    /// <summary>For the log, when it is left.</summary>
    protected virtual int CancelAction => LogConstants.POP_OFFER_CANCEL;

    public override void Close()
    {
        if (IsClosing || CloseLock.IsLocked()) return;
        if (_isPaymentSucess) Leave();
        else if (!PopupManager.IsOpen(ConfirmationPopupData.PopupName)) Ask();
    }

    /// <summary>A card may come out of sight, and is heard when it is seen.</summary>
    public override void PlayPopupOpenSound()
    {
        if (!IsCard) Announce();
    }

    public void Announce() => base.PlayPopupOpenSound();

    public override void OnClose()
    {
        if (IsClosing) return;
        base.OnClose();
        var end = _isPaymentSucess ? PresentEnd.Taken : _isAnswered ? PresentEnd.Left : PresentEnd.Interrupted;
        _signalBus.Fire(new PresentClosedSignal(Package, end, IsCard));
    }

    protected override void Leave()
    {
        _isAnswered = true;
        base.Leave();
    }

    protected override void OnPaymentSuccess()
    {
        _isPaymentSucess = true;
        base.OnPaymentSuccess();
    }

    protected override void RefreshUI()
    {
        base.RefreshUI();
        Giver.Sprite = Package.Attributes.Giver is { Length: > 0 } giver && _acquaintances.HaveMet(giver)
            ? Pictures.FindPortrait(giver, "happy")
            : null;
        Giver.Object.SetActive(Giver.Sprite != null);
        ShowRemark(isWanted: true);
    }

    /// <summary>Not every present has a story.</summary>
    protected void ShowRemark(bool isWanted)
    {
        var remark = isWanted ? Texts.FindLocalizedString(Package.Attributes.Title + ".text") : null;
        Remark.Object.SetActive(remark != null);
        Remark.Text = remark ?? "";
    }

    /// <summary>The green answer, Enter and Escape all lead back.</summary>
    private void Ask()
    {
        _question = PopupManager.Show<ConfirmationPopup>(new ConfirmationPopupData(
            Question + "title", Question + "message", null, Question + "decline.button", null, Question + "accept.button", OnAccept,
            escapeBehaviour: ConfirmationPopupData.EscapeAction.CallAccept));
        _question?.RedButton.Face().Color = ButtonColor.Grey;
    }

    private void OnAccept()
    {
        Offer.Log(CancelAction, Package);
        Leave();
    }
}
