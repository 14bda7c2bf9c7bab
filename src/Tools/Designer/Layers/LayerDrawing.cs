/*
 * Keeps one set of marks as Skia paths and world texts, and paints the paths over the map. Show
 * replaces the whole set: it frees the former paths and texts, builds new ones and asks for a
 * redraw. Draw then only goes through the finished paths with one shared paint, while the texts
 * are scene objects of their own that it doesn't touch.
 */
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Designer.Layers.Gizmos;
using SkiaSharp;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>Draws marks over the whole island, fog and all.</summary>
public sealed class LayerDrawing : CustomRenderer
{
    private const float TextSize = 0.26f;
    private const float TextSizeOnArea = 0.5f;
    private const byte FillAlpha = 90;

    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeWidth = 0.05f };
    private readonly List<(SKPath Path, SKPaintStyle Style, SKColor Color)> _areas = [];
    private readonly List<WorldText> _texts = [];

    /// <summary>In the place of those that were there.</summary>
    public void Show(IReadOnlyList<GizmoToDraw> marks)
    {
        foreach (var text in _texts) text.Object.Destroy();
        _texts.Clear();
        ClearAreas();
        foreach (var mark in marks)
        {
            var color = mark.Color.ToSkia();
            // The list owns each path until ClearAreas. A frame keeps its colour as given, a
            // filled area gets alpha 90 of 255, about a third, so that the ground shows through.
            _areas.Add(mark.IsFrame
                ? (PathOf(mark.Cells), SKPaintStyle.Stroke, color)
                : (PathOf(mark.Cells), SKPaintStyle.Fill, color.WithAlpha(FillAlpha)));
            if (mark.Text != "") _texts.Add(NewText(mark));
        }

        Invalidate();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SortingLayer = MapLayers.MapUI;
        Area = new(-1000, -1000, 2000, 2000);
    }

    protected override void OnDestroy()
    {
        ClearAreas();
        _paint.Dispose();
        base.OnDestroy();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        foreach (var (path, style, color) in _areas)
        {
            (_paint.Style, _paint.Color) = (style, color);
            canvas.DrawPath(path, _paint);
        }
    }

    private void ClearAreas()
    {
        // Paths hold native memory, which emptying the list wouldn't release.
        foreach (var (path, _, _) in _areas) path.Dispose();
        _areas.Clear();
    }

    private static SKPath PathOf(RectI cells)
    {
        using var path = new SKPathBuilder();
        path.AddPoly([At(cells.X, cells.Y), At(cells.XMax, cells.Y), At(cells.XMax, cells.YMax), At(cells.X, cells.YMax)], true);
        return path.Detach();
    }

    private static SKPoint At(int x, int y)
    {
        var place = MapConstants.OnScreen(x, y);
        // Skia's y grows downwards, so a height of 3 becomes -3.
        return new(place.X, -place.Y);
    }

    /// <summary>
    /// Text on a mark 5 cells wide gets size 0.5, on one of 4 still 0.26.
    /// </summary>
    private WorldText NewText(GizmoToDraw mark)
    {
        var text = new SceneObject(mark.Text, Transform).Add<WorldText>();
        text.Transform.Position = new(mark.Cells.Center.X, 0, mark.Cells.Center.Y);
        (text.SortingLayer, text.Order, text.Text, text.Size, text.Outline) =
            (MapLayers.MapUI, 1, mark.Text, mark.Cells.Width > 4 ? TextSizeOnArea : TextSize, new Outline(Color.Black, 0.2f));
        return text;
    }
}
