using SkiaSharp;

namespace BrindleCove.Painting;

/// <summary>
/// How much is painted on each pixel of a bitmap with four bytes for each. The bitmap itself asks its native half for its size every
/// time, which takes longer than all that a loop does with a pixel.
/// </summary>
public readonly ref struct Coverage(SKBitmap bitmap)
{
    private readonly ReadOnlySpan<byte> _bytes = bitmap.GetPixelSpan();
    private readonly int _row = bitmap.RowBytes;

    public int Width { get; } = bitmap.Width;
    public int Height { get; } = bitmap.Height;

    /// <summary>The alpha is the last of the four, in whichever order the colours are.</summary>
    public byte this[int x, int y] => _bytes[(y * _row) + (x * 4) + 3];
}
