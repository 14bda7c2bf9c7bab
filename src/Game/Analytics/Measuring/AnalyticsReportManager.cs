using System.Collections;
using BrindleCove.Framework.Backend;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Analytics.Measuring;

/// <summary>The kinds of measurements in the log.</summary>
public enum ReportType
{
    Performance = 0,
    Duration = 1,
}

/// <summary>What one run of the game has measured, kept for the next one.</summary>
public sealed class AnalyticsReport
{
    public int Version = 1;

    /// <summary>When it was written, in seconds; 0 in those of earlier versions.</summary>
    public long Time;
    public List<PerformanceInfo> Performance = [];
    public List<DurationInfo> Duration = [];
}

/// <summary>
/// Measures the island from the end of the loading screen on, and of the loading screen what comes after the save was opened, until the
/// scene of the island is there. How long the whole start takes is told by <see cref="Start.Preloading.LoadingReport"/>. What a run has
/// found is logged by the next one, so a crash loses only what was being measured.
/// </summary>
public sealed class AnalyticsReportManager : Manager
{
    private const string SavedRecordKey = "AnalyticsReportManagerSavedReport";
    internal const string PerformanceLogSendPercentage = "PerformanceLogSendPercentage";

    [Inject] private readonly PerformanceAnalyticsManager _performanceAnalyticsManager = null!;
    [Inject] private readonly DurationAnalyticsManager _durationAnalyticsManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>The scene that is being followed.</summary>
    private string? _trackingSceneName;
    private Routine? _islandTracking;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_performanceAnalyticsManager, _durationAnalyticsManager, _dataManager, _userManager];

    /// <param name="key">Under which it is reported.</param>
    /// <param name="value">What else there is to know.</param>
    /// <param name="trackName">None: with every duration.</param>
    public void AddExtraToDuration(string key, Dictionary<string, object?> value, string? trackName = null)
    {
        foreach (var track in _durationAnalyticsManager.AllTracks)
            if (string.IsNullOrEmpty(trackName) || track.Name == trackName) track.Extra[key] = value;
    }

    public override void SaveData(bool isImmediate)
    {
        _performanceAnalyticsManager.UpdateCalculatedValuesOfTracks();
        var report =
            new AnalyticsReport
            {
                Time = Timestamp.GetServerTimeInSeconds(),
                Performance = [.. _performanceAnalyticsManager.AllTracks],
                Duration = [.. _durationAnalyticsManager.AllTracks]
            };
        Preferences.Set(SavedRecordKey, JsonSupport.Serialize(report));
        Preferences.Flush();
    }

    /// <summary>Logs what the last run has left, once.</summary>
    public override void LoadData()
    {
        if (!Preferences.Has(SavedRecordKey)) return;
        var text = Preferences.GetText(SavedRecordKey);
        try
        {
            var report = text.Length == 0 ? null : JsonSupport.LoadFromString<AnalyticsReport>(text);
            if (ShouldReportLogs()) ReportLogs(report ?? throw new InvalidDataException("There is no report"));
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot read saved analytics report. Check Details!", LogPriority.NORMAL, nameof(AnalyticsReportManager), nameof(LoadData),
                new Dictionary<string, object?> { ["rawJson"] = text }.AppendExceptionExtra(e));
        }
        Preferences.Delete(SavedRecordKey);
        Preferences.Flush();
    }

    public override void Dispose()
    {
        base.Dispose();
        Scenes.ActiveChanged -= ActiveSceneChanged;
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        Scenes.ActiveChanged += ActiveSceneChanged;
        StartTracking("");
        yield break;
    }

    private void ActiveSceneChanged(Scene from, Scene to)
    {
        StopTracking();
        SaveData(true);
        StartTracking(from.Name);
    }

    private void StartTracking(string formerScene)
    {
        _trackingSceneName = Scenes.Active.Name;
        if (_trackingSceneName == SceneNames.Preloader) _durationAnalyticsManager.StartTracking(_trackingSceneName, formerScene);
        else if (_trackingSceneName == SceneNames.Main) _islandTracking = StartRoutine(TrackIsland());
    }

    /// <summary>Behind the loading screen nothing of it is drawn, and those many quick frames would say that it never stutters.</summary>
    private IEnumerator TrackIsland()
    {
        while (Scenes.IsLoaded(SceneNames.Preloader)) yield return null;
        _performanceAnalyticsManager.StartTracking(SceneNames.Main);
    }

    private void StopTracking()
    {
        if (_trackingSceneName is not { } scene) return;
        _trackingSceneName = null;
        if (scene == SceneNames.Preloader) _durationAnalyticsManager.StopTracking(scene, Scenes.Active.Name);
        else if (scene == SceneNames.Main)
        {
            _islandTracking?.Stop();
            if (_performanceAnalyticsManager.ActiveTracks.ContainsKey(scene)) _performanceAnalyticsManager.StopTracking(scene);
        }
    }

    /// <summary>
    /// Of a release only a share of the runs is reported. This game counts as one in development, also on sale, for the reason that stands
    /// at <see cref="PelkoSettings.Platform"/>: each run is, whatever the setting says.
    /// </summary>
    private bool ShouldReportLogs() => _userManager.DevelopmentPlatform != DevelopmentPlatform.Release
        || new Chance((int)Timestamp.GetServerTimeInSeconds()).Next(0, 100) < _userManager.getSettings(PerformanceLogSendPercentage, "10")
            .ParseOrDefault(0);

    private static void ReportLogs(AnalyticsReport report)
    {
        var device = new Dictionary<string, object?>
        {
            ["CpuArchitecture"] = DeviceHelper.GetCpuArchitecture(),
            ["MemoryCategoryValue"] = DeviceCategorizationHelper.Memory.Value,
            ["CpuCategoryValue"] = DeviceCategorizationHelper.CPU.Value,
            ["GpuCategoryValue"] = DeviceCategorizationHelper.GPU.Value,
        };
        foreach (var track in report.Performance)
        {
            Log(ReportType.Performance, track.Name, track, report.Time, device, new()
            {
                ["MedianFps"] = track.FPS.Median,
                ["NormalizedMedianFps"] = track.NormalizedFPS.Median,
                ["StartEngineMemory"] = track.StartEngineMemoryMB,
                ["EndEngineMemory"] = track.EndEngineMemoryMB,
                ["StartNativeMemory"] = track.StartNativeMemory,
                ["EndNativeMemory"] = track.EndNativeMemory,
                ["StartPeakNativeMemory"] = track.StartPeakNativeMemory,
                ["EndPeakNativeMemory"] = track.EndPeakNativeMemory,
            });
        }
        foreach (var track in report.Duration)
            Log(ReportType.Duration, track.BeginContext + "_" + track.EndContext, track, report.Time, device,
                new() { ["Duration"] = track.Duration });
    }

    private static void Log(ReportType type, string? contextName, Track track, long time, Dictionary<string, object?> device,
        Dictionary<string, object?> extra)
    {
        extra.Add("SampleCount", track.SampleCount);
        extra.Add("PauseCount", track.PauseCount);
        extra.Add("Finished", track.Finished);
        foreach (var (key, value) in track.Extra) extra.Add(key, value);
        extra.Add("deviceCapabilities", device);
        LogManager.LogPerformance((int)type, contextName, extra, time);
    }
}
