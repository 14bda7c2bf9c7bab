using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

/// <summary>
/// Builds a scene. It has a context of its own if one of its objects carries a <see cref="SceneInstaller"/> or if
/// something was bound while it was built.
/// </summary>
public sealed class SceneBuilder : Builder
{
    internal SceneBuilder() { }

    public Scene Scene => throw new NotImplementedException();

    /// <summary>For objects that bind themselves. Nothing can be resolved yet.</summary>
    public Container Container => throw new NotImplementedException();
}
