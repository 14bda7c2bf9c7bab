using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Shop.Payments.Popup;

/// <summary>Tells the player what came of their purchase.</summary>
public sealed class PaymentListener : Component
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IStore _store = null!;

    /// <summary>Before, an open window is a question of the start.</summary>
    private bool _isIslandSeen;

    protected override void OnCreate()
    {
        Listen<PaymentSuccessSignal>(OnSuccess);
        Listen<PaymentFailSignal>(OnFail);
        Listen<MainSceneVisibleSignal>(() => _isIslandSeen = true);
    }

    private void OnSuccess(PaymentSuccessSignal signal)
    {
        if (!signal.Package.IsFree) Open(new PaymentSuccessPopupData(signal.Package, signal.IsSupport));
    }

    private void OnFail(PaymentFailSignal signal)
    {
        if (!signal.IsUserCanceled || signal.IsSupport) Open(new PaymentFailPopupData(signal.Package, signal.IsSupport));
        else if (_store.Pocket == null) Open(new PopupData(nameof(PaymentCanceledPopup))); // where it was only pocket money, nobody worries
    }

    /// <summary>
    /// Over the window in which they bought. What the store delivers at a start waits until the island is seen, and a second thing until
    /// they have read of the first.
    /// </summary>
    private void Open(BasePopupData data)
    {
        var isOverWindow = _isIslandSeen && _popupManager.IsAnyPopupOpen() && !_popupManager.IsOpen(data.Name);
        data.ComesByItself = !isOverWindow;
        if (isOverWindow) _popupManager.Show(data);
        else _popupManager.Queue(data);
    }
}
