using System.Numerics;

namespace BrindleCove.Engine.Assets;

/// <summary>Which squares of a picture hold paint. Between branches and trunks one sees what lies behind.</summary>
public sealed class PaintedSquares
{
    /// <summary>In pixels.</summary>
    private const int Side = 8;

    private readonly byte[] _bits;
    private readonly int _across;
    private readonly int _down;

    /// <param name="width">Of the picture, in pixels.</param>
    /// <param name="height">The same.</param>
    /// <param name="written">What <see cref="Write"/> made of it.</param>
    public PaintedSquares(int width, int height, string written)
        : this(width, height, Convert.FromBase64String(written)) { }

    private PaintedSquares(int width, int height, byte[]? bits)
    {
        (_across, _down) = ((width + Side - 1) / Side, (height + Side - 1) / Side);
        _bits = bits ?? new byte[((_across * _down) + 7) / 8];
    }

    /// <param name="width">Of the picture, in pixels.</param>
    /// <param name="height">The same.</param>
    /// <param name="isPainted">Whether a pixel is, row by row from the upper left corner.</param>
    public static string Write(int width, int height, ReadOnlySpan<bool> isPainted)
    {
        var squares = new PaintedSquares(width, height, (byte[]?)null);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                if (!isPainted[(y * width) + x]) continue;
                var place = squares.PlaceOf(x, y);
                squares._bits[place / 8] |= (byte)(1 << (place % 8));
            }
        }

        return Convert.ToBase64String(squares._bits);
    }

    /// <param name="pixel">From the upper left corner.</param>
    public bool Has(Vector2 pixel)
    {
        var (x, y) = ((int)MathF.Floor(pixel.X), (int)MathF.Floor(pixel.Y));
        if (x < 0 || y < 0 || x >= _across * Side || y >= _down * Side) return false;
        var place = PlaceOf(x, y);
        return (_bits[place / 8] & (1 << (place % 8))) != 0;
    }

    private int PlaceOf(int x, int y) => (y / Side * _across) + (x / Side);
}
