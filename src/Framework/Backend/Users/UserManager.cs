using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// Who plays, and whether the backend can be reached. Starts online, or without the backend from what is stored here;
/// afterwards it follows the network.
/// </summary>
public sealed class UserManager : Service
{
    public const VendorType DefaultVendorType = VendorType.anon;

    /// <summary>The connection stands: at the start and whenever it is back.</summary>
    public event Action OnWispConnect { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>The connection is given up.</summary>
    public event Action OnWispDisconnect { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public PelkoStatus PelkoStatus => throw new NotImplementedException();

    /// <summary>None until the first login or offline start; after that always the same object.</summary>
    public WispCoreClient? client => throw new NotImplementedException();

    public UserHelper? UserHelper => throw new NotImplementedException();
    public DataProvider? DataProvider => throw new NotImplementedException();

    /// <summary>The identity was made, or brought back, on this start.</summary>
    public bool BrandNewUser => throw new NotImplementedException();

    /// <summary>The player began without the backend and has no account there yet.</summary>
    public bool IsOfflineStart => throw new NotImplementedException();

    public UserDetailsResponse? UserDetail { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>When the account was made: Unix seconds, 0 if unknown.</summary>
    public long CreationTime => throw new NotImplementedException();

    /// <summary>The server settings; empty before the first are read.</summary>
    public IReadOnlyDictionary<string, string> Settings => throw new NotImplementedException();

    protected override IEnumerator InitializeManager() => throw new NotImplementedException();

    public string? getSettings(string key, string? defaultValue = null) => throw new NotImplementedException();
    public int getTestId() => throw new NotImplementedException();

    /// <summary>The game's version as one number.</summary>
    public int getVersion() => throw new NotImplementedException();

    /// <summary>Logs in and fetches details and settings.</summary>
    public void ConnectServer(Action? callback = null) => throw new NotImplementedException();
    public void ReconnectServer() => throw new NotImplementedException();

    /// <summary>Ends when it is known whether the game is online.</summary>
    public IEnumerator WaitForConnecting() => throw new NotImplementedException();

    public bool IsOfflineModeEnabled() => throw new NotImplementedException();
    public string GetWispUniqueIdentifier() => throw new NotImplementedException();
    public bool HasLocalAPPUID() => throw new NotImplementedException();
    public string? GetLocalAPPUID() => throw new NotImplementedException();
    public bool IsLocalCacheAvailable() => throw new NotImplementedException();

    /// <summary>The player's id on the backend, "" without a client.</summary>
    public string GetWispAppUID() => throw new NotImplementedException();

    public bool IsLocalUserBanned() => throw new NotImplementedException();
    public void BanLocalUser() => throw new NotImplementedException();
    public void UnBanLocalUser() => throw new NotImplementedException();
    public bool IsLocalUserLocked() => throw new NotImplementedException();
    public void LockLocalUser() => throw new NotImplementedException();
    public void UnLockLocalUser() => throw new NotImplementedException();

    public UserApp? GetUserApp() => throw new NotImplementedException();
    public UserVendor? GetSocialDetails(VendorType vt) => throw new NotImplementedException();
    public string? GetVendorId(VendorType vt) => throw new NotImplementedException();
    public UserType GetUserType() => throw new NotImplementedException();
    public UserRequestDevice GetDeviceInfo() => throw new NotImplementedException();

    /// <summary>This device, for telling whose save is newer. Random, made once.</summary>
    public static string GetUserDeviceID() => throw new NotImplementedException();

    /// <summary>Another player goes on here; the caller restarts the game.</summary>
    public void ChangeWispUniqueIdentifier(string key) => throw new NotImplementedException();
    public void SetWispUniqueIdentifier(string key) => throw new NotImplementedException();
    public void ResetWispUniqueIdentifier() => throw new NotImplementedException();

    public bool IsUserOptOut() => throw new NotImplementedException();
    public void OptOutUser() => throw new NotImplementedException();
    public void RequestUserDeletion(string? appleAccessToken, Action callback, Action<ApiException> error) => throw new NotImplementedException();

    /// <summary>After a deletion: forgets everything on this device. The caller restarts the game.</summary>
    public void ResetOptOut() => throw new NotImplementedException();
}
