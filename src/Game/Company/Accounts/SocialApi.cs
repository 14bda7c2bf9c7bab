using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Game.Company.Friends;

namespace BrindleCove.Game.Company.Accounts;

public enum SocialApiResponseState
{
    Success = 0,
    Error = 1,
    Cancelled = 2,
}

public enum SocialFriendType
{
    /// <summary>They play this game.</summary>
    Playing = 0,
    Invitable = 1,
}

/// <summary>An account elsewhere to which the player can sign in, and by which the backend knows them, too.</summary>
public abstract class SocialApi
{
    private static readonly PerGame<bool> MayLogInBySelf = new(() => true);

    /// <summary>As last heard of the vendor.</summary>
    protected readonly Dictionary<SocialFriendType, IReadOnlyList<FriendSocialData>> socialFriends = [];

    private bool? _isReconnectNeeded;

    /// <summary>False: nobody is signed in anywhere without having asked for it.</summary>
    public static bool IsAutoLoginEnabled { get => MayLogInBySelf.Value; set => MayLogInBySelf.Value = value; }

    /// <summary>Told whenever it has become ready, perhaps within <see cref="Init"/>.</summary>
    public event Action? ApiReady;

    /// <summary>A sign-in has ended so, with a question or without one.</summary>
    public event Action? OnLoginSuccess;
    public event Action? OnLoginFail;
    public event Action? OnLoginCancel;

    public abstract VendorType VendorType { get; }

    /// <summary>It can be had on this computer.</summary>
    public virtual bool IsSupported => true;

    /// <summary>The player has just closed its question. Nobody needs to tell them that nothing came of it.</summary>
    public virtual bool IsClosedByPlayer => false;

    /// <summary>Without the vendor's ending; "" before the first sign-in.</summary>
    public string VendorUserId { get; protected set; } = "";

    /// <summary>What proves the id to the backend. It belongs in no log.</summary>
    public string VendorAccessToken { get; protected set; } = "";
    public VendorAuthenticationType VendorAuthenticationType { get; protected set; } = VendorAuthenticationType.Default;

    /// <summary>Signed in, in this run of the game.</summary>
    public bool IsActive { get; protected set; }
    public bool IsReady { get; private set; }

    /// <summary>The player has to sign in themselves once more. It outlives the game.</summary>
    public bool isReconnectNeeded
    {
        get => _isReconnectNeeded ??= Preferences.GetInt(VendorType.GetReconnectNeededKey()) == 1;
        set
        {
            _isReconnectNeeded = value;
            Preferences.Set(VendorType.GetReconnectNeededKey(), value ? 1 : 0);
            Preferences.Flush();
        }
    }

    /// <summary>The id as the backend stores it.</summary>
    public string BackendId => VendorUserId + VendorType.GetSuffix();

    public abstract void Init();

    /// <summary>The player may be signed in without a question.</summary>
    public virtual bool IsAutoLogin() => IsAutoLoginEnabled && !isReconnectNeeded;

    /// <param name="isSilent">Nothing may be shown.</param>
    public abstract void LogIn(Action<SocialApiResponseState> callback, bool isSilent);
    public abstract void LogOut();

    /// <summary>Renews what the player signed in with; calls back in any case.</summary>
    public abstract void Refresh(Action callback);

    /// <summary>The player's game has no account of this kind, or such accounts are switched off.</summary>
    public virtual void InvalidLogIn() => LogOut();
    public virtual void OnResume() { }

    /// <summary>Those of whom the vendor has told since the sign-in.</summary>
    public IReadOnlyList<FriendSocialData> GetSocialFriends(SocialFriendType friendType) =>
        socialFriends.GetValueOrDefault(friendType) ?? [];

    /// <summary>Asks the vendor. Calls back with none if they can't be had.</summary>
    public abstract void GetSocialFriends(Action<IReadOnlyList<FriendSocialData>?> callback, SocialFriendType friendType);

    public void SetReady()
    {
        IsReady = true;
        ApiReady?.Invoke();
    }

    /// <summary>Ends a sign-in. Whoever asked for it hears it first.</summary>
    protected void callCallback(SocialApiResponseState state, Action<SocialApiResponseState> callback)
    {
        callback(state);
        var ended = state switch
        {
            SocialApiResponseState.Success => OnLoginSuccess,
            SocialApiResponseState.Cancelled => OnLoginCancel,
            _ => OnLoginFail,
        };
        ended?.Invoke();
    }
}
