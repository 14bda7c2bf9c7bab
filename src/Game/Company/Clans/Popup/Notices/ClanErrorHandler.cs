/*
 * Turns a failed call to the clan service into one notice for the player. Handle sorts the error
 * into no connection, clans not available, or a message found by its code, and Show opens the
 * fitting popup. Each notice carries CloseAllClanPopups as its callback.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Clans.Popup.Home;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>Tells the player why something in their clan didn't work.</summary>
public sealed class ClanErrorHandler
{
    private const int Unauthorized = 401;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;

    public void Handle(ApiException error)
    {
        var isOnline = _connectionManager.InternetStatus == InternetReachability.Internet;
        // A 401 is read by the state of the connection: offline it counts as no connection, online
        // as clans not being available.
        if (error.IsUnanswered() || (error.ErrorCode == Unauthorized && !isOnline))
            Show(new NoConnectionPopupData(closeGame: false) { Callback = CloseAllClanPopups });
        else if (error.ErrorCode == Unauthorized || error.IsServerError())
            Show(new PopupData(nameof(ClanNotAvailablePopup), CloseAllClanPopups));
        else Explain(KeyOf(error));
    }

    /// <summary>Something else went wrong.</summary>
    public void Handle(Exception error) => Explain(ClanApiErrorCode.UsualKey);

    /// <summary>
    /// Hides the active ClanPopup and nothing else; without one it does nothing.
    /// </summary>
    public void CloseAllClanPopups()
    {
        if (_popupManager.GetActivePopup<ClanPopup>() is { } popup) _popupManager.Hide(popup);
    }

    /// <summary>What the game refuses by itself has no answer of the service to name the reason.</summary>
    private static string KeyOf(ApiException error)
    {
        // The first known code wins, from the most specific source to the loosest. If ErrorData is
        // missing and ErrorContent unknown, Message decides; if that fails too, the usual text is
        // used.
        foreach (var code in (string?[])[error.ErrorData?._code, error.ErrorContent, error.Message])
            if (code != null && ClanApiResponses.Errors.TryGetValue(code, out var known))
                return known.GetTranslationKey(forceShowError: true);
        return ClanApiErrorCode.UsualKey;
    }

    private void Explain(string message) => Show(new ConfirmationPopupData(
        "clan-error-popup-title", message, null, "clan-error-popup-ok", CloseAllClanPopups));

    private void Show(PopupData notice)
    {
        // Several calls may fail at once; a notice of the same name that is already open is
        // enough.
        if (!_popupManager.IsOpen(notice.Name)) _popupManager.Show(notice);
    }
}
