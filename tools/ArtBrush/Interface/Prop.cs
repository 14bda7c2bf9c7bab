using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>A finished picture that stands in a larger one.</summary>
public sealed class Prop(SvgPicture picture)
{
    private readonly SKPicture _body = picture.Body();
    private readonly SKPicture? _shadow = picture.HasShadow ? picture.Shadow() : null;

    public float Width => picture.Box.Width;
    public float Height => picture.Box.Height;
    public float AnchorX => (picture.Anchor?.X ?? picture.Box.MidX) - picture.Box.Left;
    public float AnchorY => (picture.Anchor?.Y ?? picture.Box.Bottom) - picture.Box.Top;

    public void Draw(SKCanvas canvas, float x, float y, float scale, bool mirror, SKPaint? paint = null) =>
        Put(canvas, _body, x, y, scale, mirror, paint);

    public void DrawShadow(SKCanvas canvas, float x, float y, float scale, bool mirror)
    {
        if (_shadow != null)
        {
            Put(canvas, _shadow, x, y, scale, mirror, null);
        }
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
