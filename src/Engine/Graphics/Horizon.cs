using System.Numerics;
using BrindleCove.Engine.Graphics.Painting;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// A far distance behind an island that is seen from above. It covers the ground and all that stands beyond a line across the view;
/// what stands nearer rises before it.
/// </summary>
public abstract class Horizon
{
    /// <summary>Where that line is, as a share of the view's height from above. At 0 or less there is no distance.</summary>
    public float Line { get; set; }

    /// <summary>Things stand upright from this layer on. All below lies on the ground.</summary>
    public required string FirstStanding { get; init; }

    /// <summary>The canvas counts in units of the world from the upper left corner of the view, y downwards.</summary>
    protected abstract void Draw(SKCanvas canvas, Vector2 view);

    internal void Draw(Brush brush)
    {
        brush.Batch.Flush();
        var (low, high) = (brush.View.Min, brush.View.Max);
        brush.Canvas.Save();
        brush.Canvas.Translate(low.X, high.Y);
        brush.Canvas.Scale(1, -1);
        Draw(brush.Canvas, high - low);
        brush.Canvas.Restore();
    }
}
