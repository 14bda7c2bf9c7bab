using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Framework.Backend.Identity;

/// <summary>
/// Digests as 32 lower-case hexadecimal digits. Requests with a MAC token need them, and ids of sessions are made of them. They protect
/// nothing.
/// </summary>
public static class Md5
{
    public static string GetMd5Hash(string? input) => GetMd5Hash(Encoding.UTF8.GetBytes(input ?? ""));
    public static string GetMd5Hash(byte[] input) => Convert.ToHexStringLower(MD5.HashData(input));
}
