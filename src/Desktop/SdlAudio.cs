using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Plays on the usual device of the desktop, which mixes all voices itself. Without one the game stays silent.</summary>
public sealed class SdlAudio : IAudioOutput, IDisposable
{
    /// <summary>How often music is read on, and short voices that have ended are let go.</summary>
    private static readonly TimeSpan Round = TimeSpan.FromMilliseconds(100);

    private readonly SDL_AudioDeviceID _device;
    private readonly SdlHush _hush;
    private readonly List<SdlVoice> _voices = [];
    private readonly Timer? _feeder;

    public SdlAudio()
    {
        // Apart from the window: where no sound library exists, a joint start would fail as a whole.
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) _device = OpenDevice();
        _hush = new(_device);
        if (HasDevice) _feeder = new Timer(_ => Feed(), null, Round, Round);
        else Console.Error.WriteLine($"No sound: {SDL_GetError()}");
    }

    public bool HasDevice => _device != 0;

    public IVoice Play(float[] samples, int channels, int sampleRate, float volume, bool loop) =>
        Start(new MemoryStreamOfSamples(samples, channels, sampleRate), volume, loop);

    public IVoice Play(ISampleStream stream, float volume, bool loop) => Start(stream, volume, loop);

    public void Dispose()
    {
        _feeder?.Dispose();
        lock (_voices)
        {
            foreach (var voice in _voices) voice.Stop();
            foreach (var voice in _voices) voice.Feed();
            _voices.Clear();
        }
        if (HasDevice) SDL_CloseAudioDevice(_device);
        _hush.Dispose();
    }

    /// <summary>Before the game ends.</summary>
    public void Hush() => _hush.Begin();

    private static unsafe SDL_AudioDeviceID OpenDevice() => SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);

    private SdlVoice Start(ISampleStream stream, float volume, bool loop)
    {
        var voice = new SdlVoice(_device, _hush, stream, loop) { Volume = volume };
        if (!voice.Feed()) return voice;
        lock (_voices) _voices.Add(voice);
        return voice;
    }

    private void Feed()
    {
        lock (_voices) _voices.RemoveAll(voice => !voice.Feed());
    }

    private sealed class MemoryStreamOfSamples(float[] samples, int channels, int sampleRate) : ISampleStream
    {
        private int _at;

        public int Channels => channels;
        public int SampleRate => sampleRate;

        public int Read(Span<float> into)
        {
            var count = Math.Min(into.Length, samples.Length - _at);
            samples.AsSpan(_at, count).CopyTo(into);
            _at += count;
            return count;
        }

        public void Rewind() => _at = 0;
        public void Dispose() { }
    }
}
