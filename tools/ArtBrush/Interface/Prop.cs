/*
 * Records a finished picture's body and, where it has one, its shadow, and replays them on a
 * canvas at a given place, scale and side. Where the thing meets the ground is read from its
 * pixels: FindStand and FindFoot draw the body small into a bitmap, through the same Draw that
 * callers use, and look at the alpha. Each of the two runs when its result is first asked for, and
 * the result is then kept.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>A finished picture that stands in a larger one.</summary>
public sealed class Prop(SvgPicture picture)
{
    private readonly SKPicture _body = picture.Body();
    private readonly SKPicture? _shadow = picture.HasShadow ? picture.Shadow() : null;
    private (float Y, float Wide)? _stand;
    private Point[]? _foot;

    public float Width => picture.Box.Width;
    public float Height => picture.Box.Height;
    public float AnchorX => picture.Foot.X - picture.Box.Left;
    public float AnchorY => picture.Foot.Y - picture.Box.Top;

    /// <summary>How far down the thing itself reaches: a building ends before its cells do.</summary>
    public float Bottom => (_stand ??= FindStand()).Y;

    /// <summary>So much of it touches the ground.</summary>
    public float Sole => (_stand ??= FindStand()).Wide;

    /// <summary>
    /// Where it meets the ground, from left to right. That is a slanting line under a building, and no longer than a trunk under a tree.
    /// </summary>
    public IReadOnlyList<Point> Foot => _foot ??= FindFoot();

    public void Draw(SKCanvas canvas, float x, float y, float scale, bool mirror, SKPaint? paint = null) =>
        Put(canvas, _body, x, y, scale, mirror, paint);

    public void DrawShadow(SKCanvas canvas, float x, float y, float scale, bool mirror)
    {
        if (_shadow != null)
        {
            Put(canvas, _shadow, x, y, scale, mirror, null);
        }
    }

    private (float Y, float Wide) FindStand()
    {
        const int step = 4;
        const int thick = 3;
        using var small = new SKBitmap(((int)Width / step) + 1, ((int)Height / step) + 1);
        using var canvas = new SKCanvas(small);
        canvas.Clear();
        Draw(canvas, 0, 0, 1f / step, false);
        for (var y = small.Height - 1; y > 0; y--)
        {
            if (!Row(y).Any()) continue;
            // The lowest row of a slanting base is just its corner, so the width is taken three
            // rows higher. If row 50 is the lowest, Y is 200 and the width comes from row 47, with
            // gaps counted in.
            int[] sole = [.. Row(Math.Max(0, y - thick))];
            return (y * step, (sole.DefaultIfEmpty(0).Max() - sole.DefaultIfEmpty(0).Min()) * step);
        }

        return (Height, 0);

        IEnumerable<int> Row(int y) => Enumerable.Range(0, small.Width).Where(x => small.GetPixel(x, y).Alpha > 200);
    }

    private Point[] FindFoot()
    {
        const int step = 2;
        const int leap = 30; // up to leaves, or to something that hangs there
        const double steepest = .66;
        using var small = new SKBitmap(((int)Width / step) + 1, ((int)Height / step) + 1);
        using var canvas = new SKCanvas(small);
        canvas.Clear();
        Draw(canvas, 0, 0, 1f / step, false);
        int[] low = [.. Enumerable.Range(0, small.Width).Select(Lowest)];
        int[] deepest = [.. Enumerable.Range(0, low.Length).Where(x => low[x] >= low.Max() - 1)];
        var middle = deepest[deepest.Length / 2];
        var (from, to) = (middle, middle);
        while (from > 0 && GoesOn(from, from - 1)) from--;
        while (to < low.Length - 1 && GoesOn(to, to + 1)) to++;
        return [.. Enumerable.Range(from, to - from + 1).Select(x => new Point(x * step, low[x] * step))];

        // A column with no dense pixel gives 0, the top row, and so counts as lying very high.
        int Lowest(int x) => Enumerable.Range(0, small.Height).LastOrDefault(y => small.GetPixel(x, y).Alpha > 200);

        // A neighbour may be less than 15 rows higher, and no higher than a line that climbs .66
        // rows a column from the middle, with 15 rows to spare: 81 rows at 100 columns.
        bool GoesOn(int x, int next) => (low[x] - low[next]) * step < leap
            && low[next] >= low[middle] - (Math.Abs(next - middle) * steepest) - (leap / step);
    }

    private void Put(SKCanvas canvas, SKPicture drawing, float x, float y, float scale, bool mirror, SKPaint? paint)
    {
        canvas.Save();
        canvas.Translate(x, y);
        if (mirror)
        {
            // The negative scale draws leftwards, so the origin first moves to the right edge and
            // x stays the left one. A width of 200 at scale .5 moves it by 100.
            canvas.Translate(Width * scale, 0);
        }

        canvas.Scale(mirror ? -scale : scale, scale);
        canvas.DrawPicture(drawing, paint);
        canvas.Restore();
    }
}
