using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Objects;

/// <summary>A scene on its way. Done once everything in it has started.</summary>
public sealed class SceneLoad : Operation
{
    internal SceneLoad(string name, LoadMode mode) => (Name, Mode) = (name, mode);

    public string Name { get; }

    /// <summary>Held back, the load stops at 0.9.</summary>
    public bool AllowActivation { get; set; } = true;

    internal LoadMode Mode { get; }
}
