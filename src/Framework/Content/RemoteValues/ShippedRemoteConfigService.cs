/*
 * Serves remote values from a dictionary that SetDefaults fills. Fetch and Activate leave those
 * values alone; a fetch only records success and its time. All three report back through Answer.
 */
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>Knows the values that ship with the game; its server has nothing newer.</summary>
public sealed class ShippedRemoteConfigService() : OutsideService("Remote values"), IRemoteConfigService
{
    private IReadOnlyDictionary<string, object?> _values = new Dictionary<string, object?>();

    public FetchStatus LastFetchStatus { get; private set; } = FetchStatus.Pending;
    public DateTime LastFetchTime { get; private set; }
    public FetchFailureReason LastFetchFailureReason => FetchFailureReason.Invalid;
    public DateTime ThrottledEndTime => default;
    public IEnumerable<string> Keys => _values.Keys;

    public void SetDefaults(IReadOnlyDictionary<string, object?> defaults, Action done)
    {
        // Replaces the earlier defaults as a whole; nothing is merged.
        _values = defaults.ToDictionary(); // tools change theirs
        Answer(done);
    }

    public void Fetch(TimeSpan cacheExpiration, Action done)
    {
        Note($"fetched, {_values.Count} values");
        (LastFetchStatus, LastFetchTime) = (FetchStatus.Success, Time.UtcNow);
        // Comes last, so that the callback finds the new status and time.
        Answer(done);
    }

    public void Activate(Action done) => Answer(done);

    /// <summary>
    /// An unknown key gives null, as does a key whose default is null.
    /// </summary>
    public object? GetValue(string key) => _values.GetValueOrDefault(key);
}
