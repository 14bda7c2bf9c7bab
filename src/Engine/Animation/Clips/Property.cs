namespace BrindleCove.Engine.Animation.Clips;

/// <summary>
/// What a clip can move; the joints of a figure have neither Z nor alpha. Values count from what the part is without the clip: places and
/// turns are added to that, sizes and alpha multiply it. So one clip serves many objects.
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
