using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// What lies between the viewer and an island in its first picture: plants in the corners, the glow of the low sun before all that stands
/// near it, a little shade in the corners, and air that is clearer than on other days.
/// </summary>
public sealed class PictureFrame : CustomRenderer
{
    /// <summary>Over the light of ordinary days.</summary>
    private const int OverLight = -105;

    /// <summary>How far the plants go when they make room, as a share of the view's width.</summary>
    private const float Way = 0.3f;
    private const float Reach = 0.45f;

    /// <summary>How much of its colour the shade has in the farthest corner.</summary>
    private const float Darkest = 0.4f;

    /// <summary>What a clear day takes from dark colours, and gives to light ones.</summary>
    private static readonly SKColor Deeper = new(235, 235, 235);
    private static readonly SKColor Brighter = new(14, 14, 14);

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _plants = new();
    private IslandSky? _sky;
    private float _share = 1;

    /// <summary>1 while the picture stands, and 0 when all has gone.</summary>
    public float Share
    {
        get => _share;
        set
        {
            _share = value;
            Invalidate();
        }
    }

    public void Show(IslandSky sky) => _sky = sky;

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Order, Area) = (MapLayers.MapUI, OverLight, new(-500, -500, 1000, 1000));
    }

    protected override void OnDestroy() => _plants.Dispose();

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        if (_sky is not { } sky) return;
        var view = canvas.LocalClipBounds;
        DrawLight(canvas, view, sky);
        canvas.DrawColor(Mix(SKColors.White, Deeper, Share), SKBlendMode.ColorBurn);
        canvas.DrawColor(Mix(SKColors.Black, Brighter, Share), SKBlendMode.ColorDodge);
        if (sky.Near is not { } image) return;
        _plants.Color = SKColors.White.WithAlpha((byte)(255 * Share));
        var (half, away) = (new SKSize(image.Width / 2f, image.Height), (1 - Share) * Way * view.Width);
        var wide = half.Width * view.Height / image.Height;
        canvas.DrawImage(image, SKRect.Create(half), SKRect.Create(view.Left - away, view.Top, wide, view.Height), Smooth, _plants);
        canvas.DrawImage(image, SKRect.Create(new SKPoint(half.Width, 0), half),
            SKRect.Create(view.Right - wide + away, view.Top, wide, view.Height), Smooth, _plants);
    }

    private void DrawLight(SKCanvas canvas, SKRect view, IslandSky sky)
    {
        var (sun, glow) = (new SKPoint(view.Left + (sky.Sun.X * view.Width), view.Top + (sky.Sun.Y * view.Height)), sky.Glow);
        using var shade = SKShader.CreateRadialGradient(sun, view.Width, [SKColors.White, SKColors.White, Mix(SKColors.White, sky.Shade, Darkest * Share)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var cool = new SKPaint { Shader = shade, BlendMode = SKBlendMode.Multiply };
        canvas.DrawRect(view, cool);
        using var light = SKShader.CreateRadialGradient(sun, view.Width * Reach,
            [Mix(SKColors.Black, glow, 0.2f * Share), Mix(SKColors.Black, glow, 0.05f * Share), SKColors.Black], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var warm = new SKPaint { Shader = light, BlendMode = SKBlendMode.Screen };
        canvas.DrawRect(view, warm);
    }

    private static SKColor Mix(SKColor a, SKColor b, float share) =>
        new(Mix(a.Red, b.Red, share), Mix(a.Green, b.Green, share), Mix(a.Blue, b.Blue, share));

    private static byte Mix(byte a, byte b, float share) => (byte)float.Lerp(a, b, share);
}
