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
        Known.StartTimerDict.TryAdd(key, now);
        if (!string.IsNullOrEmpty(subKey)) Known.SubStartTimerDict.TryAdd(SubTimer(key, subKey), now);
    }

    public static void EndTimer(string key, string? subKey = null)
    {
        var now = Now;
        var endsMain = string.IsNullOrEmpty(subKey);
        if (Known.StartTimerDict.TryGetValue(key, out var start))
        {
            Known.ElapsedTimeDict[key] = endsMain ? Known.ElapsedTimeDict.GetValueOrDefault(key) + now - start : now - start;
            Known.FinishCountDict[key] = Known.FinishCountDict.GetValueOrDefault(key) + 1;
            if (endsMain) Known.StartTimerDict.Remove(key);
        }
        if (endsMain) return;

        var subTimer = SubTimer(key, subKey!);
        if (Known.SubStartTimerDict.Remove(subTimer, out var subStart))
            Known.SubElapsedTimeDict[subTimer] = Known.SubElapsedTimeDict.GetValueOrDefault(subTimer) + now - subStart;
    }

    public static void MarkTime(string key) => Known.TimeStampDict[key] = Now;

    /// <summary>Seconds, or -1 for a key that never ended.</summary>
    public static float GetElapsedTime(string key) => Known.ElapsedTimeDict.GetValueOrDefault(key, -1);

    /// <summary>Seconds, or 0 for a key that never ended.</summary>
    public static float GetFinishedTimerInfo(string? logKey, bool clear)
    {
        if (string.IsNullOrEmpty(logKey) || !Known.ElapsedTimeDict.TryGetValue(logKey, out var seconds)) return 0;
        if (clear) Known.ElapsedTimeDict.Remove(logKey);
        return seconds;
    }

    /// <summary>The times as extra fields of a log record. Without keys to include, all finished main keys are in it.</summary>
    public static Dictionary<string, object?> GetTimesAsExtra(
        IReadOnlyList<string>? includeKeys = null, IReadOnlyList<string>? includeDetails = null, bool includeMarkedTimes = false)
    {
        var extra = new Dictionary<string, object?>();
        foreach (var key in includeKeys ?? [.. Known.ElapsedTimeDict.Keys])
            if (Known.ElapsedTimeDict.TryGetValue(key, out var seconds)) extra.Add(key, seconds);

        foreach (var key in includeDetails ?? [])
            if (GetDetails(key) is { } details) extra.Add(key + "_Details", details);

        if (includeMarkedTimes && Known.TimeStampDict.Count > 0)
            extra.Add("markedTimes", new Dictionary<string, float>(Known.TimeStampDict));
        return extra;
    }

    /// <summary>Forgets everything, so that the next start in the same process counts from zero.</summary>
    public static void Clear() => Present.Value = new();

    private static Dictionary<string, float>? GetDetails(string key)
    {
        var prefix = key + ".";
        var details = Known.SubElapsedTimeDict
            .Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
            .ToDictionary(entry => entry.Key.Replace(prefix, "", StringComparison.Ordinal), entry => entry.Value);
        if (details.Count == 0) return null;

        details.Add("_Total", details.Values.Sum());
        details.Add("_FinishCount", Known.FinishCountDict.GetValueOrDefault(key));
        return details;
    }

    private static string SubTimer(string key, string subKey) => key + "." + subKey;

    /// <summary>By key; those of a phase by both keys.</summary>
    private sealed class Watches
    {
        public Dictionary<string, float> StartTimerDict { get; } = [];
        public Dictionary<string, float> ElapsedTimeDict { get; } = [];
        public Dictionary<string, int> FinishCountDict { get; } = [];
        public Dictionary<string, float> SubStartTimerDict { get; } = [];
        public Dictionary<string, float> SubElapsedTimeDict { get; } = [];
        public Dictionary<string, float> TimeStampDict { get; } = [];
    }
}
