using System.Globalization;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Framework.Backend.Services.AuthService;

/// <summary>What the backend grants after a login.</summary>
public sealed class Token
{
    public string? access_token { get; set; }

    /// <summary>Seconds.</summary>
    public string? expires_in { get; set; }
    public string? kid { get; set; }
    public string? mac_algorithm { get; set; }

    /// <summary>Base64 of the enciphered key of a MAC token.</summary>
    public string? mac_key { get; set; }
    public string? mac_key_enc_alg { get; set; }
    public string? scope { get; set; }

    /// <summary>"bearer" or "mac" in any case.</summary>
    public string? token_type { get; set; }
    public string? type { get; set; }

    /// <summary>The player's id on the backend.</summary>
    public string? uid { get; set; }

    /// <summary>The server time at which it ends, if it has just been granted.</summary>
    /// <exception cref="FormatException">It doesn't say how long it lives.</exception>
    /// <exception cref="OverflowException">It lives longer than can be counted.</exception>
    internal long CountEnd() => Timestamp.GetServerTimeInSeconds() + long.Parse(expires_in ?? "", CultureInfo.InvariantCulture);
}

public sealed class TokenInput
{
    public string? _rt { get; set; }
    public string? client_id { get; set; }
    public string? client_secret { get; set; }

    /// <summary>"password" for a player, "client_credentials" for the game itself.</summary>
    public string? grant_type { get; set; }
    public string? password { get; set; }
    public string? scope { get; set; }
    public string? token_type { get; set; }
    public string? username { get; set; }
    public object? vendor_auth_params { get; set; }
    public int? vendor_auth_type { get; set; }
}
