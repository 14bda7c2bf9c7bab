using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.AuthService;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Identity;

public static class AuhenticatorFactory
{
    /// <param name="key">Deciphers the keys of MAC tokens.</param>
    /// <exception cref="FormatException">The token is of no known kind, or damaged.</exception>
    /// <exception cref="ArgumentException">The key of the token is too short or too long.</exception>
    /// <exception cref="CryptographicException">The key of the token can't be deciphered.</exception>
    /// <exception cref="OverflowException">The token lasts longer than can be counted.</exception>
    public static AuthenticatorInterface Create(Token token, Action atExpired, string key) => token.token_type?.ToUpperInvariant() switch
    {
        "BEARER" => new BEARERAuthenticator(token, atExpired),
        "MAC" => new MACAuthenticator(token, atExpired, key),
        _ => throw new FormatException($"No authenticator for tokens of type \"{token.token_type}\""),
    };
}

/// <summary>Asks for a new token some time before the old one ends. Requests go on with the old one meanwhile.</summary>
internal sealed class TokenLife(Token token, int marginSeconds, Action atExpired)
{
    private readonly long expires_at = token.CountEnd();

    public bool IsOver => expires_at <= Timestamp.GetServerTimeInSeconds();

    public void checkExpires()
    {
        if (expires_at - marginSeconds < Timestamp.GetServerTimeInSeconds()) atExpired();
    }
}

/// <summary>Sends the token as it is.</summary>
public sealed class BEARERAuthenticator(Token token, Action atExpired) : AuthenticatorInterface
{
    private readonly TokenLife _life = new(token, 300, atExpired);

    public bool HasRunOut => _life.IsOver;

    public RestRequest authorize(
        RestRequest request, string EndPoint, string Path, Method Method, IReadOnlyDictionary<string, string>? QueryParams,
        string? PostBody)
    {
        _life.checkExpires();
        request.AddHeader("Authorization", "bearer " + token.access_token);
        return request;
    }

    public void AtExpired() => atExpired();
}

/// <summary>Signs each request with a key that never travels in the clear.</summary>
public sealed class MACAuthenticator : AuthenticatorInterface
{
    private const int VectorBytes = 16;
    private const int CipherBytes = 48;
    private const long ValidMilliseconds = 500_000;

    private readonly Token _token;
    private readonly Action _atExpired;
    private readonly TokenLife _life;
    private readonly byte[] plain_mac_key;

    public MACAuthenticator(Token token, Action atExpired, string key)
    {
        _token = token;
        _atExpired = atExpired;
        _life = new TokenLife(token, 500, atExpired);
        plain_mac_key = key.Length == 0 ? [] : getPlainKey(Base64.decodeToBytes(token.mac_key ?? ""), Base64.decodeToBytes(key));
    }

    public bool HasRunOut => _life.IsOver;

    public RestRequest authorize(
        RestRequest request, string EndPoint, string Path, Method Method, IReadOnlyDictionary<string, string>? QueryParams,
        string? PostBody)
    {
        _life.checkExpires();
        var time = Timestamp.GetServerTimeInSeconds() * 1000;
        var expires = time + ValidMilliseconds;
        var digest = Md5.GetMd5Hash(PostBody);
        var host = EndPoint.Replace("http://", "", StringComparison.Ordinal).Replace("https://", "", StringComparison.Ordinal);
        var input = string.Create(
            CultureInfo.InvariantCulture,
            $"{Method.ToCachedString()} {Url.addQueryString(Path, QueryParams)} HTTP/1.1\n{time}\n{digest}\n{host}\n{expires}");
        var mac = Base64.encodeFromBytes(Hmac.GetHmac(plain_mac_key, Encoding.UTF8.GetBytes(input)));

        // Backends that grant such tokens read the header by its exact blanks. The local one grants none.
        request.AddHeader("Authorization", string.Create(
            CultureInfo.InvariantCulture,
            $"mac kid={_token.kid} ts=\"{time}\"  access_token=\"{_token.access_token}\"   mac={mac} h=Content-MD5:host:x-expires "));
        request.AddHeader("Content-MD5", digest);
        request.AddHeader("x-expires", expires.ToString(CultureInfo.InvariantCulture));
        return request;
    }

    public void AtExpired() => _atExpired();

    // What stands behind the key in its buffer are zeros, which don't change a signature.
    private static byte[] getPlainKey(byte[] key, byte[] clientKey)
    {
        var cipher = new byte[CipherBytes];
        key.AsSpan(VectorBytes).CopyTo(cipher);
        return Aes.DecryptToBytes(cipher, clientKey, key[..VectorBytes]);
    }
}
