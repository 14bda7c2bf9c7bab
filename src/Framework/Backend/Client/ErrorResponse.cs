using System.Text.Json;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>The body of the backend's error answers.</summary>
public sealed class ErrorResponse
{
    public int code { get; set; }
    public HTTPError? error { get; set; }
    public string? message { get; set; }
    public string? status { get; set; }

    /// <summary>The error of a body; empty texts when the body is missing or isn't such an answer, none when it has no error.</summary>
    internal static HTTPError? ReadError(string? content) =>
        Read(content) is { } response ? response.error : new HTTPError { _code = "", _details = "" };

    internal static string? ReadMessage(string? content) => Read(content)?.message;

    private static ErrorResponse? Read(string? content)
    {
        if (string.IsNullOrEmpty(content)) return null;
        try
        {
            return JsonSerializer.Deserialize<ErrorResponse>(content, WireJson.Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
