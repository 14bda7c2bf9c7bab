/*
 * Adds up the playing voices into one stream of samples, and does so only when asked. CatchUp
 * alone makes samples: it extends Heard piece by piece up to the clock's present, lets each voice
 * add its part and sends the sum through the loudener. Starting, stopping, pausing and changing
 * the volume call it first, so that time already gone by is mixed as things stood then.
 */
namespace BrindleCove.Support.Headless;

/// <summary>Mixes what a device would get, in the time that the test moves.</summary>
public sealed class Speakers(IClock clock) : IAudioOutput
{
    public const int SampleRate = 44_100;
    public const int Channels = 2;

    private readonly double _start = clock.Real;
    private readonly Loudener _loudener = new(Channels, SampleRate);
    private readonly List<Voice> _voices = [];
    private readonly float[] _piece = new float[SampleRate / 10 * Channels];

    /// <summary>Left and right by turns.</summary>
    public List<float> Heard { get; } = [];

    /// <summary>The name of a sound, and whether it is looped.</summary>
    public event Action<string, bool>? Started;

    public IVoice Play(ISampleStream stream, float volume, bool loop)
    {
        if ((stream.Channels, stream.SampleRate) != (Channels, SampleRate))
            throw new NotSupportedException($"{stream} is recorded in another way");
        CatchUp();
        var voice = new Voice(this, stream, loop) { Volume = volume };
        _voices.Add(voice);
        Started?.Invoke(stream.ToString() ?? "", loop);
        return voice;
    }

    /// <summary>Plays up to now.</summary>
    public void CatchUp()
    {
        // Counted from the start rather than from the last call, so rounding doesn't add up. The
        // cast cuts to whole frames before both channels are counted: half a second gives 22,050
        // frames, 44,100 samples.
        for (var missing = ((long)((clock.Real - _start) * SampleRate) * Channels) - Heard.Count; missing > 0; missing -= _piece.Length)
        {
            var piece = _piece.AsSpan(0, (int)Math.Min(_piece.Length, missing));
            piece.Clear();
            // Backwards, because End takes the voice out of this very list.
            for (var i = _voices.Count - 1; i >= 0; i--)
                if (!_voices[i].AddTo(piece)) _voices[i].End();
            _loudener.Apply(piece);
            Heard.AddRange(piece);
        }
    }

    private sealed class Voice(Speakers speakers, ISampleStream source, bool loop) : IVoice
    {
        private readonly float[] _read = new float[speakers._piece.Length];
        private float _volume;
        private bool _isPaused;

        public float Volume
        {
            set
            {
                speakers.CatchUp();
                _volume = value;
            }
        }

        public void Pause(bool paused)
        {
            speakers.CatchUp();
            _isPaused = paused;
        }

        public void Stop()
        {
            speakers.CatchUp();
            End();
        }

        public void End()
        {
            // A voice that ran out may still be stopped later; only the call that removes it
            // disposes of the source.
            if (speakers._voices.Remove(this)) source.Dispose();
        }

        /// <returns>False: it is over.</returns>
        public bool AddTo(Span<float> mix)
        {
            while (!_isPaused && mix.Length > 0)
            {
                var count = source.Read(_read.AsSpan(0, mix.Length));
                // If nothing comes even after rewinding, the voice ends, or an empty loop would
                // spin here for ever.
                if (count == 0 && loop)
                {
                    source.Rewind();
                    count = source.Read(_read.AsSpan(0, mix.Length));
                }

                if (count == 0) return false;
                for (var i = 0; i < count; i++) mix[i] += _read[i] * _volume;
                mix = mix[count..];
            }

            return true;
        }
    }
}
