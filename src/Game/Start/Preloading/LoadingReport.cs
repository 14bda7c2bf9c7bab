/*
 * Collects durations, request counts and device data while the game loads and sends them to the
 * log in one go. Callers time phases through TimerHelper under the names declared here, set the
 * public properties, and call NoteLogin and NoteData as those phases end. Send comes last: it
 * reads the timers, clears them, and writes the events from the dictionaries that the two private
 * builders fill.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>Writes down how long the game took to load, and why.</summary>
public sealed class LoadingReport
{
    // Whoever goes through a phase times it under its name.
    internal const string TotalDuration = "TotalDuration";
    internal const string PauseDuration = "PauseDuration";
    internal const string ConsentDuration = "ConsentDuration";
    internal const string Login = "WispInit";
    internal const string Data = "DataInit";
    internal const string Injection = "PrepareInjection";
    internal const string PreloaderScene = "PreLoaderScene";
    internal const string MainScene = "MainScene";

    private const string AreaLoad = "AreaLoad";

    /// <summary>Whoever reads the log asks for these. One that nobody has timed isn't named in it.</summary>
    private static readonly string[] TimedPhases =
    [
        AreaLoad, TimerConstants.KEY_ASSETBUNDLE_INIT, Data, "ExtendedQuest_ComposeGraph", Login, MainScene, PauseDuration,
        PreloaderScene, Injection, TotalDuration, ConsentDuration,
    ];

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly DeviceQualityManager _deviceQualityManager = null!;
    [Inject(Id = "IsRestarted")] private readonly bool _isRestarted = false;

    /// <summary>
    /// Both are readings of the client's running count, not differences: 3 at the login and 8 at
    /// the data means 5 requests in between. They stay 0 if the note methods aren't called before
    /// sending.
    /// </summary>
    private long _wispInitRequestCount;
    private long _dataInitRequestCount;

    /// <summary>
    /// The detailed times carry the number itself; the ready state only says whether it is above 0.
    /// </summary>
    public int PauseCount { get; set; }
    public int DownloadedFileSize { get; set; }

    /// <summary>The save of this machine was enough.</summary>
    public bool IsDataLocalReady { get; set; }

    /// <summary>
    /// Without a client the count is 0, so a report can be sent even then.
    /// </summary>
    private long RequestCount => _userManager.client?.requestCount() ?? 0;

    /// <summary>
    /// The moment of the call matters: requests made before it are included, later ones aren't.
    /// </summary>
    public void NoteLogin() => _wispInitRequestCount = RequestCount;
    public void NoteData() => _dataInitRequestCount = RequestCount;

    /// <summary>
    /// Meant for one call per loading, since it clears the timers that it reads.
    /// </summary>
    public void Send()
    {
        var total = TimerHelper.GetElapsedTime(TotalDuration);
        // Time on screen is the total without the pauses: 20 with a pause of 5 gives 15. A
        // negative pause counts as 0, so that -1 leaves 20 and doesn't make it 21.
        var screenOn = total - Math.Max(TimerHelper.GetElapsedTime(PauseDuration), 0);
        var times = TimesAsExtra(screenOn);
        // Only after the total, the pause and all phases have been read; earlier, the report would
        // lose them.
        TimerHelper.Clear();
        var level = _levelManager.GetLevel();
        // The same dictionary goes to each of the log calls that take extras, so a change to it
        // between them would show up in the later ones.
        var extra =
            new Dictionary<string, object?> { ["level"] = level, ["loadingStats"] = times, ["deviceCapabilities"] = DeviceAsExtra() };

        LogManager.LogAction(LogConstants.GAME_INIT_COMPLETE, extra: extra);
        // A player at level 1 is logged twice, under the general name and under this one, with
        // equal contents.
        if (level == 1) LogManager.LogAction(LogConstants.GAME_INIT_COMPLETE_LVL1, extra: extra);
        LogManager.LogState(LogConstants.GAME_READY, new Dictionary<string, object?>
        {
            ["isRestarted"] = _isRestarted,
            ["deviceYear"] = _deviceQualityManager.DeviceYear,
            ["country"] = _userManager.GetUserApp()?.cntc,
            ["networkType"] = _connectionManager.GetNetworkType(),
            ["isDownloaded"] = DownloadedFileSize > 0,
            ["isPaused"] = PauseCount > 0,
            ["loadingDuration"] = total,
            ["loadingScreenOnDuration"] = screenOn,
        });
        LogManager.sendLogEvent("Loading durations", LogPriority.HIGH, "Preloader", "OnMainSceneReady", extra);
    }

    private Dictionary<string, object?> TimesAsExtra(float screenOn)
    {
        // The phase times form the base, and the values below are added to it. A key used here
        // that equals a phase name would overwrite that phase's time.
        var times = TimerHelper.GetTimesAsExtra(TimedPhases, [TimerConstants.KEY_ASSETBUNDLE_INIT, AreaLoad, MainScene]);
        times["RealtimeSinceStartup"] = (float)Time.RealNow;
        times["FirstFrameTime"] = WelcomeSceneLoader.FirstFrameTime;
        times["SecondFrameTime"] = WelcomeSceneLoader.SecondFrameTime;
        times["ScreenOnTotalDuration"] = screenOn;
        times["PauseCount"] = PauseCount;
        times["Bundle_DownloadedFileSizeByte"] = DownloadedFileSize;
        times["IsNewUser"] = _userManager.BrandNewUser;
        times["IsRestarted"] = _isRestarted;
        times["IsReadyFromLocalData"] = IsDataLocalReady;
        // No client gives 0, which in the log looks like an average of 0.
        times["WispCoreRequestAvgTimeMs"] = _userManager.client?.averageResponseTime() ?? 0;
        times["WispCoreRequestCount"] = RequestCount;
        times["WispInitCoreRequestCount"] = _wispInitRequestCount;
        times["DataInitCoreRequestCount"] = _dataInitRequestCount;
        times["NetworkType"] = _connectionManager.GetNetworkType();
        times["InternetStatus"] = _connectionManager.InternetStatus.ToCachedString();
        // Managed memory only, and without forcing a collection, so garbage not yet collected is
        // counted. Forcing one would cost a pause here.
        times["MemoryTotalAllocatedByte"] = GC.GetTotalMemory(forceFullCollection: false);
        // Describes the state at the latest garbage collection, not at this moment, so it needn't
        // match the line above.
        times["MemoryTotalReservedByte"] = GC.GetGCMemoryInfo().TotalCommittedBytes;
        // One call fills both values, the peak and the current one.
        NativeMemoryHelper.GetMemory(out var peak, out var current);
        times["NativeMemoryPeakByte"] = peak;
        times["NativeMemoryCurrentByte"] = current;
        times["BatteryLevel"] = Battery.Level;
        times["BatteryStatus"] = Battery.Status;
        times["ServerTimeOffset"] = Timestamp.ServerTimeOffset;
        return times;
    }

    private Dictionary<string, object?> DeviceAsExtra()
    {
        // These few values are in every report; the details further down depend on a setting.
        var device = new Dictionary<string, object?>
        {
            ["intPtrSize"] = nint.Size,
            ["memoryCategoryValue"] = DeviceCategorizationHelper.Memory.Value,
            ["cpuCategoryValue"] = DeviceCategorizationHelper.CPU.Value,
            ["gpuCategoryValue"] = DeviceCategorizationHelper.GPU.Value,
        };
        // With the setting off, the details are absent from the dictionary rather than empty, and
        // the hardware isn't queried for them.
        if (!_userManager.IsSettingOn("EnableDeviceCapabilitiesLog")) return device;

        var info = DeviceCategorizationHelper.SystemInfo;
        device["processorCount"] = info.GetProcessorCount();
        device["processorFrequency"] = info.GetProcessorFreq();
        device["graphicsDeviceType"] = App.Device.Graphics;
        device["graphicsMemorySize"] = info.GetGraphicsMemory();
        device["graphicsShaderLevel"] = info.GetShaderLevel();
        return device;
    }
}
