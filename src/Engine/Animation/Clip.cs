namespace BrindleCove.Engine.Animation;

/// <summary>How the parts of an object move over time. It never changes, so that any number of objects can play it.</summary>
public sealed class Clip
{
    internal Clip(string name, float length, bool loops) => (Name, Length, Loops) = (name, length, loops);

    public string Name { get; }
    public float Length { get; }
    public bool Loops { get; }

    public static Clip Build(string name, float length, Action<ClipBuilder> build, bool loops = false) => throw new NotImplementedException();

    /// <summary>Reads the clip of a content file.</summary>
    public static Clip Parse(string name, string json) => throw new NotImplementedException();
}
