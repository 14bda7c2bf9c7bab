using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Effects;

/// <summary>The paints of a material for pictures that are drawn apart, made anew when their <see cref="Key"/> changes.</summary>
internal sealed class LayerLook : IDisposable
{
    private readonly Key _key;

    private LayerLook(Material material, Key key)
    {
        _key = key;

        // The paints alone keep them, and they go with these.
        using var filter = CreateFilter(material, key.PixelsPerUnit);
        using var colors = CreateColors(material);
        using var cover = key.Glint > 0 ? Glint.Shader(key.Glint, key.Size) : MaskShaders.Of(material, key.Size);
        Layer = new SKPaint { ImageFilter = filter, ColorFilter = colors };
        if (cover != null) Cover = new SKPaint { Shader = cover, BlendMode = key.Glint > 0 ? SKBlendMode.SrcATop : SKBlendMode.DstIn };
    }

    private readonly record struct Key(int Version, float PixelsPerUnit, Vector2I Size, int Glint);

    /// <summary>Puts the finished picture on the canvas.</summary>
    public SKPaint Layer { get; }

    /// <summary>Drawn over the picture before that, in a square from (0, 0) to (1, 1).</summary>
    public SKPaint? Cover { get; }

    public static Dictionary<string, Vector4> Defaults(MaterialEffect effect)
    {
        var properties = new Dictionary<string, Vector4> { [MaterialKeys.Color] = Vector4.One };
        switch (effect)
        {
            case MaterialEffect.Outline:
                properties[MaterialKeys.Size] = new(5, 0, 0, 0);
                break;
            case MaterialEffect.Blur:
                properties[MaterialKeys.Size] = new(5, 0, 0, 0);
                properties[MaterialKeys.BlurTint] = Vector4.One;
                break;
            case MaterialEffect.Backlight:
                properties[MaterialKeys.Size] = new(5, 0, 0, 0);
                properties[MaterialKeys.Sun] = Vector4.UnitY;
                properties[MaterialKeys.Light] = Vector4.One;
                properties[MaterialKeys.Shade] = Vector4.UnitW;
                break;
            case MaterialEffect.RectangleMask:
                properties[MaterialKeys.Margin] = new(0.003f, 0, 0, 0);
                break;
            case MaterialEffect.FadeMask:
                properties[MaterialKeys.Size] = new(0.08f, 0, 0, 0);
                break;
            case MaterialEffect.ProgressBar:
                properties[MaterialKeys.FillPercentage] = Vector4.UnitX;
                break;
        }
        return properties;
    }

    public static LayerLook Of(Material material, SKRect area, float pixelsPerUnit, double seconds)
    {
        var glint = material.Effect == MaterialEffect.Shine ? Glint.StepAt(seconds - material.GetFloat(MaterialKeys.InitialTime)) : 0;
        // The others look the same on things of any size
        var isMeasured = glint > 0 || material.Effect == MaterialEffect.CircleMask;
        var size = isMeasured ? new Vector2I(Pixels(area.Width * pixelsPerUnit), Pixels(area.Height * pixelsPerUnit)) : default;
        var key = new Key(material.LookVersion, pixelsPerUnit, size, glint);
        if (material.Look?._key == key) return material.Look;

        material.Look = new(material, key);
        GameLoop.Current.Get<SharedMaterials>().Keep(material, material.Look);
        return material.Look;
    }

    public void Dispose()
    {
        Layer.Dispose();
        Cover?.Dispose();
    }

    private static int Pixels(float length) => Math.Max(1, (int)MathF.Round(Math.Abs(length)));

    private static SKImageFilter? CreateFilter(Material material, float pixelsPerUnit)
    {
        var size = material.GetFloat(MaterialKeys.Size) / pixelsPerUnit;
        return material.Effect switch
        {
            MaterialEffect.Blur => SKImageFilter.CreateBlur(size, size, SKShaderTileMode.Clamp),
            MaterialEffect.Outline => CreateOutline(size, material.GetColor(MaterialKeys.Color)),
            MaterialEffect.Backlight => CreateBacklight(size, material),
            _ => null,
        };
    }

    /// <summary>
    /// Behind the picture itself lies its shape, grown by the wanted width; where the picture has holes, one still looks through.
    /// </summary>
    private static SKImageFilter CreateOutline(float width, Color color)
    {
        const float outside = 0.076f; // how dense a blurred straight edge is at 1.43 times the blur's sigma: there the line ends
        const float inside = 0.955f; // a little under the picture's own edge, so that no gap is seen
        var blur = width * 0.7f;
        using var grown = Harden(SKImageFilter.CreateBlur(blur, blur), outside);
        using var shape = Harden(SKImageFilter.CreateBlur(blur, blur, grown), inside);
        using var rim = SKImageFilter.CreateBlendMode(SKBlendMode.DstOut, grown, shape);
        using var paint =
            SKColorFilter.CreateColorMatrix([0, 0, 0, 0, color.R, 0, 0, 0, 0, color.G, 0, 0, 0, 0, color.B, 0, 0, 0, color.A, 0]);
        using var line = SKImageFilter.CreateColorFilter(paint, rim);
        return SKImageFilter.CreateMerge(line, null!); // null is the picture itself
    }

    /// <summary>
    /// What the picture's own shape leaves free when it is moved away from the sun lies in the light, and the other way round in the shade.
    /// </summary>
    private static SKImageFilter CreateBacklight(float size, Material material)
    {
        var sun = material.GetVector(MaterialKeys.Sun);
        var way = Vector2.Normalize(new(sun.X, sun.Y)) * size;
        using var shade = Edge(-way * 3, size * 1.3f, material.GetColor(MaterialKeys.Shade));
        using var shaded = SKImageFilter.CreateBlendMode(SKBlendMode.SrcATop, null!, shade); // null is the picture itself
        using var light = Edge(way, size * 0.5f, material.GetColor(MaterialKeys.Light));
        return SKImageFilter.CreateBlendMode(SKBlendMode.SrcATop, shaded, light);

        static SKImageFilter Edge(Vector2 towards, float softness, Color color)
        {
            using var soft = SKImageFilter.CreateBlur(softness, softness);
            using var moved = SKImageFilter.CreateOffset(-towards.X, -towards.Y, soft);
            using var edge = SKImageFilter.CreateBlendMode(SKBlendMode.DstOut, null!, moved);
            using var paint = SKColorFilter.CreateBlendMode(color.ToSkia(), SKBlendMode.SrcIn);
            return SKImageFilter.CreateColorFilter(paint, edge);
        }
    }

    /// <summary>Solid where it is denser than that, and else nothing: round at all corners.</summary>
    private static SKImageFilter Harden(SKImageFilter soft, float density)
    {
        const float gain = 18;
        using (soft)
        {
            using var solid =
                SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, gain, 0.5f - (gain * density)]);
            return SKImageFilter.CreateColorFilter(solid, soft);
        }
    }

    private static SKColorFilter? CreateColors(Material material)
    {
        if (material.Effect == MaterialEffect.Outline) return null;
        var tint = material.GetVector(MaterialKeys.Color);
        if (material.Effect == MaterialEffect.Blur) tint *= material.GetVector(MaterialKeys.BlurTint);
        var look = ColorLooks.Filter(ColorLooks.Of(material.Effect));
        if (tint == Vector4.One) return look;

        var multiply = SKColorFilter.CreateBlendMode(Color.FromVector(tint).ToSkia(), SKBlendMode.Modulate);
        return look == null ? multiply : SKColorFilter.CreateCompose(multiply, look);
    }
}
