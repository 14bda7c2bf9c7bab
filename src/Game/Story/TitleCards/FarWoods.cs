using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// The far edge of an island in its first picture: a line of woods between the land and the sky, and none where there is sea.
/// </summary>
public sealed class FarWoods : IDisposable
{
    /// <summary>Places across the view at which somebody says whether there is land.</summary>
    public const int Places = 97;

    /// <summary>Of the painted woods' own height: above lie the crowns, below the grass in which their feet are lost.</summary>
    private const float Foot = 0.86f;

    /// <summary>So many places from the sea the woods have their full height.</summary>
    private const int Rise = 7;

    private readonly Sprite? _picture;
    private readonly float[] _heights = new float[Places];
    private readonly SKPaint _paint = new();
    private SKImage? _image;
    private SKVertices? _trees;

    /// <param name="picture">All woods, from the left edge of the view to its right one.</param>
    /// <param name="land">At each place from left to right.</param>
    public FarWoods(Sprite? picture, IReadOnlyList<bool> land)
    {
        _picture = picture;
        for (var i = 0; i < Places; i++) _heights[i] = MathF.Sin(MathF.PI / 2 * StepsToSea(land, i) / Rise);
    }

    /// <summary>The canvas begins at the left end of their foot, and the view is as wide as this.</summary>
    public void Draw(SKCanvas canvas, float width)
    {
        if (_picture?.Texture.Image is not { } image) return;
        if (_image != image) Take(image);
        canvas.Scale(width / image.Width);
        canvas.DrawVertices(_trees, SKBlendMode.Modulate, _paint);
    }

    public void Dispose()
    {
        _paint.Shader?.Dispose();
        _paint.Dispose();
        _trees?.Dispose();
    }

    /// <summary>Towards the sea the trees grow smaller.</summary>
    private void Take(SKImage image)
    {
        _image = image;
        _paint.Shader?.Dispose();
        _paint.Shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        var (corners, pixels) = (new SKPoint[Places * 2], new SKPoint[Places * 2]);
        for (var i = 0; i < Places; i++)
        {
            var x = image.Width * i / (Places - 1f);
            (pixels[2 * i], pixels[(2 * i) + 1]) = (new(x, 0), new(x, image.Height));
            corners[2 * i] = new(x, -Foot * image.Height * _heights[i]);
            corners[(2 * i) + 1] = new(x, (1 - Foot) * image.Height * _heights[i]);
        }

        _trees?.Dispose();
        _trees = SKVertices.CreateCopy(SKVertexMode.TriangleStrip, corners, pixels, null);
    }

    private static int StepsToSea(IReadOnlyList<bool> land, int place)
    {
        for (var steps = 0; steps < Rise; steps++)
        {
            if (!land[Math.Max(0, place - steps)] || !land[Math.Min(Places - 1, place + steps)]) return steps;
        }

        return Rise;
    }
}
