using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Game.Common.Company;

/// <summary>Accounts elsewhere that keep the player's progress. Disabled: there are none, and nothing offers them.</summary>
public interface ISocialApiManager : IService
{
    /// <summary>The player is signed in somewhere, and that account is theirs.</summary>
    event Action<VendorType> OnVendorLoggedIn;

    /// <summary>The progress is safe already.</summary>
    bool IsAnyVendorConnected();

    /// <summary>There are accounts of this kind.</summary>
    bool IsApiInjected(VendorType vt);

    /// <summary>Lets the player sign in and joins the account to their game.</summary>
    /// <param name="isSwitch">They want to go on with the game of that account.</param>
    /// <param name="onComplete">Called however it ended.</param>
    void StartVendorConnection(VendorType vt, bool isSwitch, Action? onComplete, bool showLoading);
}
