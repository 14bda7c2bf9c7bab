using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// A sum over a whole save, in its first member: enciphered text can be damaged so that it is still a save, but another one.
/// </summary>
internal static class SaveSum
{
    private const int Digits = 64;

    /// <summary>Holds the place while the text is made.</summary>
    public static string Blank { get; } = new('0', Digits);

    private static ReadOnlySpan<byte> Start => "{\"Sum\":\""u8;

    /// <summary>Fills in the sum. Texts without a place for it stay as they are.</summary>
    public static void Seal(byte[] json)
    {
        if (HasPlace(json)) Encoding.ASCII.GetBytes(SumOf(json)).CopyTo(json, Start.Length);
    }

    /// <summary>Saves that are older than the sum count as whole.</summary>
    public static bool IsWhole(string text)
    {
        var json = Encoding.UTF8.GetBytes(text);
        if (!HasPlace(json)) return true;
        var place = json.AsSpan(Start.Length, Digits);
        var noted = Encoding.ASCII.GetString(place);
        place.Fill((byte)'0');
        return noted == SumOf(json);
    }

    private static bool HasPlace(ReadOnlySpan<byte> json) => json.StartsWith(Start) && json.Length > Start.Length + Digits;
    private static string SumOf(byte[] json) => Convert.ToHexStringLower(SHA256.HashData(json));
}
