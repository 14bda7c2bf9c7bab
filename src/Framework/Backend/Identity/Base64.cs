/*
 * Turns bytes or text into Base64 and back; text passes through UTF-8, and decoding throws a
 * FormatException on malformed input.
 */
using System.Text;

namespace BrindleCove.Framework.Backend.Identity;

/// <summary>The standard form, with padding.</summary>
public static class Base64
{
    public static string encode(string text) => encodeFromBytes(Encoding.UTF8.GetBytes(text));
    public static string encodeFromBytes(byte[] bytes) => Convert.ToBase64String(bytes);
    public static byte[] decodeToBytes(string text) => Convert.FromBase64String(text);
}
