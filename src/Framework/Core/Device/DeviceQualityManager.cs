namespace BrindleCove.Framework.Core.Device;

/// <summary>Knows whether the machine is a weak one, and reports when it runs out of memory.</summary>
public sealed class DeviceQualityManager : IInitializable, IDisposable
{
    private const string PrefKey = "LowMemoryEventCount";
    private const int LowQualityThreshold = 2012;

    private int _lowMemoryEventCount;

    public bool IsLowQuality { get; private set; }
    public int DeviceYear { get; private set; }

    public void Initialize()
    {
        DeviceYear = DeviceHelper.GetDeviceYear();
        IsLowQuality = DeviceYear <= LowQualityThreshold;
        LowMemory.Warning += OnLowMemory;
    }

    public void Dispose() => LowMemory.Warning -= OnLowMemory;

    private void OnLowMemory()
    {
        _lowMemoryEventCount++;
        // One warning is nothing unusual; the second of a run is worth a report, and one report is enough.
        if (_lowMemoryEventCount == 2) Report();
        Preferences.Set(PrefKey, _lowMemoryEventCount);
        Preferences.Flush();
    }

    private void Report()
    {
        var info = DeviceCategorizationHelper.SystemInfo;
        var extra = new Dictionary<string, object?>
        {
            ["deviceYear"] = DeviceYear,
            ["cpuCore"] = info.GetProcessorCount(),
            ["cpuFreq"] = info.GetProcessorFreq(),
            ["systemMemorySize"] = info.GetSystemMemory(),
            ["graphicsMemorySize"] = info.GetGraphicsMemory(),
            ["graphicsShaderLevel"] = info.GetShaderLevel(),
            ["supports_etc2"] = false,
            ["totalManagedMemoryMb"] = (int)(GC.GetTotalMemory(false) / 1048576),
            ["batteryLevel"] = Battery.Level,
        };
        LogManager.sendLogWarningEvent("Low Memory Event", LogPriority.HIGH, methodName: nameof(OnLowMemory), extra: extra);
    }
}
