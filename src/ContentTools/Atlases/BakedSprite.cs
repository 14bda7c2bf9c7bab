using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>A sprite as pixels, ready to be placed on a page.</summary>
/// <param name="Pivot">From the upper left corner, in pixels.</param>
/// <param name="Border">In pixels.</param>
public sealed record BakedSprite(string Name, SKBitmap Pixels, SKPoint Pivot, Insets Border, float PixelsPerUnit) : IDisposable
{
    /// <summary>The whole view box, as the interface needs it: pieces are laid out by their size.</summary>
    public static BakedSprite Whole(SvgPicture picture, float scale) =>
        Bake(picture.Name, picture, picture.Body(), scale, scale);

    private static BakedSprite Bake(string name, SvgPicture picture, SKPicture drawing, float scale, float pixelsPerUnit)
    {
        var pixels = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(picture.Box.Width * scale), (int)MathF.Ceiling(picture.Box.Height * scale)));
        using (var canvas = new SKCanvas(pixels))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(scale);
            canvas.DrawPicture(drawing);
        }

        var pivot = picture.Anchor ?? new SKPoint(picture.Box.MidX, picture.Box.MidY);
        var slice = picture.Slice;
        return new BakedSprite(
            name,
            pixels,
            new SKPoint((pivot.X - picture.Box.Left) * scale, (pivot.Y - picture.Box.Top) * scale),
            new Insets(slice.Left * scale, slice.Top * scale, slice.Right * scale, slice.Bottom * scale),
            pixelsPerUnit);
    }

    public void Dispose() => Pixels.Dispose();
}
