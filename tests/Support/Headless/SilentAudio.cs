namespace BrindleCove.Support.Headless;

/// <summary>Takes every sound and plays none.</summary>
public sealed class SilentAudio : IAudioOutput
{
    private readonly HashSet<IVoice> _voices = [];
    private Voice? _loop;
    private Voice? _effect;

    public int Played { get; private set; }

    /// <summary>How many were started and not stopped. A loop among them would be heard for ever.</summary>
    public int Unstopped => _voices.Count;

    /// <summary>How loud the sound would be that was looped last.</summary>
    public float VolumeOfLoop => _loop?.Volume ?? 0;

    /// <summary>The same for what was played once.</summary>
    public float VolumeOfEffect => _effect?.Volume ?? 0;

    /// <summary>With what would be heard.</summary>
    public event Action<ISampleStream>? Started;

    public IVoice Play(ISampleStream stream, float volume, bool loop)
    {
        Played++;
        Started?.Invoke(stream);
        stream.Dispose();
        var voice = new Voice(_voices) { Volume = volume };
        _voices.Add(voice);
        if (loop) _loop = voice;
        else _effect = voice;
        return voice;
    }

    private sealed class Voice(HashSet<IVoice> voices) : IVoice
    {
        public float Volume { get; set; }
        public void Pause(bool paused) { }
        public void Stop() => voices.Remove(this);
    }
}
