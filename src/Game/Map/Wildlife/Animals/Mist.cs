using SkiaSharp;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>A soft white heap, like the fog, that hides where something comes out of it.</summary>
public sealed class Mist : CustomRenderer
{
    private static readonly (float X, float Y, float Radius)[] Puffs =
        [(-0.75f, 0.1f, 0.6f), (0.7f, 0.15f, 0.65f), (0, 0.2f, 0.8f), (-0.2f, -0.05f, 0.45f)];

    protected override void OnEnable()
    {
        base.OnEnable();
        Area = new(-1.6f, -1.1f, 3.2f, 2.2f);
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        foreach (var (x, y, radius) in Puffs)
        {
            using var soft = SKShader.CreateRadialGradient(
                new(x, y), radius, [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)], [0, 0.6f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = soft };
            canvas.DrawCircle(x, y, radius, paint);
        }
    }
}
