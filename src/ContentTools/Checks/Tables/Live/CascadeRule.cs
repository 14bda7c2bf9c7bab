/*
 * Checks the cascades for what would keep a player from seeing a bar or cost them goods. Each of
 * the four passes reads the same table by itself. Order and Twins depend on the place of a cascade
 * in that table, so moving rows can change their outcome; Tokens and Windows look at each cascade
 * or track alone.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cascades;

namespace BrindleCove.ContentTools.Checks.Tables.Live;

/// <summary>Every bar has its window, and none hides another one from players who could have it, or takes away what they own.</summary>
public sealed class CascadeRule : IContentRule
{
    /// <summary>
    /// A cascade with any other FeatureType is reported by Windows, so a new feature must be
    /// entered here as well.
    /// </summary>
    private static readonly string[] Features =
        [CascadeFeatureConstants.CASCADE_SLOT_FEATURE, CascadeFeatureConstants.CASCADE_MERGE_FEATURE];

    public IEnumerable<Mistake> Check(GameContent content) =>
        [.. Order(content), .. Twins(content), .. Tokens(content), .. Windows(content)];

    /// <summary>
    /// Levels may stay the same or rise from one cascade to the next, but not fall.
    /// </summary>
    private static IEnumerable<Mistake> Order(GameContent content)
    {
        var level = 0;
        foreach (var cascade in content.Table<CascadeEventInfoCollection>().CascadeEventInfos)
        {
            if (cascade.LevelRequirement < level) yield return Mistake.InTable<CascadeEventInfoCollection>(
                $"CascadeId {cascade.CascadeId}",
                $"it must stand before those of level {level}: the game reads no further than the first one above the player's. Files are read in the order of their names.");
            // Keeps the highest level so far, not the last. With 1, 10, 5 and 7, both 5 and 7 are
            // reported against 10; if the last one counted, 7 would pass after 5.
            level = Math.Max(level, cascade.LevelRequirement);
        }
    }

    /// <summary>Of a feature the game only finds the first one that runs.</summary>
    private static IEnumerable<Mistake> Twins(GameContent content)
    {
        var cascades = content.Table<CascadeEventInfoCollection>().CascadeEventInfos;
        // Only those before it are compared, so a pair is reported once, at the later one. The end
        // doesn't belong to the run: a cascade may start at the very second at which another of
        // its feature ends.
        foreach (var (place, cascade) in cascades.Index())
            if (cascades.Take(place).FirstOrDefault(other => other.FeatureType == cascade.FeatureType
                && other.StartDate < cascade.EndDate && cascade.StartDate < other.EndDate) is { } first)
                yield return Mistake.InTable<CascadeEventInfoCollection>($"CascadeId {cascade.CascadeId}",
                    $"nobody sees its bar while \"{first.CascadeId}\" lasts, which has its \"FeatureType\". Let them follow each other.");
    }

    private static IEnumerable<Mistake> Tokens(GameContent content) =>
        from cascade in content.Table<CascadeEventInfoCollection>().CascadeEventInfos
        from track in cascade.TrackInfos
        where !IsKeptByNobody(content, track.TokenType)
        select Mistake.InTable<CascadeEventInfoCollection>($"CascadeId {cascade.CascadeId}, TrackId {track.TrackId}",
            "the game takes its \"TokenType\" away from players again and again. Name \"Hidden\" goods that are there for this alone.");

    /// <summary>
    /// Three things must hold: the token is a resource item, it isn't the VaultToken, which the
    /// cave uses to open its cards, and its goods are Hidden. Goods that aren't in the content give
    /// null, which isn't Hidden, so they are reported too.
    /// </summary>
    private static bool IsKeptByNobody(GameContent content, ExchangeData token) =>
        token.Type == ExchangeType.ResourceItem && token.SubType != GoodsIds.VaultToken
            && content.Goods.GetValueOrDefault(token.SubType)?.Category == ResourceItemCategory.Hidden;

    /// <summary>
    /// This reads FeatureType alone; whether two cascades with a valid one get in each other's way
    /// is left to Twins.
    /// </summary>
    private static IEnumerable<Mistake> Windows(GameContent content) =>
        from cascade in content.Table<CascadeEventInfoCollection>().CascadeEventInfos
        where !Features.Contains(cascade.FeatureType)
        select Mistake.InTable<CascadeEventInfoCollection>(
            $"CascadeId {cascade.CascadeId}", $"no window shows its bar. \"FeatureType\" must be {string.Join(" or ", Features)}.");
}
