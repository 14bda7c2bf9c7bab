using BrindleCove.Engine.Graphics.Effects;
using BrindleCove.Engine.Waiting;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// Draws anything through a material: what reaches the canvas between <see cref="Begin"/> and <see cref="End"/> is one
/// picture for it. Sprites of the world need this for a few materials only.
/// </summary>
public static class MaterialLayer
{
    /// <param name="area">What is drawn, from its upper left to its lower right corner.</param>
    /// <param name="pixelsPerUnit">How many pixels of a picture make one unit of the canvas.</param>
    public static void Begin(SKCanvas canvas, Material material, SKRect area, float pixelsPerUnit = 1)
    {
        var look = LayerLook.Of(material, area, pixelsPerUnit, Time.UnscaledNow);
        canvas.SaveLayer(area.Standardized, look.Layer);
        if (material.Effect != MaterialEffect.ProgressBar) return;
        var end = area.Left + (area.Width * material.GetFloat(MaterialKeys.FillPercentage));
        canvas.ClipRect(new SKRect(area.Left, area.Top, end, area.Bottom).Standardized);
    }

    public static void End(SKCanvas canvas, Material material, SKRect area)
    {
        if (material.Look?.Cover is { } cover)
        {
            canvas.Translate(area.Left, area.Top);
            canvas.Scale(area.Width, area.Height);
            canvas.DrawRect(0, 0, 1, 1, cover);
        }
        canvas.Restore();
    }
}
