namespace BrindleCove.Backend.Api;

/// <summary>A request as it came over the line, or in its place.</summary>
/// <param name="Target">Path and query with all their escapes.</param>
public sealed record ApiRequest(string Method, string Target)
{
    public byte[] Body { get; init; } = [];
    public string? Authorization { get; init; }

    /// <summary>The same for all tries of one request.</summary>
    public string? RequestId { get; init; }
}

/// <summary>The answer, complete but for what every HTTP server adds.</summary>
public sealed record ApiAnswer(int Status, string Reason, byte[] Body, IReadOnlyList<KeyValuePair<string, string>> Headers);
