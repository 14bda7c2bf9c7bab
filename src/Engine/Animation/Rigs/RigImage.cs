using System.Numerics;
using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI;
using BrindleCove.Engine.UI.Drawing;
using SkiaSharp;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>A figure in a screen. It stands on the middle of the lower edge of its rectangle, as large as it fits.</summary>
public sealed class RigImage : Graphic, IFigureHost
{
    private Figure? _figure;
    private ClipTrack? _track0;
    private Rect _size;
    private float _heading;

    /// <inheritdoc cref="Rig.Heading"/>
    public float Heading
    {
        get => _heading;
        set
        {
            _heading = value;
            _figure?.Turn(value);
        }
    }

    public ClipTrack Track0 => _track0 ??= new(this, this);
    Figure? IFigureHost.Figure => _figure;
    Vector2? IFigureHost.Reach => null;
    float IFigureHost.Step => float.PositiveInfinity;

    /// <summary>Becomes the same figure as one of the world, and plays what its track plays. Once, as <see cref="Rig.Become"/>.</summary>
    /// <remarks>It has the pictures of the shape, not those of <see cref="Rig.SetPart"/>.</remarks>
    public void BecomeLike(Rig rig)
    {
        if (((IFigureHost)rig).Figure is not { } figure) return;
        _figure = new(figure.Shape, figure.Pictures, figure.Clips.Values, Invalidate);
        Heading = rig.Heading;
        _size = Measure(_figure);
        Invalidate();
        Color = rig.Tint;
        if (rig.Track0.Current is { } clip) Track0.Play(clip.Name, rig.Track0.Loops);
        Track0.Speed = rig.Track0.Speed;
    }

    Pose IFigureHost.CreatePose() => _figure?.CreatePose(Transform) ?? Pose.Of(Transform, null);

    protected internal override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        if (_figure is not { } figure || _size.Width <= 0 || _size.Height <= 0) return;
        var scale = Math.Min(info.Area.Width / _size.Width, info.Area.Height / _size.Height);
        var tint = Color.WithAlpha(Color.A * info.Alpha);
        canvas.Save();
        canvas.Translate(info.Area.MidX, info.Area.Bottom);
        canvas.Scale(scale);
        canvas.Translate(-_size.Center.X, _size.Y);
        foreach (var slot in figure.Slots)
        {
            if (figure.SpriteIn(slot) is not { } sprite) continue;
            canvas.Save();
            canvas.Concat(figure.PlaceOf(slot.Joint).ToDrawing());
            new SpritePainter(canvas, sprite, tint, info with { PixelsPerUnit = info.PixelsPerUnit * scale })
                .DrawSimple(sprite.Area.ToDrawing());
            canvas.Restore();
        }

        canvas.Restore();
    }

    /// <summary>What it covers while it stands still.</summary>
    private static Rect Measure(Figure figure)
    {
        var (low, high) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var slot in figure.Slots)
        {
            if (figure.SpriteIn(slot) is not { } sprite) continue;
            var (area, place) = (sprite.Area, figure.PlaceOf(slot.Joint));
            foreach (var corner in (Vector2[])[area.Position, area.Position + area.Size])
            {
                var point = Vector2.Transform(corner, place);
                (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
            }
        }

        return Rect.Between(low, high);
    }
}
