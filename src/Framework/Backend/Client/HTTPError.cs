namespace BrindleCove.Framework.Backend.Client;

/// <summary>The machine-readable part of an error answer, such as the code "account-suspended".</summary>
public sealed class HTTPError
{
    public string? _code { get; set; }
    public string? _details { get; set; }
}
