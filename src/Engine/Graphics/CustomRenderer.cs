using System.Numerics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// Draws with its own hand. It costs more than a sprite, so it is for single things. Of its object only the place counts, not the size or
/// the turn.
/// </summary>
public abstract class CustomRenderer : Renderer
{
    /// <summary>An <see cref="Area"/> for what is seen wherever the view goes.</summary>
    protected static readonly Rect Everywhere = new(-500, -500, 1000, 1000);

    private Rect _area = new(-1, -1, 2, 2);

    /// <summary>What is drawn lies in here, in units round the object's place, y upwards. Outside the view nothing is called.</summary>
    public Rect Area { get => _area; set => Change(ref _area, value); }

    public override Bounds Bounds
    {
        get
        {
            var reach = new Vector3(_area.Center.Length() + (_area.Size.Length() / 2));
            return new(Transform.Position - reach, Transform.Position + reach);
        }
    }

    internal override bool DrawsItself => true;

    internal override PlaneBox PlaceOn(ViewPlane plane, ref PaintedQuad quad)
    {
        var place = plane.Place(Transform.Position);
        return new(place + _area.Position, place + _area.Position + _area.Size);
    }

    /// <summary>An error in it takes nothing else from the screen.</summary>
    internal override void Draw(Brush brush)
    {
        brush.Batch.Flush();
        var place = brush.Plane.Place(Transform.Position);
        var count = brush.Canvas.Save();
        brush.Canvas.Translate(place.X, place.Y);
        brush.Canvas.Scale(1, -1);
        try
        {
            Draw(brush.Canvas, new DrawInfo(Tint));
        }
        catch (Exception error)
        {
            App.Log(error, $"drawing {this}");
        }

        brush.Canvas.RestoreToCount(count);
    }

    /// <summary>The canvas counts in units of the world from the object's place; x to the right, y downwards.</summary>
    protected abstract void Draw(SKCanvas canvas, in DrawInfo info);
}
