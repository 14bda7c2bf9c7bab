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
}
