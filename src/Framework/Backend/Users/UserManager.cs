using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Program.Consent;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// Who plays, and whether the backend can be reached. Starts online, or without the backend from what is stored here;
/// afterwards it follows the network.
/// </summary>
public sealed class UserManager : Service, IUserManager
{
    public const VendorType DefaultVendorType = VendorType.anon;

    /// <summary>Under these ids <see cref="PelkoInstaller"/> binds what its settings and the makers' tools allow.</summary>
    internal const string OfflineModeId = "Enable Offline";
    internal const string OfflineStartId = "Enable Offline Start";
    internal const string AccountProtectionId = "Enable Account Protection";

    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly ConsentManager _consentManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly WispConfig _config = null!;
    [Inject(Id = OfflineModeId, Optional = true)] private readonly bool _isOfflineModeEnabled = false;
    [Inject(Id = OfflineStartId, Optional = true)] private readonly bool _isOfflineStartEnabled = true;
    [Inject(Id = AccountProtectionId, Optional = true)] private readonly bool _accountProtectionEnabled = true;
    [Inject(Id = "Forced Identifier", Optional = true)] private readonly string? _forcedUniqueIdentifier = null;

    private PlayerIdentity _identity = null!; // these five by OnCreate
    private PlayerDetails _details = null!;
    private ServerSettings _settings = null!;
    private ServerConnection _connection = null!;
    private Login _login = null!;
    private int? _testId;

    /// <inheritdoc/>
    public event Action OnWispConnect
    {
        add => _connection.Connected += value;
        remove => _connection.Connected -= value;
    }

    /// <summary>The connection is given up.</summary>
    public event Action OnWispDisconnect
    {
        add => _connection.Disconnected += value;
        remove => _connection.Disconnected -= value;
    }

    [Inject] public DevelopmentPlatform DevelopmentPlatform { get; private set; }

    public PelkoStatus PelkoStatus => _connection.Status;

    /// <summary>None until the first login or offline start; after that always the same object.</summary>
    public WispCoreClient? client => _connection.Client;
    public UserHelper? UserHelper => _connection.UserHelper;
    public DataProvider? DataProvider => _connection.DataProvider;

    /// <inheritdoc/>
    public bool BrandNewUser => _identity.IsNew;

    /// <inheritdoc/>
    public bool IsOfflineStart => _identity.IsOfflinePlayer;

    /// <summary>With the identities of the player: it belongs in no log and on no screen.</summary>
    [DisallowNull]
    public UserDetailsResponse? UserDetail { get => _details.Details; set => _details.Details = value; }

    /// <summary>When the first identity that this device knows of joined the player: Unix seconds, 0 if unknown.</summary>
    public long CreationTime => _details.CreationTime;

    /// <summary>The server settings; empty before the first are read.</summary>
    public IReadOnlyDictionary<string, string> Settings => _settings.Values;

    public override IReadOnlyList<IService?> GetDependencies() => [_connectionManager, _consentManager];

    /// <summary>Logs in and fetches details and settings.</summary>
    /// <param name="callback">Runs when they are there; never after a failure.</param>
    public void ConnectServer(Action? callback = null) => _login.Start(callback);

    /// <summary>After a short loss: goes on with the token that is there, or with a new one.</summary>
    public void ReconnectServer() => _connection.Reconnect();

    /// <summary>Ends when it is known whether the game is online.</summary>
    public IEnumerator WaitForConnecting()
    {
        while (PelkoStatus == PelkoStatus.Connecting) yield return null;
    }

    public bool IsOfflineModeEnabled() => _isOfflineModeEnabled;

    public string? getSettings(string key, string? defaultValue = null) => _settings.Get(key, defaultValue);

    /// <summary>Marks log records; the same for the whole run.</summary>
    public int getTestId() => _testId ??= _settings.GetNumber(ServerNumbers.TestId, 0);

    /// <summary>The game's version as one number.</summary>
    public int getVersion() => VersionHelper.getGameVersion();

    public string GetWispUniqueIdentifier() => _identity.GetUniqueId();

    public bool HasLocalAPPUID() => _identity.HasPlayerId;
    public string? GetLocalAPPUID() => _identity.PlayerId;

