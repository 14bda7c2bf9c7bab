/*
 * Sends each HTTP request through one shared client and reports the outcome to a callback,
 * failures included. Send starts SendAndAnswer and returns at once. That method sets the limit for
 * the whole request, lets Ask do the exchange, and has Failure turn an exception into an answer.
 * When the client needs a new connection it calls Connect, which has a limit of its own.
 */
using System.Net.Sockets;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Storage;

namespace BrindleCove.Desktop;

/// <summary>Requests over real sockets.</summary>
public sealed class HttpTransport : IHttpTransport, IDisposable
{
    /// <summary>
    /// Carries the connect limit of one request from Ask to Connect, which the client calls and
    /// which sees only the message.
    /// </summary>
    private static readonly HttpRequestOptionsKey<TimeSpan> ConnectTime = new("ConnectTime");

    // An address must leave as it is written: names of players and clans travel in it with their own escapes.
    private static readonly UriCreationOptions AsWritten = new() { DangerousDisablePathAndQueryCanonicalization = true };

    private readonly HttpClient _client = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        UseProxy = false, // the backend runs on this machine
        ConnectCallback = Connect,
    })
    {
        // The client's own limit would hold for all requests alike; SendAndAnswer sets one for
        // each.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public void Send(HttpRequest request, Action<HttpAnswer> done, CancellationToken abort) => _ = SendAndAnswer(request, done, abort);

    public void Dispose() => _client.Dispose();

    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken abort)
    {
        // Ask must have set this option: without it the time would be zero and the limit would run
        // out at once.
        context.InitialRequestMessage.Options.TryGetValue(ConnectTime, out var time);
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(abort);
        limit.CancelAfter(time);
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, limit.Token);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch (Exception error)
        {
            // Only a finished connection hands the socket to a stream that owns it; until then it
            // must be closed here.
            socket.Dispose();
            if (error is OperationCanceledException && !abort.IsCancellationRequested) throw new ConnectTimeoutException();
            throw;
        }
    }

    private async Task SendAndAnswer(HttpRequest request, Action<HttpAnswer> done, CancellationToken abort)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(abort);
        limit.CancelAfter(TimeSpan.FromSeconds(request.TotalSeconds));
        HttpAnswer answer;
        try
        {
            answer = await Ask(request, limit.Token);
        }
        catch (Exception error)
        {
            answer = Failure(error, abort.IsCancellationRequested);
        }
        // Outside the try, so an exception from the callback can't lead to a second answer.
        done(answer);
    }

    private async Task<HttpAnswer> Ask(HttpRequest request, CancellationToken limit)
    {
        if (!Uri.TryCreate(request.Url, AsWritten, out var address)) throw new UriFormatException($"No address: {request.Url}");
        using var message = new HttpRequestMessage(new HttpMethod(request.Method), address);
        message.Options.Set(ConnectTime, TimeSpan.FromSeconds(request.ConnectSeconds));
        if (request.Body != null) message.Content = new ByteArrayContent(request.Body);
        foreach (var (name, value) in request.Headers)
        {
            // Headers that describe the body, such as Content-Type, are refused by the message and
            // belong to its content. Without a body they are dropped.
            if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);
        }

        using var answer = await _client.SendAsync(message, limit);
        // Of a header that comes several times, only the first value is kept.
        var headers = answer.Headers.Concat(answer.Content.Headers)
            .ToDictionary(header => header.Key, header => header.Value.First(), StringComparer.OrdinalIgnoreCase);
        return new(HttpEnd.Finished, (int)answer.StatusCode, answer.ReasonPhrase ?? "", await answer.Content.ReadAsByteArrayAsync(limit), headers);
    }

    private static HttpAnswer Failure(Exception error, bool isAborted)
    {
        // The order matters: an abort also cancels the linked limit and would otherwise pass for a
        // timeout. The client wraps what Connect throws, hence the look at the base exception.
        // With 5 seconds to connect and 30 in total, a silent address ends as ConnectTimeout after
        // 5, a stalled answer as ReadTimeout after 30.
        var end = isAborted ? HttpEnd.Aborted
            : error is OperationCanceledException ? HttpEnd.ReadTimeout
            : error.GetBaseException() is ConnectTimeoutException ? HttpEnd.ConnectTimeout
            : HttpEnd.Error;
        return new(end, 0, error.GetBaseException().Message, [], new Dictionary<string, string>());
    }

    private sealed class ConnectTimeoutException : Exception;
}
