using System.Net;
using System.Net.Sockets;
using System.Text;
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Support.Headless;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>
/// The local backend behind a socket, reached with the game's own transport. Each answer is waited for, so the frames of
/// a test don't outrun it. It can be stopped and started again at the same address.
/// </summary>
internal sealed class RealServer : IDisposable
{
    private static readonly float Longest = (float)Patience.Longest.TotalSeconds; // the clock of the game stands still meanwhile

    private readonly HttpClientTransport _transport = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("cove-server-").FullName;
    private readonly ServerTime _time = new();
    private LocalBackend? _backend;
    private Socket? _placeholder;
    private IPEndPoint _address = new(IPAddress.Loopback, 0);

    public RealServer()
    {
        Start();
        var (address, appId, clientId, clientSecret, identitySecret) = _backend!.Access;
        Config = new() { Endpoint = address, AppId = appId, ClientId = clientId, ClientSecret = clientSecret, AnonVendor = identitySecret };
        _address = IPEndPoint.Parse(new Uri(address).Authority);
    }

    public WispConfig Config { get; }

    /// <summary>Answers some requests in place of the backend.</summary>
    public Func<HttpRequest, HttpAnswer?>? Instead { get; set; }

    /// <summary>So many answers get lost, after the backend has done what it was asked.</summary>
    public int AnswersToLose { get; set; }

    /// <summary>Everything that was sent.</summary>
    public List<HttpRequest> Requests { get; } = [];

    /// <summary>The same as method and road.</summary>
    public IEnumerable<string> Calls => Requests.Select(request => $"{request.Method} {request.Url[Config.Endpoint.Length..]}");

    public static HttpAnswer Refusal(int status, string errorCode) =>
        Answer($$$"""{"status":"error","error":{"code":"{{{errorCode}}}"}}""", status);

    public static HttpAnswer Answer(string body, int status = 200) => new(
        HttpEnd.Finished, status, "Reason", Encoding.UTF8.GetBytes(body), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    /// <summary>There is no answer.</summary>
    public static HttpAnswer Lost(HttpEnd end) => new(end, 0, "", [], new Dictionary<string, string>());

    public Func<HttpRequest, HttpAnswer> Serve(FakeClock clock)
    {
        _time.Clock = clock;
        return Carry;
    }

    public void Start()
    {
        _placeholder?.Dispose();
        _backend = LocalBackend.Start(new BackendOptions { Address = _address, StoreFolder = _folder, Clock = _time });
    }

    /// <summary>It ends, loses its store, and begins anew.</summary>
    public void LoseStore()
    {
        Stop();
        foreach (var file in Directory.GetFiles(_folder, "*.db*")) File.Delete(file);
        Start();
    }

    public void Stop()
    {
        End();

        // Refuses connections as an empty place does, but nobody else on the machine can take it meanwhile.
        _placeholder = new(_address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        _placeholder.Bind(_address);
    }

    public void Dispose()
    {
        End();
        _placeholder?.Dispose();
        _transport.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private void End()
    {
        _backend?.DisposeAsync().AsTask().GetAwaiter().GetResult();
        _backend = null;
    }

    private HttpAnswer Carry(HttpRequest request)
    {
        Requests.Add(request);
        if (Instead?.Invoke(request) is { } other) return other;
        var answered = new TaskCompletionSource<HttpAnswer>();
        _transport.Send(request with { ConnectSeconds = Longest, TotalSeconds = Longest }, answered.SetResult, CancellationToken.None);
        var answer = answered.Task.GetAwaiter().GetResult();
        if (AnswersToLose == 0 || request.Method == "HEAD") return answer;
        AnswersToLose--;
        return Lost(HttpEnd.ReadTimeout);
    }

    /// <summary>The clock of the game that is running.</summary>
    private sealed class ServerTime : TimeProvider
    {
        public IClock? Clock { get; set; }

        public override DateTimeOffset GetUtcNow() => Clock == null ? base.GetUtcNow() : new(Clock.UtcNow, TimeSpan.Zero);
    }
}
