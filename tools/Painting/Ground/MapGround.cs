using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>The whole ground of one map, ready to be painted piece by piece. The same plan always gives the same picture.</summary>
public sealed class MapGround
{
    private readonly GroundPainter _colours;
    private readonly GroundDetails _details;
    private readonly Woods _woods;
    public SKRectI Area { get; }

    /// <summary>'art' gives the pictures that the plan names as scenery.</summary>
    public MapGround(GroundPlan plan, SKRectI area, Func<string, Stamp> art)
    {
        Area = area;
        var terrain = new Terrain(plan, area);
        _colours = new(terrain);
        _details = new(terrain);
        _woods = new(terrain, art);
    }

    public SKBitmap Paint(SKRectI r)
    {
        var b = _colours.Paint(r);
        using var c = new SKCanvas(b);
        _details.Draw(c, r);
        _woods.Draw(c, r);
        return b;
    }
}
