namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>
/// Named stopwatches for the phases of a start. A sub-key times a phase inside its main key, which then measures from
/// its first start to the end of its latest phase.
/// </summary>
public static class TimerHelper
{
    private static readonly PerGame<Watches> Present = new(() => new());

    private static float Now => (float)Time.RealNow;
    private static Watches Known => Present.Value;

    /// <summary>A timer that runs already keeps its start.</summary>
    public static void StartTimer(string key, string? subKey = null)
    {
        var now = Now;
        Known.Starts.TryAdd(key, now);
        if (!string.IsNullOrEmpty(subKey)) Known.SubStarts.TryAdd(SubTimer(key, subKey), now);
    }

    public static void EndTimer(string key, string? subKey = null)
    {
        var now = Now;
        var endsMain = string.IsNullOrEmpty(subKey);
        if (Known.Starts.TryGetValue(key, out var start))
        {
            Known.Elapsed[key] = endsMain ? Known.Elapsed.GetValueOrDefault(key) + now - start : now - start;
            Known.FinishCounts[key] = Known.FinishCounts.GetValueOrDefault(key) + 1;
            if (endsMain) Known.Starts.Remove(key);
        }
        if (endsMain) return;

        var subTimer = SubTimer(key, subKey!);
        if (Known.SubStarts.Remove(subTimer, out var subStart))
            Known.SubElapsed[subTimer] = Known.SubElapsed.GetValueOrDefault(subTimer) + now - subStart;
    }

    public static void MarkTime(string key) => Known.TimeStamps[key] = Now;

    /// <summary>Seconds, or -1 for a key that never ended.</summary>
    public static float GetElapsedTime(string key) => Known.Elapsed.GetValueOrDefault(key, -1);

    /// <summary>Seconds, or 0 for a key that never ended.</summary>
    public static float GetFinishedTimerInfo(string? logKey, bool clear)
    {
        if (string.IsNullOrEmpty(logKey) || !Known.Elapsed.TryGetValue(logKey, out var seconds)) return 0;
        if (clear) Known.Elapsed.Remove(logKey);
        return seconds;
    }

    /// <summary>The times as extra fields of a log record. Without keys to include, all finished main keys are in it.</summary>
    public static Dictionary<string, object?> GetTimesAsExtra(
        IReadOnlyList<string>? includeKeys = null, IReadOnlyList<string>? includeDetails = null, bool includeMarkedTimes = false)
    {
        var extra = new Dictionary<string, object?>();
        foreach (var key in includeKeys ?? [.. Known.Elapsed.Keys])
            if (Known.Elapsed.TryGetValue(key, out var seconds)) extra.Add(key, seconds);

        foreach (var key in includeDetails ?? [])
            if (GetDetails(key) is { } details) extra.Add(key + "_Details", details);

        if (includeMarkedTimes && Known.TimeStamps.Count > 0) extra.Add("markedTimes", new Dictionary<string, float>(Known.TimeStamps));
        return extra;
    }

    /// <summary>Forgets everything, so that the next start in the same process counts from zero.</summary>
    public static void Clear() => Present.Value = new();

    private static Dictionary<string, float>? GetDetails(string key)
    {
        var prefix = key + ".";
        var details = Known.SubElapsed
            .Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
            .ToDictionary(entry => entry.Key.Replace(prefix, "", StringComparison.Ordinal), entry => entry.Value);
        if (details.Count == 0) return null;

        details.Add("_Total", details.Values.Sum());
        details.Add("_FinishCount", Known.FinishCounts.GetValueOrDefault(key));
        return details;
    }

    private static string SubTimer(string key, string subKey) => key + "." + subKey;

    /// <summary>By key; those of a phase by both keys.</summary>
    private sealed class Watches
    {
        public Dictionary<string, float> Starts { get; } = [];
        public Dictionary<string, float> Elapsed { get; } = [];
        public Dictionary<string, int> FinishCounts { get; } = [];
        public Dictionary<string, float> SubStarts { get; } = [];
        public Dictionary<string, float> SubElapsed { get; } = [];
        public Dictionary<string, float> TimeStamps { get; } = [];
    }
}
