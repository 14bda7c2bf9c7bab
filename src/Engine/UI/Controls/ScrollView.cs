using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>Shows a part of a larger content, which the player drags.</summary>
public class ScrollView : Component
{
    public RectTransform Content { get; set; } = null!; // set by whoever builds the view
    public RectTransform Viewport { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>0 to 1 from left to right and from bottom to top.</summary>
    public Vector2 NormalizedPosition { get; set; } = Vector2.One;

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }

    public bool CanDrag { get; set; } = true;

    /// <summary>The share of the speed that is left after a second.</summary>
    public float Deceleration { get; set; } = 0.135f;

    public CallList<Vector2> Changed { get; } = new();

    public void Stop() => Velocity = default;

    /// <summary>Scrolls just far enough to show the child whole.</summary>
    public void BringIntoView(RectTransform child) { }
}
