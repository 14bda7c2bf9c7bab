using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// One group of fog for each zone: the zone with the rim around it, so that the coast is seen, too. A cell that touches other
/// ground stays out, or its group would open from there, before the gate does.
/// </summary>
internal static class FogGroups
{
    private const int Rim = 2;

    /// <summary>The order in which the game expects the neighbours of a group.</summary>
    private static readonly Vector2I[] Sides = [new(0, -1), new(-1, 0), new(1, 0), new(0, 1)];

    public static List<VisibilityGroupData> Of(MapLayout layout) =>
        [.. layout.Source.Zones.Values.Select((zone, index) => GroupOf(layout, zone, index + 1))];

    private static VisibilityGroupData GroupOf(MapLayout layout, MapZone zone, int number)
    {
        var own = new HashSet<Vector2I>();
        foreach (var cell in zone.Cells) own.Add(cell);
        var group = new HashSet<Vector2I>(own);
        var seen = new RectI(zone.Cells.X - Rim, zone.Cells.Y - Rim, zone.Cells.Width + (2 * Rim), zone.Cells.Height + (2 * Rim));
        foreach (var area in zone.View.Prepend(seen))
        {
            foreach (var cell in area)
            {
                if (layout.Source.Map.Contains(cell) && !IsPassage(cell) && Sides.All(side => !IsPassage(cell + side))) group.Add(cell);
            }
        }

        // Nobody comes to the first zone from outside. The cell from which all begins opens it.
        group.Remove(layout.Source.Pivot);
        var boundary = group.SelectMany(cell => Sides.Select(side => cell + side)).Where(cell => !group.Contains(cell)).Distinct();
        return new(number, [.. group], [.. boundary]);

        bool IsPassage(Vector2I cell) => !own.Contains(cell) && (layout.Ground.Contains(cell) || layout.ItemAt(cell) is { IsNavigatable: true });
    }
}
