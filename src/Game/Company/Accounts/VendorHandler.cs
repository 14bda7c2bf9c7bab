/*
 * Tells the player how the linking of an account goes: a loading panel, questions, the result and,
 * if need be, a fresh start. startLoading notes the vendor that later texts name, and
 * setOnComplete leaves a callback that the next ShowInfo runs and forgets. Both kinds of question
 * pass through Ask, which ends the quiet, so the result that follows is shown.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Accounts;

public sealed class VendorHandler : IVendorHandler
{
    /// <summary>Whoever has hardly begun isn't asked which game they would like to keep.</summary>
    private const int AUTO_SELECT_CLOUD_MIN_LEVEL = 2;

    private const string Source = "VendorHandler.reload";

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly FreshStart _freshStart = null!;

    private Action? _onComplete;
    private VendorType _vendorType = VendorType.ggs;

    public bool IsQuiet { get; set; }
    /// <summary>
    /// These results are shown even while IsQuiet is set.
    /// </summary>
    public List<ConnectionResult> SelectiveConnectionResults { get; } = [];

    private string[] VendorName => _vendorType.GetNameReplacement();

    public void startLoading(VendorType vt)
    {
        _vendorType = vt;
        LoadingPanel.Show();
    }

    public void endLoading() => LoadingPanel.Hide();
    public void setOnComplete(Action? callback) => _onComplete = callback;

    /// <summary>
    /// At level 1 the player only sees the game that was found, and closing it calls
    /// chooseFunction(false); the local data and cancelFunction play no part. From level 2 on they
    /// choose between both saves and may cancel.
    /// </summary>
    public void ShowSelectionPopUp(
        VendorType vt, IReadOnlyDictionary<string, SerializableData> dataLocal, IReadOnlyDictionary<string, SerializableData> dataRemote,
        SelectionPopUpTypes popupType, bool isLocalSafe, Action<bool> chooseFunction, Action cancelFunction) =>
        Ask(_levelManager.GetLevel() < AUTO_SELECT_CLOUD_MIN_LEVEL
            ? new UserCloudDataFoundPopupData(dataRemote, () => chooseFunction(false))
            : new UserSelectionPopupData(dataLocal, dataRemote, vt, popupType, chooseFunction,
                cancelFunction)
            { IsLocalSafe = isLocalSafe });

    public void AskForNewGame(Action accept, Action decline) => Ask(new ConfirmationPopupData(
        "harbourbook.begin.title", "harbourbook.begin.text", null, QuestionTexts.Accept, accept, QuestionTexts.Decline, decline)
    { Callback = decline });

    public void ShowInfo(ConnectionResult connectionResult, Action? callback = null)
    {
        LoadingPanel.Hide();
        // Quiet drops only the popup. A Fail that isn't among the selective results shows nothing,
        // yet the callbacks and the signal below still follow.
        if ((!IsQuiet || SelectiveConnectionResults.Contains(connectionResult)) && TextOf(connectionResult) is { } text)
        {
            _popupManager.Show(new ConfirmationPopupData(
                text + ".title", text + ".definition", VendorName, QuestionTexts.Understood, null));
        }

        callback?.Invoke();
        // The field is emptied before the call, so the callback runs once, and one that it sets
        // itself for a next attempt isn't wiped out.
        var onComplete = _onComplete;
        _onComplete = null;
        onComplete?.Invoke();
        // Fired last, so that listeners such as the settings row read the state after both
        // callbacks have done their work.
        _signalBus.Fire<SocialApiStateRefreshSignal>();
    }

    /// <summary>
    /// The signal goes out for whichever vendor it is; only fb is logged as well.
    /// </summary>
    public void giveReward(VendorType vt)
    {
        if (vt == VendorType.fb) LogManager.LogAction(LogConstants.FACEBOOK_CONNECT_FIRSTTIME);
        _signalBus.Fire(new NewVendorConnectedSignal(vt));
    }

    /// <summary>
    /// The identifier is changed first, so that the fresh start already begins with the new one.
    /// </summary>
    public void reload(string anonId)
    {
        _userManager.ChangeWispUniqueIdentifier(anonId);
        _freshStart.Begin(Source, QuestionTexts.Connection, VendorName);
    }

    private void Ask(PopupData question)
    {
        IsQuiet = false; // whoever has answered waits to hear how it ends
        _popupManager.ShowOrQueue(question); // they may be choosing between two saves, in the same window
    }

    /// <summary>None where the player sees for themselves how it ended.</summary>
    private string? TextOf(ConnectionResult result)
    {
        // Only ggs has texts of its own: Fail gives a key ending in "ggs.connection.fail" for it
        // and in "connection.fail" for the others. ShowInfo then adds ".title" and ".definition".
        var vendor = _vendorType == VendorType.ggs ? "ggs." : "";
        return result switch
        {
            ConnectionResult.Fail => $"{QuestionTexts.Vendor}{vendor}connection.fail",
            ConnectionResult.Banned => $"{QuestionTexts.Vendor}{vendor}connection.banned",
            ConnectionResult.CannotCreate => QuestionTexts.Connection + "cannotcreate",
            _ => null,
        };
    }
}
