using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input;

/// <summary>Finds out what lies under each touch and tells it.</summary>
public sealed class PointerSystem : EngineSystem
{
    private readonly List<ITouchHook> _hooks = [];

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Input];
    public override int Order => 10;

    internal SceneObject? Selected { get; private set; }

    internal void Select(SceneObject? target) => Selected = target;
    internal bool IsOverUi(int touchId) => false;
    internal SceneObject? TopUiAt(Vector2 pixels) => null;
    internal void AllUiAt(Vector2 pixels, List<SceneObject> into) { }
    internal void AddHook(ITouchHook hook) => _hooks.Add(hook);
    internal void RemoveHook(ITouchHook hook) => _hooks.Remove(hook);
}
