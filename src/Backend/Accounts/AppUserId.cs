using System.Buffers.Binary;
using System.Globalization;

namespace BrindleCove.Backend.Accounts;

/// <summary>
/// A player's id: a number, a point and the app's id. The number is the one under which the game has played so far, or follows from the
/// player's first identity, so it comes back even after the store was lost.
/// </summary>
internal static class AppUserId
{
    private const long First = 100_000;
    private const long Count = 2_147_383_647; // the game keeps some of them in 32 bits

    public static long NumberFor(string appId, string vid, string uvid)
    {
        var digest = SecretText.Digest($"user|{appId}|{vid}|{uvid}");
        return First + (long)(BinaryPrimitives.ReadUInt64BigEndian(digest) % Count);
    }

    /// <summary>Games that began without a backend have given themselves longer ones.</summary>
    public static bool IsPossible(long number) => number is >= First and < First + Count;

    public static long After(long number) => First + ((number - First + 1) % Count);

    public static string Format(long number, string appId) => string.Create(CultureInfo.InvariantCulture, $"{number}.{appId}");

    /// <summary>None if it isn't an id of this app.</summary>
    public static long? Parse(string id, string appId)
    {
        var parts = id.Split('.', 2);
        return parts.Length == 2 && parts[1] == appId
            && long.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number
            : null;
    }
}
