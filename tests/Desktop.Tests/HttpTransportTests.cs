/*
 * Runs HttpClientTransport against a bare TCP listener on this machine, so that requests can be
 * checked as they were sent. Send turns the transport's callback into a task, and Answer plays the
 * server for a single connection. xUnit creates the class anew for each test, so none inherits a
 * stopped server.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace BrindleCove.Tests.Desktop;

public sealed class HttpTransportTests : IDisposable
{
    private readonly HttpClientTransport _transport = new();
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);

    /// <summary>
    /// The system picks the port at Start, so Address is of use only from here on.
    /// </summary>
    public HttpTransportTests() => _server.Start();

    private string Address => $"http://{_server.LocalEndpoint}";

    [Fact]
    public async Task A_request_leaves_as_it_is_written()
    {
        // Not awaited yet, as it ends only after the request below has arrived.
        var received = Answer("HTTP/1.1 302 Found\r\nLocation: /elsewhere\r\nX-Odd: 7\r\nContent-Length: 2\r\n\r\nok");
        var answer = await Send(new HttpRequest("PATCH", $"{Address}/a%2Fb/../c?q=%C3%A4+b")
        {
            Headers = [("Content-Type", "application/json"), ("X-Request-ID", "1")],
            Body = "{}"u8.ToArray(),
        });

        var text = await received;
        Assert.StartsWith("PATCH /a%2Fb/../c?q=%C3%A4+b HTTP/1.1\r\n", text);
        Assert.Contains("\r\nContent-Type: application/json\r\n", text);
        // The redirect must come back as an answer and not be followed.
        Assert.Equal((HttpEnd.Finished, 302, "Found", "ok"),
            (answer.End, answer.Status, answer.Reason, Encoding.UTF8.GetString(answer.Body)));
        Assert.Equal("7", answer.Headers["x-odd"]);
    }

    [Fact]
    public async Task Failures_are_answers_too()
    {
        // Nobody accepts the connection, so no answer comes and only the time limit ends the wait.
        var silent = new HttpRequest("GET", Address) { TotalSeconds = 0.2f };
        Assert.Equal(HttpEnd.ReadTimeout, (await Send(silent)).End);

        using var abort = new CancellationTokenSource(100);
        // With 30 seconds allowed, the abort after 100 milliseconds comes first.
        Assert.Equal(HttpEnd.Aborted, (await Send(silent with { TotalSeconds = 30 }, abort.Token)).End);

        _server.Stop();
        Assert.Equal(HttpEnd.Error, (await Send(silent with { TotalSeconds = 30 })).End);
        Assert.Equal(HttpEnd.Error, (await Send(new HttpRequest("GET", "no address"))).End);
    }

    public void Dispose()
    {
        _transport.Dispose();
        _server.Dispose();
    }

    private Task<HttpAnswer> Send(HttpRequest request, CancellationToken abort = default)
    {
        // SetResult throws when called twice, so a task stands for exactly one answer.
        var done = new TaskCompletionSource<HttpAnswer>();
        _transport.Send(request, done.SetResult, abort);
        return done.Task;
    }

    private async Task<string> Answer(string answer)
    {
        using var client = await _server.AcceptTcpClientAsync();
        var buffer = new byte[4096];
        var text = "";
        while (!text.EndsWith("{}", StringComparison.Ordinal))
            text += Encoding.UTF8.GetString(buffer, 0, await client.GetStream().ReadAsync(buffer));
        await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(answer));
        return text;
    }
}
