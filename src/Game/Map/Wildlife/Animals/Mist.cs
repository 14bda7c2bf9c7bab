/*
 * Draws four overlapping circles with one shared paint, whose gradient fades out at the rim. Draw
 * moves and scales the canvas for each, so the same unit circle serves all sizes.
 */
using SkiaSharp;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>A soft white heap, like the fog, that hides where something comes out of it.</summary>
public sealed class Mist : CustomRenderer
{
    private static readonly (float X, float Y, float Radius)[] Puffs =
        [(-0.75f, 0.1f, 0.6f), (0.7f, 0.15f, 0.65f), (0, 0.2f, 0.8f), (-0.2f, -0.05f, 0.45f)];

    /// <summary>A puff with a radius of 1.</summary>
    private readonly SKPaint _soft = new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateRadialGradient(
            default, 1, [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)], [0, 0.6f, 1], SKShaderTileMode.Clamp),
    };

    protected override void OnEnable()
    {
        base.OnEnable();
        // Has to hold all puffs: they reach 1.35 to either side and 1 along Y. Whoever moves or
        // enlarges one must check this too.
        Area = new(-1.6f, -1.1f, 3.2f, 2.2f);
    }

    protected override void OnDestroy()
    {
        // The shader is fetched through the paint, so it goes first.
        _soft.Shader?.Dispose();
        _soft.Dispose();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        foreach (var (x, y, radius) in Puffs)
        {
            // Without saving and restoring, each puff would be moved and scaled on top of the one
            // before.
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(radius);
            canvas.DrawCircle(0, 0, 1, _soft);
            canvas.Restore();
        }
    }
}
