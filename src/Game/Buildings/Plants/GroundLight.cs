/*
 * Draws a pulsing frame of light round a rectangle of cells, as a filled path with several strokes
 * over it. ShowChosen makes the light when it is first needed, keeps it in the caller's field and
 * switches it on or off; Shine gives it shape and colour. The colour is remembered, so that a
 * light that was switched off pulses again once it is enabled. The pulse changes only the alpha of
 * Tint, from which Draw takes the strength of the fill and of each line.
 */
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>A soft frame of light round cells. It falls on the ground and on what lies flat there.</summary>
public sealed class GroundLight : CustomRenderer
{
    /// <summary>Something is chosen.</summary>
    public static readonly Color Chosen = Color.FromHex("#fff6c8");

    /// <summary>Something may be put there.</summary>
    public static readonly Color Allowed = Color.FromHex("#b9f25a");
    public static readonly Color Forbidden = Color.FromHex("#ff6f5e");

    /// <summary>Among the shadows.</summary>
    public const int OrderOnGround = -5;

    private const float UsualOverhang = 0.06f;
    private const float Corner = 0.2f;
    private const float PulseSeconds = 0.45f;
    private const float DimShare = 0.6f;

    /// <summary>
    /// Drawn in this order, from wide and faint to narrow and full, so that the sharp line ends on
    /// top and the glow fades outwards.
    /// </summary>
    private static readonly (float Width, float Alpha)[] Lines = [(0.32f, 0.16f), (0.23f, 0.2f), (0.14f, 0.3f), (0.07f, 1f)];

    private readonly SKPaint _paint = new()
    {
        IsAntialias = true,
        PathEffect = SKPathEffect.CreateCorner(Corner),
        StrokeJoin = SKStrokeJoin.Round,
    };

    private SKPath _frame = new();
    private Tweener? _glowTween;
    private Color? _color;

    public static Template<GroundLight> Template { get; } = new(nameof(GroundLight), b => b.New<GroundLight>(nameof(GroundLight)));

    /// <summary>Light falls round something chosen, or goes out.</summary>
    /// <param name="light">None: it was never chosen.</param>
    /// <param name="place">Its lowest corner.</param>
    /// <param name="size">In cells.</param>
    /// <param name="isChosen">Else it goes out.</param>
    public static void ShowChosen(ref GroundLight? light, Transform place, Vector2I size, bool isChosen)
    {
        // Made only on the first choice; a light that was never chosen stays null, and putting it
        // out does nothing.
        if (isChosen) light ??= Template.Create(place);
        light?.Object.SetActive(isChosen);
        if (isChosen) light!.Shine(size, Chosen);
    }

    /// <summary>Lies from its place on.</summary>
    /// <param name="size">In cells.</param>
    /// <param name="color">What it means.</param>
    /// <param name="overhang">How far it reaches beyond them, in cells.</param>
    public void Shine(Vector2I size, Color color, float overhang = UsualOverhang)
    {
        _frame.Dispose();
        _frame = NewFrame(size, overhang);
        // Reach grows with the longer side plus one cell: 2 by 3 cells give 4 tile widths to the
        // left and right.
        var reach = (MathF.Max(size.X, size.Y) + 1) * MapConstants.TileWidthInUnits;
        Area = new(-reach, -reach / 2, reach * 2, reach * 2);
        Tint = color;
        Invalidate();
        _color = color;
        // A light that is inactive gets no tween here; OnEnable starts it from the colour kept
        // above.
        if (Object.ActiveInHierarchy) Pulse(color);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Order) = (MapLayers.Shadow, OrderOnGround);
        if (_color is { } color) Pulse(color);
    }

    protected override void OnDisable()
    {
        // The pulse repeats without end, so it has to be stopped here.
        _glowTween?.Kill();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        _frame.Dispose();
        _paint.Dispose();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        var color = info.Tint.ToSkia();
        (_paint.Style, _paint.Color) = (SKPaintStyle.Fill, color.WithAlpha((byte)(color.Alpha * 0.24f)));
        canvas.DrawPath(_frame, _paint);
        _paint.Style = SKPaintStyle.Stroke;
        foreach (var (width, alpha) in Lines)
        {
            (_paint.StrokeWidth, _paint.Color) = (width, color.WithAlpha((byte)(color.Alpha * alpha)));
            canvas.DrawPath(_frame, _paint);
        }
    }

    private void Pulse(Color color)
    {
        // Only one tween may write Tint, or an old colour would go on flickering against the new
        // one.
        _glowTween?.Kill();
        _glowTween = Tween.Value(DimShare, 1f, PulseSeconds, share => Tint = color.WithAlpha(share)).Eased(Ease.InOutSine)
            .Repeat(-1, LoopKind.Yoyo).On(this);
    }

    private static SKPath NewFrame(Vector2I size, float overhang)
    {
        // For 2 by 3 cells and an overhang of 0.06 the corners run from -0.06 to 2.06 and 3.06.
        var (low, x, y) = (-overhang, size.X + overhang, size.Y + overhang);
        using var builder = new SKPathBuilder();
        builder.MoveTo(At(low, low));
        builder.LineTo(At(x, low));
        builder.LineTo(At(x, y));
        builder.LineTo(At(low, y));
        builder.Close();
        return builder.Detach();

        static SKPoint At(float x, float y)
        {
            var place = MapConstants.OnScreen(x, y);
            return new(place.X, -place.Y);
        }
    }
}
