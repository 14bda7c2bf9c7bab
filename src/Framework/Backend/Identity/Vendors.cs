using System.Text;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Identity;

/// <summary>Makes the credential that proves an identity of one vendor.</summary>
public interface VendorInterface
{
    string? getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type);

    /// <summary>What the token request carries besides, or none.</summary>
    object? getAuthParameters(VendorAuthenticationType type) => null;
}

public static class VendorFactory
{
    public static VendorInterface Create(VendorType vendorType) => vendorType switch
    {
        VendorType.dum => new DUMVendor(),
        VendorType.fb => new FBVendor(),
        VendorType.ggl => new GGLVendor(),
        VendorType.apl => new APLVendor(),
        VendorType.anon => new ANONVendor(),
        VendorType.ggs => new GGSVendor(),
        VendorType.aps => new APSVendor(),
        _ => throw new ArgumentOutOfRangeException(nameof(vendorType), vendorType, null),
    };
}

/// <summary>An identity that a device has made for its player.</summary>
public sealed class ANONVendor : VendorInterface
{
    public string getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type) =>
        SignedPayload.Sign(SignedPayload.Short(uvid), secret);
}

public sealed class APSVendor : VendorInterface
{
    public string getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type) =>
        SignedPayload.Sign(SignedPayload.Long(uvid, token), secret);
}

public sealed class FBVendor : VendorInterface
{
    /// <summary>Where a sign-in has to leave the nonce of its last limited login. The game has no such sign-in.</summary>
    public const string NonceKey = "FB_LIMITED_CACHED_NONCE";

    public string? getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type) =>
        type == VendorAuthenticationType.Limited ? token : SignedPayload.Sign(SignedPayload.Long(uvid, token), secret);

    public object? getAuthParameters(VendorAuthenticationType type) =>
        type == VendorAuthenticationType.Limited ? new Dictionary<string, string> { ["nonce"] = Preferences.GetText(NonceKey) } : null;
}

/// <summary>For tests of the backend only: nothing is signed.</summary>
public sealed class DUMVendor : VendorInterface
{
    public string getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type) =>
        Base64.encode(Json.toJson(SignedPayload.Long(uvid, secret))!);
}

public sealed class APLVendor : VendorInterface
{
    public string getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type) => Base64.encode(token ?? "");
}

public sealed class GGLVendor : VendorInterface
{
    public string? getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type) => token;
}

public sealed class GGSVendor : VendorInterface
{
    public string? getSignedRequest(string uvid, string secret, string? token, VendorAuthenticationType type) => token;
}

/// <summary>What the client vouches for with a secret. The order of the members is part of the form.</summary>
internal static class SignedPayload
{
    private const string Algorithm = "HMAC-SHA256";

    public static object Short(string uvid) =>
        new { user_id = uvid, algorithm = Algorithm, issued_at = Timestamp.GetServerTimeInSeconds() };

    public static object Long(string uvid, string? token) =>
        new { oauth_token = token, user_id = uvid, algorithm = Algorithm, issued_at = Timestamp.GetServerTimeInSeconds() };

    /// <summary>The signature covers the Base64 text, not the JSON in it, and is itself in the form that fits into addresses.</summary>
    public static string Sign(object payload, string secret)
    {
        var text = Base64.encode(Json.toJson(payload)!);
        var signature = Base64.encodeFromBytes(Hmac.GetHmac(Encoding.UTF8.GetBytes(secret), text));
        return signature.Replace('+', '-').Replace('/', '_').TrimEnd('=') + "." + text;
    }
}
