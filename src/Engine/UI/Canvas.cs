using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>
/// Draws the interface below it over the world. What changes every frame deserves a canvas of its own inside the
/// large one: only the canvas in which something changed is drawn anew.
/// </summary>
public class Canvas : Component
{
    /// <summary>The higher one is drawn in front.</summary>
    public int Order { get; set; }

    /// <summary>Lets an inner canvas leave the order of its parents and follow its own <see cref="Order"/>.</summary>
    public bool OverridesOrder { get; set; }

    /// <summary>The size the interface is designed for. The window is fitted by height.</summary>
    public Vector2 ReferenceSize { get; set; } = new(1920, 1080);

    /// <summary>Pixels per unit of the interface.</summary>
    public float ScaleFactor { get; private set; } = 1;
}
