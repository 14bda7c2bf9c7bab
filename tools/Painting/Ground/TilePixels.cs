using System.Numerics;
using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>The pixels of one tile within a larger picture of the ground.</summary>
internal readonly ref struct TilePixels(SKBitmap map, int left, int top)
{
    private readonly Span<byte> _bytes = map.GetPixelSpan();
    private readonly int _row = map.RowBytes;

    public void Set(int x, int y, Vector3 c)
    {
        c = Vector3.Clamp(c, Vector3.Zero, Blend.White);
        var to = _bytes.Slice((top + y) * _row + (left + x) * 4, 4);
        to[0] = (byte)c.X;
        to[1] = (byte)c.Y;
        to[2] = (byte)c.Z;
        to[3] = 255;
    }
}
