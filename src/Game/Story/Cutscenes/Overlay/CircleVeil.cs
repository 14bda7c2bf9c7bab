using SkiaSharp;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>Covers everything but a round hole with a soft rim.</summary>
public sealed class CircleVeil : Graphic
{
    private static readonly Color Night = Color.FromHex("#15204a");

    private float _size = 1;
    private Vector2 _position = new(0.5f);

    /// <summary>1 leaves everything open, 0 only the soft rim, and minus <see cref="Margin"/> nothing.</summary>
    public float Size
    {
        get => _size;
        set
        {
            _size = value;
            Invalidate();
        }
    }

    /// <summary>The middle of the hole as a share of the screen, from its lower left corner.</summary>
    public Vector2 Position
    {
        get => _position;
        set
        {
            _position = value;
            Invalidate();
        }
    }

    /// <summary>The width of the rim, in the measure of <see cref="Size"/>.</summary>
    public float Margin { get; } = 0.12f;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        var middle = new SKPoint(area.Left + (area.Width * Position.X), area.Bottom - (area.Height * Position.Y));
        var farthest = new Vector2(
            Math.Max(middle.X - area.Left, area.Right - middle.X), Math.Max(middle.Y - area.Top, area.Bottom - middle.Y)).Length();
        var (inner, outer) = (Math.Max(0, Size * farthest), (Size + Margin) * farthest);
        var dark = Night.WithAlpha(Color.A * info.Alpha).ToSkia();
        using var paint = new SKPaint { Color = dark, IsAntialias = true };
        if (outer > 1)
        {
            paint.Shader = SKShader.CreateRadialGradient(middle, outer, [dark.WithAlpha(0), dark.WithAlpha(0), dark], [0, inner / outer, 1],
                SKShaderTileMode.Clamp);
        }

        canvas.DrawRect(area, paint);
        paint.Shader?.Dispose();
    }
}
