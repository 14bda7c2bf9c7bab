/*
 * Sums up the rates of single frames as minimum, maximum, median and average without keeping the
 * frames. Both trackers clamp a rate to the target and count it in a FrameCounts, one by frames
 * per second, the other by hundredths of the target. Min and Max follow at once, while Median and
 * Average are as old as the last Calculate. Merge adds the counts and calculates anew, since two
 * medians cannot be combined.
 */
namespace BrindleCove.Game.Analytics.Measuring;

/// <summary>Counts frames by a whole number, such as their rate.</summary>
internal sealed class FrameCounts(int most)
{
    /// <summary>
    /// One slot for each value from 0 to most; any other value throws in Add, so callers clamp
    /// first.
    /// </summary>
    private readonly int[] _counts = new int[most + 1];

    public int Average { get; private set; }

    /// <summary>Half of the frames were at most that fast.</summary>
    public int Median { get; private set; }

    public void Add(int value) => _counts[value]++;

    public void Add(FrameCounts other)
    {
        for (var i = 0; i < _counts.Length; i++) _counts[i] += other._counts[i];
    }

    public void Calculate()
    {
        var (frames, sum) = (0L, 0L);
        for (var i = 0; i < _counts.Length; i++) (frames, sum) = (frames + _counts[i], sum + ((long)_counts[i] * i));
        // The fraction is dropped: one frame at 30 and three at 60 give 210 / 4 = 52.
        Average = frames == 0 ? 0 : (int)(sum / frames);

        Median = 0;
        if (frames == 0) return;
        // Climbs until half of the frames are passed: with one at 30 and three at 60 the goal is
        // 2, slot 30 brings 1, slot 60 brings 4, and the median is 60. For a single frame half
        // would be 0 and the climb would end at slot 0, hence the 1.
        for (long passed = _counts[0]; passed < Math.Max(1, frames / 2); passed += _counts[Median]) Median++;
    }
}

/// <summary>Frames per second. The names are stored.</summary>
public sealed class FPSTracker
{
    public const int FpsMax = 144;

    public int Min = int.MaxValue;
    public int Max = -1;
    public int Median;
    public int Average;

    private readonly FrameCounts _fpsCount = new(FpsMax);

    /// <summary>
    /// A target of 60 stays 60, while 0, -1 or 240 become 144; the result can thus be divided by
    /// and fits the slots.
    /// </summary>
    public static int SafeApplicationTargetFrameRate => App.TargetFrameRate is > 0 and <= FpsMax and var rate ? rate : FpsMax;

    public void UpdateFPS(int framesPerSecond)
    {
        var counted = Math.Clamp(framesPerSecond, 0, SafeApplicationTargetFrameRate);
        _fpsCount.Add(counted);
        (Min, Max) = (Math.Min(Min, counted), Math.Max(Max, counted));
    }

    public void Calculate()
    {
        _fpsCount.Calculate();
        (Median, Average) = (_fpsCount.Median, _fpsCount.Average);
    }

    public void Merge(FPSTracker other)
    {
        (Min, Max) = (Math.Min(Min, other.Min), Math.Max(Max, other.Max));
        _fpsCount.Add(other._fpsCount);
        Calculate();
    }
}

/// <summary>The same as shares of what the game aims at, from 0 to 1.</summary>
public sealed class NormalizedFPSTracker
{
    private const int DecimalPrecision = 100;

    public float Min = int.MaxValue;
    public float Max = -1;
    public float Median;
    public float Average;

    private readonly FrameCounts _fpsCount = new(DecimalPrecision);

    public void UpdateFPS(int framesPerSecond)
    {
        var target = FPSTracker.SafeApplicationTargetFrameRate;
        var share = Math.Clamp(framesPerSecond, 0, target) / (float)target;
        // 20 of 60 frames land in slot 33, the rest being cut off, whereas Min and Max keep the
        // exact share.
        _fpsCount.Add((int)(share * DecimalPrecision));
        (Min, Max) = (Math.Min(Min, share), Math.Max(Max, share));
    }

    public void Calculate()
    {
        _fpsCount.Calculate();
        (Median, Average) = (_fpsCount.Median / (float)DecimalPrecision, _fpsCount.Average / (float)DecimalPrecision);
    }

    public void Merge(NormalizedFPSTracker other)
    {
        (Min, Max) = (Math.Min(Min, other.Min), Math.Max(Max, other.Max));
        _fpsCount.Add(other._fpsCount);
        Calculate();
    }
}
