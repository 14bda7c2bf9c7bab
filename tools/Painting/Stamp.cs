/*
 * Turns a vector picture into bitmaps once, so that drawing it later only places a finished image.
 * The constructor has Bake render the body and, if there is one, the shadow; each layer keeps its
 * trimmed image and the offset of that trim. Put combines the offset with the shared anchor so
 * that the foot lands on the caller's point. Shadows are drawn by a separate call, so a caller can
 * lay them under all bodies.
 */
using SkiaSharp;

namespace BrindleCove.Painting;

/// <summary>A small picture ready to be set down many times, from several threads at once.</summary>
public sealed class Stamp
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Layer _body;
    private readonly Layer? _shadow;
    private readonly SKPoint _anchor;

    private Stamp(SvgPicture picture, SKColorFilter? tint)
    {
        // Counted from the box's corner, because the baked pixels start there and not at the
        // picture's own zero.
        _anchor = new SKPoint(picture.Foot.X - picture.Box.Left, picture.Foot.Y - picture.Box.Top);
        _body = Bake(picture.Body(), picture.Box, tint);
        if (picture.HasShadow)
        {
            var (shadow, box) = LowSun.Shadow(picture);
            _shadow = Bake(shadow, box, null);
        }
    }

    /// <summary>How far the picture reaches above its foot.</summary>
    public float Rise => _anchor.Y - _body.At.Y;

    /// <summary>
    /// A margin of 60 on each side, hence 120 more in width and height, keeps paint that crosses
    /// the edge; Bake trims what stays empty.
    /// </summary>
    public static Stamp Of(Picture picture, SKColorFilter? tint = null) =>
        new(SvgPicture.Parse("stamp", picture.Save(-60, -60, picture.Width + 120, picture.Height + 120)), tint);

    public static Stamp Of(SvgPicture picture) => new(picture, null);

    public static Stamp Load(string file, SKColorFilter? tint = null) => new(SvgPicture.Load(file), tint);

    /// <summary>
    /// Keeps a share of the colours' strength, then multiplies them: what only stands in the background is quieter than what can be
    /// touched.
    /// </summary>
    public static SKColorFilter Tint(float strength, float red, float green, float blue)
    {
        // The grey weights add up to 1, so greys are only multiplied by the share. With strength
        // .5 and share 1 the red row is .65, .295, .055.
        float[] Row(float share, int own)
        {
            float[] grey = [.3f, .59f, .11f];
            return [.. grey.Select((part, i) => share * (part * (1 - strength) + (i == own ? strength : 0))), 0, 0];
        }

        return SKColorFilter.CreateColorMatrix([.. Row(red, 0), .. Row(green, 1), .. Row(blue, 2), 0, 0, 0, 1, 0]);
    }

    public void Draw(SKCanvas canvas, float x, float y, float scale = 1, bool mirror = false, float turn = 0) =>
        Put(canvas, _body, x, y, scale, mirror, turn);

    public void DrawShadow(SKCanvas canvas, float x, float y, float scale = 1, bool mirror = false)
    {
        if (_shadow is { } shadow)
        {
            Put(canvas, shadow, x, y, scale, mirror, 0);
        }
    }

    /// <summary>Only the painted part is kept: most of a picture's square is empty.</summary>
    private static Layer Bake(SKPicture drawing, SKRect box, SKColorFilter? tint)
    {
        // The cast drops the fraction, so one more pixel holds a partly covered edge: 100.5 gives
        // 101.
        using var whole = new SKBitmap(new SKImageInfo((int)box.Width + 1, (int)box.Height + 1));
        using (var canvas = new SKCanvas(whole))
        using (var paint = new SKPaint { ColorFilter = tint })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawPicture(drawing, paint);
        }

        var painted = PaintedPart.Of(whole);
        var part = new SKBitmap(new SKImageInfo(painted.Width, painted.Height));
        using (var canvas = new SKCanvas(part))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawBitmap(whole, -painted.Left, -painted.Top, SKSamplingOptions.Default);
        }

        // An immutable bitmap lets the image share its pixels instead of copying them.
        part.SetImmutable();
        return new Layer(SKImage.FromBitmap(part), new SKPoint(painted.Left, painted.Top));
    }

    private void Put(SKCanvas canvas, Layer layer, float x, float y, float scale, bool mirror, float turn)
    {
        canvas.Save();
        canvas.Translate(x, y);
        if (turn != 0)
        {
            canvas.RotateRadians(turn);
        }

        // Scaling comes after the turn in code, so it acts on the image first: mirroring doesn't
        // reverse the turn, and both pivot on the foot.
        canvas.Scale(mirror ? -scale : scale, scale);
        canvas.DrawImage(layer.Image, layer.At.X - _anchor.X, layer.At.Y - _anchor.Y, Smooth);
        canvas.Restore();
    }

    private readonly record struct Layer(SKImage Image, SKPoint At);
}
