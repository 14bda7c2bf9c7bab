using BrindleCove.Engine.Network;

namespace BrindleCove.Engine.Hosting;

/// <summary>Carries requests. It sends what it is given as written, without redirects, and never sends a write twice.</summary>
public interface IHttpTransport
{
    /// <summary>Calls back exactly once, from any thread; the loop hands the answer to the game in a later frame.</summary>
    void Send(HttpRequest request, Action<HttpAnswer> done, CancellationToken abort);
}

public sealed record HttpAnswer(HttpEnd End, int Status, string Reason, byte[] Body, IReadOnlyDictionary<string, string> Headers)
{
    /// <summary>What stands for the answer where none came.</summary>
    public static HttpAnswer None(HttpEnd end, string reason) => new(end, 0, reason, [], new Dictionary<string, string>());
}
