using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>The far edge of an island in its first picture: a line of woods between the land and the sky, and none where there is sea.</summary>
public sealed class FarWoods : IDisposable
{
    /// <summary>Places across the view at which somebody says whether there is land.</summary>
    public const int Places = 97;

    /// <summary>As shares of the view's height: crowns that stand before others are lower.</summary>
    private const float Height = 0.066f;
    private const float FrontHeight = 0.034f;
    private const float Foot = 0.015f;

    /// <summary>So many places from the sea the woods have their full height.</summary>
    private const int Rise = 7;

    private readonly SKPath _back;
    private readonly SKPath _front;
    private readonly SKPaint _backPaint;
    private readonly SKPaint _frontPaint;

    /// <param name="land">At each place from left to right.</param>
    /// <param name="view">Width and height, in the units of the canvas.</param>
    /// <param name="color">Of the crowns in front.</param>
    /// <param name="haze">Lies over those at the back.</param>
    public FarWoods(IReadOnlyList<bool> land, Vector2 view, SKColor color, SKColor haze)
    {
        (_back, _front) = (Draw(land, view, Height, 0), Draw(land, view, FrontHeight, 1));
        (_backPaint, _frontPaint) = (Paint(Mix(color, haze, 0.45f), view.Y), Paint(Mix(color, haze, 0.1f), view.Y));
    }

    /// <summary>The canvas begins at the left end of their foot.</summary>
    public void Draw(SKCanvas canvas)
    {
        canvas.DrawPath(_back, _backPaint);
        canvas.DrawPath(_front, _frontPaint);
    }

    public void Dispose()
    {
        _back.Dispose();
        _front.Dispose();
        _backPaint.Dispose();
        _frontPaint.Dispose();
    }

    /// <summary>Their feet are lost in the grass.</summary>
    private static SKPaint Paint(SKColor color, float height)
    {
        using var fade = SKShader.CreateLinearGradient(new(0, -FrontHeight * height), new(0, Foot * height), [color, color, color.WithAlpha(0)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        return new() { Shader = fade, IsAntialias = true };
    }

    private static SKColor Mix(SKColor a, SKColor b, float share) =>
        new(Mix(a.Red, b.Red, share), Mix(a.Green, b.Green, share), Mix(a.Blue, b.Blue, share));

    private static byte Mix(byte a, byte b, float share) => (byte)float.Lerp(a, b, share);

    /// <summary>Round crowns of many sizes, one beside the other.</summary>
    private static SKPath Draw(IReadOnlyList<bool> land, Vector2 view, float height, int row)
    {
        using var crowns = new SKPathBuilder();
        var step = view.X / (Places - 1);
        for (var i = 0; i < Places; i++)
        {
            var rise = Math.Min(1, StepsToSea(land, i) / (float)Rise);
            if (rise <= 0) continue;
            var chance = MathF.Abs(MathF.Sin(((i * 2) + row) * 12.9898f) * 43758.547f) % 1;
            var (x, tall) = ((i + (row / 2f)) * step, height * view.Y * rise * (0.62f + (0.38f * chance)));
            var wide = step * (0.95f + (0.7f * chance));
            crowns.AddOval(new SKRect(x - wide, -tall, x + wide, tall * 0.8f));
        }

        return crowns.Detach();
    }

    private static int StepsToSea(IReadOnlyList<bool> land, int place)
    {
        for (var steps = 0; steps < Rise; steps++)
        {
            if (!land[Math.Max(0, place - steps)] || !land[Math.Min(Places - 1, place + steps)]) return steps;
        }

        return Rise;
    }
}
