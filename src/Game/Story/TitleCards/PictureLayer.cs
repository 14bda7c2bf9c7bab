using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// One of the two painted parts of an island's first picture. The party stands between them: before the island, and behind the plants that
/// frame it.
/// </summary>
public sealed class PictureLayer : CustomRenderer
{
    /// <summary>Over all that lies on a map, in this order.</summary>
    public const int Behind = 500;
    public const int Before = 510;

    /// <summary>How far the plants go when they make room, as a share of the view's width.</summary>
    private const float Way = 0.3f;

    /// <summary>A shadow falls towards the viewer, and away from the sun. As shares of somebody's height.</summary>
    private const float Long = 0.5f;
    private const float Wide = 0.17f;

    /// <summary>Boots stand a little before and behind the point that says where somebody is.</summary>
    private const float Sole = 0.015f;

    /// <summary>Somebody who lies there, one long and half as wide: legs, coat and head.</summary>
    private static readonly SKPath Figure = SKPath.ParseSvgPathData(
        "M-.14 -.02L-.15 .2Q-.24 .3 -.21 .5Q-.26 .6 -.22 .8Q-.14 1 0 1Q.14 1 .22 .8Q.26 .6 .21 .5Q.24 .3 .15 .2L.14 -.02Z");

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _paint = new();
    private readonly SKPaint _shade = new();
    private readonly SKPaint _cast = new() { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.035f) };
    private Sprite? _picture;
    private IReadOnlyList<Standing> _standing = [];
    private float[] _seen = []; // how much of each of them
    private Vector2 _sun;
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

    /// <summary>The island itself.</summary>
    /// <param name="standing">Who throws a shadow on it.</param>
    public void ShowIsland(Sprite? picture, in Light light, IReadOnlyList<Standing> standing)
    {
        (_picture, _sun, _standing, _seen, Order) = (picture, light.Sun, standing, new float[standing.Count], Behind);
        var (under, along) = (Fading(light.Shade, 225, 150), Fading(light.Shade, 165, 95));
        _shade.Shader = SKShader.CreateRadialGradient(default, 1, under, [0, 0.55f, 1], SKShaderTileMode.Clamp);
        _cast.Shader = SKShader.CreateLinearGradient(default, new(0, 1), along, [0, 0.5f, 1], SKShaderTileMode.Clamp);
    }

    /// <summary>What stands right before the viewer. It keeps to the corners of any view.</summary>
    public void ShowPlants(Sprite? picture) => (_picture, Order) = (picture, Before);

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Area) = (MapLayers.MapUI, Everywhere);
    }

    /// <summary>Nobody's shadow is there before them.</summary>
    protected override void OnLateUpdate()
    {
        for (var i = 0; i < _seen.Length; i++)
        {
            var seen = _standing[i].Seen;
            if (_seen[i] == seen) continue;
            _seen[i] = seen;
            Invalidate();
        }
    }

    protected override void OnDestroy()
    {
        _shade.Shader?.Dispose();
        _shade.Dispose();
        _cast.Shader?.Dispose();
        _cast.MaskFilter?.Dispose();
        _cast.Dispose();
        _paint.Dispose();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        if (_picture?.Texture.Image is not { } image) return;
        var view = canvas.LocalClipBounds;
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * Share));
        if (Order == Before) DrawPlants(canvas, view, image);
        else DrawIsland(canvas, view, image);
    }

    private static SKColor[] Fading(SKColor shade, byte near, byte middle) =>
        [shade.WithAlpha(near), shade.WithAlpha(middle), shade.WithAlpha(0)];

    private void DrawIsland(SKCanvas canvas, SKRect view, SKImage image)
    {
        var (corner, scale) = Vista.Fill(new(view.Width, view.Height));
        canvas.Translate(view.Left + corner.X, view.Top + corner.Y);
        canvas.Scale(scale);
        canvas.DrawImage(image, SKRect.Create(Vista.Width, Vista.Height), Smooth, _paint);
        for (var i = 0; i < _seen.Length; i++)
            if (_seen[i] > 0) DrawShadow(canvas, _standing[i].Feet, _standing[i].Size, _seen[i] * Share);
    }

    /// <summary>It begins under their soles.</summary>
    private void DrawShadow(SKCanvas canvas, Vector2 feet, float size, float strength)
    {
        _shade.Color = _cast.Color = SKColors.White.WithAlpha((byte)(255 * strength));
        canvas.Save();
        canvas.Translate(feet.X, feet.Y - (size * Sole));
        canvas.Save();
        canvas.Scale(size * Wide * 1.25f, size * Wide * 0.36f);
        canvas.DrawCircle(0, 0, 1, _shade);
        canvas.Restore();
        var away = Vector2.Normalize(feet - _sun);
        canvas.Concat(new(size, size * Long * away.X * 1.5f, 0, 0, size * Long, 0, 0, 0, 1)); // it leans away from the sun
        canvas.DrawPath(Figure, _cast);
        canvas.Restore();
    }

    private void DrawPlants(SKCanvas canvas, SKRect view, SKImage image)
    {
        var (half, away) = (new SKSize(image.Width / 2f, image.Height), (1 - Share) * Way * view.Width);
        var wide = half.Width * view.Height / image.Height;
        canvas.DrawImage(image, SKRect.Create(half), SKRect.Create(view.Left - away, view.Top, wide, view.Height), Smooth, _paint);
        canvas.DrawImage(image, SKRect.Create(new SKPoint(half.Width, 0), half),
            SKRect.Create(view.Right - wide + away, view.Top, wide, view.Height), Smooth, _paint);
    }
}
