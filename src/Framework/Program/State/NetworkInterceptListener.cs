using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Program.State;

/// <summary>Tells the player, once each time, that something answers in place of the backend.</summary>
public sealed class NetworkInterceptListener : Component
{
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private bool _isNotified;

    protected override void OnStart() => StartRoutine(new IService[] { _connectionManager, _popupManager }.WaitTerminalStates(state =>
    {
        if (state != ServiceState.Ready) return;
        OnInternetStatusChanged(); // the first answer may have come before
        Listen<InternetStatusChangedSignal>(OnInternetStatusChanged);
    }));

    private void OnInternetStatusChanged()
    {
        _isNotified = _connectionManager.IsNetworkIntercepted
            && (_isNotified || _popupManager.IsOpen<NetworkInterceptedPopup>() || _popupManager.Show<NetworkInterceptedPopup>() != null);
    }
}
