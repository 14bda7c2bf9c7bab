/*
 * Translates between the game's HTTP types and those of a BackendApplication that runs in the same
 * process. Answer calls the application directly and returns its finished answer, while TestTime
 * makes the application follow the given clock, so its time passes only as that clock does.
 */
using BrindleCove.Backend;

namespace BrindleCove.Support.Headless;

/// <summary>The local backend, reached without a socket and living on the test's clock. Other addresses reach nobody.</summary>
public sealed class BackendInMemory : IDisposable
{
    private const string Address = "http://localhost";

    private readonly BackendApplication _application;

    /// <param name="clock">Tells the backend its time.</param>
    /// <param name="options">Without a store folder everything is forgotten at the end.</param>
    public BackendInMemory(IClock clock, BackendOptions? options = null)
    {
        // The copy made by "with" leaves the caller's options untouched, and replaces any clock
        // they carried.
        _application = new((options ?? new()) with { Clock = new TestTime(clock) });
        Access = _application.AccessAt(Address);
    }

    public BackendAccess Access { get; }

    public HttpAnswer Answer(HttpRequest request)
    {
        if (!request.Url.StartsWith(Address, StringComparison.Ordinal)) return OrderlyHttp.Unreachable;
        var answer = _application.Answer(new(request.Method, request.Url[Address.Length..])
        {
            Body = request.Body ?? [],
            Authorization = Header(request, "Authorization"),
            RequestId = Header(request, "X-Request-ID"),
        });
        var headers = new Dictionary<string, string>(answer.Headers, StringComparer.OrdinalIgnoreCase);
        return new(HttpEnd.Finished, answer.Status, answer.Reason, answer.Body, headers);
    }

    public void Dispose() => _application.Dispose();

    private static string? Header(HttpRequest request, string name) =>
        request.Headers.FirstOrDefault(header => header.Name.Equals(name, StringComparison.OrdinalIgnoreCase)).Value;

    private sealed class TestTime(IClock clock) : TimeProvider
    {
        /// <summary>
        /// One tick is a millisecond, so a Boot of 1.5 seconds gives the timestamp 1500.
        /// </summary>
        public override long TimestampFrequency => 1000;
        public override DateTimeOffset GetUtcNow() => new(clock.UtcNow, TimeSpan.Zero);
        public override long GetTimestamp() => (long)(clock.Boot * TimestampFrequency);
    }
}
