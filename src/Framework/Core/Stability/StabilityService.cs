using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Core.Stability;

/// <summary>
/// Leaves breadcrumbs of the running game, so that the next start can tell whether this one crashed, and where. It
/// must stand in the very first scene; breadcrumbs left before it exists are lost.
/// </summary>
public sealed class StabilityService : Component
{
    private const string PrefKey = "Velmora.StabilityInfo";

    private static readonly PerGame<Run> Present = new(() => new());

    /// <summary>The last run was of another build. One in which the library of this class is the same counts as the same.</summary>
    public static bool IsAppUpdated => Present.Value.IsAppUpdated;
    public static bool IsOsUpdated => Present.Value.IsOsUpdated;
    public static bool IsUnexpectedShutdownDetected => Present.Value.IsAfterCrash;

    /// <param name="save">Writes everything to the disk at once.</param>
    public static void SetKeyValue(string key, string value, bool save = false)
    {
        Present.Value.Info?.Set(key, value);
        if (save) SaveStat();
    }

    /// <inheritdoc cref="SetKeyValue(string, string, bool)"/>
    public static void SetKeyValue(string key, int value, bool save = false)
    {
        Present.Value.Info?.Set(key, value);
        if (save) SaveStat();
    }

    /// <summary>The game ends as it should.</summary>
    public static void SetSafeQuit()
    {
        if (Present.Value.Info == null) return;
        Present.Value.Info.IsPaused = false;
        Present.Value.Info.IsQuit = true;
        SaveStat();
    }

    protected override void OnCreate()
    {
        // A restart within this process ends the former one, but perhaps only later in this frame.
        var former = Present.Value.Service;
        Present.Value.Service = this;
        Object.KeepAcrossScenes();
        if (former.IsAlive()) former.Object.Destroy();
        else Scenes.ActiveChanged += OnActiveSceneChanged;
        if (Present.Value.Info == null) JudgeLastRun();
        Present.Value.Info = new StabilityInfo();
        SetKeyValue("Scene", Scenes.Active.Name, save: true);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (Present.Value.Info == null) return;
        Present.Value.Info.IsPaused = paused;
        SaveStat();
    }

    protected override void OnApplicationFocus(bool focus)
    {
        if (Present.Value.Info == null) return;
        Present.Value.Info.IsUnFocused = !focus;
        SaveStat();
    }

    protected override void OnApplicationQuit() => SetSafeQuit();

    protected override void OnDestroy()
    {
        if (Present.Value.Service != this) return;
        Present.Value.Service = null;
        Scenes.ActiveChanged -= OnActiveSceneChanged;
    }

    private static void OnActiveSceneChanged(Scene from, Scene to)
    {
        Present.Value.SceneChanges++;
        SetKeyValue("Scene", to.Name, save: true);
    }

    private static void JudgeLastRun()
    {
        if (!Preferences.Has(PrefKey)) return;
        var last = ReadLastRun();
        var present = new StabilityInfo();
        if (last.BuildGuid != present.BuildGuid) Present.Value.IsAppUpdated = true;
        else if (last.OperatingSystem != present.OperatingSystem) Present.Value.IsOsUpdated = true;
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
            LogManager.sendLogErrorEvent(
                "Corrupted stability info.", LogPriority.HIGH, nameof(StabilityService), nameof(OnCreate), e.GetExtra());
            return new StabilityInfo();
        }
    }

    private static void ReportCrash(StabilityInfo last)
    {
        Present.Value.IsAfterCrash = true;
        LogManager.sendLogErrorEvent("Unexpected shutdown detected.", LogPriority.HIGH, nameof(StabilityService), nameof(OnCreate),
            new Dictionary<string, object?> { ["shutdownDetails"] = last.GetStateInfo() });
    }

    private static void SaveStat()
    {
        if (Present.Value.Info == null) return;
        Present.Value.Info.Set("RealtimeSinceStartup", (int)Time.RealNow);
        Present.Value.Info.Set("SceneChangeCount", Present.Value.SceneChanges);
        var threshold = NativeStabilitySettingsHelper.GetANRThreshold();
        if (threshold != -1) Present.Value.Info.Set("Native_ANRThreshold", threshold);

        Present.Value.Info.OnBeforeSerialize();
        Preferences.Set(PrefKey, JsonSupport.Serialize(Present.Value.Info));
        if (Present.Value.Info.IsQuit) Preferences.Flush();
        else Preferences.FlushLater(); // at once, but no frame waits for the disk
    }

    /// <summary>What is known of this run and of the last one.</summary>
    private sealed class Run
    {
        public StabilityService? Service;
        public StabilityInfo? Info;
        public int SceneChanges;
        public bool IsAppUpdated;
        public bool IsOsUpdated;
        public bool IsAfterCrash;
    }
}
