using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Backend;

internal static class SecretText
{
    /// <summary>Takes as long for a near miss as for a wild guess.</summary>
    public static bool AreEqual(string given, string expected) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(given), Encoding.UTF8.GetBytes(expected));

    /// <summary>What is stored in place of a text that works like a password.</summary>
    public static byte[] Digest(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));
}
