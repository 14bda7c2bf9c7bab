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
    private readonly SKBitmap _mask;

    internal Cover(Woods woods, SKRectI area)
    {
        _area = area;
        _mask = new SKBitmap(new SKImageInfo(area.Width / Shrink, area.Height / Shrink));
        using var canvas = new SKCanvas(_mask);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(1f / Shrink);
        canvas.Translate(-area.Left, -area.Top);
        woods.Stand(canvas, area);
    }

    /// <summary>In pixels at full zoom.</summary>
    public bool Hides(float x, float y)
    {
        var (column, row) = ((int)(x - _area.Left) / Shrink, (int)(y - _area.Top) / Shrink);
        return column >= 0 && row >= 0 && column < _mask.Width && row < _mask.Height && _mask.GetPixel(column, row).Alpha >= Half;
    }
}
