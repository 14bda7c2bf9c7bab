using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Accounts;

/// <summary>Checks the proof of an identity: a signature, a point, and Base64 of a JSON that names the identity.</summary>
internal sealed class Credentials(BackendSecrets secrets)
{
    private const string Device = "anon";

    public bool Prove(string? vid, string uvid, string? credential)
    {
        // Other vendors need their own sign-in, which doesn't exist on this machine.
        if (vid != Device || uvid.Length == 0 || credential?.Split('.', 2) is not [var signature, var payload]) return false;

        // The signature covers the Base64 text as it stands.
        var expected = HMACSHA256.HashData(Encoding.UTF8.GetBytes(secrets.IdentitySecret), Encoding.UTF8.GetBytes(payload));
        return SecretText.AreEqual(signature, Base64Url.EncodeToString(expected)) && IsFor(uvid, payload);
    }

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
