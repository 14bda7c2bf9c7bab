namespace BrindleCove.Engine.Objects;

/// <summary>Something that lives in a scene and can be destroyed: a scene object or one of its components.</summary>
public abstract class EngineObject
{
    private protected EngineObject() { }

    /// <summary>
    /// Marks it. Until the destroy step of this frame it lives on, and the running handler can still use it.
    /// A second call does nothing.
    /// </summary>
    public void Destroy(float afterSeconds = 0) => throw new NotImplementedException();

    /// <summary>Ends it inside this call.</summary>
    public void DestroyNow() => throw new NotImplementedException();
}
