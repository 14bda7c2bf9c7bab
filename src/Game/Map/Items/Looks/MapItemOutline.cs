using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Where an item can be touched: on its picture if it stands up, on its cells if it lies flat.</summary>
/// <param name="outline">The place.</param>
/// <param name="picture">What is seen there.</param>
/// <param name="alwaysOnCells">Also if it stands up.</param>
/// <param name="drawn">The place itself, for one of several pictures that share the cells.</param>
public sealed class MapItemOutline(PolygonCollider outline, SpriteRenderer? picture, bool alwaysOnCells, Vector2[]? drawn = null)
    : IMapItemPart
{
    /// <summary>What rises less than this above its cells lies flat.</summary>
    private const float FlatHeight = 0.25f;

    /// <summary>The corners of a picture are empty, most of all above: so much of its width and height is cut off there.</summary>
    private const float LowerCornerShare = 0.25f;
    private const float UpperCornerShare = 0.4f;

    public void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites)
    {
        if (drawn != null)
        {
            outline.Vertices = drawn;
            return;
        }

        outline.Vertices = alwaysOnCells || picture?.Sprite is not { } seen || LiesFlat(seen, definition)
            ? CellsOf(definition)
            : Around(seen);
    }

    public static bool LiesFlat(Sprite picture, MapItemDefinition definition) =>
        picture.Area.YMax < MapConstants.OnScreen(definition.Rect.Width, definition.Rect.Height).Y + FlatHeight;

    /// <summary>What of a picture can be touched.</summary>
    public static Vector2[] Around(Sprite picture) => picture.Outline ?? Rounded(picture.Area);

    /// <summary>The diamond of its cells as the camera sees it. A mirrored object mirrors it once more.</summary>
    private static Vector2[] CellsOf(MapItemDefinition definition)
    {
        var (width, height) = definition.Flipped
            ? (definition.Rect.Height, definition.Rect.Width)
            : (definition.Rect.Width, definition.Rect.Height);
        return [Vector2.Zero, MapConstants.OnScreen(width, 0), MapConstants.OnScreen(width, height), MapConstants.OnScreen(0, height)];
    }

    private static Vector2[] Rounded(Rect area)
    {
        var (low, high) = (area.Size * LowerCornerShare, area.Size * UpperCornerShare);
        return
        [
            new(area.X + low.X, area.Y), new(area.XMax - low.X, area.Y), new(area.XMax, area.Y + low.Y), new(area.XMax, area.YMax - high.Y),
            new(area.XMax - high.X, area.YMax), new(area.X + high.X, area.YMax), new(area.X, area.YMax - high.Y),
            new(area.X, area.Y + low.Y),
        ];
    }
}
