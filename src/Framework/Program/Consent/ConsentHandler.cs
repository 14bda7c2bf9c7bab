/*
 * Brackets the consent popup with two signals, false before it is shown and true after the player
 * accepts. Its state is that of the popup manager, so ConsentManager, which depends on it, waits
 * for popups.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Program.Consent;

/// <summary>Asks the player in a popup, and tells when the waiting begins and ends.</summary>
public sealed class ConsentHandler : IConsentHandler
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public ServiceState ServiceState => _popupManager.ServiceState;
    public bool IsReady() => _popupManager.IsReady();

    public void GetUserConsent(bool isUpdated, Action acceptCallback)
    {
        _signalBus.Fire(new ConsentSignal(false));
        _popupManager.Show(new ConsentPopupData(isUpdated, () =>
        {
            // The callback goes first: ConsentManager stores the accepted revision in it, before
            // listeners hear of the consent.
            acceptCallback();
            _signalBus.Fire(new ConsentSignal(true));
        }));
    }
}
