/*
 * Measures the processor time of the calling thread through clock_gettime on Linux, and plain
 * elapsed time on other systems.
 */
using System.Runtime.InteropServices;

namespace BrindleCove.Support;

/// <summary>What this thread has cost the processor: others on the machine don't count.</summary>
public static partial class ThreadTime
{
    private const int ThreadClock = 3; // CLOCK_THREAD_CPUTIME_ID

    public static double Milliseconds
    {
        get
        {
            // The stopwatch also counts the time in which the thread waits, so figures from other
            // systems can come out higher.
            if (!OperatingSystem.IsLinux())
                return System.Diagnostics.Stopwatch.GetTimestamp() * 1000.0 / System.Diagnostics.Stopwatch.Frequency;
            _ = clock_gettime(ThreadClock, out var time);
            // 2 seconds and 500,000 nanoseconds give 2000.5.
            return (time.Seconds * 1000.0) + (time.Nanoseconds / 1e6);
        }
    }

    public static double Of(Action work)
    {
        var start = Milliseconds;
        work();
        return Milliseconds - start;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct UnixTime
    {
        public nint Seconds;
        public nint Nanoseconds;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out UnixTime time);
}
