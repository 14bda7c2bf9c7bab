using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>The machine-readable part of an error answer.</summary>
public sealed class HTTPError
{
    /// <summary>Such as "account-suspended".</summary>
    [JsonPropertyName("code")] public string? _code { get; set; }
    [JsonPropertyName("details")] public string? _details { get; set; }
}
