namespace BrindleCove.Support.Headless;

/// <summary>Takes every sound and plays none.</summary>
public sealed class SilentAudio : IAudioOutput
{
    private static readonly Voice Silence = new();

    public int Played { get; private set; }

    /// <summary>With what would be heard.</summary>
    public event Action<ISampleStream>? Started;

    public IVoice Play(ISampleStream stream, float volume, bool loop)
    {
        Played++;
        Started?.Invoke(stream);
        stream.Dispose();
        return Silence;
    }

    private sealed class Voice : IVoice
    {
        public float Volume { set { } }
        public void Pause(bool paused) { }
        public void Stop() { }
    }
}
