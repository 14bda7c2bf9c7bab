using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// One group of fog for each zone: the zone with the rim around it and the coast that lies before it. A cell that touches other
/// ground stays out, or its group would open from there, before the gate does.
/// </summary>
internal static class FogGroups
{
    private const int Rim = 2;

    /// <summary>So far a zone looks over its beach.</summary>
    private const int CoastRim = 8;

    private static readonly IReadOnlyList<Vector2I> Sides = MapConstants.NeighbourOffsetstFour;

    /// <summary>In the order of the zones.</summary>
    public static List<VisibilityGroupData> Of(MapLayout layout) =>
        [.. layout.Source.Zones.Values.Select((zone, index) => GroupOf(layout, zone, index + 1))];

    private static VisibilityGroupData GroupOf(MapLayout layout, MapZone zone, int number)
    {
        var own = new HashSet<Vector2I>(zone.Cells.ToIEnumerable());
        var seen = zone.Cells.Grown(Rim).ToIEnumerable().Concat(zone.View.SelectMany(rect => rect.ToIEnumerable()))
            .Concat(CoastOf(layout, zone))
            .Where(cell => layout.Source.Map.Contains(cell) && !IsPassage(cell) && Sides.All(side => !IsPassage(cell + side)));
        var group = new HashSet<Vector2I>(own.Concat(seen));

        // Nobody comes to the first zone from outside. The cell from which all begins opens it.
        group.Remove(layout.Source.Pivot);
        var boundary = group.SelectMany(cell => Sides.Select(side => cell + side)).Where(cell => !group.Contains(cell)).Distinct().ToList();

        // Whoever stands beside one of the sights sees nothing of this zone for it.
        group.UnionWith(zone.Sights.SelectMany(sight => layout.FindPiece(sight).Rect.ToIEnumerable()));
        return new(number, [.. group], boundary);

        bool IsPassage(Vector2I cell) =>
            !own.Contains(cell) && (layout.Ground.Contains(cell) || layout.ItemAt(cell) is { IsNavigatable: true });
    }

    /// <summary>Each piece of the coast belongs to the nearest zone.</summary>
    private static IEnumerable<Vector2I> CoastOf(MapLayout layout, MapZone zone) => zone.Cells.Grown(CoastRim).ToIEnumerable()
        .Where(cell => layout.Shore.IsCoast(cell) && layout.Source.Zones.Values.MinBy(other => DistanceTo(other.Cells, cell)) == zone);

    private static int DistanceTo(RectI rect, Vector2I cell) => Math.Max(
        Math.Max(rect.X - cell.X, cell.X - rect.XMax + 1), Math.Max(rect.Y - cell.Y, cell.Y - rect.YMax + 1));
}
