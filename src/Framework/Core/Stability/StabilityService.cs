using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Core.Stability;

/// <summary>
/// Leaves breadcrumbs of the running game, so that the next start can tell whether this one crashed, and where. It
/// must stand in the very first scene; breadcrumbs left before it exists are lost.
/// </summary>
public sealed class StabilityService : Component
{
    private const string PrefKey = "Velmora.StabilityInfo";

    private static StabilityService? _instance;
    private static StabilityInfo? _stabilityInfo;
    private static int _sceneChangeCount;

    static StabilityService() => ProcessState.Reset += () =>
    {
        _instance = null;
        _stabilityInfo = null;
        _sceneChangeCount = 0;
        IsAppUpdated = IsOsUpdated = IsUnexpectedShutdownDetected = false;
    };

    /// <summary>The last run was of another build.</summary>
    public static bool IsAppUpdated { get; private set; }
    public static bool IsOsUpdated { get; private set; }
    public static bool IsUnexpectedShutdownDetected { get; private set; }

    /// <param name="save">Writes everything to the disk at once.</param>
    public static void SetKeyValue(string key, string value, bool save = false)
    {
        _stabilityInfo?.Set(key, value);
        if (save) SaveStat();
    }

    /// <inheritdoc cref="SetKeyValue(string, string, bool)"/>
    public static void SetKeyValue(string key, int value, bool save = false)
    {
        _stabilityInfo?.Set(key, value);
        if (save) SaveStat();
    }

    /// <summary>The game ends as it should.</summary>
    public static void SetSafeQuit()
    {
        if (_stabilityInfo == null) return;
        _stabilityInfo.IsPaused = false;
        _stabilityInfo.IsQuit = true;
        SaveStat();
    }

    protected override void OnCreate()
    {
        if (_instance.IsAlive())
        {
            Object.DestroyNow();
            return;
        }
        _instance = this;
        Object.KeepAcrossScenes();
        Scenes.ActiveChanged += OnActiveSceneChanged;

        // After a restart inside the process the run goes on, only its listener is new.
        if (_stabilityInfo != null) return;
        JudgeLastRun();
        _stabilityInfo = new StabilityInfo();
        SetKeyValue("Scene", Object.Scene.Name, save: true);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (_stabilityInfo == null) return;
        _stabilityInfo.IsPaused = paused;
        SaveStat();
    }

    protected override void OnApplicationFocus(bool focus)
    {
        if (_stabilityInfo == null) return;
        _stabilityInfo.IsUnFocused = !focus;
        SaveStat();
    }

    protected override void OnApplicationQuit() => SetSafeQuit();

    protected override void OnDestroy()
    {
        if (_instance != this) return;
        _instance = null;
        Scenes.ActiveChanged -= OnActiveSceneChanged;
    }

    private static void OnActiveSceneChanged(Scene from, Scene to)
    {
        _sceneChangeCount++;
        SetKeyValue("Scene", to.Name, save: true);
    }

    private static void JudgeLastRun()
    {
        if (!Preferences.Has(PrefKey)) return;
        var last = ReadLastRun();
        var present = new StabilityInfo();
        if (last.BuildGuid != present.BuildGuid) IsAppUpdated = true;
        else if (last.OperatingSystem != present.OperatingSystem) IsOsUpdated = true;
        else if (last is { IsQuit: false, IsPaused: false, IsUnFocused: false }) ReportCrash(last);
    }

    // What can't be read counts as the traces of a crash, without details.
    private static StabilityInfo ReadLastRun()
    {
        try
        {
            return JsonSupport.LoadFromString<StabilityInfo>(Preferences.GetText(PrefKey));
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Corrupted stability info.", LogPriority.HIGH, nameof(StabilityService), nameof(OnCreate), e.GetExtra());
            return new StabilityInfo();
        }
    }

    private static void ReportCrash(StabilityInfo last)
    {
        IsUnexpectedShutdownDetected = true;
        LogManager.sendLogErrorEvent("Unexpected shutdown detected.", LogPriority.HIGH, nameof(StabilityService), nameof(OnCreate),
            new Dictionary<string, object?> { ["shutdownDetails"] = last.GetStateInfo() });
    }

    private static void SaveStat()
    {
        if (_stabilityInfo == null) return;
        _stabilityInfo.Set("RealtimeSinceStartup", (int)Time.RealNow);
        _stabilityInfo.Set("SceneChangeCount", _sceneChangeCount);
        var threshold = NativeStabilitySettingsHelper.GetANRThreshold();
        if (threshold != -1) _stabilityInfo.Set("Native_ANRThreshold", threshold);

        _stabilityInfo.OnBeforeSerialize();
        Preferences.Set(PrefKey, JsonSupport.Serialize(_stabilityInfo));
        if (_stabilityInfo.IsQuit) Preferences.Flush();
        else Preferences.FlushLater().Forget(); // at once, but no frame waits for the disk
    }
}
