/*
 * Draws a translucent diamond with a coloured edge and pale dashes, the outline of a square of
 * cells seen at an angle. Show builds a new path for the asked size, picks the colours and
 * invalidates the picture; Draw then lays fill, edge and dashes over one another. The path and the
 * paints belong to this object and are disposed with it.
 */
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>The cells that a blast reaches, framed by a dashed line on the ground.</summary>
public sealed class BlastSquare : CustomRenderer
{
    private const int OrderOnGround = -5;
    private const float LineWidth = 0.09f;

    private static readonly (SKColor Light, SKColor Dark) Gold = (SKColor.Parse("#fff3a0"), SKColor.Parse("#ee9b1f"));
    private static readonly (SKColor Light, SKColor Dark) Red = (SKColor.Parse("#ff9a9a"), SKColor.Parse("#cf2f4a"));

    private readonly SKPaint _light = new() { IsAntialias = true };
    private readonly SKPaint _line =
        new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = LineWidth * 2.1f };
    private readonly SKPaint _dashes = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeJoin = SKStrokeJoin.Round,
        StrokeWidth = LineWidth,
        Color = SKColor.Parse("#fffaf0"),
        PathEffect = SKPathEffect.CreateDash([LineWidth * 3.3f, LineWidth * 2.3f], 0),
    };
    private SKPath _frame = new();

    /// <param name="gridSize">So many cells from its own to every side.</param>
    /// <param name="isAllowed">Red if not.</param>
    public void Show(int gridSize, bool isAllowed)
    {
        // Half the diamond's width. Its own cell counts for half, so a gridSize of 1 gives 1.5
        // tile widths, which makes three cells along each edge.
        var width = (gridSize + 0.5f) * MapConstants.TileWidthInUnits;
        _frame.Dispose();
        _frame = NewFrame(width, width / 2);
        var (light, dark) = isAllowed ? Gold : Red;
        (_light.Color, _line.Color) = (light.WithAlpha(87), dark);
        // One unit more than the path on the left and right, because half of the edge's stroke
        // lies outside it.
        var reach = width + 1;
        Area = new(-reach, -reach, reach * 2, reach * 2);
        Invalidate();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Order) = (MapLayers.Shadow, OrderOnGround);
    }

    protected override void OnDestroy()
    {
        _frame.Dispose();
        _light.Dispose();
        _line.Dispose();
        _dashes.Dispose();
        base.OnDestroy();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        // The order matters: the dashes are narrower than the line under them, 0.09 against 0.189,
        // so colour shows on both sides of them.
        canvas.DrawPath(_frame, _light);
        canvas.DrawPath(_frame, _line);
        canvas.DrawPath(_frame, _dashes);
    }

    private static SKPath NewFrame(float width, float height)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, -height);
        builder.LineTo(width, 0);
        builder.LineTo(0, height);
        builder.LineTo(-width, 0);
        builder.Close();
        return builder.Detach();
    }
}
