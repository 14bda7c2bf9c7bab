using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>Somebody who has played on this device.</summary>
/// <param name="UniqueId">Whoever knows it can log in as them: it belongs in no log and on no screen.</param>
/// <param name="PlayerId">Their id on the backend, which their save bears, too.</param>
/// <param name="HasPage">There is another way to their game than this device.</param>
/// <param name="Page">That way, if this device has noted which it is.</param>
public sealed record KnownPlayer(string UniqueId, string PlayerId, bool HasPage, string? Page = null)
{
    /// <summary>The one in their id, or -1.</summary>
    [JsonIgnore] public long Number => long.TryParse(PlayerId.Split('.')[0], CultureInfo.InvariantCulture, out var number) ? number : -1;
}

/// <summary>
/// Everybody who has played on this device. The backend tells their identities only to their own devices, not to whoever opens their pages
/// in the harbour book, and it may have lost them.
/// </summary>
public static class KnownPlayers
{
    private const string KeyPrefix = "player.";
    private const int MarkLetters = 16;

    public static IReadOnlyList<KnownPlayer> All => [.. UserProtectionHelper.AllKept(KeyPrefix).Select(Read).OfType<KnownPlayer>()];

    /// <summary>Tells identities apart, and lets nobody log in. The backend makes the same.</summary>
    public static string MarkOf(string uniqueId) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(uniqueId)))[..MarkLetters];

    /// <summary>None if they have never played here.</summary>
    public static KnownPlayer? Find(string mark) => UserProtectionHelper.Kept(KeyPrefix + mark) is { } text ? Read(text) : null;

    /// <summary>Forgets who isn't among these, and all that is noted of who plays.</summary>
    internal static void KeepOnly(IEnumerable<KnownPlayer> players)
    {
        var marks = players.Select(player => MarkOf(player.UniqueId)).ToList();
        UserProtectionHelper.KeepOnly(key =>
            key == PlayerIdentity.DeviceIdKey || marks.Exists(mark => key.EndsWith(mark, StringComparison.Ordinal)));
    }

    internal static void Note(string uniqueId, string playerId)
    {
        var known = Find(MarkOf(uniqueId));
        if (known?.PlayerId != playerId) Keep((known ?? new(uniqueId, playerId, HasPage: false)) with { PlayerId = playerId });
    }

    /// <summary>It leads to nobody else: whoever had it before has lost it, also if the answer that said so never came.</summary>
    public static void NotePage(string playerId, string page)
    {
        foreach (var player in All)
        {
            if (player.PlayerId == playerId) Keep(player with { HasPage = true, Page = page });
            else if (player.Page == page) Keep(player with { HasPage = false, Page = null });
        }
    }

    private static void Keep(KnownPlayer player) =>
        UserProtectionHelper.Keep(KeyPrefix + MarkOf(player.UniqueId), JsonSerializer.Serialize(player));

    private static KnownPlayer? Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<KnownPlayer>(text);
        }
        catch (JsonException)
        {
            return null; // of a version that isn't this one
        }
    }
}
