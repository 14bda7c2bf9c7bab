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

    private const int OrderOnGround = -5;
    private const float UsualOverhang = 0.06f;
    private const float Corner = 0.2f;
    private const float PulseSeconds = 0.45f;
    private const float DimShare = 0.6f;

    private Tweener? _pulse;
    private Color? _color;
    private Vector2I _size = new(1, 1);
    private float _overhang = UsualOverhang;

    public static Template<GroundLight> Template { get; } = new(nameof(GroundLight), b => b.New<GroundLight>(nameof(GroundLight)));

    /// <summary>Lies from its place on.</summary>
    /// <param name="size">In cells.</param>
    /// <param name="color">What it means.</param>
    /// <param name="overhang">How far it reaches beyond them, in cells.</param>
    public void Shine(Vector2I size, Color color, float overhang = UsualOverhang)
    {
        (_size, _overhang) = (size, overhang);
        var reach = (MathF.Max(size.X, size.Y) + 1) * MapConstants.TileWidthInUnits;
        Area = new(-reach, -reach / 2, reach * 2, reach * 2);
        Tint = color;
        Invalidate();
        _color = color;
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
        _pulse?.Kill();
        base.OnDisable();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        using var frame = NewFrame();
        using var round = SKPathEffect.CreateCorner(Corner);
        var color = info.Tint.ToSkia();
        using var paint = new SKPaint { IsAntialias = true, PathEffect = round, Color = color.WithAlpha((byte)(color.Alpha * 0.24f)) };
        canvas.DrawPath(frame, paint);
        (paint.Style, paint.StrokeJoin) = (SKPaintStyle.Stroke, SKStrokeJoin.Round);
        foreach (var (width, alpha) in new[] { (0.32f, 0.16f), (0.23f, 0.2f), (0.14f, 0.3f), (0.07f, 1f) })
        {
            (paint.StrokeWidth, paint.Color) = (width, color.WithAlpha((byte)(color.Alpha * alpha)));
            canvas.DrawPath(frame, paint);
        }
    }

    private void Pulse(Color color)
    {
        _pulse?.Kill();
        _pulse = Tween.Value(DimShare, 1f, PulseSeconds, share => Tint = color.WithAlpha(share)).Eased(Ease.InOutSine)
            .Repeat(-1, LoopKind.Yoyo).On(this);
    }

    private SKPath NewFrame()
    {
        var (low, x, y) = (-_overhang, _size.X + _overhang, _size.Y + _overhang);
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
