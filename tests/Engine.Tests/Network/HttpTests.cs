/*
 * Checks HTTP on two levels. The first tests use Http inside a game loop with a server made of a
 * function, and look at the frame in which an answer arrives. The others give requests straight to
 * HttpClientTransport and let it speak to small TCP listeners on this machine, which note what
 * came over the line and answer, keep silent or hang up. Send turns the transport's callback into
 * a task for them.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using BrindleCove.Support;
using BrindleCove.Support.Headless;

namespace BrindleCove.Tests.Engine.Network;

public sealed class HttpTests
{
    private static readonly HttpAnswer Fine = new(HttpEnd.Finished, 200, "OK", "yes"u8.ToArray(), new Dictionary<string, string>());

    [Fact]
    public void An_answer_comes_once_in_a_later_frame_than_the_request()
    {
        // The outer function gets the clock and gives back the one that answers each request.
        using var game = TestLoop.Start(new() { Server = _ => _ => Fine });
        var frames = new List<int>();
        var call = Http.Send(new("GET", "http://a"), _ =>
        {
            frames.Add(Time.Frame);
            // Sent from within the callback of the first request, and still answered a frame
            // later, not in the same one. Hence frames 1 and 2, and nothing more in the two frames
            // left.
            Http.Send(new("GET", "http://b"), _ => frames.Add(Time.Frame));
        });
        Assert.False(call.IsDone);
        game.Frames(4);

        Assert.Equal([1, 2], frames);
        Assert.Equal((HttpEnd.Finished, 200, 3L), (call.End, call.Status, call.Received));
    }

    [Fact]
    public void An_aborted_request_is_answered_once_as_such_and_a_restart_drops_all()
    {
        using var game = TestLoop.Start(new() { Server = _ => _ => Fine });
        // Keeps the answer under way for three frames, so that aborting comes before it. The five
        // frames run afterwards are enough for it to arrive if it had not been dropped.
        game.Http.FramesUnderWay = 3;
        var ends = new List<HttpEnd>();
        Http.Send(new("GET", "http://a"), call => ends.Add(call.End)).Abort();
        game.Frames(5);
        Assert.Equal([HttpEnd.Aborted], ends);

        Http.Send(new("GET", "http://a"), call => ends.Add(call.End));
        // The request is still under way when everything is torn down. Its callback belongs to the
        // old game and must not be called, not even with Aborted.
        Contexts.DestroyAll();
        game.Frames(5);
        Assert.Single(ends);
    }

    [Fact]
    public void The_local_backend_answers_without_a_socket_and_others_dont()
    {
        BackendInMemory? backend = null;
        using var game = TestLoop.Start(new() { Server = clock => (backend = new(clock)).Answer });
        // The backend is made while TestLoop starts, when the server function is called, so it is
        // there by now.
        var health = Http.Send(new("HEAD", backend!.Access.Address + "/health"), _ => { });
        var other = Http.Send(new("GET", "http://example.org"), _ => { });
        game.Frames(2);
        backend.Dispose();

        Assert.Equal((HttpEnd.Finished, 200, HttpEnd.Error), (health.End, health.Status, other.End));
    }

    [Theory]
    [InlineData("GET", "/a%2Fb/../c?x=%7B1%7D", null, "")]
    [InlineData("PATCH", "/docs/me", "{}", "Content-Type: application/json\r\nContent-Length: 2")]
    [InlineData("DELETE", "/docs/me", null, "")]
    public async Task The_line_carries_the_request_as_it_is_written(string method, string path, string? body, string content)
    {
        // The answer redirects, and the transport must hand over the 302 as it is. Following it
        // would lose status, reason and body, and the listener takes no second connection anyway.
        using var server = new OneAnswer("HTTP/1.1 302 Moved\r\nLocation: /other\r\nX-Mixed-Case: 1\r\nContent-Length: 3\r\n\r\nhey");
        using var line = new HttpClientTransport();
        long received = 0;
        // The path holds an escaped slash, "..", and escaped braces. Tidying the address, as Uri
        // does by default, would change the first line of the request.
        var answer = await Send(line, new(method, server.Address + path)
        {
            Headers = [("Content-Type", "application/json"), ("X-Request-ID", "7")],
            Body = body == null ? null : Encoding.UTF8.GetBytes(body),
            Progress = bytes => received = bytes,
        });

        var request = await server.Request;
        Assert.StartsWith($"{method} {path} HTTP/1.1\r\n", request);
        Assert.Contains("X-Request-ID: 7", request);
        // Where nothing is expected, content is one empty string, which any request contains.
        foreach (var header in content.Split("\r\n")) Assert.Contains(header, request);
        Assert.Equal((HttpEnd.Finished, 302, "Moved", "hey", 3L),
            (answer.End, answer.Status, answer.Reason, Encoding.UTF8.GetString(answer.Body), received));
        // Sent as X-Mixed-Case and found in small letters: names of headers are looked up whatever
        // their case.
        Assert.Equal("1", answer.Headers["x-mixed-case"]);
    }

    [Fact]
    public async Task A_request_without_an_answer_ends_and_says_why()
    {
        using var silent = new OneAnswer("");
        using var line = new HttpClientTransport();
        // The listener takes the request and never answers, so only the limit of 0.2 seconds can
        // end it.
        Assert.Equal(HttpEnd.ReadTimeout, (await Send(line, new("GET", silent.Address) { TotalSeconds = 0.2f })).End);
        // Cancels after 100 milliseconds, without a limit in the request, so that Aborted can be
        // told from a timeout.
        using var abort = new CancellationTokenSource(100);
        Assert.Equal(HttpEnd.Aborted, (await Send(line, new("GET", silent.Address), abort.Token)).End);
        silent.Dispose();
        Assert.Equal(HttpEnd.Error, (await Send(line, new("GET", silent.Address))).End);
        Assert.Equal(HttpEnd.Error, (await Send(line, new("GET", "no address"))).End);
        // The token was cancelled long ago. That comes before the missing server: the end is
        // Aborted, not Error.
        Assert.Equal(HttpEnd.Aborted, (await Send(line, new("GET", silent.Address), abort.Token)).End);
    }

    /// <summary>The server may have done what it was asked before the line closed.</summary>
    [Theory]
    [InlineData("POST", null)]
    [InlineData("PUT", null)]
    [InlineData("DELETE", null)]
    [InlineData("POST", "{}")]
    public async Task A_write_goes_out_once_also_if_the_server_hangs_up(string method, string? body)
    {
        using var server = new HangsUp();
        using var line = new HttpClientTransport();
        var answer = await Send(line, new(method, server.Address) { Body = body == null ? null : Encoding.UTF8.GetBytes(body) });
        // Each connection that brought a request counts, so a transport that tried again by itself
        // would show 2.
        Assert.Equal((HttpEnd.Error, 1), (answer.End, server.Requests));
    }

    private static async Task<HttpAnswer> Send(HttpClientTransport line, HttpRequest request, CancellationToken abort = default)
    {
        // SetResult throws if it is called twice, so a transport may answer a request only once.
        var answer = new TaskCompletionSource<HttpAnswer>();
        line.Send(request, answer.SetResult, abort);
        return await answer.Task;
    }

    /// <summary>Notes one request word for word. Without an answer it keeps silent.</summary>
    private sealed class OneAnswer : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free one. Address knows it only after Start, which the
        /// constructor sees to.
        /// </summary>
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private TcpClient? _client; // kept, or the line would close by itself some time

        public OneAnswer(string answer)
        {
            _listener.Start();
            // Runs up to the first wait and then returns, so the constructor doesn't block; the
            // task ends with the text of the request.
            Request = Serve(answer);
        }

        public string Address => $"http://{_listener.LocalEndpoint}";
        public Task<string> Request { get; }

        public void Dispose()
        {
            _client?.Dispose();
            _listener.Dispose();
        }

        private async Task<string> Serve(string answer)
        {
            _client = await _listener.AcceptTcpClientAsync();
            var bytes = new byte[4096];
            // Reads a single time, so a request has to arrive in one piece and fit into 4096
            // bytes.
            var count = await _client.GetStream().ReadAsync(bytes);
            if (answer != "") await _client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(answer));
            return Encoding.ASCII.GetString(bytes, 0, count);
        }
    }

    /// <summary>Reads each request and closes the line without a word.</summary>
    private sealed class HangsUp : IDisposable
    {
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private int _requests;

        public HangsUp()
        {
            _listener.Start();
            _ = Serve();
        }

        public string Address => $"http://{_listener.LocalEndpoint}";
        /// <summary>
        /// The count is raised by Serve on another thread while the test reads it, hence Volatile
        /// here and Interlocked there.
        /// </summary>
        public int Requests => Volatile.Read(ref _requests);

        public void Dispose() => _listener.Dispose();

        private async Task Serve()
        {
            var bytes = new byte[4096];
            // Goes on taking connections, as a repeated request would come over a new one. It ends
            // when Dispose stops the listener and the waiting call throws; nobody awaits the task.
            while (true)
            {
                // Disposed at the end of each round, which is what closes the line without an
                // answer.
                using var client = await _listener.AcceptTcpClientAsync();
                // Zero bytes mean that the other side closed without asking anything, which is no
                // request.
                if (await client.GetStream().ReadAsync(bytes) > 0) Interlocked.Increment(ref _requests);
            }
        }
    }
}
