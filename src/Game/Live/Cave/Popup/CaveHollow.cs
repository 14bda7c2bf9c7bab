using SkiaSharp;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>A hole in the rock that leads far into the dark. Rings of light lie in it like sound. Sometimes somebody looks out.</summary>
public sealed class CaveHollow : Graphic
{
    private const int Rings = 3;
    private const float RimWidth = 15;
    private const float LineWidth = 5;

    private static readonly Color Line = Color.FromHex("#2a2450");
    private static readonly Color Rim = Color.FromHex("#b4acb8");
    private static readonly Color RingLight = Color.FromHex("#d9a6ff");
    private static readonly Color EyeLight = Color.FromHex("#ffeea8");
    private static readonly Color[] Depth = [Color.FromHex("#1c163c"), Color.FromHex("#33245c"), Color.FromHex("#5b3a7c")];

    /// <summary>0: lit from outside; 1: only eyes can be seen in there.</summary>
    public float Darkness
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    /// <summary>How far a sound has come out: from 0, the far end, to 1, where it can't be seen any more.</summary>
    public float Wave
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    /// <summary>Of whoever lives there: 0 is shut, 1 wide open.</summary>
    public float Eyes
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var (alpha, middle) = (info.Alpha, new SKPoint(info.Area.MidX, info.Area.MidY));
        var radius = (Math.Min(info.Area.Width, info.Area.Height) / 2) - (RimWidth / 2) - LineWidth;
        using var light =
            SKShader.CreateRadialGradient(middle, radius, Array.ConvertAll(Depth, color => color.ToSkia(alpha)), SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = light, IsDither = true };
        canvas.DrawCircle(middle, radius, fill);
        for (var ring = 1; ring <= Rings; ring++)
            DrawRing(canvas, middle, radius * ring / (Rings + 0.6f), 3, RingLight.ToSkia(alpha * 0.1f * ring));
        using var dark = new SKPaint { IsAntialias = true, Color = Depth[0].ToSkia(alpha * Darkness * 0.85f) };
        canvas.DrawCircle(middle, radius, dark);
        if (Eyes > 0) DrawEyes(canvas, middle, radius, alpha);
        else if (Darkness == 1) DrawLids(canvas, middle, radius, alpha);
        if (Wave is > 0 and < 1) DrawRing(canvas, middle, radius * Wave, 12 * Wave, RingLight.ToSkia(alpha * 0.7f * (1 - Wave)));
        DrawRing(canvas, middle, radius, RimWidth + (2 * LineWidth), Line.ToSkia(alpha));
        DrawRing(canvas, middle, radius, RimWidth, Rim.ToSkia(alpha));
    }

    private void DrawEyes(SKCanvas canvas, SKPoint middle, float radius, float alpha)
    {
        var (width, height) = (radius * 0.13f, radius * 0.17f * Eyes);
        using var light = new SKPaint { IsAntialias = true, Color = EyeLight.ToSkia(alpha) };
        using var pupil = new SKPaint { IsAntialias = true, Color = Depth[0].ToSkia(alpha) };
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var eye = new SKPoint(middle.X + (side * radius * 0.22f), middle.Y);
            canvas.DrawOval(eye.X, eye.Y, width, height, light);
            canvas.DrawOval(eye.X, eye.Y + (height * 0.2f), width * 0.5f, height * 0.62f, pupil);
        }
    }

    /// <summary>Whoever lives there closes their eyes while a word is on its way, and for a moment when all is quiet again.</summary>
    private static void DrawLids(SKCanvas canvas, SKPoint middle, float radius, float alpha)
    {
        var (width, height) = (radius * 0.13f, radius * 0.08f);
        using var lid = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = radius * 0.045f,
            StrokeCap = SKStrokeCap.Round,
            Color = EyeLight.ToSkia(alpha * 0.6f),
        };
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var x = middle.X + (side * radius * 0.22f);
            canvas.DrawArc(new(x - width, middle.Y - height, x + width, middle.Y + height), 0, 180, useCenter: false, lid);
        }
    }

    private static void DrawRing(SKCanvas canvas, SKPoint middle, float radius, float width, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = color };
        canvas.DrawCircle(middle, radius, paint);
    }
}
