using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>
/// What lies behind the painted trees and scenery. They are part of the ground, so whatever the game draws there
/// seems to stand or lie on top of them.
/// </summary>
public sealed class Cover
{
    private const int Shrink = 8;
    private const byte Half = 128;

    private readonly SKRectI _area;
    private readonly bool[,] _hides;

    internal Cover(Woods woods, SKRectI area)
    {
        _area = area;
        _hides = new bool[area.Width / Shrink, area.Height / Shrink];
        using var trees = new SKBitmap(new SKImageInfo(_hides.GetLength(0), _hides.GetLength(1)));
        using (var canvas = new SKCanvas(trees))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(1f / Shrink);
            canvas.Translate(-area.Left, -area.Top);
            woods.Stand(canvas, area);
        }

        var alpha = new Coverage(trees);
        for (int y = 0; y < alpha.Height; y++)
        {
            for (int x = 0; x < alpha.Width; x++)
            {
                _hides[x, y] = alpha[x, y] >= Half;
            }
        }
    }

    /// <summary>In pixels at full zoom.</summary>
    public bool Hides(float x, float y)
    {
        var (column, row) = ((int)(x - _area.Left) / Shrink, (int)(y - _area.Top) / Shrink);
        return column >= 0 && row >= 0 && column < _hides.GetLength(0) && row < _hides.GetLength(1) && _hides[column, row];
    }
}
