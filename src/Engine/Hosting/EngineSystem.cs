namespace BrindleCove.Engine.Hosting;

/// <summary>
/// A part of the engine with work in certain steps of the frame. There is one of each class per loop, made when it
/// is first asked for: <c>GameLoop.Current.Get&lt;TweenRunner&gt;()</c>.
/// </summary>
public abstract class EngineSystem
{
    public GameLoop Loop { get; internal set; } = null!; // set by the loop before OnCreate

    /// <summary>The steps in which <see cref="Run"/> is called.</summary>
    public virtual IReadOnlyList<FrameStep> Steps => [];

    /// <summary>Where several systems share a step, the lower number runs first.</summary>
    public virtual int Order => 0;

    public virtual void OnCreate() { }
    public virtual void Run(FrameStep step) { }

    /// <summary>The game starts again in this process, or ends. What belonged to the old run is let go here.</summary>
    public virtual void OnRunEnd() { }

    /// <summary>The loop ends. Unmanaged things are let go here. Whoever writes asks first for <see cref="GameLoop.IsKilled"/>.</summary>
    public virtual void OnShutdown() { }
}
