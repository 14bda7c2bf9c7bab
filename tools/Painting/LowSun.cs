using System.Numerics;
using SkiaSharp;

namespace BrindleCove.Painting;

/// <summary>
/// What the low sun does to things that stand on the map: full colours with a warm rim above, and a long shadow to the lower right. It is
/// baked into pictures, so the game draws no more than before.
/// </summary>
public static class LowSun
{
    /// <summary>Pixels at full size over which the rim fades into the picture.</summary>
    private const int RimWidth = 11;
    private const float RimStrength = 0.95f;
    private const float Shade = 0.08f;

    /// <summary>How much stronger colours get: what can be touched stands out from the painted ground.</summary>
    private const float Vividness = 1.14f;

    /// <summary>
    /// Where the shadow of a point falls that is one pixel above the ground. Those of towers would cross half a meadow, so they end.
    /// </summary>
    private static readonly SKPoint Away = new(0.85f, 0.4f);
    private const float LongestShadow = 340;
    private const float Softness = 5;
    private const float LowestThing = 80;

    /// <summary>What lies on the ground before a house throws no shadow of its own.</summary>
    private const float Threshold = 14;

    private static readonly Vector3 Warm = new(1, 0.93f, 0.68f);
    private static readonly Vector3 Cool = new(0.62f, 0.7f, 0.96f);

    /// <summary>Colours the pixels of a thing anew. Their alpha stays.</summary>
    public static void Light(SKBitmap thing, float scale)
    {
        var pixels = thing.GetPixelSpan();
        var (row, part) = (thing.RowBytes, PaintedPart.Of(thing));
        var (red, blue) = thing.ColorType == SKColorType.Bgra8888 ? (2, 0) : (0, 2);
        var alpha = new Coverage(thing);
        var rim = Math.Max(2, (int)(RimWidth * scale));
        for (var y = part.Top; y < part.Bottom; y++)
        {
            var below = (float)(y - part.Top) / part.Height;
            for (var x = part.Left; x < part.Right; x++)
            {
                var own = alpha[x, y];
                if (own == 0) continue;
                var lit = 0f;
                for (var step = 1; step <= rim; step++) lit += 255 - (x < step / 3 || y < step ? 0 : alpha[x - (step / 3), y - step]);
                lit = RimStrength * lit / (255 * rim);

                var pixel = pixels.Slice((y * row) + (x * 4), 4);
                var colour = new Vector3(pixel[red], pixel[1], pixel[blue]) / own;
                var bright = (colour.X + colour.Y + colour.Z) / 3;
                colour = Vector3.Lerp(new(bright), colour, Vividness);
                colour += (Vector3.One - colour) * Warm * lit * (0.2f + (0.8f * bright)); // lines stay dark
                colour *= Vector3.Lerp(Vector3.One, Cool, Shade * below * below);
                colour = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * own;
                (pixel[red], pixel[1], pixel[blue]) = ((byte)colour.X, (byte)colour.Y, (byte)colour.Z);
            }
        }
    }

    /// <summary>The shadow of a picture with the one that its thing throws in low light. It needs a larger box.</summary>
    public static (SKPicture Drawing, SKRect Box) Shadow(SvgPicture picture)
    {
        var foot = picture.Foot;
        var cells = picture.Cells ?? new SKPoint(1, 1);
        var depth = (cells.X + cells.Y) * 16; // from the lowest corner of its cells to their middle
        var (ground, height) = (foot.Y - depth, foot.Y - depth - picture.Box.Top);
        var rise = height - depth;
        if (rise < LowestThing) return (picture.Shadow(), picture.Box); // it lies flat

        // What stands on many cells hides the beginning of its own shadow.
        var length = Math.Min(rise / height, LongestShadow / height);
        var (aside, down) = (Away.X * length, Away.Y * length);
        var lean = new SKMatrix(1, -aside, aside * ground, 0, -down, ground + (down * ground), 0, 0, 1);
        var box = picture.Box;
        box.Right += (aside * height) + (2 * Softness);
        box.Bottom = Math.Max(box.Bottom, ground + (down * height) + (3 * Softness));
        return (Record(box, canvas =>
        {
            Draw(canvas, picture.Shadow(), picture);
            var shade = SKColor.Parse(Palette.Shade);
            using var fading = SKShader.CreateLinearGradient(
                new(foot.X, 0), new(foot.X + (aside * height), 0), [shade.WithAlpha(112), shade.WithAlpha(58)], SKShaderTileMode.Clamp);
            using var soft = SKImageFilter.CreateBlur(Softness, Softness * 0.7f);
            using var layer = new SKPaint { ImageFilter = soft };
            canvas.SaveLayer(layer);
            canvas.Save();
            canvas.Concat(lean);
            canvas.ClipRect(new(picture.Box.Left, picture.Box.Top, picture.Box.Right, ground - Threshold));
            Draw(canvas, picture.Body(), picture);
            canvas.Restore();
            using var colour = new SKPaint { Shader = fading, BlendMode = SKBlendMode.SrcIn };
            canvas.DrawPaint(colour);
            canvas.Restore();
        }), box);
    }

    /// <summary>In units of the picture. What is recorded begins at the corner of the box, as all drawings of pictures do.</summary>
    private static SKPicture Record(SKRect box, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(box.Width, box.Height));
        canvas.Translate(-box.Left, -box.Top);
        draw(canvas);
        return recorder.EndRecording();
    }

    private static void Draw(SKCanvas canvas, SKPicture drawing, SvgPicture picture) =>
        canvas.DrawPicture(drawing, picture.Box.Left, picture.Box.Top);
}
