namespace BrindleCove.Framework.Ui.Loading;

/// <summary>
/// The weighted progress of several steps. A step is reported by its key, read from a function, or a tracker of its own.
/// </summary>
public sealed class ProgressTracker(string trackerName)
{
    private readonly Dictionary<string, (float Progress, float Weight)> _loadingProgress = [];
    private readonly Dictionary<Func<float>, float> _progressGetters = [];
    private readonly Dictionary<ProgressTracker, float> _subTrackers = [];
    private SignalBus? _signalBus;

    public string TrackerName { get; } = trackerName;

    /// <summary>From now on this tracker is fired as a signal whenever a step that is reported by its key has changed.</summary>
    public void BroadcastToSignalBus(SignalBus signalBus) => _signalBus = signalBus;

    public void AddProgress(string key, float weight) => _loadingProgress.Add(key, (0, weight));
    public void AddProgress(Func<float> getter, float weight) => _progressGetters.Add(getter, weight);
    public void AddProgress(ProgressTracker subTracker, float weight) => _subTrackers.Add(subTracker, weight);

    /// <param name="key">A step that was added.</param>
    /// <param name="progress">From 0 to 1.</param>
    public void UpdateProgress(string key, float progress)
    {
        if (!_loadingProgress.TryGetValue(key, out var step))
            throw new ArgumentException($"No step \"{key}\" in the progress of \"{TrackerName}\"", nameof(key));
        if (IsNearly(progress, step.Progress)) return;
        _loadingProgress[key] = step with { Progress = progress };
        _signalBus?.Fire(this);
    }

    /// <summary>The weighted mean of all steps, 0 without any.</summary>
    public float GetProgress()
    {
        var (sum, total) = (0f, 0f);
        void Add(float progress, float weight) => (sum, total) = (sum + (progress * weight), total + weight);

        foreach (var (progress, weight) in _loadingProgress.Values) Add(progress, weight);
        foreach (var (tracker, weight) in _subTrackers) Add(tracker.GetProgress(), weight);
        foreach (var (getter, weight) in _progressGetters) Add(getter(), weight);
        return IsNearly(total, 0) ? 0 : sum / total;
    }

    private static bool IsNearly(float a, float b) =>
        Math.Abs(a - b) < Math.Max(0.000001f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);
}
