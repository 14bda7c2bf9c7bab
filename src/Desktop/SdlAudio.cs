using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Plays on the usual device of the desktop, which mixes all voices itself. Without one the game stays silent.</summary>
public sealed class SdlAudio : IAudioOutput, IDisposable
{
    /// <summary>How often music is read on, and short voices that have ended are let go.</summary>
    private static readonly TimeSpan Round = TimeSpan.FromMilliseconds(100);

    /// <summary>So long all voices together take to fall silent: cut off between two samples they would click.</summary>
    private const float SecondsToHush = 0.02f;

    private static volatile float _share = 1;
    private static volatile float _wantedShare = 1;

    private readonly SDL_AudioDeviceID _device;
    private readonly List<SdlVoice> _voices = [];
    private readonly Timer? _feeder;

    public SdlAudio()
    {
        // Apart from the window: where no sound library exists, a joint start would fail as a whole.
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) _device = OpenDevice();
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
    }

    /// <summary>Before everything is held. Only the first voice that asks has to wait.</summary>
    internal static void Hush()
    {
        _wantedShare = 0;
        for (var waited = 0; _share > 0 && waited < 100; waited += 5) SDL_Delay(5);
    }

    internal static void Wake() => _wantedShare = 1;

    private static unsafe SDL_AudioDeviceID OpenDevice()
    {
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (device != 0) SDL_SetAudioPostmixCallback(device, &Glide, 0);
        return device;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Glide(nint user, SDL_AudioSpec* spec, float* samples, int bytes)
    {
        var (share, wanted, step) = (_share, _wantedShare, 1 / (SecondsToHush * spec->freq));
        if (share == 1 && wanted == 1) return;
        for (var i = 0; i < bytes / sizeof(float); i += spec->channels)
        {
            share += Math.Clamp(wanted - share, -step, step);
            for (var channel = 0; channel < spec->channels; channel++) samples[i + channel] *= share;
        }
        _share = share;
    }

    private SdlVoice Start(ISampleStream stream, float volume, bool loop)
    {
        var voice = new SdlVoice(_device, stream, loop) { Volume = volume };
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
