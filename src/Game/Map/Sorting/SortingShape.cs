using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Sorting;

/// <summary>What the order of drawing needs to know of an item: the cells it covers and the room it takes on the screen.</summary>
/// <param name="Cells">On the map.</param>
/// <param name="Place">Where its object stands in the world.</param>
/// <param name="Scale">Of its object; a mirrored one is negative.</param>
/// <param name="Low">The lower left corner of its picture, seen from its place.</param>
/// <param name="High">The upper right corner.</param>
public readonly record struct SortingShape(RectI Cells, Vector3 Place, Vector2 Scale, Vector2 Low, Vector2 High)
{
    private const float CHARACTER_WIDTH = 0.35f;
    private const float CHARACTER_HEIGHT = 2;

    /// <summary>An item as it will stand on the map, for those who only have its definition.</summary>
    public static SortingShape Of(MapItemDefinition definition, Rect picture)
    {
        var (place, scale) = (definition.GetLocalPosition(), definition.GetLocalScale());
        return new(definition.Rect, place, new(scale.X, scale.Y), picture.Position, new(picture.XMax, picture.YMax));
    }

    /// <summary>An empty cell on which a character may stand.</summary>
    internal static Rect GetEmptySortingRect(Vector2I cell)
    {
        var low = OnScreen(new(cell.X, 0, cell.Y)) + new Vector2(-CHARACTER_WIDTH / 2, 0);
        var high = OnScreen(new(cell.X + 1, 0, cell.Y + 1)) + new Vector2(CHARACTER_WIDTH / 2, CHARACTER_HEIGHT);
        return Rect.Between(low, high);
    }

    /// <param name="clampX">Cuts off what reaches out to the sides, such as the crown of a tree.</param>
    internal Rect GetSortingRect(bool clampX)
    {
        var (low, high) = (Low, High);
        if (clampX)
        {
            var half = MapConstants.TileWidthInUnits * 0.5f;
            high.X = MathF.Min(high.X, half * Cells.Width);
            low.X = MathF.Max(low.X, -half * Cells.Height);
        }

        var place = OnScreen(Place);
        var (a, b) = (place + (low * Scale), place + (high * Scale));
        return new(MathF.Min(a.X, b.X), a.Y, MathF.Abs(b.X - a.X), b.Y - a.Y);
    }

    private static Vector2 OnScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, MapConstants.CameraLookMatrix);
        return new(seen.X, seen.Y);
    }
}
