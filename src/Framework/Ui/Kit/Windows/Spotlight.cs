using SkiaSharp;

namespace BrindleCove.Framework.Ui.Kit.Windows;

/// <summary>Darkens everything but one place. Its rim is soft.</summary>
public sealed class Spotlight : Graphic
{
    private const float Radius = 250;
    private const float Reach = 2.6f;

    public Spotlight() => (Color, TakesTouches) = (Color.White.WithAlpha(0.78f), false);

    /// <summary>From the middle of the screen.</summary>
    public Vector2 Place { get; set { field = value; Invalidate(); } }

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var alpha = Color.A * info.Alpha;
        SKColor[] colors = [Veil.Middle.ToSkia(0), Veil.Middle.ToSkia(0), Veil.Middle.ToSkia(alpha * 0.9f), Veil.Rim.ToSkia(alpha)];
        var middle = new SKPoint(info.Area.MidX + Place.X, info.Area.MidY - Place.Y);
        using var shader = SKShader.CreateRadialGradient(middle, Radius * Reach, colors, [0, 0.36f, 0.42f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(info.Area, paint);
    }
}

/// <summary>A ring of light on the ground round a place that is being chosen for.</summary>
public sealed class PlaceRing : Graphic
{
    public PlaceRing() => TakesTouches = false;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        using var pen = Pens.Dashed(5, 16, 13, SKColors.White.WithAlpha((byte)(240 * info.Alpha)));
        canvas.DrawOval(info.Area.MidX, info.Area.MidY, (info.Area.Width / 2) - 20, (info.Area.Height / 2) - 10, pen);
    }
}
