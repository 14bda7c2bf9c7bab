using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>A finished picture that stands in a larger one.</summary>
public sealed class Prop(SvgPicture picture)
{
    private readonly SKPicture _body = picture.Body();
    private readonly SKPicture? _shadow = picture.HasShadow ? picture.Shadow() : null;
    private float? _bottom;

    public float Width => picture.Box.Width;
    public float Height => picture.Box.Height;
    public float AnchorX => (picture.Anchor?.X ?? picture.Box.MidX) - picture.Box.Left;
    public float AnchorY => (picture.Anchor?.Y ?? picture.Box.Bottom) - picture.Box.Top;

    /// <summary>How far down the thing itself reaches: a building ends before its cells do.</summary>
    public float Bottom => _bottom ??= FindBottom();

    public void Draw(SKCanvas canvas, float x, float y, float scale, bool mirror, SKPaint? paint = null) =>
        Put(canvas, _body, x, y, scale, mirror, paint);

    public void DrawShadow(SKCanvas canvas, float x, float y, float scale, bool mirror)
    {
        if (_shadow != null)
        {
            Put(canvas, _shadow, x, y, scale, mirror, null);
        }
    }

    private float FindBottom()
    {
        const int step = 4;
        using var small = new SKBitmap(((int)Width / step) + 1, ((int)Height / step) + 1);
        using var canvas = new SKCanvas(small);
        canvas.Clear();
        Draw(canvas, 0, 0, 1f / step, false);
        for (var y = small.Height - 1; y > 0; y--)
        {
            for (var x = 0; x < small.Width; x++)
            {
                if (small.GetPixel(x, y).Alpha > 200) return y * step;
            }
        }

        return Height;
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
