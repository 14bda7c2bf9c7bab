namespace BrindleCove.Engine.Objects;

/// <summary>Distances from the four sides of a rectangle.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float all) : this(all, all, all, all) { }
    public float Horizontal => Left + Right;
    public float Vertical => Top + Bottom;

    /// <summary>Both distances along one axis: 0 from left to right, 1 from top to bottom.</summary>
    public float On(int axis) => axis == 0 ? Horizontal : Vertical;

    /// <summary>The one on the left or at the top.</summary>
    public float Before(int axis) => axis == 0 ? Left : Top;

    /// <summary>The one on the right or at the bottom.</summary>
    public float After(int axis) => axis == 0 ? Right : Bottom;
}
