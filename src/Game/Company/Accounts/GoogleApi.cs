/*
 * Signs the player in through IGamesPlatform and turns the outcome into the state that SocialApi
 * keeps. A sign-in has two steps: Authenticate finds out who the user is, then RequestAccessToken
 * gets the proof for the backend. A silent attempt can skip the first step or be turned down
 * without asking the platform. IsActive becomes true only after both steps.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Company.Friends;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>The account at the computer's own platform for games.</summary>
public sealed class GoogleApi : SocialApi
{
    [Inject] private readonly IGamesPlatform _platform = null!;
    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>
    /// Set by any answer to Authenticate, and cleared by Refresh. While it is set and nobody is
    /// signed in, silent attempts end as cancelled at once.
    /// </summary>
    private bool _isLoginCalledOnce;

    public override VendorType VendorType => VendorType.ggs;
    public override bool IsSupported => _platform.IsSupported;
    public override bool IsClosedByPlayer => _platform.IsClosedByPlayer;

    public override void Init() => SetReady();

    /// <summary>
    /// A silent attempt goes straight to the token if the platform's user fits the account linked
    /// to the game. If another user is signed in, it goes through Authenticate like the rest.
    /// </summary>
    public override void LogIn(Action<SocialApiResponseState> callback, bool isSilent)
    {
        // Whoever signs in themselves may want to be somebody else, so they are always asked.
        if (isSilent && _isLoginCalledOnce && _platform.UserId == null) callCallback(SocialApiResponseState.Cancelled, callback);
        else if (isSilent && _platform.UserId != null && CheckSamePlayGamesUser()) OnLogInSuccess(callback);
        else LoginInternal(callback, isSilent);
    }

    public override void LogOut()
    {
        // VendorUserId and VendorAccessToken keep their last values; IsActive tells whether they
        // count.
        IsActive = false;
        _platform.SignOut();
    }

    /// <summary>Whom the platform has signed in by itself may still get this account.</summary>
    public override void InvalidLogIn() => IsActive = false;

    /// <summary>The platform may be asked again without the player.</summary>
    public override void Refresh(Action callback)
    {
        _isLoginCalledOnce = false;
        callback();
    }

    /// <summary>The platform knows of none.</summary>
    public override void GetSocialFriends(Action<IReadOnlyList<FriendSocialData>?> callback, SocialFriendType friendType) => callback([]);

    /// <summary>
    /// A game without a linked id accepts any user. Otherwise the suffix must be added before
    /// comparing, because the linked id is stored with it.
    /// </summary>
    private bool CheckSamePlayGamesUser() =>
        _userManager.GetVendorId(VendorType) is not { Length: > 0 } linked || linked == _platform.UserId + VendorType.GetSuffix();

    private void LoginInternal(Action<SocialApiResponseState> callback, bool isSilent) =>
        _platform.Authenticate(isSilent, isSuccess => SignInCallback(isSuccess, callback, isSilent));

    private void SignInCallback(bool isSuccess, Action<SocialApiResponseState> callback, bool isSilent)
    {
        _isLoginCalledOnce = true;
        if (isSuccess) OnLogInSuccess(callback);
        else OnLogInCancel(callback, isSilent);
    }

    private void OnLogInCancel(Action<SocialApiResponseState> callback, bool isSilent)
    {
        if (isSilent)
        {
            Log("Silent login canceled", nameof(LoginInternal));
            // It stops automatic sign-ins, also after a restart, until one succeeds. If the player
            // cancels a question themselves, the flag stays as it was.
            isReconnectNeeded = true;
        }
        else Log("Cancelled", nameof(OnLogInCancel));

        LogOut();
        callCallback(SocialApiResponseState.Cancelled, callback);
    }

    private void OnLogInSuccess(Action<SocialApiResponseState> callback) => _platform.RequestAccessToken(token =>
    {
        // The user is read only once the token has arrived, since they may have signed out in the
        // meantime.
        if (string.IsNullOrEmpty(token) || _platform.UserId is not { } user)
        {
            Log("Error - There is no token.", nameof(OnLogInSuccess));
            LogOut();
            callCallback(SocialApiResponseState.Error, callback);
            return;
        }

        (VendorUserId, VendorAccessToken) = (user, token);
        // All state is set before the callback, which may compare BackendId with the linked
        // account. It may also set isReconnectNeeded again for a wrong user, and a later reset
        // here would undo that.
        isReconnectNeeded = false;
        IsActive = true;
        callCallback(SocialApiResponseState.Success, callback);
    });

    private static void Log(string message, string method) => LogManager.sendLogEvent(message, LogPriority.HIGH, nameof(GoogleApi), method);
}
