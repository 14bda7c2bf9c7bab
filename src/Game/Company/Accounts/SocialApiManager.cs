/*
 * Runs two kinds of sign-in over the injected SocialApi objects. Automatic ones are silent and go
 * only to accounts that the game is linked to: Init waits until each API is ready, then
 * LoginAllVendors goes through them. Those that begin with StartVendorConnection pass a successful
 * sign-in on to AccountLinker, which joins the account to the game. The linker's events lead back
 * here, to sign in again or to reset the reconnect flags. isReconnectNeeded, kept by each API,
 * decides whether the next automatic attempt may happen.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts.Book;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>Signs the player in to the accounts that their game has, and lets them join others to it.</summary>
public sealed class SocialApiManager : Service, ISocialApiManager
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly ConsentManager _consentManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IVendorHandler _vendorHandler = null!;
    [Inject] private readonly AccountLinker _linker = null!;
    [Inject] private readonly NewGameWish _newGameWish = null!;
    [Inject] private readonly List<SocialApi> _socialApiList = [];

    /// <summary>
    /// OnWispConnect stays subscribed until Dispose and may fire again; this keeps the APIs from
    /// being set up twice.
    /// </summary>
    private bool _isInitialized;

    public event Action<VendorType>? OnVendorLoggedIn;

    public override bool MayWaitForConnection => true;

    /// <summary>The player sees nothing of the present sign-in, but for a question.</summary>
    public bool UseSelectiveInfoShow => _vendorHandler.IsQuiet;

    /// <inheritdoc cref="IVendorHandler.SelectiveConnectionResults"/>
    public List<ConnectionResult> SelectiveConnectionResults => _vendorHandler.SelectiveConnectionResults;

    public override IReadOnlyList<IService?> GetDependencies() => [_connectionManager, _userManager, _dataManager, _consentManager];

    public IReadOnlyList<SocialApi> GetSocialApis() => _socialApiList;
    public SocialApi? GetSocialApi(VendorType vt) => _socialApiList.Find(api => api.VendorType == vt);
    public bool IsApiInjected(VendorType vt) => GetSocialApi(vt) != null;
    public bool IsAnyVendorConnected() => _socialApiList.Exists(api => GetApiState(api.VendorType) == ApiState.Connected);

    /// <summary>
    /// The first match wins, so the order matters: an active account shows as Connected even if its
    /// reconnect flag is set, and one switched off remotely shows as Disabled even if it is active.
    /// </summary>
    public ApiState GetApiState(VendorType vt) => GetSocialApi(vt) switch
    {
        null => ApiState.NotInjected,
        { IsSupported: false } => ApiState.NotSupported,
        { IsReady: false } => ApiState.Disabled,
        _ when !IsRemoteEnabled(vt) => ApiState.Disabled,
        { IsActive: true } => ApiState.Connected,
        { isReconnectNeeded: true } => ApiState.Reconnect,
        _ => ApiState.Connect,
    };

    public void StartVendorConnection(VendorType vt, bool isSwitch, Action? onComplete, bool showLoading)
    {
        // Both are set before the API is looked up, so that the Fail below already follows them.
        _vendorHandler.IsQuiet = !showLoading;
        _vendorHandler.setOnComplete(onComplete);
        if (GetSocialApi(vt) is not { } api)
        {
            _vendorHandler.ShowInfo(ConnectionResult.Fail);
            return;
        }

        if (showLoading) _vendorHandler.startLoading(vt);
        if (!isSwitch)
        {
            // An attempt that shows no loading is also silent towards the vendor.
            StartSocialApiLogin(api, false, isSilent: !showLoading);
            return;
        }
        if (api.IsActive)
        {
            // Should the switch come to nothing, the flag keeps the old account from being signed
            // in again by itself.
            api.isReconnectNeeded = true;
            api.LogOut();
        }
        // The sign-in waits for Refresh. With GoogleApi, this lets even a silent attempt reach the
        // platform again.
        api.Refresh(() => StartSocialApiLogin(api, true, isSilent: !showLoading));
    }

    /// <summary>For a game that has no such account yet; nothing happens to others.</summary>
    public void TryAddNewVendorId(VendorType vendorType, bool showLoading)
    {
        if (string.IsNullOrEmpty(_userManager.GetVendorId(vendorType)))
            StartVendorConnection(vendorType, isSwitch: false, onComplete: null, showLoading);
    }

    public override void Dispose() => _userManager.OnWispConnect -= Init;

    protected override void OnCreate()
    {
        _linker.Linked += api => OnVendorLoggedIn?.Invoke(api.VendorType);
        _linker.DetailsChanged += OnGetWispUserDetails;
        // The game keeps its own account here, so the API is refreshed and signed in once more to
        // the one that is linked.
        _linker.Stayed += api => api.Refresh(() => LoginLinked(api));
        _linker.Leaving += ResetReconnectStates;
        Listen<NewVendorConnectedSignal>(signal =>
        {
            if (_newGameWish.IsMade) StartVendorConnection(signal.VendorType, isSwitch: false, onComplete: null, showLoading: true);
        });
    }

    protected override IEnumerator InitializeManager()
    {
        // Comes before the check for APIs, so old copies are cleared even where no vendor is
        // installed.
        GivenUpGames.Sweep();
        // The end of this coroutine doesn't mean ready: with at least one API, CheckAllReady
        // reports that later.
        if (_socialApiList.Count == 0) SetState(ServiceState.Disabled);
        else if (_userManager.PelkoStatus == PelkoStatus.Online) Init();
        else _userManager.OnWispConnect += Init;
        yield break;
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) return;
        foreach (var api in _socialApiList) api.OnResume();
    }

    private bool IsRemoteEnabled(VendorType vt) => _userManager.IsSettingOn(vt.GetRemoteEnableKey(), usual: true);

    private void Init()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        // Handlers must be there before Init, because an API can become ready within it, as
        // GoogleApi does.
        foreach (var api in _socialApiList) api.ApiReady += CheckAllReady;
        foreach (var api in _socialApiList) api.Init();
    }

    private void CheckAllReady()
    {
        if (_socialApiList.Exists(api => !api.IsReady)) return;
        // SetReady is called again after each sign-in that was asked for. Without this, every such
        // call would repeat the round of automatic sign-ins.
        foreach (var api in _socialApiList) api.ApiReady -= CheckAllReady;
        LoginAllVendors();
        SetManagerReady();
        _signalBus.Fire<SocialApiStateRefreshSignal>();
    }

    private void OnGetWispUserDetails(UserDetailsResponse details)
    {
        _userManager.UserDetail = details;
        LoginAllVendors();
    }

    /// <summary>Without a question, to each account that the player's game has.</summary>
    private void LoginAllVendors()
    {
        foreach (var api in _socialApiList)
        {
            try
            {
                // Active accounts are skipped, so the round can be repeated whenever the user's
                // details change.
                if (!api.IsActive) LoginLinked(api);
            }
            catch (Exception e)
            {
                // A vendor's library keeps nobody from the others.
                LogManager.sendLogErrorEvent(
                    $"SocialApiManager--> LoginAllVendors --> SocialApi: {api.VendorType.ToCachedString()}  Exception :{e.Message}",
                    LogPriority.HIGH, nameof(SocialApiManager), nameof(LoginAllVendors), e.GetExtra());
            }
        }
    }

    private void LoginLinked(SocialApi api)
    {
        // InvalidLogIn leaves the reconnect flag alone, as there is no linked account in use that
        // the player would have to return to.
        if (!IsRemoteEnabled(api.VendorType) || _userManager.GetVendorId(api.VendorType) is not { } linked) api.InvalidLogIn();
        else if (api.IsAutoLogin()) LoginAndHandle(api, linked);
        else
        {
            // Automatic sign-in isn't allowed, but the game does have this account, so its button
            // should offer Reconnect and not Connect.
            api.isReconnectNeeded = true;
            api.LogOut();
        }
    }

    private void LoginAndHandle(SocialApi api, string linked) => api.LogIn(state =>
    {
        // Success alone isn't enough. If the game is linked to user 42 and the vendor signs in 43,
        // the ids differ: 43 is logged out and the button shows Reconnect.
        if (state == SocialApiResponseState.Success && api.BackendId == linked) OnVendorLoggedIn?.Invoke(api.VendorType);
        else
        {
            // Has to come after the sign-in, since a successful one clears the flag in GoogleApi.
            api.isReconnectNeeded = true;
            if (state == SocialApiResponseState.Success) LogOutOther(api);
        }

        _signalBus.Fire<SocialApiStateRefreshSignal>();
    }, isSilent: true);

    private static void LogOutOther(SocialApi api)
    {
        LogManager.sendLogWarningEvent("OnLogin: Different user, logout", LogPriority.NORMAL, nameof(SocialApiManager),
            nameof(LoginAndHandle));
        api.LogOut();
    }

    private void StartSocialApiLogin(SocialApi api, bool isSwitch, bool isSilent) => api.LogIn(state =>
    {
        // If this was the last API awaited, CheckAllReady runs within this call, before the
        // account is linked. One that has just signed in is active by then and is left out of that
        // round.
        api.SetReady(); // whatever it was still waiting for, it has answered
        if (state == SocialApiResponseState.Success)
        {
            _linker.AssociateToWispUser(api, isSwitch);
            return;
        }

        // For ggs, Cancelled can also mean that the platform had nobody to offer, so it counts as
        // Cancel only if the player closed the question; otherwise it becomes Fail. For other
        // vendors Cancelled is enough. Error becomes Fail for all.
        var isCancel = state == SocialApiResponseState.Cancelled && (api.VendorType != VendorType.ggs || api.IsClosedByPlayer);
        _linker.End(api, isCancel ? ConnectionResult.Cancel : ConnectionResult.Fail);
    }, isSilent);

    /// <summary>The next player is signed in to the account that they came by, and to no other.</summary>
    private void ResetReconnectStates(SocialApi connected)
    {
        // The connected API's flag is cleared even if it was set, or IsAutoLogin would refuse it.
        // The setter stores each flag, so this still holds after a restart.
        foreach (var api in _socialApiList) api.isReconnectNeeded = api != connected;
    }
}
