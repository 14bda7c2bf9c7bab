using System.Collections;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Objects;

/// <summary>
/// A part of a scene object. Every callback belongs to one step of the frame; an error in one is logged and stops no other.
/// </summary>
public abstract class Component : EngineObject
{
    public SceneObject Object => throw new NotImplementedException();
    public Transform Transform => Object.Transform;

    /// <summary>Off: no updates. Routines, tweens and subscriptions go on; only an inactive object ends routines.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Cancelled when the component is destroyed.</summary>
    public CancellationToken Lifetime => throw new NotImplementedException();

    /// <summary>Once, with all injected fields filled, also on an inactive object.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Each time it becomes active.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Once, before the first update and before anything is drawn; never inside the call that made it.</summary>
    protected virtual void OnStart() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnLateUpdate() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }
    protected virtual void OnApplicationPause(bool paused) { }
    protected virtual void OnApplicationFocus(bool focus) { }
    protected virtual void OnApplicationQuit() { }

    /// <summary>The rectangle of the object has another size.</summary>
    protected virtual void OnSizeChanged() { }

    /// <summary>
    /// The object or one above it moved, turned or changed its size. Called inside that change, once until
    /// <see cref="Transform.WorldMatrix"/> is read again; whoever draws or measures only takes a note here.
    /// </summary>
    internal virtual void OnMoved() { }

    /// <summary>Runs to the first wait inside the call. Deactivating or destroying the object ends it silently.</summary>
    public Routine StartRoutine(IEnumerator body) => throw new NotImplementedException();
    public void StopAllRoutines() => throw new NotImplementedException();
}
