using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Analytics.Measuring;

/// <summary>Something that is measured from its beginning to its end. The names are stored until the next start.</summary>
public abstract class Track
{
    public string? Name;

    /// <summary>So many tracks of the same kind went into it.</summary>
    public int SampleCount = 1;

    /// <summary>So often the window was minimised or the computer slept meanwhile.</summary>
    public int PauseCount;
    public bool Finished;

    /// <summary>What else shall be reported with it.</summary>
    public Dictionary<string, object?> Extra = [];

    /// <summary>As it is stored.</summary>
    public override string ToString() => JsonSupport.Serialize(this);
}

/// <summary>One that can take in others of its own kind.</summary>
public abstract class Track<TTrack> : Track where TTrack : Track<TTrack>
{
    public abstract bool IsSame(TTrack other);

    /// <summary>Takes over what the other one has measured.</summary>
    public virtual void Merge(TTrack other)
    {
        SampleCount++;
        PauseCount += other.PauseCount;
    }
}
