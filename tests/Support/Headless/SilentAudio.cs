namespace BrindleCove.Support.Headless;

/// <summary>Takes every sound and plays none.</summary>
public sealed class SilentAudio : IAudioOutput
{
    private static readonly Voice Silence = new();

    public int Played { get; private set; }

    /// <summary>With the samples that are heard.</summary>
    public event Action<float[]>? Started;

    public IVoice Play(float[] samples, int channels, int sampleRate, float volume, bool loop)
    {
        Played++;
        Started?.Invoke(samples);
        return Silence;
    }

    public IVoice Play(ISampleStream stream, float volume, bool loop)
    {
        stream.Dispose();
        return Play([], 1, 1, volume, loop);
    }

    private sealed class Voice : IVoice
    {
        public float Volume { set { } }
        public void Pause(bool paused) { }
        public void Stop() { }
    }
}
