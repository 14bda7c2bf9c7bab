/*
 * Draws a bank of mist with a row of round puffs as its upper edge. Draw first builds that edge as
 * an open path, keeps a copy of it, then closes the path down to the bottom of the area. The
 * closed shape is filled and the copy is stroked with a blurred light, clipped to the shape.
 */
using SkiaSharp;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <summary>Thin mist over the quays that come later. Its upper edge is lit.</summary>
public sealed class QuayMist : Graphic
{
    private const float EdgeY = 60;
    private const float LightWidth = 22;

    private static readonly SKColor Mist = new(0xc9, 0xce, 0xf7, 0x9e);
    private static readonly SKColor Light = new(0xff, 0xff, 0xfa, 0xd8);
    private static readonly float[] Puffs = [96, 148, 116, 184, 92, 132, 172];

    /// <summary>
    /// Mist is only to be looked at, so it takes no touches itself.
    /// </summary>
    public QuayMist() => TakesTouches = false;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.Left - EdgeY, area.Top + EdgeY);
        // Starts 60 left of the area and ends at least 60 right of it, so the ends of the edge
        // aren't seen. A width of 1478 takes 13 puffs, the seven widths being used in turn.
        for (var (x, i) = (area.Left - EdgeY, 0); x < area.Right + EdgeY; i++)
        {
            var puff = Puffs[i % Puffs.Length];
            x += puff;
            // The radius of 0.62 is more than half the puff's width, so each arc is flat and rises
            // about a fifth of that width: some 38 for 184, well within EdgeY. The ends lie 0, 5
            // or 10 lower in turn.
            builder.ArcTo(puff * 0.62f, puff * 0.5f, 0, SKPathArcSize.Small, SKPathDirection.Clockwise, x, area.Top + EdgeY + (i % 3 * 5));
        }

        // Taken before the path is closed; otherwise the light would run along the sides and the
        // bottom too.
        using var edge = builder.Snapshot();
        builder.LineTo(edge.LastPoint.X, area.Bottom);
        builder.LineTo(area.Left - EdgeY, area.Bottom);
        builder.Close();
        using var bank = builder.Detach();
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        // The colour's alpha is scaled by that of the graphic, so the mist fades with its parents.
        // The factor must stay within 0 to 1 for the cast to byte.
        using var mist = new SKPaint { Color = Mist.WithAlpha((byte)(Mist.Alpha * info.Alpha)), IsAntialias = true };
        using var light = new SKPaint
        {
            Color = Light.WithAlpha((byte)(Light.Alpha * info.Alpha)),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = LightWidth,
            MaskFilter = blur,
            IsAntialias = true,
        };
        canvas.DrawPath(bank, mist);
        canvas.Save();
        // Keeps the inner half of the stroke, 11 of 22, so that no light spills above the mist.
        // Restore lifts the clip again for whatever is drawn next.
        canvas.ClipPath(bank, antialias: true);
        canvas.DrawPath(edge, light);
        canvas.Restore();
    }
}
