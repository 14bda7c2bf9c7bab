using BrindleCove.Framework.Program.Consent;

namespace BrindleCove.Game.Analytics.Measuring;

/// <summary>
/// Keeps the tracks of one kind for as long as the game runs, from the player's consent on. Those that are alike are put
/// together when they end.
/// </summary>
public abstract class TrackingManager<TTrack> : Manager where TTrack : Track<TTrack>
{
    [Inject] private readonly ConsentManager _consentManager = null!;

    private readonly Dictionary<string, TTrack> _activeTracks = new(StringComparer.Ordinal);
    private readonly List<TTrack> _allTracks = [];
    private bool _appPausedInPreviousFrame;

    public IReadOnlyDictionary<string, TTrack> ActiveTracks => _activeTracks;

    /// <summary>Open or closed, in the order in which they began.</summary>
    public IReadOnlyList<TTrack> AllTracks => _allTracks;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_consentManager];

    public void AddExtraToTrack(string trackName, string key, string value)
    {
        if (_allTracks.Find(track => track.Name == trackName) is { } found) found.Extra[key] = value;
        else App.Log(LogKind.Error, "Can't find track named " + trackName);
    }

    protected sealed override void OnUpdate()
    {
        if (_activeTracks.Count == 0) return;
        // The clock has left the pause out of this frame, and so it says nothing.
        if (_appPausedInPreviousFrame) _appPausedInPreviousFrame = false;
        else foreach (var (_, track) in _activeTracks) Measure(track);
    }

    protected override void OnApplicationPause(bool paused)
    {
        base.OnApplicationPause(paused);
        if (!paused) return;
        _appPausedInPreviousFrame = true;
        foreach (var (_, track) in _activeTracks) track.PauseCount++;
    }

    /// <summary>False, with a line in the log, if there is one of that name.</summary>
    protected bool CanBegin(string name)
    {
        if (!_activeTracks.ContainsKey(name)) return true;
        App.Log(LogKind.Error, "Already in tracking for " + name);
        return false;
    }

    protected void Begin(TTrack track)
    {
        _activeTracks.Add(track.Name!, track);
        _allTracks.Add(track);
    }

    /// <exception cref="ArgumentException">There is no open track of that name.</exception>
    protected TTrack End(string name, Action<TTrack> conclude)
    {
        if (!_activeTracks.Remove(name, out var track)) throw new ArgumentException("Not in tracking for " + name, nameof(name));
        conclude(track);
        track.Finished = true;
        if (_allTracks.Find(other => other != track && other.IsSame(track)) is { } alike)
        {
            alike.Merge(track);
            _allTracks.Remove(track);
        }
        return track;
    }

    /// <summary>Once a frame, for each open track.</summary>
    protected abstract void Measure(TTrack track);
}
