using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Accounts;

/// <summary>Makes and checks proofs of identities: a signature, a point, and Base64 of a JSON that names the identity.</summary>
internal sealed class Credentials(BackendSecrets secrets)
{
    /// <summary>For vendors who live in this backend. Games sign for their devices themselves.</summary>
    public string Issue(string vid, string uvid)
    {
        var payload = Convert.ToBase64String(Encoding.UTF8.GetBytes(new JsonObject { ["user_id"] = uvid }.ToJsonString()));
        return $"{Sign(payload, SecretOf(vid)!)}.{payload}";
    }

    public bool Prove(string? vid, string uvid, string? credential) =>
        SecretOf(vid) is { } secret && uvid.Length > 0 && credential?.Split('.', 2) is [var signature, var payload]
        && SecretText.AreEqual(signature, Sign(payload, secret)) && IsFor(uvid, payload);

    /// <summary>None for vendors who aren't on this machine.</summary>
    private string? SecretOf(string? vid) => vid switch
    {
        Vendors.Device => secrets.IdentitySecret,
        Vendors.Book => secrets.BookSecret,
        _ => null,
    };

    /// <summary>The signature covers the Base64 text as it stands.</summary>
    private static string Sign(string payload, string secret) =>
        Base64Url.EncodeToString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(payload)));

    private static bool IsFor(string uvid, string payload)
    {
        try
        {
            return (StrictJson.Parse(Convert.FromBase64String(payload)) as JsonObject)?.Text("user_id") == uvid;
        }
        catch (Exception e) when (e is FormatException or JsonException)
        {
            return false;
        }
    }
}
