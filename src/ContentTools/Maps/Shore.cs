using BrindleCove.Painting.Ground;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// Where an island ends, as its painted ground tells. Fog lies over the land and hides its outline; the open sea beyond can always
/// be seen.
/// </summary>
public sealed class Shore
{
    /// <summary>So far out the sea lies under the fog of the land.</summary>
    private const int FoggySea = 3;

    /// <summary>As wide as the widest beach.</summary>
    private const int Beach = 2;

    private readonly HashSet<Vector2I> _land = [];
    private readonly RectI _map;

    public Shore(GroundPlan plan, RectI map)
    {
        _map = map;
        var clear = plan.Of("clear").SelectMany(shape => shape.Points).Select(point => GroundPlan.At(point.X, point.Y)).ToList();
        foreach (var shape in plan.Of("land"))
        {
            using var outline = shape.Path(closed: true);
            if (!clear.Exists(point => outline.Contains(point.X, point.Y))) continue; // an islet has nothing to hide
            foreach (var cell in map.Grown(FoggySea))
            {
                var middle = GroundPlan.MiddleOf(cell.X, cell.Y);
                if (outline.Contains(middle.X, middle.Y)) _land.Add(cell);
            }
        }
    }

    public IEnumerable<Vector2I> OpenSea => _map.ToIEnumerable().Where(cell => !IsNear(cell, FoggySea, _land.Contains));

    /// <summary>Sand and all of the sea.</summary>
    public bool IsCoast(Vector2I cell) => !_land.Contains(cell) || IsNear(cell, Beach, other => !_land.Contains(other));

    private static bool IsNear(Vector2I cell, int distance, Func<Vector2I, bool> isWanted) =>
        RectI.Around(cell, distance).ToIEnumerable().Any(isWanted);
}
