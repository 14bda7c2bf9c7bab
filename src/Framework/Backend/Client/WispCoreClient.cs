using System.Globalization;
using System.Security.Cryptography;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.AuthService;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>The game's handle on the backend: who plays, the token, and the operations of its services.</summary>
public sealed class WispCoreClient
{
    private static readonly PerGame<UserRequestDevice?> KnownDevice = new();

    private readonly ApiClient _apiClient;
    private readonly TokenInput _tokReq;
    private readonly VendorInterface _vendor;
    private long _expirationTime;
    private bool _isTokenRequested;

    public WispCoreClient(
        WispConfig config, VendorType vid, string uvid, string? vendorToken, VendorAuthenticationType vendorAuthenticationType,
        int apiRetryCount)
    {
        this.config = config;
        this.vid = vid;
        this.uvid = uvid;
        this.vendorToken = vendorToken;
        this.vendorAuthenticationType = vendorAuthenticationType;
        _vendor = VendorFactory.Create(vid);
        _apiClient = new ApiClient(config.Endpoint, new ResponseValidator(), apiRetryCount);
        _tokReq = new TokenInput
        {
            _rt = "common",
            client_id = config.ClientId,
            client_secret = config.ClientSecret,
            token_type = config.TokenType,
        };
        TokenApi = new Services.AuthService.GameApi(_apiClient, true);
        UsersApi = new Services.UserService.GameApi(_apiClient, true);
        AppsApi = new Services.AppService.GameApi(_apiClient, true);
        DataApi = new Services.CustomdataService.GameApi(_apiClient, true);
        TmpdataApi = new Services.TmpdataService.GameApi(_apiClient, true);
        MessagesApi = new Services.MessageService.GameApi(_apiClient, true);
        PaymentApi = new Services.PaymentService.GameApi(_apiClient, true);
        ScoresApi = new Services.ScoreService.GameApi(_apiClient, true);
        EventApi = new Services.EventService.GameApi(_apiClient, true);
        LeagueApi = new Services.LeagueService.GameApi(_apiClient, true);
        ClanApi = new Services.ClanService.GameApi(_apiClient, false);
        CounterApi = new Services.CounterService.GameApi(_apiClient, true);
        HealthApi = new Services.HealthService.GameApi(_apiClient, true);
        LogsApi = new Services.LogService.GameApi(_apiClient, false);
        SupportApi = new Services.SupportService.GameApi(_apiClient, true);
        BookApi = new Services.BookService.GameApi(_apiClient, false); // it lies on this computer, and mostly a player waits
    }

    /// <summary>What is told of this device when a player is made.</summary>
    public static UserRequestDevice? device { get => KnownDevice.Value; set => KnownDevice.Value = value; }

    /// <summary>Called once, by the refresh that is under way.</summary>
    private event Action<string?>? TokenRefreshed;

    /// <summary>Another login will tell more: since the last one the backend has lost who plays, or their account was shut.</summary>
    public event Action? PlayerRefused;

    /// <summary>How often the transport may repeat a call after a fault of the server or the line.</summary>
    public int ApiRetryCount { get => _apiClient.MaxRetry; set => _apiClient.MaxRetry = value; }

    public WispConfig config { get; }
    public VendorType vid { get; }
    public string uvid { get; }
    public string? vendorToken { get; }
    public VendorAuthenticationType vendorAuthenticationType { get; }

    public Services.AuthService.GameApi TokenApi { get; }
    public Services.UserService.GameApi UsersApi { get; }
    public Services.AppService.GameApi AppsApi { get; }
    public Services.CustomdataService.GameApi DataApi { get; }
    public Services.TmpdataService.GameApi TmpdataApi { get; }
    public Services.MessageService.GameApi MessagesApi { get; }
    public Services.PaymentService.GameApi PaymentApi { get; }
    public Services.ScoreService.GameApi ScoresApi { get; }
    public Services.EventService.GameApi EventApi { get; }
    public Services.LeagueService.GameApi LeagueApi { get; }
    public Services.ClanService.GameApi ClanApi { get; }
    public Services.CounterService.GameApi CounterApi { get; }
    public Services.HealthService.GameApi HealthApi { get; }
    public Services.LogService.GameApi LogsApi { get; }
    public Services.SupportService.GameApi SupportApi { get; }
    public Services.BookService.GameApi BookApi { get; }

    /// <summary>The player's id on the backend: a number, a point and the app's id. "" until the first login.</summary>
    public string appuid { get; set; } = "";

    /// <summary>
    /// This game's mark on each save: none counts any more once another game has begun. None until it has asked the backend to note it.
    /// </summary>
    public string? SessionId { get; set; }

    /// <summary>The backend didn't know the player, who has played before: their login makes them once more.</summary>
    public bool IsMadeAnew { get; set; }

    public Token? Token { get; private set; }

    private string Scope => "user:app." + config.AppId;

