using SkiaSharp;

namespace BrindleCove.Painting;

public static class PaintedPart
{
    /// <summary>The pixels that hold anything, with one clear pixel around. An empty picture gives one clear pixel.</summary>
    /// <param name="faintest">Pixels with less alpha than this count as clear.</param>
    public static SKRectI Of(SKBitmap bitmap, byte faintest = 1)
    {
        var alpha = new Coverage(bitmap);
        int left = alpha.Width, top = alpha.Height, right = 0, bottom = 0;
        for (var y = 0; y < alpha.Height; y++)
        {
            for (var x = 0; x < alpha.Width; x++)
            {
                if (alpha[x, y] < faintest)
                {
                    continue;
                }

                left = Math.Min(left, x);
                right = Math.Max(right, x);
                top = Math.Min(top, y);
                bottom = y;
            }
        }

        return right < left
            ? SKRectI.Create(0, 0, 1, 1)
            : new SKRectI(Math.Max(0, left - 1), Math.Max(0, top - 1), Math.Min(alpha.Width, right + 2),
                Math.Min(alpha.Height, bottom + 2));
    }
}
