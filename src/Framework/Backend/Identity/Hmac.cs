/*
 * Computes signatures of 32 bytes; text is signed as its UTF-8 bytes, and null signs the same as
 * empty input.
 */
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Framework.Backend.Identity;

public static class Hmac
{
    /// <summary>HMAC-SHA256.</summary>
    public static byte[] GetHmac(byte[] key, byte[]? input) => HMACSHA256.HashData(key, input ?? []);

    public static byte[] GetHmac(byte[] key, string? input) => GetHmac(key, Encoding.UTF8.GetBytes(input ?? ""));
}
