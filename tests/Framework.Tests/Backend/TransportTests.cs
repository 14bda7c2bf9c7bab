/*
 * Checks RestClient from sending to the callback: repeats, endings without an answer, logging,
 * aborting and the writing of queries. The server's delegate notes each request and its time and
 * returns what _answer holds at that moment, so a test sets _answer before it sends. Execute sends
 * one request and runs the loop until the callback has come. No real time passes in the waits, as
 * the loop's own clock is read.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class TransportTests : IDisposable
{
    private readonly List<double> _sentAt = [];
    private readonly List<HttpRequest> _sent = [];
    private readonly TestLoop _loop;
    private HttpAnswer _answer = RealServer.Answer("{}");

    public TransportTests() => _loop = TestLoop.Start(new() { Server = _ => Answer });

    public void Dispose() => _loop.Dispose();

    /// <summary>
    /// 503 isn't repeated because no retry is allowed, and 404 isn't although three are. Ten
    /// allowed retries still end after five, with waits that double from 2 to 32 seconds.
    /// </summary>
    [Theory]
    [InlineData(503, 0, new int[0])]
    [InlineData(500, 3, new[] { 2, 4, 8 })]
    [InlineData(500, 10, new[] { 2, 4, 8, 16, 32 })]
    [InlineData(404, 3, new int[0])]
    public void Faults_of_the_server_are_repeated_after_growing_waits(int status, int maxRetry, int[] waits)
    {
        _answer = RealServer.Answer("{}", status);
        var response = Execute(maxRetry);

        Assert.Equal(status, response.StatusCode);
        // Pairs each sending with the next one. Rounding down drops the part of a second that
        // comes on top of the wait, and a single sending gives an empty list.
        Assert.Equal(waits, _sentAt.Zip(_sentAt.Skip(1), (before, after) => (int)Math.Floor(after - before)));
        // The repeats are numbered from 1, while the X-Request-ID stays the same through all of
        // them, so that they can be known as one request.
        Assert.Equal(waits.Select((_, i) => (i + 1).ToString()), _sent.Skip(1).Select(request => Header(request, "X-Retry")));
        Assert.Single(_sent.Select(request => Header(request, "X-Request-ID")).Distinct());
    }

    [Fact]
    public void An_answer_that_isnt_from_the_backend_counts_as_none()
    {
        // Status and body stay good. Only the headers are gone, and by them the validator knows
        // the backend.
        _answer = _answer with { Headers = new Dictionary<string, string>() };
        var response = Execute(0);
        Assert.True(response.IsInterceptedError() && response.IsFakeResponse());
    }

    [Theory]
    [InlineData(HttpEnd.Error, "Client Internal Error")]
    [InlineData(HttpEnd.ConnectTimeout, "Network Connect Timeout Error")]
    [InlineData(HttpEnd.ReadTimeout, "Network Read Timeout Error")]
    public void A_request_without_an_answer_says_why(HttpEnd end, string message)
    {
        _answer = _answer with { End = end };
        var response = Execute(0);
        // Each of these endings becomes status 599. Only Error also carries an exception, with the
        // reason of the answer as its message.
        Assert.Equal((599, message), (response.StatusCode, response.Message));
        Assert.Equal(end == HttpEnd.Error ? _answer.Reason : null, response.Exception?.Message);
    }

    /// <summary>Whoever reads the log must not be able to log in with it.</summary>
    [Fact]
    public void A_mistake_of_whoever_reads_an_answer_is_written_down_without_the_login()
    {
        var log = RecordingLogger.Add();
        var request = Request(0);
        request.AddHeader("Authorization", "Bearer secret");
        request.SetRequestBody("""{"name":"secret"}""", "application/json");
        Client().ExecuteAsync(request, _ => throw new InvalidOperationException("mistake"));
        _loop.Seconds(1);
        var extra = Assert.Single(log.Dev("Unhandled Developer Error")).Extra!;
        Assert.Equal(("/x", 200, "mistake"), (extra["RequestPath"], extra["ResponseCode"], extra["exceptionMessage"]));
        // The same word stands in the header and in the body, and the whole extra is searched as
        // text, so it is found at whatever depth it slips in.
        Assert.DoesNotContain("secret", JsonSupport.Serialize(extra), StringComparison.Ordinal);
    }

    [Fact]
    public void An_aborted_request_isnt_sent_again()
    {
        _answer = RealServer.Answer("{}", 500);
        var client = Client();
        IRestResponse? response = null;
        client.ExecuteAsync(Request(3), answer => response = answer);
        // Long enough for the first sending and shorter than the first wait of 2 seconds. The
        // abort thus meets a request that is waiting for its repeat.
        _loop.Seconds(1);
        client.AbortAll();
        _loop.RunUntil(() => response != null);
        Assert.Equal((597, 1), (response!.StatusCode, _sent.Count));
    }

    [Fact]
    public void Names_travel_whatever_signs_they_hold()
    {
        var query = new Dictionary<string, string> { ["name"] = "a&b=c d/ä+" };
        // The query begins with & because the address already has a question mark. A space becomes
        // %20, a plus %2B, and ä its two UTF-8 bytes.
        Assert.Equal("/x?y=1&name=a%26b%3Dc%20d%2F%C3%A4%2B", Url.addQueryString("/x?y=1", query));
    }

    private IRestResponse Execute(int maxRetry)
    {
        IRestResponse? response = null;
        Client().ExecuteAsync(Request(maxRetry), answer => response = answer);
        // The longest case waits 2 + 4 + 8 + 16 + 32 = 62 seconds and more, on the loop's clock.
        _loop.RunUntil(() => response != null, maxSeconds: 100);
        return response!;
    }

    private static RestClient Client() => new("http://server", new ResponseValidator());

    private static RestRequest Request(int maxRetry)
    {
        var request = new RestRequest("/x", Method.GET);
        request.SetMaxRetry(maxRetry);
        return request;
    }

    private HttpAnswer Answer(HttpRequest request)
    {
        _sent.Add(request);
        _sentAt.Add(Time.RealNow);
        return _answer;
    }

    private static string Header(HttpRequest request, string name) => request.Headers.Single(header => header.Name == name).Value;
}
