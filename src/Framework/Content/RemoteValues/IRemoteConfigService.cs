namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>How the last fetch went.</summary>
public enum FetchStatus
{
    Success,
    Failure,
    Pending,
}

public enum FetchFailureReason
{
    Invalid,
    Throttled,
    Error,
}

/// <summary>The service behind the remote values. Callbacks come on the game's thread, in a later frame.</summary>
public interface IRemoteConfigService
{
    FetchStatus LastFetchStatus { get; }
    FetchFailureReason LastFetchFailureReason { get; }

    /// <summary>In UTC: until then a server that was asked too often answers nothing.</summary>
    DateTime ThrottledEndTime { get; }

    /// <summary>In UTC; the earliest of all times before the first one.</summary>
    DateTime LastFetchTime { get; }

    /// <summary>Everything with a value, fetched or default.</summary>
    IEnumerable<string> Keys { get; }

    void SetDefaults(IReadOnlyDictionary<string, object?> defaults, Action done);

    /// <summary>Asks the server, unless the last answer is younger than the given age.</summary>
    void Fetch(TimeSpan cacheExpiration, Action done);

    /// <summary>Lets the fetched values count.</summary>
    void Activate(Action done);

    /// <summary>A bool, a whole number, a number or a text; none without a value.</summary>
    object? GetValue(string key);
}
