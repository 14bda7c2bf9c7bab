using System.Globalization;

namespace BrindleCove.Framework.Core.Device;

/// <summary>The figures of this machine.</summary>
public sealed class SystemInfoProvider : ISystemInfoProvider
{
    // Desktops rarely tell these two, so each card counts as a good one.
    private const int UsualGraphicsMemory = 4096;
    private const int UsualShaderLevel = 50;

    /// <summary>Without a card the processor draws, and that is slow.</summary>
    private const int LeastShaderLevel = 10;

    private const string FrequencyFile = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq";

    public int GetSystemMemory() => App.Device.MemoryMegabytes;
    public int GetProcessorCount() => App.Device.ProcessorCount;
    public int GetIntPtrSize() => IntPtr.Size;
    public int GetGraphicsMemory() => HasCard ? UsualGraphicsMemory : 0;
    public int GetGraphicsDeviceType() => 0;
    public int GetShaderLevel() => HasCard ? UsualShaderLevel : LeastShaderLevel;

    public int GetProcessorFreq()
    {
        try
        {
            // Kilohertz. Machines without this file don't say.
            return File.Exists(FrequencyFile) ? int.Parse(File.ReadAllText(FrequencyFile), CultureInfo.InvariantCulture) / 1000 : 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            return 0;
        }
    }

    private static bool HasCard => App.Device.Graphics != "";
}
