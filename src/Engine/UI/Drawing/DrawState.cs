using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>A step into the tree that everything below it is drawn with: a place, a mask, a common fading.</summary>
internal readonly struct DrawState
{
    private readonly SKMatrix _matrix;
    private readonly SKRect _clip;
    private readonly float _radius;
    private readonly Kind _kind;

    private DrawState(Kind kind, SKMatrix matrix, SKRect clip, float radius, float alpha) =>
        (_kind, _matrix, _clip, _radius, Alpha) = (kind, matrix, clip, radius, alpha);

    private enum Kind
    {
        Place,
        Mask,
        Fade,
    }

    public float Alpha { get; }
    public bool IsFade => _kind == Kind.Fade;

    public static DrawState Place(SKMatrix matrix) => new(Kind.Place, matrix, default, 0, 1);
    public static DrawState Mask(SKRect clip, float radius) => new(Kind.Mask, default, clip, radius, 1);
    public static DrawState Fade(float alpha) => new(Kind.Fade, default, default, 0, alpha);

    public void Apply(SKCanvas canvas)
    {
        switch (_kind)
        {
            case Kind.Place:
                canvas.Save();
                canvas.Concat(_matrix);
                break;
            case Kind.Mask when _radius > 0:
                canvas.Save();
                using (var round = new SKRoundRect(_clip, _radius)) canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
                break;
            case Kind.Mask:
                canvas.Save();
                canvas.ClipRect(_clip, SKClipOperation.Intersect, true);
                break;
            default:
                using (var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(Alpha * 255)) }) canvas.SaveLayer(paint);
                break;
        }
    }
}
