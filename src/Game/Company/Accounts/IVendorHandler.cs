using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.DataSelection;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>What a vendor's button shows.</summary>
public enum ApiState
{
    NotInjected = 0,
    NotSupported = 1,

    /// <summary>Switched off, or not ready yet.</summary>
    Disabled = 2,
    Connect = 3,
    Connected = 4,

    /// <summary>The player has to sign in once more.</summary>
    Reconnect = 5,
}

public enum ConnectionResult
{
    Success = 0,
    Fail = 1,
    Cancel = 2,

    /// <summary>It was theirs already.</summary>
    Same = 3,
    Banned = 4,
    CannotCreate = 5,
}

/// <summary>The player's side of signing in: what they see, what they are asked, and the game's new beginning.</summary>
public interface IVendorHandler
{
    /// <summary>Nothing is shown while they sign in, nor how it ended. The first question to them ends that.</summary>
    bool IsQuiet { get; set; }

    /// <summary>These are shown all the same.</summary>
    List<ConnectionResult> SelectiveConnectionResults { get; }

    void startLoading(VendorType vt);
    void endLoading();

    /// <summary>Runs once, with the next result.</summary>
    void setOnComplete(Action? callback);

    /// <param name="isLocalSafe">The game of this device can be opened again later.</param>
    /// <param name="chooseFunction">Gets true to keep this device's game.</param>
    void ShowSelectionPopUp(
        VendorType vt, IReadOnlyDictionary<string, SerializableData> dataLocal, IReadOnlyDictionary<string, SerializableData> dataRemote,
        SelectionPopUpTypes popupType, bool isLocalSafe, Action<bool> chooseFunction, Action cancelFunction);

    /// <summary>Asks whether somebody new begins to play here.</summary>
    void AskForNewGame(Action accept, Action decline);

    /// <summary>The end of every way through a connection.</summary>
    /// <param name="callback">Runs at once, and doesn't wait until the player has read how it ended.</param>
    void ShowInfo(ConnectionResult connectionResult, Action? callback = null);

    /// <summary>An account that had no game yet leads to the player's now.</summary>
    void giveReward(VendorType vt);

    /// <summary>Begins again as the player of that identity.</summary>
    void reload(string anonId);
}

/// <summary>An attempt to sign in has ended, in whatever way.</summary>
public sealed record SocialApiStateRefreshSignal;
