using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Where an item can be touched: on its picture if it stands up, on its cells if it lies flat.</summary>
public sealed class MapItemOutline(PolygonCollider outline, SpriteRenderer? picture, bool alwaysOnCells) : IMapItemPart
{
    /// <summary>What rises less than this above its cells lies flat.</summary>
    private const float FlatHeight = 0.25f;

    /// <summary>The corners of a picture are empty: so much of its width and height is cut off there.</summary>
    private const float CornerShare = 0.25f;

    private static readonly Vector2 AlongX = new(MapConstants.TileWidthInUnits / 2, MapConstants.TileWidthInUnits / 4);
    private static readonly Vector2 AlongY = new(-MapConstants.TileWidthInUnits / 2, MapConstants.TileWidthInUnits / 4);

    public void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites)
    {
        var cells = CellsOf(definition);
        var area = picture?.Sprite?.Area;
        outline.Vertices = alwaysOnCells || area is not { } seen || seen.YMax < cells[2].Y + FlatHeight ? cells : Rounded(seen);
    }

    /// <summary>The diamond of its cells as the camera sees it. A mirrored object mirrors it once more.</summary>
    private static Vector2[] CellsOf(MapItemDefinition definition)
    {
        var (width, height) = definition.Flipped ? (definition.Rect.Height, definition.Rect.Width) : (definition.Rect.Width, definition.Rect.Height);
        return [Vector2.Zero, AlongX * width, (AlongX * width) + (AlongY * height), AlongY * height];
    }

    private static Vector2[] Rounded(Rect area)
    {
        var cut = area.Size * CornerShare;
        return
        [
            new(area.X + cut.X, area.Y), new(area.XMax - cut.X, area.Y), new(area.XMax, area.Y + cut.Y), new(area.XMax, area.YMax - cut.Y),
            new(area.XMax - cut.X, area.YMax), new(area.X + cut.X, area.YMax), new(area.X, area.YMax - cut.Y), new(area.X, area.Y + cut.Y),
        ];
    }
}
