using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;

namespace BrindleCove.Desktop;

/// <summary>The machine's clocks. Which of them go on while it sleeps differs from system to system.</summary>
public sealed partial class DesktopClock : IClock
{
    /// <summary>A screen that shows 60 frames a second sets the pace itself; this much early is on time.</summary>
    private const double Slack = 0.001;

    /// <summary>
    /// So few frames a second are for nobody to see. To meet a moment exactly, SDL wakes every millisecond, and in the end doesn't sleep at
    /// all.
    /// </summary>
    private const int Unseen = 10;

    private const string RealTime = "api-ms-win-core-realtime-l1-1-1.dll";

    /// <summary>Windows does. What runs its programs on other systems may not, and then no sleep of the machine is noticed.</summary>
    private static readonly bool KnowsSleep = OperatingSystem.IsWindows() && NativeLibrary.TryLoad(RealTime, out var library)
        && NativeLibrary.TryGetExport(library, nameof(QueryInterruptTimePrecise), out _)
        && NativeLibrary.TryGetExport(library, nameof(QueryUnbiasedInterruptTimePrecise), out _);

    private double _nextFrame;

    // Stopwatch stands during sleep on Linux and macOS, but not on Windows.
    public double Real =>
        OperatingSystem.IsWindows() ? WindowsSeconds(asleepToo: false) : StopwatchSeconds;

    public double Boot =>
        OperatingSystem.IsWindows() ? WindowsSeconds(asleepToo: true)
        : OperatingSystem.IsLinux() ? UnixSeconds(7) // CLOCK_BOOTTIME
        : UnixSeconds(6); // CLOCK_MONOTONIC of macOS

    public DateTime UtcNow => DateTime.UtcNow;
    public TimeZoneInfo LocalZone => TimeZoneInfo.Local;

    public void WaitForFrame(int targetFrameRate)
    {
        var frame = 1.0 / Math.Max(1, targetFrameRate);
        var now = Real;
        if (_nextFrame - now > Slack)
        {
            var seconds = Math.Min(_nextFrame - now, frame); // the last one may have been longer
            if (targetFrameRate <= Unseen) WaitForWindow(seconds);
            else SDL3.SDL_DelayPrecise((ulong)(seconds * 1e9));
            now = Real;
            _nextFrame = Math.Min(_nextFrame, now);
        }

        // After a slow frame only one is made up for: several would come in a rush.
        _nextFrame = Math.Max(_nextFrame, now - frame) + frame;
    }

    /// <summary>Whoever wants the window back needn't wait for the next frame. What has happened to it stays to be collected.</summary>
    private static unsafe void WaitForWindow(double seconds)
    {
        if (SDL3.SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0) SDL3.SDL_WaitEventTimeout(null, (int)(seconds * 1000));
        else SDL3.SDL_DelayNS((ulong)(seconds * 1e9));
    }

    private static double UnixSeconds(int clock) => clock_gettime(clock, out var time) == 0
        ? time.Seconds + (time.Nanoseconds / 1e9)
        : throw new InvalidOperationException($"The system has no clock {clock}");

    private static double StopwatchSeconds => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    private static double WindowsSeconds(bool asleepToo)
    {
        if (!KnowsSleep) return StopwatchSeconds;
        ulong ticks;
        if (asleepToo) QueryInterruptTimePrecise(out ticks);
        else QueryUnbiasedInterruptTimePrecise(out ticks);
        return ticks / 1e7;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct UnixTime
    {
        public nint Seconds;
        public nint Nanoseconds;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out UnixTime time);

    [LibraryImport(RealTime)]
    private static partial void QueryInterruptTimePrecise(out ulong ticks);

    [LibraryImport(RealTime)]
    private static partial void QueryUnbiasedInterruptTimePrecise(out ulong ticks);
}
