namespace BrindleCove.Engine.Graphics;

/// <summary>Which objects a camera shows, by the names of their layers.</summary>
public sealed class LayerMask
{
    private readonly string[]? _names;

    private LayerMask(string[]? names) => _names = names;

    public static LayerMask Everything { get; } = new(null);

    public static LayerMask Only(params string[] layers) => new([.. layers]);

    internal bool ShowsAll => _names == null;

    internal bool Shows(Renderer renderer) => _names == null || Array.IndexOf(_names, renderer.Object.Layer) >= 0;
}
