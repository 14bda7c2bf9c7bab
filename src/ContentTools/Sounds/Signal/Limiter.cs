/*
 * Scales a mix so that no sample passes the ceiling, using one gain curve for both channels. Apply
 * works out the gain each sample needs, Lowest spreads every dip over its neighbours, and Smoothed
 * averages the result. Both steps must use the same Reach, or the average could rise above what a
 * peak needs.
 */
namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>Turns the loudest moments down, beginning shortly before them, so that nothing is clipped.</summary>
public static class Limiter
{
    private const int Reach = Tone.SampleRate / 250;

    public static void Apply(Stereo mix, double ceiling)
    {
        if (mix.Peak() <= ceiling)
        {
            return;
        }

        var needed = new double[mix.Length];
        for (var i = 0; i < mix.Length; i++)
        {
            var peak = Math.Max(Math.Abs(mix.Left[i]), Math.Abs(mix.Right[i]));
            // A peak of 2 under a ceiling of 1 needs 0.5; samples within the ceiling keep 1.
            needed[i] = peak > ceiling ? ceiling / peak : 1;
        }
        var gain = Smoothed(Lowest(needed, mix.IsLoop), mix.IsLoop);
        for (var i = 0; i < mix.Length; i++)
        {
            mix.Left[i] *= (float)gain[i];
            mix.Right[i] *= (float)gain[i];
        }
    }

    /// <summary>The smallest value within reach of each sample.</summary>
    private static double[] Lowest(double[] values, bool isLoop)
    {
        var lowest = (double[])values.Clone();
        for (var i = 0; i < values.Length; i++)
        {
            if (values[i] >= 1)
            {
                continue;
            }

            for (var near = i - Reach; near <= i + Reach; near++)
            {
                var at = Index(near, values.Length, isLoop);
                // Reads from values and writes to the copy, so a dip spreads by Reach and no
                // further.
                lowest[at] = Math.Min(lowest[at], values[i]);
            }
        }
        return lowest;
    }

    /// <summary>The average within the same reach: never above what a peak needs, and free of corners.</summary>
    private static double[] Smoothed(double[] values, bool isLoop)
    {
        var smooth = new double[values.Length];
        double sum = 0;
        for (var near = -Reach; near <= Reach; near++)
        {
            sum += values[Index(near, values.Length, isLoop)];
        }

        for (var i = 0; i < values.Length; i++)
        {
            smooth[i] = sum / (2 * Reach + 1);
            // Slides the window by one sample, adding the value that enters and dropping the one
            // that leaves, instead of summing it anew.
            sum += values[Index(i + Reach + 1, values.Length, isLoop)] - values[Index(i - Reach, values.Length, isLoop)];
        }
        return smooth;
    }

    /// <summary>
    /// A loop wraps round, so the gain fits at the seam; the second "+ length" is for negative
    /// positions: -3 of 10 becomes 7. Otherwise the end samples repeat.
    /// </summary>
    private static int Index(int at, int length, bool isLoop) =>
        isLoop ? (at % length + length) % length : Math.Clamp(at, 0, length - 1);
}
