using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Input;

/// <summary>Turns the window's events into the touches, buttons and keys of a frame.</summary>
public sealed class InputSystem : EngineSystem
{
    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Input];

    internal List<Touch> Touches { get; } = [];
    internal Vector2 MousePosition { get; private set; }
    internal Switches Buttons { get; } = new();
    internal Switches Keys { get; } = new();
}
