/*
 * Makes reverberation from eight delay lines of different lengths. Answer builds new lines for
 * each call, so no sound leaves a trace in the next, and Run takes the mix through them sample by
 * sample. Turn first hears all lines, then feeds each with the input and a blend of what came out.
 */
namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>The place a sound is heard in: eight echoes that feed each other, darker with every turn.</summary>
public sealed record Room(double Size, double Seconds, double Dark, double FirstEcho)
{
    /// <summary>A small wooden room: close, for most of the interface.</summary>
    public static readonly Room Small = new(0.45, 0.35, 6500, 0.004);

    /// <summary>Open air by the water: wide and late, never a hall.</summary>
    public static readonly Room Air = new(1.25, 1.3, 5500, 0.023);

    private static readonly double[] EchoMilliseconds = [19.1, 23.3, 28.7, 31.9, 37.1, 41.3, 44.9, 51.7];

    public static Room Named(string name) => name switch
    {
        "small" => Small,
        "air" => Air,
        _ => throw new FormatException($"No room \"{name}\"; there are small and air"),
    };

    /// <summary>Only the room's answer, without the sound itself.</summary>
    public Stereo Answer(Stereo dry)
    {
        var wet = new Stereo(dry.Length, dry.IsLoop);
        var echoes = EchoMilliseconds.Select(ms => new Echo(ms * Size / 1000, this)).ToArray();
        // A loop is heard once beforehand, so that its start already holds the room of its end.
        if (dry.IsLoop)
        {
            // The second run writes over what this one put into wet; only the state of the echoes
            // is carried on.
            Run(dry, wet, echoes);
        }

        Run(dry, wet, echoes);
        return wet;
    }

    private void Run(Stereo dry, Stereo wet, Echo[] echoes)
    {
        var before = (int)(FirstEcho * Tone.SampleRate);
        for (var i = 0; i < dry.Length; i++)
        {
            var from = i - before;
            if (from < 0 && dry.IsLoop)
            {
                from += dry.Length;
            }

            var (left, right) = from < 0 ? (0f, 0f) : (dry.Left[from], dry.Right[from]);
            var (wetLeft, wetRight) = Turn(echoes, left, right);
            wet.Left[i] = (float)wetLeft;
            wet.Right[i] = (float)wetRight;
        }
    }

    private static (double Left, double Right) Turn(Echo[] echoes, double left, double right)
    {
        // The sum has to be complete before any echo is fed, hence two loops.
        double sum = 0, wetLeft = 0, wetRight = 0;
        foreach (var echo in echoes)
        {
            sum += echo.Hear();
        }

        for (var e = 0; e < echoes.Length; e++)
        {
            var heard = echoes[e].Now;
            var sign = (e & 2) == 0 ? 1 : -1;
            if (e % 2 == 0)
            {
                wetLeft += sign * heard;
            }
            else
            {
                wetRight += sign * heard;
            }

            // A quarter of the sum is 2/8 for eight echoes, which spreads the sound among them and
            // keeps its energy. If one alone holds 1, it gets 0.75 and the others -0.25 each:
            // 0.5625 + 7 * 0.0625 = 1. Another number of echoes needs another divisor.
            echoes[e].Feed((e % 2 == 0 ? left : right) + heard - sum / 4);
        }
        return (wetLeft * 0.4, wetRight * 0.4);
    }

    private sealed class Echo(double seconds, Room room)
    {
        private readonly double[] _line = new double[Math.Max(1, (int)(seconds * Tone.SampleRate))];
        /// <summary>
        /// What one pass leaves, so that 0.001 (-60 dB) remains after room.Seconds. A pass of
        /// 0.0086 s in a room of 0.35 s keeps about 0.84.
        /// </summary>
        private readonly double _keep = Math.Pow(10, -3 * seconds / room.Seconds);
        private readonly double _soft = 1 - Math.Exp(-2 * Math.PI * room.Dark / Tone.SampleRate);
        private double _muffled, _rumble;
        private int _at;

        public double Now { get; private set; }

        /// <summary>
        /// Has to come before Feed for each sample: it reads the oldest value, from the very slot
        /// that Feed then overwrites.
        /// </summary>
        public double Hear()
        {
            _muffled += _soft * (_line[_at] * _keep - _muffled);
            // Follows the slow part only, which is then taken off, so that deep tones don't pile
            // up as the sound goes round.
            _rumble += 0.02 * (_muffled - _rumble);
            return Now = _muffled - _rumble;
        }

        public void Feed(double input)
        {
            _line[_at] = input;
            if (++_at == _line.Length)
            {
                _at = 0;
            }
        }
    }
}