    /// <summary>Enough is stored here to play without the backend.</summary>
    public bool IsLocalCacheAvailable() => PlayerDetails.HasCopy && ServerSettings.HasCopy && _identity.HasPlayerId;

    public string GetWispAppUID() => client?.appuid ?? "";

    public bool IsLocalUserBanned() => _identity.IsBanned;
    public void BanLocalUser() => _identity.SetBanned(true);
    public void UnBanLocalUser() => _identity.SetBanned(false);
    public bool IsLocalUserLocked() => _identity.IsLocked;
    public void LockLocalUser() => _identity.SetLocked(true);
    public void UnLockLocalUser() => _identity.SetLocked(false);

    public UserApp? GetUserApp() => _details.App;
    public UserVendor? GetSocialDetails(VendorType vt) => _details.Vendor(vt);
    public string? GetVendorId(VendorType vt) => GetSocialDetails(vt)?.vuid;
    public IReadOnlyList<string> GetVendorUserIds() => [.. (UserDetail?.vendors ?? []).Select(vendor => vendor.vuid).OfType<string>()];
    public UserType GetUserType() => _details.Type ?? UserType.Player;

    public UserRequestDevice GetDeviceInfo() => WispCoreClient.device ??= DeviceDescription.Make(_connectionManager.GetNetworkType());

    /// <summary>This device, for telling where a save was last played. Random, made once.</summary>
    public string GetUserDeviceID()
    {
        if (!Preferences.Has(PlayerIdentity.DeviceIdKey)) Preferences.Set(PlayerIdentity.DeviceIdKey, RandomIds.Make());
        return Preferences.GetText(PlayerIdentity.DeviceIdKey);
    }

    /// <summary>An identity that nobody has yet.</summary>
    public static string GenerateRandomString() => RandomIds.Make();

    /// <summary>Another player goes on here; the caller restarts the game.</summary>
    public void ChangeWispUniqueIdentifier(string key)
    {
        _signalBus.Fire<PlayerChangedSignal>();
        PlayerDetails.Forget();
        _identity.ChangeTo(key);
    }

    public void SetWispUniqueIdentifier(string key) => _identity.SetUniqueId(key);
    public void ResetWispUniqueIdentifier() => _identity.ForgetUniqueId();

    public bool IsUserOptOut() => _identity.IsOptedOut;
    public void OptOutUser() => _identity.OptOut();

    /// <summary>Deletes the player on the backend, for good.</summary>
    public void RequestUserDeletion(string? appleAccessToken, Action callback, Action<ApiException> error)
    {
        if (UserHelper == null)
        {
            error(ApiException.NoConnection());
            return;
        }

        UserHelper.SelfOptOut(appleAccessToken ?? "", _ => EndDeletion(callback), e =>
        {
            if (IsUserOptOut()) // only the answer was lost, and a login has told meanwhile
            {
                EndDeletion(callback);
                return;
            }

            LogManager.sendLogErrorEvent("Cannot delete user", LogPriority.HIGH, extra: e.GetExtra());
            error(e);
        });
    }

    /// <summary>After a deletion: forgets the player on this device. Restart the game first: services save when they end.</summary>
    public void ResetOptOut()
    {
        if (IsUserOptOut()) StoredPlayer.Forget();
    }

    protected override void OnCreate()
    {
        _identity = new PlayerIdentity(_config.AppId, DevelopmentPlatform, _forcedUniqueIdentifier);
        _details = new PlayerDetails(_config.AppId);
        _settings = new ServerSettings(_signalBus, DevelopmentPlatform);
        _connection = new ServerConnection(_signalBus, _settings, _connectionManager, this);
        _login = new Login(_signalBus, _config, _identity, _details, _settings, _connection, _accountProtectionEnabled);
        _connection.OtherPlayer += _login.ReportOtherPlayer;
        _connection.PlayerRefused += () =>
        {
            // Another login makes the account once more, or says why not. That is said once.
            if (PelkoStatus != PelkoStatus.Connecting && !IsLocalUserBanned() && !IsLocalUserLocked() && !IsUserOptOut()) ConnectServer();
        };
        _login.Failed += OnLoginFailed;
    }

