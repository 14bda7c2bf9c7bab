using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Map.Sky;

/// <summary>
/// A low sun beyond the upper left corner of the view: warm light spreads from there, and towards the other corner the air turns cool.
/// Both are one small picture each that is stretched over the view, in ways of blending that cost a graphics card nothing.
/// </summary>
public sealed class SkyLight : CustomRenderer
{
    /// <summary>Over the fog, below the night and the bubbles.</summary>
    private const int OverFog = -110;

    /// <summary>As shares of the view's width and height.</summary>
    private static readonly SKPoint Sun = new(-0.06f, -0.16f);
    private const float Reach = 1.5f;

    /// <summary>From the sun outwards: how strong the light is, how much it colours things, and how cool the air is.</summary>
    private static readonly float[] Brightness = [0.4f, 0.2f, 0.07f, 0.01f, 0];
    private static readonly float[] Warmth = [0.2f, 0.15f, 0.07f, 0, 0];
    private static readonly float[] Coolness = [0, 0, 0, 0.4f, 1];
    private static readonly float[] Steps = [0, 0.25f, 0.5f, 0.75f, 1];

    /// <summary>Rays between which the light is a little weaker, as shares of a whole turn.</summary>
    private static readonly float[] Rays = [0, 0.035f, 0.055f, 0.08f, 0.1f, 0.13f, 0.15f, 0.175f, 0.2f, 0.25f];
    private const float Gap = 0.8f;

    /// <summary>Light over water is never quite golden, or the sea would turn grey.</summary>
    private static readonly Color Haze = new(0.3f, 1, 0.72f);

    /// <summary>Pixels along each side of the pictures. Between them the light changes too little to be seen.</summary>
    private const int Grain = 128;
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _light = new() { BlendMode = SKBlendMode.Screen };
    private readonly SKPaint _tone = new() { BlendMode = SKBlendMode.Modulate };
    private readonly RenderTexture _lightPicture = new(Grain, Grain) { HasFineColors = true };
    private readonly RenderTexture _tonePicture = new(Grain, Grain) { HasFineColors = true };
    private Color _sun;
    private Color _air;
    private bool _isPainted;

    public float SunStrength => _sun.A;

    /// <summary>Gives the sky other colours. Of the sun, the fourth number says how strong it is.</summary>
    public void Show(Color sun, Color air)
    {
        (_sun, _air, _isPainted) = (sun, air, false);
        Invalidate();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Order, Area) = (MapLayers.MapUI, OverFog, Everywhere);
    }

    protected override void OnDestroy()
    {
        _light.Dispose();
        _tone.Dispose();
        _lightPicture.Dispose();
        _tonePicture.Dispose();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        if (!_isPainted) Paint();
        var view = canvas.LocalClipBounds;
        canvas.DrawImage(_tonePicture.Image, view, Smooth, _tone);
        canvas.DrawImage(_lightPicture.Image, view, Smooth, _light);
    }

    private void Paint()
    {
        var haze = Color.Lerp(_sun, Haze, 0.5f);
        using var glow = Round(i => Color.Lerp(Color.Black, haze, Brightness[i] * _sun.A).WithAlpha(1));
        using var rays = SKShader.CreateSweepGradient(Sun, [.. Rays.Select((_, i) => i % 2 == 0 ? SKColors.White : Shade(Gap))], Rays);
        using var light = SKShader.CreateCompose(glow, rays, SKBlendMode.Modulate);
        using var tone = Round(i => Color.Lerp(Color.Lerp(Color.White, _sun, Warmth[i] * _sun.A), _air, Coolness[i]).WithAlpha(1));
        Paint(_lightPicture, light);
        Paint(_tonePicture, tone);
        _isPainted = true;
    }

    private static void Paint(RenderTexture picture, SKShader shader) => picture.Draw(GameLoop.Current.Host.Surface?.Graphics, canvas =>
    {
        using var paint = new SKPaint { Shader = shader };
        canvas.Scale(Grain);
        canvas.DrawRect(0, 0, 1, 1, paint);
        canvas.ResetMatrix();
    });

    /// <summary>A colour for each of the steps from the sun outwards.</summary>
    private static SKShader Round(Func<int, Color> colour) =>
        SKShader.CreateRadialGradient(Sun, Reach, [.. Steps.Select((_, i) => colour(i).ToSkia())], Steps, SKShaderTileMode.Clamp);

    private static SKColor Shade(float value) => new((byte)(255 * value), (byte)(255 * value), (byte)(255 * value));
}
