using SkiaSharp;
using static BrindleCove.Painting.Ground.Blend;

namespace BrindleCove.Painting.Ground;

/// <summary>The low sun over the land: woods throw long cool shadows to the lower right, open ground lies in warm light.</summary>
internal sealed class Daylight(Terrain land)
{
    private const float ShadowLength = 130;

    /// <summary>Pixels between the places whose light is worked out. Soft light needs few.</summary>
    private const int Step = 2 * Field.Step;

    /// <summary>Places along the side of a square that is left alone if none of them has any light. Most of a map is open sea.</summary>
    private const int Square = 8;

    /// <summary>Where the shadows of a wood point to.</summary>
    private static readonly SKPoint Away = new(.93f, .37f);

    private static readonly SKColor Warm = SKColor.Parse("#ffd97a");

    private readonly SKColor _cool = SKColor.Parse(land.Plan.Season.Shadow);

    public void Draw(SKCanvas canvas, SKRectI r)
    {
        Draw(canvas, r, _cool, SKBlendMode.Multiply, ShadeAt);
        Draw(canvas, r, Warm, SKBlendMode.SoftLight, SunAt);
    }

    /// <summary>The places lie on one grid, so that pieces join without a seam.</summary>
    private static void Draw(SKCanvas canvas, SKRectI r, SKColor colour, SKBlendMode mode, Func<float, float, float> strength)
    {
        var (left, top) = ((int)MathF.Floor((float)r.Left / Step) - 1, (int)MathF.Floor((float)r.Top / Step) - 1);
        var (wide, high) = (r.Width / Step + 4, r.Height / Step + 4);
        using var places = new SKBitmap(new SKImageInfo(wide, high, SKColorType.Alpha8));
        var alpha = places.GetPixelSpan();
        int row = places.RowBytes;
        for (int y = 0; y < high; y++)
        {
            for (int x = 0; x < wide; x++)
            {
                alpha[y * row + x] = (byte)(255 * strength((left + x + .5f) * Step, (top + y + .5f) * Step));
            }
        }

        places.SetImmutable();
        using var image = SKImage.FromBitmap(places);
        using var paint = new SKPaint { Color = colour, BlendMode = mode };
        var at = SKRect.Create(left * Step - r.Left, top * Step - r.Top, wide * Step, high * Step);
        for (int y = 0; y < high; y += Square)
        {
            for (int x = 0; x < wide; x += Square)
            {
                if (!IsLit(alpha, row, SKRectI.Intersect(SKRectI.Create(x - 1, y - 1, Square + 2, Square + 2), SKRectI.Create(wide, high))))
                {
                    continue;
                }

                canvas.Save();
                canvas.ClipRect(SKRect.Create(at.Left + x * Step, at.Top + y * Step, Square * Step, Square * Step));
                canvas.DrawImage(image, at, new SKSamplingOptions(SKFilterMode.Linear), paint);
                canvas.Restore();
            }
        }
    }

    private static bool IsLit(ReadOnlySpan<byte> alpha, int row, SKRectI places)
    {
        for (int y = places.Top; y < places.Bottom; y++)
        {
            if (alpha.Slice(y * row + places.Left, places.Width).ContainsAnyExcept((byte)0))
            {
                return true;
            }
        }

        return false;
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
        Rise(0, 90, land.Land.At(x, y)) * Rise(-30, -150,
            land.Wood.At(x, y)) * (.35f + .65f * Rise(-10, 20, land.Lawn.At(x, y))) * (.42f + .5f * Rise(-.3f, .6f, -land.Tone.At(x, y)));
}
