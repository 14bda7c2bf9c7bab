namespace BrindleCove.Game.Analytics.Measuring;

/// <summary>How long something took in real time; of several alike, on average.</summary>
public sealed class DurationInfo : Track<DurationInfo>
{
    public string? BeginContext;

    /// <summary>None while it lasts.</summary>
    public string? EndContext;
    public float Duration;

    /// <summary>The real time that <see cref="Duration"/> has reached.</summary>
    internal double MeasuredUntil;

    public override bool IsSame(DurationInfo other) =>
        (Name, BeginContext, EndContext) == (other.Name, other.BeginContext, other.EndContext);

    public override void Merge(DurationInfo other)
    {
        Duration = ((Duration * SampleCount) + other.Duration) / (SampleCount + 1);
        base.Merge(other);
    }
}

/// <summary>Measures how long something lasts, such as a scene.</summary>
public sealed class DurationAnalyticsManager : TrackingManager<DurationInfo>
{
    /// <param name="name">What lasts.</param>
    /// <param name="beginContext">What was before it.</param>
    public void StartTracking(string name, string beginContext)
    {
        if (CanBegin(name)) Begin(new() { Name = name, BeginContext = beginContext, MeasuredUntil = Time.RealNow });
    }

    /// <param name="name">What has lasted.</param>
    /// <param name="endContext">What comes after it.</param>
    /// <exception cref="ArgumentException">There is no open track of that name.</exception>
    public DurationInfo StopTracking(string name, string endContext) => End(name, track =>
    {
        Measure(track);
        track.EndContext = endContext;
    });

    public override void Dispose()
    {
        base.Dispose();
        foreach (var name in ActiveTracks.Keys.ToList()) StopTracking(name, Scenes.Active.Name);
    }

    protected override void OnApplicationPause(bool paused)
    {
        base.OnApplicationPause(paused);
        if (paused) return;
        foreach (var (_, track) in ActiveTracks) track.MeasuredUntil = Time.RealNow;
    }

    /// <summary>By the real clock: the length of a frame is cut off just where the game stalls.</summary>
    protected override void Measure(DurationInfo track)
    {
        var now = Time.RealNow;
        track.Duration += (float)(now - track.MeasuredUntil);
        track.MeasuredUntil = now;
    }
}
