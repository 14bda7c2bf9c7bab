namespace BrindleCove.Engine.Animation.Clips;

/// <summary>
/// What a clip can move; the joints of a figure have no alpha. Values count from what the part is without the clip: places and turns are
/// added to that, sizes and alpha multiply it. So one clip serves many objects.
/// </summary>
public enum Property
{
    X,
    Y,

    /// <summary>Degrees, counter-clockwise on the screen.</summary>
    Rotation,
    ScaleX,
    ScaleY,

    /// <summary>Of the part's own <see cref="UI.CanvasGroup"/> or picture. Without either, nothing fades.</summary>
    Alpha,

    /// <summary>Both sizes at once.</summary>
    Scale,
}