    protected override IEnumerator InitializeManager()
    {
        _connection.Status = PelkoStatus.Offline;
        yield return JsonSupport.WaitWhileHeld(UserProtectionHelper.FileName);
        if (IsUserOptOut())
        {
            SetState(ServiceState.Failed);
            yield break;
        }

        GetWispUniqueIdentifier();
        GetDeviceInfo().con = _connectionManager.GetNetworkType();
        if (CanStartFromCopy()) StartFromCopy();
        yield return _connectionManager.WaitForInternetCheck();

        if (_connectionManager.InternetStatus == InternetReachability.Internet) ConnectServer(SetManagerReady);
        else if (!IsReady()) StartWithoutInternet();
        Listen<InternetStatusChangedSignal>(InternetStatusChanged);
    }

    private void EndDeletion(Action callback)
    {
        UserProtectionHelper.DeleteUniqueID(_config.AppId);
        OptOutUser();
        callback();
    }

    private bool CanStartFromCopy() =>
        _isOfflineModeEnabled && !BrandNewUser && (IsLocalCacheAvailable() || IsKnownOfflinePlayer || _identity.IsPlayerRestored)
            && !IsLocalUserBanned() && !IsLocalUserLocked();

    // Somebody whose very first start was killed may have an id but no settings yet. Those that ship with the game will do.
    private bool IsKnownOfflinePlayer => IsOfflineStart && _identity.HasPlayerId;

    /// <summary>A returning player needn't wait for the backend.</summary>
    private void StartFromCopy()
    {
        CreateOldUserOfflineClient();
        _settings.LoadOfflineSettings();
        SetManagerReady();
    }

    private void StartWithoutInternet()
    {
        if ((BrandNewUser || !_identity.HasPlayerId) && !_identity.IsAccountExpected && _isOfflineModeEnabled && _isOfflineStartEnabled)
        {
            CreateNewMockUser();
            _settings.LoadOfflineSettings();
            SetManagerReady();
            return;
        }

        if (BrandNewUser) ResetWispUniqueIdentifier();
        SetState(ServiceState.Failed);
    }

    private void CreateOldUserOfflineClient() => _connection.Use(MakeOfflineClient(GetLocalAPPUID()!));

    /// <summary>Gives a new player an id of their own until the backend gives them a real one.</summary>
    private void CreateNewMockUser()
    {
        var now = Timestamp.GetSystemLocalTime().ToString(CultureInfo.InvariantCulture);
        var id = $"{now}{Chance.Play.Next(100, 1000)}.{_config.AppId}";
        _connection.Use(MakeOfflineClient(id));
        UserDetail = new UserDetailsResponse
        {
            apps = [new UserApp { cntc = UserApp.NoAccount, appuid = id, dvc = [] }],
            vendors = [new UserVendor { tmc = now, vuid = GetWispUniqueIdentifier() + DefaultVendorType.GetSuffix() }],
        };
        _identity.BeginOffline(id);
    }

    private WispCoreClient MakeOfflineClient(string playerId) =>
        new(_config, DefaultVendorType, GetWispUniqueIdentifier(), "", VendorAuthenticationType.Default, 0) { appuid = playerId };

    private void InternetStatusChanged(InternetStatusChangedSignal signal)
    {
        if (!IsReady()) return;
        switch (signal.InternetStatus)
        {
            case InternetReachability.NoInternet:
                _connection.WatchLoss();
                break;
            case InternetReachability.Internet when !_login.HasSucceeded:
                // One that is under way goes on by itself. A new token beside it may already lead to the account that it is
                // just making for somebody who began offline: they would be taken for another player, and lose their save.
                if (PelkoStatus == PelkoStatus.Offline) ConnectServer();
                break;
            case InternetReachability.Internet:
                ReconnectServer();
                break;
        }
    }

    private void OnLoginFailed()
    {
        if (!IsReady()) SetState(ServiceState.Failed);
        else if (_login.MayBeRepeated) _connection.TryLater(() => _login.Start(callback: null, isRepeat: true));
    }
}
