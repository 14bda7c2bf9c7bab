namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>
/// Named stopwatches for the phases of a start. A sub-key times a phase inside its main key, which then measures from
/// its first start to the end of its latest phase.
/// </summary>
public static class TimerHelper
{
    private static readonly Dictionary<string, float> StartTimerDict = [];
    private static readonly Dictionary<string, float> ElapsedTimeDict = [];
    private static readonly Dictionary<string, int> FinishCountDict = [];
    private static readonly Dictionary<string, float> SubStartTimerDict = [];
    private static readonly Dictionary<string, float> SubElapsedTimeDict = [];
    private static readonly Dictionary<string, float> TimeStampDict = [];

    static TimerHelper() => ProcessState.Reset += Clear;

    private static float Now => (float)Time.RealNow;

    /// <summary>A timer that runs already keeps its start.</summary>
    public static void StartTimer(string key, string? subKey = null)
    {
        var now = Now;
        StartTimerDict.TryAdd(key, now);
        if (!string.IsNullOrEmpty(subKey)) SubStartTimerDict.TryAdd(SubTimer(key, subKey), now);
    }

    public static void EndTimer(string key, string? subKey = null)
    {
        var now = Now;
        var endsMain = string.IsNullOrEmpty(subKey);
        if (StartTimerDict.TryGetValue(key, out var start))
        {
            ElapsedTimeDict[key] = endsMain ? ElapsedTimeDict.GetValueOrDefault(key) + now - start : now - start;
            FinishCountDict[key] = FinishCountDict.GetValueOrDefault(key) + 1;
            if (endsMain) StartTimerDict.Remove(key);
        }
        if (endsMain) return;

        var subTimer = SubTimer(key, subKey!);
        if (SubStartTimerDict.Remove(subTimer, out var subStart))
            SubElapsedTimeDict[subTimer] = SubElapsedTimeDict.GetValueOrDefault(subTimer) + now - subStart;
    }

    public static void MarkTime(string key) => TimeStampDict[key] = Now;

    /// <summary>Seconds, or -1 for a key that never ended.</summary>
    public static float GetElapsedTime(string key) => ElapsedTimeDict.GetValueOrDefault(key, -1);

    /// <summary>Seconds, or 0 for a key that never ended.</summary>
    public static float GetFinishedTimerInfo(string? logKey, bool clear)
    {
        if (string.IsNullOrEmpty(logKey) || !ElapsedTimeDict.TryGetValue(logKey, out var seconds)) return 0;
        if (clear) ElapsedTimeDict.Remove(logKey);
        return seconds;
    }

    /// <summary>The times as extra fields of a log record. Without keys to include, all finished main keys are in it.</summary>
    public static Dictionary<string, object?> GetTimesAsExtra(
        IReadOnlyList<string>? includeKeys = null, IReadOnlyList<string>? includeDetails = null, bool includeMarkedTimes = false)
    {
        var extra = new Dictionary<string, object?>();
        foreach (var key in includeKeys ?? [.. ElapsedTimeDict.Keys])
            if (ElapsedTimeDict.TryGetValue(key, out var seconds)) extra.Add(key, seconds);

        foreach (var key in includeDetails ?? [])
            if (GetDetails(key) is { } details) extra.Add(key + "_Details", details);

        if (includeMarkedTimes && TimeStampDict.Count > 0) extra.Add("markedTimes", new Dictionary<string, float>(TimeStampDict));
        return extra;
    }

    /// <summary>Forgets everything, so that the next start in the same process counts from zero.</summary>
    public static void Clear()
    {
        StartTimerDict.Clear();
        ElapsedTimeDict.Clear();
        FinishCountDict.Clear();
        SubStartTimerDict.Clear();
        SubElapsedTimeDict.Clear();
        TimeStampDict.Clear();
    }

    private static Dictionary<string, float>? GetDetails(string key)
    {
        var prefix = key + ".";
        var details = SubElapsedTimeDict
            .Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
            .ToDictionary(entry => entry.Key.Replace(prefix, "", StringComparison.Ordinal), entry => entry.Value);
        if (details.Count == 0) return null;

        details.Add("_Total", details.Values.Sum());
        details.Add("_FinishCount", FinishCountDict.GetValueOrDefault(key));
        return details;
    }

    private static string SubTimer(string key, string subKey) => key + "." + subKey;
}
