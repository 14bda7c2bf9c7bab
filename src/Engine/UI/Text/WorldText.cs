using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Text;

/// <summary>A short text in the world, such as a number on a thing: one line round the object's place, drawn as written.</summary>
public sealed class WorldText : CustomRenderer
{
    /// <summary>Letters are laid out large and drawn smaller: to a font, a size in units of the world is less than a pixel.</summary>
    private const float LaidOutSize = 100;

    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    private string _text = "";
    private float _size = 0.3f;
    private Outline _outline;

    // The letters as they were drawn last, for a thing that moves is drawn in every frame.
    private SKTextBlob? _letters;
    private string _laidOut = "";
    private Vector2 _start;

    public string Text
    {
        get => _text;
        set
        {
            if (Change(ref _text, value)) Measure();
        }
    }

    /// <summary>The font size in units of the world, whatever the scale of the object.</summary>
    public float Size
    {
        get => _size;
        set
        {
            if (Change(ref _size, value)) Measure();
        }
    }

    public Outline Outline { get => _outline; set => Change(ref _outline, value); }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        if (_text.Length == 0) return;
        if (_laidOut != _text) LayOut();
        if (_letters == null) return;
        var scale = _size / LaidOutSize;
        canvas.Scale(scale, scale);
        if (Outline.Width > 0)
        {
            (_paint.Style, _paint.StrokeWidth, _paint.Color) =
                (SKPaintStyle.Stroke, Outline.Width * LaidOutSize, Outline.Color.ToSkia(info.Tint.A));
            canvas.DrawText(_letters, _start.X, _start.Y, _paint);
            if (Outline.Drop > 0) canvas.DrawText(_letters, _start.X, _start.Y + (Outline.Drop * LaidOutSize), _paint);
        }

        (_paint.Style, _paint.Color) = (SKPaintStyle.Fill, info.Tint.ToSkia());
        canvas.DrawText(_letters, _start.X, _start.Y, _paint);
    }

    protected override void OnDestroy()
    {
        _letters?.Dispose();
        _paint.Dispose();
    }

    private static SKFont MakeFont() => new(Font.Get(Fonts.Black).Typeface.Skia, LaidOutSize) { Subpixel = true };

    private void LayOut()
    {
        using var font = MakeFont();
        _letters?.Dispose();
        (_letters, _laidOut) = (SKTextBlob.Create(_text, font), _text);
        _start = new(font.MeasureText(_text) / -2, font.Metrics.CapHeight / 2);
    }

    private void Measure()
    {
        using var font = MakeFont();
        var half = new Vector2((font.MeasureText(_text) / LaidOutSize / 2) + 0.2f, 0.8f) * _size;
        Area = new Rect(-half.X, -half.Y, half.X * 2, half.Y * 2);
    }
}
