namespace BrindleCove.Engine.Animation.Clips;

/// <summary>Writes a clip down. Paths lead from the playing object to the part that moves; "" is the object itself.</summary>
public sealed class ClipBuilder
{
    private readonly List<PartMotion> _parts = [];
    private readonly List<ClipEvent> _events = [];

    internal ClipBuilder() { }

    public ClipBuilder Animate(string path, Property property, params Keyframe[] keys) => Animate(path, property, new Curve(keys));

    public ClipBuilder Animate(string path, Property property, Curve curve)
    {
        var curves = Part(path).Curves;
        if (property != Property.Scale)
        {
            curves.Add((property, curve));
            return this;
        }

        curves.Add((Property.ScaleX, curve));
        curves.Add((Property.ScaleY, curve));
        return this;
    }

    /// <summary>The part is active from the first moment up to the second one, and hidden for the rest of the clip.</summary>
    public ClipBuilder Show(string path, float from, float to)
    {
        Part(path).Shown = (from, to);
        return this;
    }

    /// <summary>Shows one picture after the other. On a figure these are looks of a slot.</summary>
    public ClipBuilder Flip(string path, params (float Time, string Sprite)[] pictures)
    {
        Part(path).Pictures = [.. pictures.OrderBy(picture => picture.Time)];
        return this;
    }

    /// <summary>Calls the method of that name on the components of the playing object.</summary>
    public ClipBuilder Event(float time, string method, string? argument = null)
    {
        _events.Add(new(time, method, argument));
        return this;
    }

    internal Clip Finish(string name, float length, bool loops) =>
        new(name, length, loops, _parts, [.. _events.OrderBy(clipEvent => clipEvent.Time)]);

    private PartMotion Part(string path)
    {
        if (_parts.Find(part => part.Path == path) is { } known) return known;
        var part = new PartMotion(path);
        _parts.Add(part);
        return part;
    }
}
