/*
 * Holds one step between a canvas and what is drawn below it, as a value that can't change once
 * made. The three factories fill in what their kind needs and leave the rest neutral. Apply puts
 * the step on a drawing canvas, while Show and Leaves only reckon with areas. In a row of steps
 * the outermost comes first: Apply runs from the front, Show from the back.
 */
using System.Numerics;
using BrindleCove.Engine.Graphics;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>A step into the tree that everything below it is drawn with: a place, a mask, a common fading.</summary>
internal readonly struct DrawState
{
    private readonly SKRect _clip;
    private readonly float _radius;
    private readonly Kind _kind;

    private DrawState(Kind kind, Matrix3x2 matrix, SKRect clip, float radius, float alpha) =>
        (_kind, Matrix, _clip, _radius, Alpha) = (kind, matrix, clip, radius, alpha);

    private enum Kind
    {
        Place,
        Mask,
        Fade,
    }

    /// <summary>
    /// Identity for masks and fades, so a row of steps can be multiplied without asking for their
    /// kind.
    /// </summary>
    public Matrix3x2 Matrix { get; }
    public float Alpha { get; }
    public bool IsPlace => _kind == Kind.Place;
    public bool IsFade => _kind == Kind.Fade;

    public static DrawState Place(Matrix3x2 matrix) => new(Kind.Place, matrix, default, 0, 1);
    public static DrawState Mask(SKRect clip, float radius) => new(Kind.Mask, Matrix3x2.Identity, clip, radius, 1);
    public static DrawState Fade(float alpha) => new(Kind.Fade, Matrix3x2.Identity, default, 0, alpha);

    /// <summary>What is seen of an area below this step, in the space above it.</summary>
    public SKRect Show(SKRect area) => _kind switch
    {
        Kind.Place => Matrix.ToDrawing().MapRect(area),
        Kind.Mask => SKRect.Intersect(area, _clip),
        _ => area,
    };

    /// <summary>Nothing of an area on the screen is changed.</summary>
    public bool Leaves(SKRect area, SKMatrix place) =>
        _kind == Kind.Mask && _radius <= 0 && place is { SkewX: 0, SkewY: 0 } && place.MapRect(_clip).Contains(area);

    /// <summary>
    /// Each kind opens exactly one level on the canvas, which the caller has to restore after
    /// drawing what lies below.
    /// </summary>
    public void Apply(SKCanvas canvas)
    {
        switch (_kind)
        {
            case Kind.Place:
                canvas.Save();
                canvas.Concat(Matrix.ToDrawing());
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
                // The layer is blended as a whole when it is restored, so at 0.5 overlapping
                // things below don't shine through each other.
                using (var paint = new SKPaint { Color = Color.White.ToSkia(Alpha) })
                    canvas.SaveLayer(paint);
                break;
        }
    }
}
