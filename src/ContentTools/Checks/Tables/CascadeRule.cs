/*
 * Walks the cascades in table order and reports each whose level is below the highest one before
 * it. Equal levels may follow each other.
 */
using BrindleCove.Game.Live.Cascades;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>No bar hides another one from players who could have it.</summary>
public sealed class CascadeRule : IContentRule
{

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var level = 0;
        foreach (var cascade in content.Table<CascadeEventInfoCollection>().CascadeEventInfos)
        {
            if (cascade.LevelRequirement < level) yield return Mistake.InTable<CascadeEventInfoCollection>(
                $"CascadeId {cascade.CascadeId}",
                $"it must stand before those of level {level}: the game reads no further than the first one above the player's. Files are read in the order of their names.");
            // The highest level stays after a mistake: with 5, 10, 8, 9 both 8 and 9 are reported
            // against 10.
            level = Math.Max(level, cascade.LevelRequirement);
        }
    }
}
