using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>Tells the player what came of their purchase.</summary>
public sealed class PaymentListener : Component
{
    [Inject] private readonly PopupManager _popupManager = null!;

    protected override void OnCreate()
    {
        Listen<PaymentSuccessSignal>(OnSuccess);
        Listen<PaymentFailSignal>(OnFail);
    }

    private void OnSuccess(PaymentSuccessSignal signal)
    {
        if (!signal.Package.IsFree) Open(new PaymentSuccessPopupData(signal.Package, signal.IsSupport));
    }

    private void OnFail(PaymentFailSignal signal) => Open(signal is { IsSupport: false, IsUserCanceled: true }
        ? new PopupData(nameof(PaymentCanceledPopup))
        : new PaymentFailPopupData(signal.Package, signal.IsSupport));

    /// <summary>Over the window in which they bought. What the store delivers at a start waits until the island is seen.</summary>
    private void Open(BasePopupData data)
    {
        if (_popupManager.IsAnyPopupOpen()) _popupManager.Show(data);
        else _popupManager.Queue(data);
    }
}
