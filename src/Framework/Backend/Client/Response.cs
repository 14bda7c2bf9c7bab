namespace BrindleCove.Framework.Backend.Client;

/// <summary>What a call ended with, before anybody made sense of its data.</summary>
public sealed class Response
{
    /// <summary>"success" or "error"; an entry of a batch brings its own.</summary>
    public string? status { get; set; }

    /// <summary>The answer's JSON.</summary>
    public string? data { get; set; }
    public long? code { get; set; }
    public string? message { get; set; }

    internal bool IsError => code >= 400;

    internal static Response Failed(long code, string? message, string? data = null) =>
        new() { status = "error", code = code, message = message, data = data };
}
