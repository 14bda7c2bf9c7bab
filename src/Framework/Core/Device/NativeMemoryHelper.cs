using System.Diagnostics;
using System.Globalization;

namespace BrindleCove.Framework.Core.Device;

public static class NativeMemoryHelper
{
    private const string StatusFile = "/proc/self/status";

    /// <summary>Memory of this process in bytes: the most it ever had, and what it has now. 0 where nobody says.</summary>
    public static void GetMemory(out long peak, out long current)
    {
        if (File.Exists(StatusFile))
        {
            ReadStatus(File.ReadLines(StatusFile), out peak, out current);
            return;
        }
        using var process = Process.GetCurrentProcess();
        peak = process.PeakWorkingSet64;
        current = process.WorkingSet64;
    }

    private static void ReadStatus(IEnumerable<string> lines, out long peak, out long current)
    {
        peak = current = 0;
        foreach (var line in lines)
        {
            if (line.StartsWith("VmHWM", StringComparison.Ordinal)) peak = BytesIn(line);
            else if (line.StartsWith("VmRSS", StringComparison.Ordinal)) current = BytesIn(line);
            if (peak > 0 && current > 0) return; // in the middle of many lines
        }
    }

    // "VmRSS:	  102400 kB"
    private static long BytesIn(string line) =>
        long.TryParse(line[(line.IndexOf(':') + 1)..]
            .Replace("kB", ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var kilobytes)
            ? kilobytes * 1024
            : 0;
}
