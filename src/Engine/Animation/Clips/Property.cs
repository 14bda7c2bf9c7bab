namespace BrindleCove.Engine.Animation.Clips;

/// <summary>
/// What a clip can move. Values count from the way the part was built: places and turns are added to it, sizes and alpha
/// multiply it. So one clip serves many objects.
/// </summary>
public enum Property
{
    X,
    Y,
    Z,

    /// <summary>Degrees, counter-clockwise on the screen.</summary>
    Rotation,
    ScaleX,
    ScaleY,
    Alpha,

    /// <summary>Both sizes at once.</summary>
    Scale,
}
