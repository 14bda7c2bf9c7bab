using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>A sprite as pixels, ready to be placed on a page.</summary>
/// <param name="Pivot">From the upper left corner, in pixels. May lie outside.</param>
/// <param name="Border">In pixels.</param>
public sealed record BakedSprite(string Name, SKBitmap Pixels, SKPoint Pivot, Insets Border, float PixelsPerUnit) : IDisposable
{
    /// <summary>How it moves by itself.</summary>
    public string? Motion { get; init; }

    /// <summary>Other sprites of the atlas that are drawn over it.</summary>
    public IReadOnlyList<AtlasPart>? Parts { get; init; }

    /// <summary>What of it can be touched; see <see cref="Silhouette"/>.</summary>
    public float[]? Outline { get; init; }

    /// <summary>Where within that there is paint; see <see cref="PaintedSquares"/>.</summary>
    public string? Painted { get; init; }

    /// <summary>The whole view box, as the interface needs it: pieces are laid out by their size.</summary>
    /// <param name="scale">Pixels for one unit of the picture, which is one unit of the interface.</param>
    public static BakedSprite Whole(SvgPicture picture, float scale)
    {
        var slice = picture.Slice;
        return new BakedSprite(
            picture.Name,
            Draw(picture.Body(), picture.Box, scale),
            PivotOf(picture, scale),
            new Insets(slice.Left * scale, slice.Top * scale, slice.Right * scale, slice.Bottom * scale),
            scale);
    }

    /// <summary>Only what is painted, for things of the world.</summary>
    /// <param name="pivot">In units of the picture.</param>
    public static BakedSprite Trimmed(string name, SKPicture drawing, SKRect box, SKPoint pivot, float scale, float pixelsPerUnit)
    {
        using var whole = Draw(drawing, box, scale);
        var part = PaintedPart.Of(whole);
        var pixels = new SKBitmap(new SKImageInfo(part.Width, part.Height));
        using (var canvas = new SKCanvas(pixels))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawBitmap(whole, -part.Left, -part.Top, SKSamplingOptions.Default);
        }

        var pivotInPart = new SKPoint(((pivot.X - box.Left) * scale) - part.Left, ((pivot.Y - box.Top) * scale) - part.Top);
        return new BakedSprite(name, pixels, pivotInPart, default, pixelsPerUnit);
    }

    public void Dispose() => Pixels.Dispose();

    private static SKBitmap Draw(SKPicture drawing, SKRect box, float scale)
    {
        var pixels = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(box.Width * scale), (int)MathF.Ceiling(box.Height * scale)));
        using var canvas = new SKCanvas(pixels);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(scale);
        canvas.DrawPicture(drawing);
        return pixels;
    }

    private static SKPoint PivotOf(SvgPicture picture, float scale)
    {
        var pivot = picture.Anchor ?? new SKPoint(picture.Box.MidX, picture.Box.MidY);
        return new SKPoint((pivot.X - picture.Box.Left) * scale, (pivot.Y - picture.Box.Top) * scale);
    }
}
