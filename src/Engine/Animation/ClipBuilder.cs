namespace BrindleCove.Engine.Animation;

/// <summary>Writes a clip down. Paths lead from the playing object to the part that moves; "" is the object itself.</summary>
public sealed class ClipBuilder
{
    internal ClipBuilder() { }

    public ClipBuilder Animate(string path, Property property, params Keyframe[] keys) => throw new NotImplementedException();

    /// <summary>The part is active from the first moment up to the second one, and hidden for the rest of the clip.</summary>
    public ClipBuilder Show(string path, float from, float to) => throw new NotImplementedException();

    /// <summary>Shows one picture after the other.</summary>
    public ClipBuilder Flip(string path, params (float Time, string Sprite)[] pictures) => throw new NotImplementedException();

    /// <summary>Calls the method of that name on a component of the playing object.</summary>
    public ClipBuilder Event(float time, string method, string? argument = null) => throw new NotImplementedException();
}
