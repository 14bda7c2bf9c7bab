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

    private float _half;
    private bool _isAllowed;

    /// <param name="gridSize">So many cells from its own to every side.</param>
    /// <param name="isAllowed">Red if not.</param>
    public void Show(int gridSize, bool isAllowed)
    {
        (_half, _isAllowed) = (gridSize + 0.5f, isAllowed);
        var reach = (_half * MapConstants.TileWidthInUnits) + 1;
        Area = new(-reach, -reach, reach * 2, reach * 2);
        Invalidate();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Order) = (MapLayers.Shadow, OrderOnGround);
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        var (width, height) = (_half * MapConstants.TileWidthInUnits, _half * MapConstants.TileWidthInUnits / 2);
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, -height);
        builder.LineTo(width, 0);
        builder.LineTo(0, height);
        builder.LineTo(-width, 0);
        builder.Close();
        using var frame = builder.Detach();

        var (light, dark) = _isAllowed ? Gold : Red;
        using var paint = new SKPaint { IsAntialias = true, Color = light.WithAlpha(87) };
        canvas.DrawPath(frame, paint);
        (paint.Style, paint.StrokeJoin, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, SKStrokeJoin.Round, LineWidth * 2.1f, dark);
        canvas.DrawPath(frame, paint);
        using var dashes = SKPathEffect.CreateDash([LineWidth * 3.3f, LineWidth * 2.3f], 0);
        (paint.PathEffect, paint.StrokeWidth, paint.Color) = (dashes, LineWidth, SKColor.Parse("#fffaf0"));
        canvas.DrawPath(frame, paint);
    }
}
