/*
 * Records battery level, memory figures and the event that prompted them through StabilityService.
 * Engine callbacks and the events subscribed to in OnCreate all lead to UpdateInfo, which does
 * nothing while the switch for the game is off. OnDestroy ends the subscriptions through Dispose.
 */
using System.Globalization;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Framework.Core.Stability;

/// <summary>Adds battery and memory to the breadcrumbs at the start, at each new scene, and when the game is disturbed or ends.</summary>
public sealed class StabilityInfoUpdater : Component, IDisposable
{
    private const int MiB = 1024 * 1024;

    private static readonly PerGame<bool> IsActive = new();

    /// <summary>
    /// Stays set once a warning has come, so later updates report 1 as well. It is noted even while
    /// the updater is off.
    /// </summary>
    private bool hasLowMemoryReceived;

    /// <summary>Off, until somebody who looks for a crash switches it on.</summary>
    public static bool IsUpdaterActive { get => IsActive.Value; set => IsActive.Value = value; }

    public void Dispose()
    {
        // Removing a handler that is no longer subscribed does nothing, so a second call does no
        // harm.
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        App.QuitRequested -= OnQuitRequested;
        LowMemory.Warning -= OnLowMemory;
    }

    protected override void OnCreate()
    {
        Scenes.ActiveChanged += OnActiveSceneChanged;
        App.QuitRequested += OnQuitRequested;
        LowMemory.Warning += OnLowMemory;
    }

    protected override void OnStart() => UpdateInfo("Start");
    protected override void OnApplicationPause(bool paused) => UpdateInfo("Pause");
    protected override void OnApplicationFocus(bool focus) => UpdateInfo("Focus");
    protected override void OnApplicationQuit() => UpdateInfo("Quit");
    protected override void OnDestroy() => Dispose();

    private void OnActiveSceneChanged(Scene from, Scene to) => UpdateInfo("SceneChange");

    private void OnLowMemory()
    {
        hasLowMemoryReceived = true;
        UpdateInfo("LowMemory");
    }

    private bool OnQuitRequested()
    {
        UpdateInfo("QuitRequest");
        return true;
    }

    private void UpdateInfo(string source)
    {
        if (!IsUpdaterActive) return;
        NativeMemoryHelper.GetMemory(out var peak, out _);
        // The invariant culture keeps the decimal point whatever the player's language: a half is
        // "0.500".
        StabilityService.SetKeyValue("BatteryLevel", Battery.Level.ToString("0.000", CultureInfo.InvariantCulture));
        StabilityService.SetKeyValue("PeakNativeMemory", (int)(peak / MiB));
        StabilityService.SetKeyValue("EngineReservedMemory", (int)(GC.GetGCMemoryInfo().TotalCommittedBytes / MiB));
        StabilityService.SetKeyValue("HasLowMemoryReceived", hasLowMemoryReceived ? 1 : 0);
        // Must stay last: it alone asks for saving, after the other values are set.
        StabilityService.SetKeyValue("UpdateSource", source, save: true);
    }
}
