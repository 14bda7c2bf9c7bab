using System.Text.Json;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>The body of the backend's error answers.</summary>
public sealed class ErrorResponse
{
    public int code { get; set; }
    public HTTPError? error { get; set; }
    public string? message { get; set; }
    public string? status { get; set; }

    /// <summary>The error of a body; empty texts when the body is missing or isn't such an answer, none when it has no error.</summary>
    internal static HTTPError? ReadError(string? content)
    {
        if (string.IsNullOrEmpty(content)) return new HTTPError { _code = "", _details = "" };
        try
        {
            using var body = JsonDocument.Parse(content);
            if (!body.RootElement.TryGetProperty("error", out var error) || error.ValueKind == JsonValueKind.Null) return null;
            return new HTTPError { _code = Text(error, "code"), _details = Text(error, "details") };
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return new HTTPError { _code = "", _details = "" };
        }
    }

    private static string? Text(JsonElement error, string name) =>
        error.TryGetProperty(name, out var value) ? value.ToString() : null;
}
