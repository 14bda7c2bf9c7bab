/*
 * Holds what the caller sets on a request and turns it into a new HttpRequest at each Send.
 * Callers fill in headers, query and body first; RestClient then sets the callback and sends, as
 * often as its repeats need. When a call ends, OnEnded translates the way it ended into an
 * IRestResponse and passes it to the callback. Identifier, headers and body stay between tries,
 * while the send time, base path and current call are replaced.
 */
using System.Text;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Framework.Backend.Transport;

/// <summary>One request and all its tries. It is meant for one execution.</summary>
public sealed class RestRequest : IRestRequest
{
    /// <summary>Headers with tokens and passwords.</summary>
    private static readonly string[] Secrets = ["Authorization", "auth"];

    private static readonly string UserAgent =
        $"CoveClient/0.0.1 ({Environment.OSVersion.Platform}/{Environment.OSVersion.Version}; .NET/{Environment.Version}; Engine/1.0)";

    private readonly Method _method;
    /// <summary>
    /// One value for each name: setting a name again replaces it, which is how X-Retry counts up
    /// from try to try. Names differ by case here.
    /// </summary>
    private readonly Dictionary<string, string> _headers = [];
    private readonly Dictionary<string, string> _query = [];
    private TimeSpan? _connectionTimeout;
    private string? _body;
    /// <summary>
    /// Goes before _body when both are set. AddFile reads it once into memory, so repeats send the
    /// same bytes even if the file has changed since.
    /// </summary>
    private byte[]? _upload;
    private string _basePath = "";
    private Action<IRestResponse>? _callback;
    private HttpCall? _call;

    public RestRequest(string path, Method method)
    {
        Path = path;
        _method = method;
        // ReqId has its value by now, since property initializers run before the constructor's
        // body.
        AddHeader("X-Request-ID", ReqId);
        AddHeader("User-Agent", UserAgent);
    }

    public string ReqId { get; } = Guid.NewGuid().ToString().ToUpperInvariant();
    public string Path { get; }
    public DateTime RequestTime { get; private set; }
    /// <summary>
    /// Counts for a single try: with 30 seconds and two repeats, a request can take over 90
    /// seconds, the waits between them included.
    /// </summary>
    public TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>How many repeats the transport may make.</summary>
    public int MaxRetry { get; private set; }

    /// <summary>Once set, every later try ends at once.</summary>
    public bool IsAborted { get; private set; }

    public void AddHeader(string name, string value) => _headers[name] = value;
    public void AddQueryParameter(string key, string value) => _query[key] = value;
    public void SetMaxRetry(int n) => MaxRetry = n;
    public void SetConnectionTimeout(TimeSpan duration) => _connectionTimeout = duration;

    public void SetRequestBody(string value, string contentType)
    {
        AddHeader("Content-Type", contentType);
        _body = value;
    }

    /// <summary>Sends a file below the data folder as the body.</summary>
    public void AddFile(string key, string value) =>
        _upload = Files.ReadBytes(value) ?? throw new FileNotFoundException($"No file \"{value}\" to send as \"{key}\"");

    public void SetCallback(Action<IRestResponse> callback) => _callback = callback;

    public void Send(string basePath)
    {
        // Kept for GetAbsoluteUri, which gives only path and query until the first send.
        _basePath = basePath;
        RequestTime = Timestamp.GetLocalDateTime();
        _call = Http.Send(Build(), OnEnded);
    }

    public void Abort()
    {
        // Set even when no call runs: before the first send or between tries, the flag is all that
        // RestClient has to go by.
        IsAborted = true;
        _call?.Abort();
    }

    public string? GetHeader(string name) => _headers.GetValueOrDefault(name);
    public IReadOnlyDictionary<string, string> GetHeaders() => _headers;
    public Method GetMethod() => _method;
    /// <summary>
    /// Base and path are joined as they are, with no slash put between them. Path "/users" with the
    /// parameter a = "b c" ends in "/users?a=b%20c".
    /// </summary>
    public string GetAbsoluteUri() => _basePath + Url.addQueryString(Path, _query);
    public string? GetRequestBody() => _body;

    /// <summary>For logs. Bodies stay out of them: they hold identities, tokens and saves.</summary>
    public Dictionary<string, object?> GetLogExtra(IRestResponse? response)
    {
        var extra = new Dictionary<string, object?>
        {
            ["HTTPMethod"] = _method.ToCachedString(),
            ["RequestPath"] = Path,
            ["RequestUrl"] = GetAbsoluteUri(),
            ["RequestHeader"] = _headers.Where(header => !Secrets.Contains(header.Key, StringComparer.OrdinalIgnoreCase)).ToDictionary(),
        };
        // Without a response the comparison is null against true, so only the request's own
        // entries are returned.
        if (response?.IsResponseValid() != true) return extra;
        extra["ResponseCode"] = response.StatusCode;
        extra["ResponseMessage"] = response.Message;
        extra["ResponseHeader"] = response.Headers;
        return extra;
    }

    private HttpRequest Build()
    {
        var request = new HttpRequest(_method.ToCachedString(), GetAbsoluteUri())
        {
            Headers = [.. _headers.Select(header => (header.Key, header.Value))],
            Body = _upload ?? (_body == null ? null : Encoding.UTF8.GetBytes(_body)),
            TotalSeconds = (float)Timeout.TotalSeconds,
        };
        // Without a connection timeout of its own, the request keeps the default of HttpRequest.
        return _connectionTimeout is { } connect ? request with { ConnectSeconds = (float)connect.TotalSeconds } : request;
    }

    /// <summary>
    /// Finished means that a server answered, whatever the status, so a 404 or 500 arrives as a
    /// RestResponse. The other endings have no status and get a code made here: 597 for an abort,
    /// 599 for the rest. With no callback set, nothing is built or reported.
    /// </summary>
    private void OnEnded(HttpCall call) => _callback?.Invoke(call.End switch
    {
        HttpEnd.Finished => new RestResponse(this, call),
        HttpEnd.Error => this.CreateInternalErrorResponse(new HttpRequestException(call.Reason)),
        HttpEnd.Aborted => this.CreateAbortResponse(),
        HttpEnd.ConnectTimeout => this.CreateConnectionTimeoutResponse(),
        HttpEnd.ReadTimeout => this.CreateTimeoutResponse(),
        _ => throw new ArgumentOutOfRangeException(nameof(call), call.End, null),
    });
}
