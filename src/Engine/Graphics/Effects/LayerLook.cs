using System.Numerics;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Effects;

/// <summary>The paints of a material for pictures that are drawn apart. They are made anew when the material changes.</summary>
internal sealed class LayerLook : IDisposable
{
    private readonly Key _key;

    private LayerLook(Material material, Key key)
    {
        _key = key;
        Layer = new SKPaint { ImageFilter = CreateFilter(material, key.PixelsPerUnit), ColorFilter = CreateColors(material) };
        if (MaskShaders.Of(material, key.Size) is { } mask) Cover = new SKPaint { Shader = mask, BlendMode = SKBlendMode.DstIn };
        if (key.Glint > 0) Cover = new SKPaint { Shader = MaskShaders.OfGlint(key.Glint, key.Size), BlendMode = SKBlendMode.SrcATop };
    }

    private readonly record struct Key(int Version, float PixelsPerUnit, Vector2I Size, int Glint);

    /// <summary>Puts the finished picture on the canvas.</summary>
    public SKPaint Layer { get; }

    /// <summary>Drawn over the picture before, in a square from (0, 0) to (1, 1).</summary>
    public SKPaint? Cover { get; }

    public static Dictionary<string, Vector4> Defaults(MaterialEffect effect)
    {
        var properties = new Dictionary<string, Vector4> { ["_Color"] = Vector4.One };
        switch (effect)
        {
            case MaterialEffect.Outline:
                properties["_Size"] = new(5, 0, 0, 0);
                break;
            case MaterialEffect.Blur:
                properties["_Size"] = new(5, 0, 0, 0);
                properties["_BlurTint"] = Vector4.One;
                break;
            case MaterialEffect.RectangleMask:
                properties["_Margin"] = new(0.003f, 0, 0, 0);
                break;
            case MaterialEffect.FadeMask:
                properties["_Size"] = new(0.08f, 0, 0, 0);
                break;
            case MaterialEffect.ProgressBar:
                properties["_Fillpercentage"] = Vector4.UnitX;
                break;
        }
        return properties;
    }

    public static LayerLook Of(Material material, SKRect area, float pixelsPerUnit, double seconds)
    {
        var glint = material.Effect == MaterialEffect.Shine ? Glint.StepAt(seconds - material.GetFloat("_InitialTime")) : 0;
        var size = new Vector2I(Pixels(area.Width * pixelsPerUnit), Pixels(area.Height * pixelsPerUnit));
        var key = new Key(material.Version, pixelsPerUnit, size, glint);
        if (material.Look?._key == key) return material.Look;

        material.Look?.Dispose();
        return material.Look = new(material, key);
    }

    public void Dispose()
    {
        Layer.Dispose();
        Cover?.Dispose();
    }

    private static int Pixels(float length) => Math.Max(1, (int)MathF.Round(Math.Abs(length)));

    private static SKImageFilter? CreateFilter(Material material, float pixelsPerUnit)
    {
        var size = material.GetFloat("_Size") / pixelsPerUnit;
        return material.Effect switch
        {
            MaterialEffect.Blur => SKImageFilter.CreateBlur(size, size, SKShaderTileMode.Clamp),
            MaterialEffect.Outline => CreateOutline(size, material.GetColor("_Color")),
            _ => null,
        };
    }

    /// <summary>A blurred shape, made solid again up to the wanted width, behind the picture itself: round at all corners.</summary>
    private static SKImageFilter CreateOutline(float width, Color color)
    {
        const float gain = 18;
        const float edge = 0.076f; // how dense a blurred straight edge is at 1.43 times the blur's radius
        float[] matrix = [0, 0, 0, 0, color.R, 0, 0, 0, 0, color.G, 0, 0, 0, 0, color.B, 0, 0, 0, gain * color.A, (0.5f - (gain * edge)) * color.A];
        using var solid = SKColorFilter.CreateColorMatrix(matrix);
        using var soft = SKImageFilter.CreateBlur(width * 0.7f, width * 0.7f);
        using var line = SKImageFilter.CreateColorFilter(solid, soft);
        return SKImageFilter.CreateMerge(line, null!); // null is the picture itself
    }

    private static SKColorFilter? CreateColors(Material material)
    {
        if (material.Effect == MaterialEffect.Outline) return null;
        var tint = material.GetVector("_Color") * (material.Effect == MaterialEffect.Blur ? material.GetVector("_BlurTint") : Vector4.One);
        var look = ColorLooks.Filter(ColorLooks.Of(material.Effect));
        if (tint == Vector4.One) return look;

        var multiply = SKColorFilter.CreateBlendMode(new SKColor(Color.FromVector(tint).ToArgb()), SKBlendMode.Modulate);
        return look == null ? multiply : SKColorFilter.CreateCompose(multiply, look);
    }
}
