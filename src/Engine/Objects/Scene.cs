using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }
    public IReadOnlyList<SceneObject> Roots => throw new NotImplementedException();

    /// <summary>The services of this scene, none if it has no context of its own.</summary>
    public Container? Container => throw new NotImplementedException();
}
