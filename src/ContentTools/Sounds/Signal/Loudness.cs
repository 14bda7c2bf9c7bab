/*
 * Measures a mix by filtering both channels, adding their energy up in steps of 0.1 seconds and
 * joining the steps into overlapping blocks. Of drops the quiet blocks in two passes and averages
 * the rest; the loudest moment is the highest single block.
 */
namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>Loudness as an ear hears it (ITU-R BS.1770), in LUFS.</summary>
public sealed record Loudness(double Integrated, double LoudestMoment)
{
    private const double Silence = -99;

    /// <summary>Blocks of 0.4 seconds follow each other every 0.1.</summary>
    private const int Step = Tone.SampleRate / 10;
    private const int StepsPerBlock = 4;

    /// <summary>A sound shorter than 0.4 seconds is measured as if silence followed.</summary>
    public static Loudness Of(Stereo mix)
    {
        // One step more than fits whole, for the samples left at the end.
        var energy = new double[mix.Length / Step + 1];
        AddWeighted(mix.Left, energy);
        AddWeighted(mix.Right, energy);
        var blocks = Blocks(energy, mix.Length);
        var heard = blocks.Where(b => ToLufs(b) > -70).ToArray();
        if (heard.Length == 0)
        {
            return new(Silence, Silence);
        }

        // Energies are averaged, not decibels. The second gate lies 10 below the average of the
        // first pass; the loudest block is never below that average, so at least one remains.
        var gate = ToLufs(heard.Average()) - 10;
        return new(ToLufs(heard.Where(b => ToLufs(b) > gate).Average()), ToLufs(blocks.Max()));
    }

    private static double[] Blocks(double[] energy, int length)
    {
        // One second has 10 steps and gives 7 blocks. Below 0.4 seconds one block remains, still
        // divided by its full length.
        var blocks = Math.Max(1, length / Step - StepsPerBlock + 1);
        return [.. Enumerable.Range(0, blocks).Select(first => energy.Skip(first).Take(StepsPerBlock).Sum() / (StepsPerBlock * Step))];
    }

    /// <summary>
    /// The logarithm of 0 is minus infinity, so silence gets a fixed value, which the gate at -70
    /// drops.
    /// </summary>
    private static double ToLufs(double meanSquare) =>
        meanSquare <= 0 ? Silence : -0.691 + 10 * Math.Log10(meanSquare);

    private static void AddWeighted(float[] channel, double[] energy)
    {
        // Each channel needs its own pair, as a Section remembers past samples.
        var head = Section.HighShelf(1681.974, 3.99984, 0.70718);
        var bass = Section.HighPass(38.1355, 0.50033);
        for (var i = 0; i < channel.Length; i++)
        {
            var weighted = bass.Step(head.Step(channel[i]));
            energy[i / Step] += weighted * weighted;
        }
    }

    /// <summary>The two filters of the standard, worked out for our sample rate.</summary>
    private sealed class Section(double b0, double b1, double b2, double a0, double a1, double a2)
    {
        private double _x1, _x2, _y1, _y2;

        public static Section HighShelf(double hertz, double decibels, double q)
        {
            var k = Math.Tan(Math.PI * hertz / Tone.SampleRate);
            var high = Math.Pow(10, decibels / 20);
            var band = Math.Pow(high, 0.4996667741545416);
            // Low tones pass with gain 1, as both rows sum to 4 * k * k; the top of the range gets
            // the gain high, about 1.58 for 4 decibels.
            return new(high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k,
                1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k);
        }

        public static Section HighPass(double hertz, double q)
        {
            var k = Math.Tan(Math.PI * hertz / Tone.SampleRate);
            var a0 = 1 + k / q + k * k;
            // Divided by a0 in Step, the first three become 1, -2 and 1. They sum to 0, so a
            // constant offset is removed.
            return new(a0, -2 * a0, a0, a0, 2 * (k * k - 1), 1 - k / q + k * k);
        }

        public double Step(double x)
        {
            var y = (b0 * x + b1 * _x1 + b2 * _x2 - a1 * _y1 - a2 * _y2) / a0;
            (_x2, _x1, _y2, _y1) = (_x1, x, _y1, y);
            return y;
        }
    }
}
