namespace BrindleCove.Engine.Animation.Clips;

/// <summary>How the parts of an object move over time. It never changes, so that any number of objects can play it.</summary>
public sealed class Clip
{
    internal Clip(string name, float length, bool loops, IReadOnlyList<PartMotion> parts, IReadOnlyList<ClipEvent> events) =>
        (Name, Length, Loops, Parts, Events) = (name, length, loops, parts, events);

    /// <summary>Stands in for one that is missing: it moves nothing and is over at once.</summary>
    internal static Clip None { get; } = Build("", 0, static _ => { });

    public string Name { get; }
    public float Length { get; }
    public bool Loops { get; }
    internal IReadOnlyList<PartMotion> Parts { get; }

    /// <summary>In order of time.</summary>
    internal IReadOnlyList<ClipEvent> Events { get; }

    public static Clip Build(string name, float length, Action<ClipBuilder> build, bool loops = false)
    {
        var builder = new ClipBuilder();
        build(builder);
        return builder.Finish(name, length, loops);
    }

    /// <summary>Reads the clip of a content file.</summary>
    public static Clip Parse(string name, string json) => ClipFile.Read(name, json);

    public override string ToString() => Name;
}

/// <summary>The call of a method at a moment of a clip.</summary>
internal readonly record struct ClipEvent(float Time, string Method, string? Argument);
