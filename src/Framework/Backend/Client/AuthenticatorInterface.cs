using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Proves to the backend whose requests these are.</summary>
public interface AuthenticatorInterface
{
    /// <summary>By the server's clock the token counts no more.</summary>
    bool HasRunOut { get; }

    /// <summary>Adds its headers to the request, and asks for a new token if this one is about to run out.</summary>
    RestRequest authorize(
        RestRequest request, string EndPoint, string Path, Method Method, IReadOnlyDictionary<string, string>? QueryParams,
        string? PostBody);

    /// <summary>The backend has refused the token: asks for a new one.</summary>
    void AtExpired();
}
