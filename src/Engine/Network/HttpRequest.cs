namespace BrindleCove.Engine.Network;

/// <summary>A request as it goes over the line. The address is sent as written, with its own escapes.</summary>
public sealed record HttpRequest(string Method, string Url)
{
    public IReadOnlyList<(string Name, string Value)> Headers { get; init; } = [];
    public byte[]? Body { get; init; }
    public float ConnectSeconds { get; init; } = 10;
    public float TotalSeconds { get; init; } = 30;

    /// <summary>For whoever carries it: told the bytes of the body received so far, from any thread.</summary>
    public Action<long>? Progress { get; init; }
}
