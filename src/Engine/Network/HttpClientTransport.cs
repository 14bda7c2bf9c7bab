/*
 * Carries each request on a pool thread and answers through a callback, with failures while
 * carrying it turned into an HttpAnswer too. Send starts Carry, which builds the message, waits
 * for the headers, reads the body and copies the headers. The connect limit travels in the
 * message's options, since Connect serves the whole client and gets its seconds from the message
 * that opens the connection.
 */
using System.Net.Http.Headers;
using System.Net.Sockets;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Network;

/// <summary>Carries requests over the network.</summary>
public sealed class HttpClientTransport : IHttpTransport, IDisposable
{
    private static readonly HttpRequestOptionsKey<float> ConnectSeconds = new("ConnectSeconds");

    private readonly HttpClient _client = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        UseProxy = false, // the backend runs on this machine
        ConnectCallback = Connect,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan, // each request has its own
    };

    /// <summary>
    /// The callback runs on a pool thread. Task.Run gets no abort token, because a task cancelled
    /// before its start would never call it.
    /// </summary>
    public void Send(HttpRequest request, Action<HttpAnswer> done, CancellationToken abort) =>
        _ = Task.Run(async () => done(await Carry(request, abort)), CancellationToken.None);

    public void Dispose() => _client.Dispose();

    private async Task<HttpAnswer> Carry(HttpRequest request, CancellationToken abort)
    {
        // One token for both abort and total time, which covers connecting, headers and body
        // together.
        using var timeOut = CancellationTokenSource.CreateLinkedTokenSource(abort);
        timeOut.CancelAfter(TimeSpan.FromSeconds(request.TotalSeconds));
        try
        {
            using var message = ToMessage(request);
            // Returns once the headers are in, so that ReadBody can report progress while the body
            // arrives.
            using var response = await _client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, timeOut.Token);
            var body = await ReadBody(response, request.Progress, timeOut.Token);
            return new(HttpEnd.Finished, (int)response.StatusCode, response.ReasonPhrase ?? "", body, HeadersOf(response));
        }
        catch (Exception error)
        {
            return HttpAnswer.None(EndOf(error, abort), error.Message);
        }
    }

    /// <summary>
    /// The abort is asked first, as it and the time limit both surface as a cancellation. With
    /// limits of 10 and 30 seconds, a host that never accepts gives ConnectTimeout after 10, one
    /// that accepts and stays silent ReadTimeout after 30. If the total is the shorter one, a
    /// hanging connect also ends as ReadTimeout.
    /// </summary>
    private static HttpEnd EndOf(Exception error, CancellationToken abort)
    {
        if (abort.IsCancellationRequested) return HttpEnd.Aborted;
        if (error is HttpRequestException { InnerException: TimeoutException } or TimeoutException) return HttpEnd.ConnectTimeout;
        return error is OperationCanceledException ? HttpEnd.ReadTimeout : HttpEnd.Error;
    }

    private static HttpRequestMessage ToMessage(HttpRequest request)
    {
        // Otherwise "%2F" and ".." would be tidied up, and the address would mean something else.
        var address = new Uri(request.Url, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true });
        var message = new HttpRequestMessage(new(request.Method), address);
        message.Options.Set(ConnectSeconds, request.ConnectSeconds);
        // .NET repeats by itself what has no content if the line closes without an answer. An empty content is sent once.
        if (request.Body != null || request.Method is not ("GET" or "HEAD")) message.Content = new ByteArrayContent(request.Body ?? []);
        foreach (var (name, value) in request.Headers)
        {
            // Headers such as Content-Type are refused by the message and belong to its content.
            // Without content they are dropped.
            if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);
        }

        return message;
    }

    private static async Task<byte[]> ReadBody(HttpResponseMessage response, Action<long>? progress, CancellationToken stop)
    {
        await using var stream = await response.Content.ReadAsStreamAsync(stop);
        using var body = new MemoryStream();
        var buffer = new byte[81920];
        int count;
        while ((count = await stream.ReadAsync(buffer, stop)) > 0)
        {
            body.Write(buffer, 0, count);
            // The total so far, not the size of this piece.
            progress?.Invoke(body.Length);
        }

        return body.ToArray();
    }

    private static Dictionary<string, string> HeadersOf(HttpResponseMessage response)
    {
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        // .NET keeps headers such as Content-Type apart with the content. Values come unparsed,
        // and repeated ones are joined: "a" and "b" become "a, b".
        foreach (HttpHeaders some in (HttpHeaders[])[response.Headers, response.Content.Headers])
        {
            foreach (var (name, values) in some.NonValidated) headers[name] = string.Join(", ", values);
        }

        return headers;
    }

    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken stop)
    {
        context.InitialRequestMessage.Options.TryGetValue(ConnectSeconds, out var seconds);
        using var timeOut = CancellationTokenSource.CreateLinkedTokenSource(stop);
        timeOut.CancelAfter(TimeSpan.FromSeconds(seconds));
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, timeOut.Token);
            // From here the stream owns the socket and closes it; the catch blocks do so on
            // failure.
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch (OperationCanceledException) when (!stop.IsCancellationRequested)
        {
            socket.Dispose();
            // The filter has ruled out the caller's token, so the connect limit ran out. EndOf
            // knows it by this type.
            throw new TimeoutException($"No connection to {context.DnsEndPoint.Host} within {seconds} s");
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
