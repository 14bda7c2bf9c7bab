using System.Numerics;
using BrindleCove.Engine.Graphics.Painting;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// A far distance behind an island that is seen from above. It covers the ground beyond a line across the view, and nothing stands
/// there; what stands nearer rises before it.
/// </summary>
public abstract class Horizon
{
    /// <summary>Where that line is, as a share of the view's height from above. At 0 or less there is no distance.</summary>
    public float Line { get; set; }

    /// <summary>
    /// Of the view's height: nothing stands so near before the line, nor beyond it. There the ground dissolves into the distance, and things
    /// would float.
    /// </summary>
    public float Haze { get; init; }

    /// <summary>Things and their shadows begin with this layer. All below is ground.</summary>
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
