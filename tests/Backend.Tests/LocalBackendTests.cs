/*
 * A LocalBackend listens on a port of this machine, and the tests speak to it with a real
 * HttpClient about its answers, whom it turns away, and how it starts and ends. Start returns
 * before the backend is ready; Ready completes when it is, or throws when it couldn't start. xUnit
 * makes a new instance of the class for every case, so each has its own backend. The rules for the
 * usual port are tested on HttpFront alone, with a made-up request.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using BrindleCove.Backend.Api;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace BrindleCove.Backend.Tests;

public sealed class LocalBackendTests : IAsyncLifetime
{
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions());
    private readonly HttpClient _http = new();

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task DisposeAsync()
    {
        _http.Dispose();
        await _backend.DisposeAsync();
    }

    [Theory]
    [InlineData("HEAD", "/health", 200)]
    [InlineData("GET", "/health", 404)]
    [InlineData("POST", "/oauth2/token", 400)]
    [InlineData("GET", "/apps/brindlecove/settings", 401)]
    public async Task Every_answer_says_that_it_comes_from_the_backend_and_when(string method, string road, int status)
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), _backend.Access.Address + road);
        // The JSON is cut off, so the request fails with 400. The headers below must be on
        // refusals as well as on good answers.
        if (method == "POST") request.Content = new StringContent("{", Encoding.UTF8, "application/json");
        using var answer = await _http.SendAsync(request); // asked without waiting until it is ready
        Assert.Equal(status, (int)answer.StatusCode);
        Assert.True(answer.Headers.Contains("X-Gateway-Version"));
        // The upper bound, about 4.29 billion, makes sure that the time is in seconds. In
        // milliseconds it would be above 1.7 trillion.
        Assert.InRange(long.Parse(answer.Headers.GetValues("x-timestamp").Single()), 1_700_000_000, uint.MaxValue);
    }

    [Fact]
    public async Task It_answers_to_both_names_of_this_machine()
    {
        var port = new Uri(_backend.Access.Address).Port;
        foreach (var name in (string[])["127.0.0.1", "localhost"])
        {
            using var request = new HttpRequestMessage(HttpMethod.Head, _backend.Access.Address + "/health");
            // The connection goes to the same address both times, and just the name in the Host
            // header changes.
            request.Headers.Host = $"{name}:{port}";
            using var answer = await _http.SendAsync(request);
            Assert.Equal(200, (int)answer.StatusCode);
        }
    }

    /// <summary>Clients leave the usual port out.</summary>
    [Theory]
    [InlineData("127.0.0.1:80", "127.0.0.1", 200)]
    [InlineData("127.0.0.1:80", "localhost", 200)]
    [InlineData("127.0.0.1:80", "localhost:80", 200)]
    [InlineData("[::1]:80", "[::1]", 200)]
    [InlineData("127.0.0.1:80", "page", 403)]
    [InlineData("127.0.0.1:5070", "localhost", 403)]
    public async Task Only_at_the_usual_port_it_answers_to_a_name_without_one(string address, string host, int status)
    {
        using var application = new BackendApplication(new BackendOptions());
        var context = new DefaultHttpContext();
        (context.Request.Method, context.Request.Headers.Host) = ("HEAD", host);
        context.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget = "/health";
        await new HttpFront(application, IPEndPoint.Parse(address)).ProcessRequestAsync(context.Features);
        Assert.Equal(status, context.Response.StatusCode);
    }

    [Theory]
    [InlineData("Origin", "http://page", 403)]
    [InlineData("Host", "page:80", 403)]
    [InlineData("Content-Type", "text/plain", 400)]
    public async Task Web_pages_are_turned_away(string header, string value, int status)
    {
        // The request is the same in all three cases except for the one header under test: a
        // foreign origin, a foreign host, or a type that a web page can send without asking first.
        using var request =
            new HttpRequestMessage(HttpMethod.Post, _backend.Access.Address + "/oauth2/token") { Content = new StringContent("{}") };
        request.Content.Headers.ContentType = new("application/json");
        // HttpClient keeps the content type with the content and throws if it is added to the
        // headers of the request.
        if (header == "Content-Type") request.Content.Headers.ContentType = new(value);
        else request.Headers.Add(header, value);
        using var answer = await _http.SendAsync(request);
        Assert.Equal(status, (int)answer.StatusCode);
    }

    [Fact]
    public async Task It_can_be_reached_from_this_machine_only_and_is_gone_after_its_end()
    {
        // An address that other machines could reach is refused by Start itself, before there is a
        // backend to wait for or dispose.
        Assert.Throws<ArgumentException>(() => LocalBackend.Start(new BackendOptions { Address = new IPEndPoint(IPAddress.Any, 0) }));

        var backend = LocalBackend.Start(new BackendOptions());
        await backend.Ready;
        await backend.DisposeAsync();
        var address = new Uri(backend.Access.Address);
        using var socket = new TcpClient();
        await Assert.ThrowsAsync<SocketException>(() => socket.ConnectAsync(address.Host, address.Port));
    }

    [Fact]
    public async Task A_backend_that_cant_start_refuses_connections_instead_of_keeping_them()
    {
        using var folder = new TestFolder();
        // A folder in the place of the database file keeps the store from being opened.
        Directory.CreateDirectory(Path.Combine(folder.Path, "backend.db"));
        var backend = LocalBackend.Start(new BackendOptions { StoreFolder = folder.Path });
        await Assert.ThrowsAnyAsync<Exception>(() => backend.Ready);
        // The address is known even though the start failed. A client has to get an error at once
        // there, not wait for an answer that won't come.
        await Assert.ThrowsAsync<HttpRequestException>(() => _http.GetAsync(backend.Access.Address + "/health"));
        await backend.DisposeAsync();
    }

    /// <summary>Only an open store has a log beside it.</summary>
    [Fact]
    public async Task A_backend_that_cant_start_leaves_its_store_closed()
    {
        using var folder = new TestFolder();
        await using var backend = LocalBackend.Start(
            new BackendOptions { StoreFolder = folder.Path, ContentFolder = Path.Combine(folder.Path, "nowhere") });
        await Assert.ThrowsAsync<FileNotFoundException>(() => backend.Ready);
        // That backend.db exists shows that the store was opened before the missing content
        // stopped the start. A log left beside it would also match the pattern and fail the
        // comparison.
        Assert.Equal(["backend.db"], Directory.GetFiles(folder.Path, "backend.db*").Select(Path.GetFileName));
    }

    [Fact]
    public async Task It_looks_after_its_store_by_itself()
    {
        using var folder = new TestFolder();
        var clock = new BellClock();
        await using var backend = LocalBackend.Start(new BackendOptions { StoreFolder = folder.Path, Clock = clock });
        await backend.Ready;
        // Ready comes first, because Ring reaches just the timers made until then. The callbacks
        // run within this call, so the copy can be looked for right after it.
        clock.Ring();
        Assert.Single(Directory.GetFiles(folder.Path, "copy-*.db"));
    }

    /// <summary>Its timers run out when the test says so.</summary>
    private sealed class BellClock : TimeProvider
    {
        public Action Ring { get; private set; } = () => { };

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            // Every new timer adds its callback to Ring, and the real timer below gets no due
            // time, so it doesn't run out by itself.
            Ring += () => callback(state);
            return base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }
    }
}
