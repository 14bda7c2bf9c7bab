using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>Draws with its own hand. It costs more than a sprite, so it is for single things.</summary>
public abstract class CustomRenderer : Renderer
{
    /// <summary>What is drawn lies in here, in units round the object's place, y upwards. Outside the view nothing is called.</summary>
    public Rect Area { get; set; } = new(-1, -1, 2, 2);

    public override Bounds Bounds => throw new NotImplementedException();

    /// <summary>The canvas counts in units of the world from the object's place; x to the right, y downwards.</summary>
    protected abstract void Draw(SKCanvas canvas, in DrawInfo info);
}
