using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>A finished picture that stands in a larger one.</summary>
public sealed class Prop(SvgPicture picture)
{
    private readonly SKPicture _body = picture.Body();
    private readonly SKPicture? _shadow = picture.HasShadow ? picture.Shadow() : null;
    private (float Y, float Wide)? _stand;

    public float Width => picture.Box.Width;
    public float Height => picture.Box.Height;
    public float AnchorX => (picture.Anchor?.X ?? picture.Box.MidX) - picture.Box.Left;
    public float AnchorY => (picture.Anchor?.Y ?? picture.Box.Bottom) - picture.Box.Top;

    /// <summary>How far down the thing itself reaches: a building ends before its cells do.</summary>
    public float Bottom => (_stand ??= FindStand()).Y;

    /// <summary>So much of it touches the ground.</summary>
    public float Sole => (_stand ??= FindStand()).Wide;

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
            int[] sole = [.. Row(Math.Max(0, y - thick))];
            return (y * step, (sole.DefaultIfEmpty(0).Max() - sole.DefaultIfEmpty(0).Min()) * step);
        }

        return (Height, 0);

        IEnumerable<int> Row(int y) => Enumerable.Range(0, small.Width).Where(x => small.GetPixel(x, y).Alpha > 200);
    }

    private void Put(SKCanvas canvas, SKPicture drawing, float x, float y, float scale, bool mirror, SKPaint? paint)
    {
        canvas.Save();
        canvas.Translate(x, y);
        if (mirror)
        {
            canvas.Translate(Width * scale, 0);
        }

        canvas.Scale(mirror ? -scale : scale, scale);
        canvas.DrawPicture(drawing, paint);
        canvas.Restore();
    }
}
