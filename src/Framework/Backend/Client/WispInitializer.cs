using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Logs a player in and makes them on the backend first, where it doesn't know them.</summary>
public sealed class WispInitializer
{
    private const string UserType = "1";

    private readonly WispCoreClient _client;
    private readonly long _formerId;
    private readonly bool _brandNew;
    private readonly bool _giveExisting;
    private readonly Action<WispCoreClient> _callback;
    private readonly Action<FailReason> _errorCallback;

    private WispInitializer(
        WispCoreClient client, long formerId, bool brandNew, bool giveExisting, Action<WispCoreClient> callback,
        Action<FailReason> errorCallback)
    {
        _client = client;
        _formerId = formerId;
        _brandNew = brandNew;
        _giveExisting = giveExisting;
        _callback = callback;
        _errorCallback = errorCallback;
    }

    public enum FailReason
    {
        Unknown = 0,
        Banned = 1,
        PermissionError = 2,
        Offline = 3,
        UserOptOut = 4,
        Locked = 5,
    }

    /// <summary>Exactly one of the callbacks runs, in a later frame.</summary>
    /// <param name="formerId">The number under which the player has played so far, or -1.</param>
    /// <param name="brandNew">The backend can't know the player yet, so they are made at once.</param>
    /// <param name="giveExisting">A player that is there already is given back instead of refused.</param>
    public static WispCoreClient Init(
        VendorType vid, string uvid, long formerId, bool brandNew, bool giveExisting, WispConfig config, int apiRetryCount,
        Action<WispCoreClient> callback, Action<FailReason> errorCallback) =>
        Init(
            vid, uvid, formerId, giveExisting, config, "", VendorAuthenticationType.Default, apiRetryCount, callback, errorCallback,
            brandNew);

    /// <inheritdoc cref="Init(VendorType, string, long, bool, bool, WispConfig, int, Action{WispCoreClient}, Action{FailReason})"/>
    public static WispCoreClient Init(
        VendorType vid, string uvid, long formerId, bool giveExisting, WispConfig config, string? vendorToken,
        VendorAuthenticationType vendorAuthenticationType, int apiRetryCount, Action<WispCoreClient> callback,
        Action<FailReason> errorCallback,
        bool brandNew)
    {
        var client = new WispCoreClient(config, vid, uvid, vendorToken, vendorAuthenticationType, apiRetryCount);
        var initializer = new WispInitializer(client, formerId, brandNew, giveExisting, callback, errorCallback);

        // Whatever comes of the creation, the login tells whether the player exists.
        if (brandNew) initializer.CreateUser(initializer.LogIn, _ => initializer.LogIn());
        else initializer.LogIn();
        return client;
    }

    private void LogIn() => _client.SetUserTokenAsync(Finish, e =>
    {
        if (e.IsNotFound()) CreateUnknownUser();
        else Fail(e);
    });

    private void CreateUnknownUser()
    {
        Debugger.info(nameof(WispInitializer), "User Not Found");
        _client.IsMadeAnew = !_brandNew; // else the first try has failed, and nobody was lost
        CreateUser(LogInAgain, e =>
        {
            if (e.ErrorCode == 409)
            {
                LogManager.sendLogWarningEvent(
                    "User already exist. Check Details!", LogPriority.HIGH, nameof(WispInitializer), "RealCreate", e.GetExtra());
                LogInAgain();
                return;
            }

            LogManager.sendLogErrorEvent(
                "Unknown user create error. Check Details!", LogPriority.HIGH, nameof(WispInitializer), "RealCreate", e.GetExtra());
            _errorCallback(FailReason.Unknown);
        });
    }

    private void LogInAgain() => _client.SetUserTokenAsync(Finish, Fail);

    private void CreateUser(Action callback, Action<ApiException> error) => _client.CreateUserWithNewTokenAsync(
        _client.vid, _client.uvid, _formerId, _giveExisting,
        answer =>
        {
            LogManager.LogAction(answer.crs == UserCreateResponse.ExistingUser ? VelLogReason.RETURNING_USER : VelLogReason.USER_CREATE);
            callback();
        },
        error, UserType);

    private void Finish(string? uid)
    {
        _client.appuid = uid ?? "";
        _callback(_client);
    }

    /// <summary>Why a login has failed.</summary>
    public static FailReason ReasonOf(ApiException e) => (e.ErrorCode, e.ErrorData?._code) switch
    {
        (403, "account-suspended") => FailReason.Banned,
        (403, "account-locked") => FailReason.Locked,
        (403, _) => FailReason.PermissionError,
        (451, _) => FailReason.UserOptOut,
        (StatusCodes.NetworkError, _) => FailReason.Offline,
        _ => FailReason.Unknown,
    };

    private void Fail(ApiException e)
    {
        var reason = ReasonOf(e);
        if (reason == FailReason.Unknown)
            Debugger.error(nameof(WispInitializer), $"Unknown Error: {e.Message}, code: {e.ErrorCode}");
        _errorCallback(reason);
    }
}
