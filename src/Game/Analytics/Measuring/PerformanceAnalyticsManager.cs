/*
 * Records frame rates and memory for named stretches of the run. StartTracking samples the memory
 * and opens a track, the base class then calls Measure for the open tracks as frames pass, and
 * StopTracking computes the rates and samples the memory again. The base class merges a finished
 * track into an earlier one of the same name. While a track is open, its median, average and end
 * memory are only as fresh as the last UpdateCalculatedValuesOfTracks, so that must run before
 * they are saved.
 */
using System.Collections;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Game.Analytics.Measuring;

/// <summary>How smoothly the game ran and how much memory it took, in megabytes.</summary>
public sealed class PerformanceInfo : Track<PerformanceInfo>
{
    public FPSTracker FPS = new();
    public NormalizedFPSTracker NormalizedFPS = new();
    public float StartEngineMemoryMB;
    public float EndEngineMemoryMB;
    public float StartNativeMemory;
    public float EndNativeMemory;
    public float StartPeakNativeMemory;
    public float EndPeakNativeMemory;

    public void UpdateFPS(int framesPerSecond)
    {
        FPS.UpdateFPS(framesPerSecond);
        NormalizedFPS.UpdateFPS(framesPerSecond);
    }

    public void CalculateFPS()
    {
        FPS.Calculate();
        NormalizedFPS.Calculate();
    }

    public override bool IsSame(PerformanceInfo other) => Name == other.Name;

    /// <summary>
    /// Memory keeps the higher figure of both, each field for itself, so start and end of a merged
    /// track may stem from different samples. The rates are recalculated from the counts of all
    /// frames together.
    /// </summary>
    public override void Merge(PerformanceInfo other)
    {
        StartEngineMemoryMB = Math.Max(StartEngineMemoryMB, other.StartEngineMemoryMB);
        EndEngineMemoryMB = Math.Max(EndEngineMemoryMB, other.EndEngineMemoryMB);
        StartNativeMemory = Math.Max(StartNativeMemory, other.StartNativeMemory);
        EndNativeMemory = Math.Max(EndNativeMemory, other.EndNativeMemory);
        StartPeakNativeMemory = Math.Max(StartPeakNativeMemory, other.StartPeakNativeMemory);
        EndPeakNativeMemory = Math.Max(EndPeakNativeMemory, other.EndPeakNativeMemory);
        FPS.Merge(other.FPS);
        NormalizedFPS.Merge(other.NormalizedFPS);
        base.Merge(other);
    }
}

/// <summary>Counts frames: "Overall" for the whole run, and for the scenes that somebody wants to know of.</summary>
public sealed class PerformanceAnalyticsManager : TrackingManager<PerformanceInfo>
{
    private const string Overall = "Overall";

    public void StartTracking(string name)
    {
        if (!CanBegin(name)) return;
        var (engine, native, peak) = SampleMemory();
        var track =
            new PerformanceInfo { Name = name, StartEngineMemoryMB = engine, StartNativeMemory = native, StartPeakNativeMemory = peak };
        // Counts the current frame at once, so that even a track stopped before the next update
        // has one frame and real Min and Max values.
        Measure(track);
        Begin(track);
    }

    /// <exception cref="ArgumentException">There is no open track of that name.</exception>
    public PerformanceInfo StopTracking(string name) => End(name, track => Update(track, SampleMemory()));

    /// <summary>Brings the figures of the open tracks up to now.</summary>
    public void UpdateCalculatedValuesOfTracks()
    {
        if (ActiveTracks.Count == 0) return;
        // One sample serves all open tracks, so their end figures agree.
        var memory = SampleMemory();
        foreach (var track in ActiveTracks.Values) Update(track, memory);
    }

    public override void Dispose()
    {
        base.Dispose();
        // The names are copied first, because each StopTracking removes one from the dictionary
        // that is being walked.
        foreach (var name in ActiveTracks.Keys.ToList()) StopTracking(name);
    }

    protected override IEnumerator InitializeManager()
    {
        SetManagerReady();
        StartTracking(Overall);
        yield break;
    }

    protected override void Measure(PerformanceInfo track) => track.UpdateFPS(GetFps());

    /// <summary>
    /// A frame of 0.0167 seconds gives 60 and one of 3 seconds rounds to 0. A length of 0 also
    /// gives 0 instead of a division by zero.
    /// </summary>
    private static int GetFps() => Time.UnscaledDelta > 0 ? (int)MathF.Round(1 / Time.UnscaledDelta) : 0;

    /// <summary>
    /// Can be repeated on an open track: the rates are computed anew from the counts and the end
    /// memory is overwritten.
    /// </summary>
    private static void Update(PerformanceInfo track, (float Engine, float Native, float Peak) memory)
    {
        track.CalculateFPS();
        (track.EndEngineMemoryMB, track.EndNativeMemory, track.EndPeakNativeMemory) = memory;
    }

    private static (float Engine, float Native, float Peak) SampleMemory()
    {
        // Peak comes first here but last in the returned tuple, and all three are floats, so a
        // mixed-up order would compile unnoticed. The engine figure is what the garbage collector
        // noted at its last collection, not a live one.
        NativeMemoryHelper.GetMemory(out var peak, out var native);
        return (ByteToMB(GC.GetGCMemoryInfo().TotalCommittedBytes), ByteToMB(native), ByteToMB(peak));
    }

    /// <summary>
    /// The float divisor keeps the fraction: 1,572,864 bytes are 1.5.
    /// </summary>
    private static float ByteToMB(long bytes) => bytes / (1024f * 1024f);
}
