using SkiaSharp;
using static BrindleCove.Painting.Ground.Blend;

namespace BrindleCove.Painting.Ground;

/// <summary>The low sun over the land: woods throw long cool shadows to the lower right, open ground lies in warm light.</summary>
internal sealed class Daylight(Terrain land)
{
    private const float ShadowLength = 130;

    /// <summary>Where the shadows of a wood point to.</summary>
    private static readonly SKPoint Away = new(.93f, .37f);

    private static readonly SKColor Warm = SKColor.Parse("#ffd97a");

    private readonly SKColor _cool = SKColor.Parse(land.Plan.Season.Shadow);

    public void Draw(SKCanvas canvas, SKRectI r)
    {
        Draw(canvas, r, _cool, SKBlendMode.Multiply, ShadeAt);
        Draw(canvas, r, Warm, SKBlendMode.SoftLight, SunAt);
    }

    /// <summary>Soft light needs few places. They lie on one grid, so that pieces join without a seam.</summary>
    private static void Draw(SKCanvas canvas, SKRectI r, SKColor colour, SKBlendMode mode, Func<float, float, float> strength)
    {
        const int step = 2 * Field.Step;
        var (left, top) = ((int)MathF.Floor((float)r.Left / step) - 1, (int)MathF.Floor((float)r.Top / step) - 1);
        using var places = new SKBitmap(new SKImageInfo(r.Width / step + 4, r.Height / step + 4, SKColorType.Alpha8));
        var alpha = places.GetPixelSpan();
        for (int y = 0; y < places.Height; y++)
        {
            for (int x = 0; x < places.Width; x++)
            {
                alpha[y * places.RowBytes + x] = (byte)(255 * strength((left + x + .5f) * step, (top + y + .5f) * step));
            }
        }

        places.SetImmutable();
        using var image = SKImage.FromBitmap(places);
        using var paint = new SKPaint { Color = colour, BlendMode = mode };
        var at = SKRect.Create(left * step - r.Left, top * step - r.Top, places.Width * step, places.Height * step);
        canvas.DrawImage(image, at, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    private float ShadeAt(float x, float y)
    {
        if (land.Land.At(x, y) < -20)
        {
            return 0;
        }

        float shade = 0;
        for (float away = 0; away < ShadowLength; away += 25)
        {
            shade = Math.Max(shade, Rise(-34, 40, land.Wood.At(x - away * Away.X, y - away * Away.Y)) * (1 - away / ShadowLength));
        }

        float hollow = Rise(.12f, .8f, land.Tone.At(x, y)) * Rise(0, 60, land.Lawn.At(x, y));
        return Math.Min(.66f * shade + .24f * hollow, .8f);
    }

    private float SunAt(float x, float y) =>
        Rise(0, 90, land.Land.At(x, y)) * Rise(-30, -150, land.Wood.At(x, y)) * (.35f + .65f * Rise(-10, 20, land.Lawn.At(x, y))) * (.42f + .5f * Rise(-.3f, .6f, -land.Tone.At(x, y)));
}