    /// <summary>Logs the player in; calls back with their id.</summary>
    public void SetUserTokenAsync(Action<string?> callback, Action<ApiException>? error = null)
    {
        _tokReq.grant_type = "password";
        _tokReq.scope = Scope;
        _tokReq.password = _vendor.getSignedRequest(uvid, config.GetVendorSecret(vid), vendorToken, vendorAuthenticationType);
        _tokReq.username = $"{uvid}@{vid.ToCachedString()}";
        _tokReq.vendor_auth_type = (int)vendorAuthenticationType;
        _tokReq.vendor_auth_params = _vendor.getAuthParameters(vendorAuthenticationType);
        RequestToken(token => callback(token.uid), error ?? ApiClient.DefaultExceptionHandler);
    }

    /// <summary>A token for the game itself, with which players are made.</summary>
    public void SetAnonymousTokenAsync(Action<Token> callback, Action<ApiException>? error = null)
    {
        _tokReq.grant_type = "client_credentials";
        _tokReq.scope = Scope;
        RequestToken(callback, error ?? ApiClient.DefaultExceptionHandler);
    }

    /// <param name="offlineId">The number under which the player has played so far, or -1.</param>
    /// <param name="giveExisting">A player that is there already is given back instead of refused.</param>
    public void CreateUserWithNewTokenAsync(
        VendorType vid, string uvid, long offlineId, bool giveExisting,
        Action<UserCreateResponse> callback, Action<ApiException> error, string type) =>
        SetAnonymousTokenAsync(_ => CreateUserAsync(vid, uvid, offlineId, giveExisting, callback, error, type), error);

    /// <inheritdoc cref="CreateUserWithNewTokenAsync"/>
    public void CreateUserAsync(
        VendorType vid, string uvid, long offlineId, bool giveExisting,
        Action<UserCreateResponse> callback, Action<ApiException> error, string type) =>
        UsersApi.CreateUserAsync(config.AppId, new UserRequest
        {
            credentials = _vendor.getSignedRequest(uvid, config.GetVendorSecret(vid), vendorToken, vendorAuthenticationType),
            uvid = uvid,
            vid = vid.ToCachedString(),
            type = type,
            device = device,
            lang = LanguageCodeMapper.GetApplicationLanguageCode(),
            crm = giveExisting ? 1 : null,
            offlineId = offlineId > 0 ? offlineId : null,
        }, callback, error);

    /// <summary>Throws if it can't be used, and the old one stays.</summary>
    public void SetToken(Token token)
    {
        _apiClient.Authenticator = AuhenticatorFactory.Create(token, () => RefreshToken(), config.ClientKey);
        _expirationTime = token.CountEnd();
        Token = token;
    }

    /// <summary>Goes on with the login of another client, which is then dropped.</summary>
    internal void TakeOver(WispCoreClient other)
    {
        SetToken(other.Token!);
        appuid = other.appuid;
        IsMadeAnew |= other.IsMadeAnew;
    }

    /// <summary>
    /// Calls back with the player's id, or with none if there is no new token. Callers who come meanwhile share one request.
    /// </summary>
    public void RefreshToken(Action<string?>? callback = null)
    {
        TokenRefreshed += callback;
        if (_isTokenRequested) return;
        _isTokenRequested = true;
        SetUserTokenAsync(EndRefresh, e =>
        {
            EndRefresh(null);
            if (IsPlayerRefused(e)) PlayerRefused?.Invoke();
        });
    }

    public bool IsTokenExpired() => IsTokenExpireInSeconds(0);
    public bool IsTokenExpireInSeconds(long seconds) => _expirationTime - seconds < Timestamp.GetServerTimeInSeconds();

    /// <summary>
    /// The calls made from here to <see cref="sendBatchAsync"/>, which must stand in the same step, travel as one request.
    /// </summary>
    public void startBatch() => _apiClient.StartBatch();

    /// <inheritdoc cref="ApiClient.SendBatch"/>
    public void sendBatchAsync(Action callback, Action<ApiException>? error, CancellationToken abort = default) =>
        _apiClient.SendBatch(callback, error, abort);

    /// <summary>Milliseconds.</summary>
    public double averageResponseTime() => _apiClient.GetAverageResponseTime();
    public long requestCount() => _apiClient.GetRequestCount();

    /// <summary>The number before the point.</summary>
    public string GetStringAppUserId() => appuid.Split('.')[0];
    public long GetLongAppUserId() => long.Parse(GetStringAppUserId(), CultureInfo.InvariantCulture);

    /// <summary>Each ends as aborted. One that waits for a new token is still repeated.</summary>
    public void AbortAllRequests() => _apiClient.AbortAll();

    private void RequestToken(Action<Token> callback, Action<ApiException> error) => TokenApi.CreateOauth2TokenAsync(_tokReq, token =>
    {
        try
        {
            SetToken(token);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException or CryptographicException)
        {
            error(new ApiException(StatusCodes.ClientError, e.Message, null));
            return;
        }
        callback(token);
    }, error);

    private static bool IsPlayerRefused(ApiException e) =>
        e.IsNotFound()
        || WispInitializer.ReasonOf(e) is WispInitializer.FailReason.Banned or WispInitializer.FailReason.Locked
            or WispInitializer.FailReason.UserOptOut;

    // All of it is over before anybody is called: who asks from a callback starts a new refresh.
    private void EndRefresh(string? uid)
    {
        var waiting = TokenRefreshed;
        (_isTokenRequested, TokenRefreshed) = (false, null);
        waiting?.Invoke(uid);
    }
}
