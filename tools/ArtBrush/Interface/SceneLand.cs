/*
 * Turns a few outline points into a smooth closed coast, and rows of x, y and half width into a
 * band for the way, both as SVG path text or as Skia paths. The constructor samples the coast once
 * and finds which side is outside; nothing changes after that, so Coast and Way can be asked again
 * with other widths. Way expects HasWay to be true, which WayPath checks itself.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The outline of land in a first picture, and the way that leads into it.</summary>
public sealed class SceneLand
{
    private const int Steps = 14;

    private readonly Point[] _coast;
    private readonly double _side;
    private readonly double _horizon;
    private readonly double[][] _way;

    public SceneLand(string outline, string way, double horizon)
    {
        _horizon = horizon;
        var line = IslandScene.Points(outline);
        _coast = [.. Enumerable.Range(0, line.Length * Steps).Select(i => Between(line, i / Steps, i % Steps / (double)Steps))];
        var area = _coast.Zip([.. _coast[1..], _coast[0]]).Sum(pair => (pair.First.X * pair.Second.Y) - (pair.Second.X * pair.First.Y));
        // The sign of the area tells which way round the outline runs, so a positive width moves
        // the coast outwards for either order.
        _side = area > 0 ? 1 : -1;
        _way = IslandScene.Read(way);
    }

    /// <summary>The line of the coast, moved outwards by a distance that grows towards the viewer.</summary>
    public string Coast(double wide, double wobble = 0) => Picture.Soft([.. _coast.Select((at, i) =>
    {
        var along = (_coast[(i + 1) % _coast.Length] - _coast[(i + _coast.Length - 1) % _coast.Length]).Unit;
        // With the horizon at 420, a point at 660 moves by half the width, and one from 900 on by
        // all of it.
        var near = Math.Clamp((at.Y - _horizon) / 480, .05, 1);
        var outwards = along.Left * _side * (wide * near * (1 + (wobble * Math.Sin(i * .83) * Math.Cos(i * .31))));
        return at + new Point(outwards.X, outwards.Y * .8);
    })]);

    public bool HasWay => _way.Length > 1;

    /// <summary>The way, wider by this at its near end.</summary>
    public string Way(double grow)
    {
        var steps = Enumerable.Range(0, _way.Length);
        return Picture.Soft([.. steps.Select(i => Side(i, 1)), .. steps.Reverse().Select(i => Side(i, -1))], .95);

        Point Side(int i, int side)
        {
            var along = (At(Math.Min(i + 1, _way.Length - 1)) - At(Math.Max(i - 1, 0))).Unit;
            // The growth is a share and not a length: 90 doubles the half width at each step.
            var wide = _way[i][2] * (1 + (grow / 90));
            return At(i) + new Point(along.Y * wide * side, -along.X * wide * side * .5);
        }
    }

    public SKPath CoastPath(double wide) => SKPath.ParseSvgPathData(Coast(wide));
    public SKPath WayPath(double grow) => HasWay ? SKPath.ParseSvgPathData(Way(grow)) : new SKPath();

    private Point At(int i) => new(_way[i][0], _way[i][1]);

    private static Point Between(Point[] line, int i, double t)
    {
        var n = line.Length;
        // Indices wrap, so the curve closes; t = 0 gives b and t = 1 gives c, and thus it runs
        // through the given points.
        var (a, b, c, d) = (line[(i + n - 1) % n], line[i], line[(i + 1) % n], line[(i + 2) % n]);
        return ((b * 2) + ((c - a) * t) + (((a * 2) - (b * 5) + (c * 4) - d) * (t * t)) + (((b * 3) - a - (c * 3) + d) * (t * t * t))) * .5;
    }
}
