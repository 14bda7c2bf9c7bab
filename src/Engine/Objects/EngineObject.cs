namespace BrindleCove.Engine.Objects;

/// <summary>Something that lives in a scene and can be destroyed: a scene object or one of its components.</summary>
public abstract class EngineObject
{
    private protected EngineObject(World world) => World = world;

    internal World World { get; }

    /// <summary>Will leave in the next destroy step.</summary>
    internal bool IsMarked { get; private set; }
    internal bool IsGone { get; private protected set; }

    /// <summary>It says its last words, or is gone.</summary>
    internal bool IsEnding { get => field || IsGone; private protected set; }

    /// <summary>
    /// Marks it. Until the destroy step of this frame it lives on, and the running handler can still use it. Once it is marked, another
    /// call does nothing. With a delay, in game time, it is marked only then; of several calls the earliest counts.
    /// </summary>
    public void Destroy(float afterSeconds = 0)
    {
        if (IsGone || IsMarked) return;
        if (afterSeconds > 0)
        {
            World.Graveyard.AddLater(this, afterSeconds);
            return;
        }

        IsMarked = true;
        World.Graveyard.Add(this);
    }

    /// <summary>Ends it inside this call.</summary>
    public void DestroyNow()
    {
        if (IsEnding) return;
        IsMarked = true;
        Leave();
    }

    private protected abstract void Leave();
}
