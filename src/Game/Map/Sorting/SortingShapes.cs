/*
 * Turns a map item in the scene into the SortingShape that IsometricSorter compares, taking cells
 * from its definition, place and scale from its transform, and corners from collider vertices.
 */
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Sorting;

/// <summary>Measures the items that stand in the scene.</summary>
internal static class SortingShapes
{
    /// <exception cref="IsometricSorterException">It has nothing to measure.</exception>
    public static SortingShape Of(MapItem item)
    {
        var (place, scale) = (item.Transform.Position, item.Transform.LocalScale);
        var (low, high) = GetSortingLocalMinMax(item);
        return new(item.Definition.Rect, place, new(scale.X, scale.Y), low, high);
    }

    private static (Vector2 Low, Vector2 High) GetSortingLocalMinMax(MapItem item)
    {
        // A reference collider replaces all others, even when it has no vertices.
        var vertices = item.SortingReferenceCollider is { } reference
            ? reference.Vertices
            : item.Colliders.Where(collider => collider.IsAlive()).SelectMany(collider => collider.MeshCollider.Vertices).ToArray();
        if (vertices.Length == 0)
        {
            var error = new IsometricSorterException(item);
            App.Log(LogKind.Error, error.Message);
            throw error;
        }

        // Min and Max work per axis, so (0, 2) and (3, 1) give corners (0, 1) and (3, 2).
        return (vertices.Aggregate(Vector2.Min), vertices.Aggregate(Vector2.Max));
    }
}
