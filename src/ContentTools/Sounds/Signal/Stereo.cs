/*
 * Holds two channels of equal length into which sounds are mixed at a time, a loudness and a place
 * between left and right. Samples are only added up and may go beyond 1, so whoever finishes the
 * mix has to look after its peak. Trimmed returns a new mix and leaves this one as it is; Add and
 * Scale change it in place.
 */
namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>A stereo mix. A looped one is a ring: what rings on past the end is heard at the start.</summary>
public sealed class Stereo(int length, bool isLoop)
{
    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public int Length => length;
    public bool IsLoop => isLoop;

    /// <summary>Adds a sound that begins at that second; pan -1 is left, 1 is right.</summary>
    public void Add(float[] sound, double second, double gain, double pan)
    {
        // Sine and cosine keep the power equal wherever the sound is placed: in the middle both
        // sides get 0.707, not 0.5.
        var left = (float)(gain * Math.Cos((pan + 1) * Math.PI / 4));
        var right = (float)(gain * Math.Sin((pan + 1) * Math.PI / 4));
        var start = (int)Math.Round(second * Tone.SampleRate);
        if (isLoop)
        {
            // The remainder of a negative number is negative in C#, so it is lifted and taken
            // again: with a length of 100, -1 becomes 99.
            start = (start % length + length) % length;
        }

        for (var i = 0; i < sound.Length; i++)
        {
            var at = start + i;
            if (at < 0)
            {
                // Only without a loop: what lies before the start is dropped, the rest is still
                // heard.
                continue;
            }

            if (at >= length)
            {
                if (!isLoop)
                {
                    return;
                }

                at %= length;
            }
            Left[at] += sound[i] * left;
            Right[at] += sound[i] * right;
        }
    }

    /// <summary>
    /// The other mix must be at least as long as this one; anything beyond this length is ignored.
    /// </summary>
    public void Add(Stereo other, double gain)
    {
        for (var i = 0; i < length; i++)
        {
            Left[i] += (float)(other.Left[i] * gain);
            Right[i] += (float)(other.Right[i] * gain);
        }
    }

    public void Scale(double gain)
    {
        for (var i = 0; i < length; i++)
        {
            Left[i] *= (float)gain;
            Right[i] *= (float)gain;
        }
    }

    public double Peak() => Math.Max(PeakOf(Left), PeakOf(Right));

    /// <summary>Cuts the inaudible end off and lets the last moment fade to nothing.</summary>
    public Stereo Trimmed(double floor = 0.0008)
    {
        var end = length;
        while (end > 1 && Math.Abs(Left[end - 1]) < floor && Math.Abs(Right[end - 1]) < floor)
        {
            end--;
        }

        // Keeps 882 samples after the last audible one. The fade takes 1764, so it also covers the
        // last 882 audible ones.
        var cut = new Stereo(Math.Min(length, end + Tone.SampleRate / 50), false);
        var fade = Math.Min(cut.Length, Tone.SampleRate / 25);
        for (var i = 0; i < cut.Length; i++)
        {
            var gain = Math.Min(1f, (cut.Length - 1 - i) / (float)fade);
            cut.Left[i] = Left[i] * gain;
            cut.Right[i] = Right[i] * gain;
        }
        return cut;
    }

    /// <summary>
    /// Turns decibels into a factor for samples: 0 gives 1, -20 gives 0.1.
    /// </summary>
    public static double Decibels(double decibels) => Math.Pow(10, decibels / 20);

    public static double PeakOf(float[] channel)
    {
        var peak = 0.0;
        foreach (var sample in channel)
        {
            peak = Math.Max(peak, Math.Abs(sample));
        }

        return peak;
    }
}
