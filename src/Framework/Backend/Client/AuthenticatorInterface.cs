using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Proves to the backend whose requests these are.</summary>
public interface AuthenticatorInterface
{
    /// <summary>By the server's clock the token counts no more.</summary>
    bool HasRunOut { get; }

    /// <summary>Adds its headers to the request.</summary>
    RestRequest authorize(
        RestRequest request, string EndPoint, string Path, Method Method, IReadOnlyDictionary<string, string>? QueryParams,
        string? PostBody);

    /// <summary>The token is refused or about to run out: asks for a new one.</summary>
    void AtExpired();
}
