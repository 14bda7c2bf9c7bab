using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>Something drawn in the rectangle of its object.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;
    public Material? Material { get; set; }
    public bool TakesTouches { get; set; } = true;

    /// <summary>Makes the rectangle as large as what it shows.</summary>
    public virtual void UseNativeSize() { }
}
