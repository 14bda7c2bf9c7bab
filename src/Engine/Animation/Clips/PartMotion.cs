namespace BrindleCove.Engine.Animation.Clips;

/// <summary>What a clip does with one part.</summary>
internal sealed class PartMotion(string path)
{
    /// <summary>From the playing object; "" is the object itself.</summary>
    public string Path { get; } = path;
    public List<(Property Property, Curve Curve)> Curves { get; } = [];

    /// <summary>When the part is to be seen; if there is none, as without the clip.</summary>
    public (float From, float To)? Shown { get; set; }

    /// <summary>Which picture follows from which moment on.</summary>
    public IReadOnlyList<(float Time, string Sprite)> Pictures { get; set; } = [];
}
