using System.Text.Json;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>
/// Carries the calls of all services to the backend: singly, or queued into one request between <see cref="StartBatch"/> and
/// <see cref="SendBatch"/>, which must stand in the same step. A call refused for its token is repeated with a new one.
/// </summary>
public sealed class ApiClient(string basePath, IResponseValidator? validator, int maxRetry)
{
    private const int TokenRepeats = 3;
    private const string ClientIpKey = "CachedClientIp";
    private static readonly PerGame<string> KnownClientIp = new(() => Preferences.GetText(ClientIpKey));

    private readonly RestClient restClient = new(basePath, validator);
    private readonly Dictionary<string, string> _defaultHeaderMap = new() { ["X-Game-Version"] = $"{VersionHelper.getGameVersion()}" };
    private readonly CallBatch _batch = new();
    private double _totalTime;
    private long _requestCount;

    public string basePath { get => restClient.BasePath; set => restClient.BasePath = value; }

    /// <summary>How often the transport may repeat a call.</summary>
    public int MaxRetry { get; set; } = maxRetry;

    /// <summary>None until a token is there.</summary>
    public AuthenticatorInterface? Authenticator { get; set; }

    /// <summary>Our public address as the backend last told it; "" if it never does.</summary>
    public static string ClientIp
    {
        get => KnownClientIp.Value;
        private set
        {
            KnownClientIp.Value = value;
            Preferences.Set(ClientIpKey, value);
        }
    }

    /// <summary>The callback runs exactly once, in a later frame.</summary>
    /// <param name="retry">-1 from a set of operations that doesn't want repeats, else 0; counts the repeats for an expired token.</param>
    /// <param name="abort">As for <see cref="SendBatch"/>. A call in a batch ends with that one.</param>
    public void CallApiAsync(
        string path, Method method, IReadOnlyDictionary<string, string>? queryParams, string? postBody, Action<Response> callback,
        int retry, CancellationToken abort = default) =>
        Call(path, method, queryParams, postBody, callback, retry, refused: null, abort);

    public void StartBatch() => _batch.Open();

    /// <summary>Each queued call hears its own result first, then one of these is called. Nothing queued is a success.</summary>
    /// <param name="abort">Ends it as aborted, also while it waits to be repeated.</param>
    public void SendBatch(Action callback, Action<ApiException>? error, CancellationToken abort = default)
    {
        var calls = _batch.Close();
        if (calls.Count == 0)
        {
            CallBatch.Finish(callback);
            return;
        }

        var body = Serialize(new BatchRequest { requests = [.. calls.Select(call => call.request)] });
        error ??= DefaultExceptionHandler;
        Call("/batch", Method.POST, null, body, answer => CallBatch.Distribute(calls, answer, callback, error), retry: 0, null, abort);
    }

    /// <summary>Ends every request that is on its way. One that waits for a new token is still repeated.</summary>
    public void AbortAll() => restClient.AbortAll();

    /// <summary>Milliseconds.</summary>
    public double GetAverageResponseTime() => _requestCount == 0 ? 0 : _totalTime / _requestCount;

    public long GetRequestCount() => _requestCount;

    /// <summary>For callers who don't care: writes the error down and raises it.</summary>
    public static void DefaultExceptionHandler(ApiException exception)
    {
        Debugger.error(nameof(DefaultExceptionHandler), exception.Message);
        throw exception;
    }

    /// <summary>A value as part of a path or query; not escaped yet.</summary>
    public static string ParameterToString(object? value) => value switch
    {
        DateTime date => date.ToString("u"),
        IEnumerable<string> list => string.Join(',', list),
        string text => text,
        null => "null",
        _ => Json.toJson(value)!,
    };

    /// <exception cref="ApiException">It can't be written.</exception>
    public static string? Serialize(object? model)
    {
        try
        {
            return Json.toJson(model);
        }
        catch (Exception e) when (e is JsonException or NotSupportedException or InvalidOperationException)
        {
            throw new ApiException(StatusCodes.ClientError, e.Message, null, e);
        }
    }

    /// <exception cref="ApiException">It can't be read as such.</exception>
    public static T Deserialize<T>(string? content)
    {
        try
        {
            return WireJson.ReadPayload<T>(content ?? throw new JsonException("The answer has no body"));
        }
        catch (Exception e) when (e is JsonException or NotSupportedException or InvalidOperationException or FormatException)
        {
            throw new ApiException(StatusCodes.ClientError, e.Message, content, e);
        }
    }

    /// <param name="refused">With whom the last try was made.</param>
    private void Call(
        string path, Method method, IReadOnlyDictionary<string, string>? queryParams, string? postBody, Action<Response> callback,
        int retry, AuthenticatorInterface? refused, CancellationToken abort)
    {
        if (_batch.IsOpen)
        {
            var queued = new Request { method = method.ToCachedString(), path = Url.addQueryString(path, queryParams), body = postBody };
            _batch.Add(queued, callback);
            return;
        }

        var used = Authenticator;
        var request = Prepare(path, method, queryParams, postBody, retry);
        abort.Register(request.Abort);
        restClient.ExecuteAsync(request, response =>
        {
            UpdateReferences(response);
            if (response.StatusCode < 400)
            {
                callback(
                    new Response { status = "success", code = response.StatusCode, data = response.Content, message = response.Message });
                return;
            }

            if (Authenticator != null && retry < TokenRepeats && IsTokenExpired(response))
            {
                Authenticator.AtExpired();

                // A machine that wakes only for moments: this token was new, and ran out before it could be used.
                var isRefusal = refused == null || used == refused || used?.HasRunOut != true;
                var next = isRefusal ? retry + 1 : retry;
                RepeatLater(() => Call(path, method, queryParams, postBody, callback, next, used, abort), retry).Forget();
                return;
            }

            callback(Response.Failed(response.StatusCode, "Error getting Response: " + response.Message, response.Content));
        });
    }

    private RestRequest Prepare(string path, Method method, IReadOnlyDictionary<string, string>? queryParams, string? postBody, int retry)
    {
        var request = new RestRequest(path, method);
        Authenticator?.authorize(request, basePath, path, method, queryParams, postBody);
        foreach (var (name, value) in _defaultHeaderMap) request.AddHeader(name, value);
        request.SetMaxRetry(retry < 0 ? 0 : MaxRetry);
        if (retry > 0) request.AddHeader("X-Retry", retry.ToString());
        foreach (var (key, value) in queryParams ?? new Dictionary<string, string>()) request.AddQueryParameter(key, value);
        if (!string.IsNullOrEmpty(postBody)) request.SetRequestBody(postBody, "application/json");
        return request;
    }

    private static async Task RepeatLater(Action call, int retry)
    {
        await Wait.RealSeconds(MathF.Pow(2, retry + 1) + 5);
        call();
    }

    private void UpdateReferences(IRestResponse response)
    {
        var elapsed = response.ResponseTime - response.Request.RequestTime;
        _totalTime += elapsed.TotalMilliseconds;
        _requestCount++;

        var ip = response.GetHeader("x-pelko-client-ip");
        if (!string.IsNullOrEmpty(ip) && ip != ClientIp) ClientIp = ip;

        // A late answer brings an old time.
        if (elapsed.Duration() > response.Request.Timeout) return;
        if (long.TryParse(response.GetHeader("x-timestamp"), out var seconds)) Timestamp.UpdateServerTime(seconds);
    }

    private static bool IsTokenExpired(IRestResponse response) =>
        response.StatusCode == 401
        || (response.StatusCode == 403 && ErrorResponse.ReadMessage(response.Content) == "Access denied. Token expired.");
}
