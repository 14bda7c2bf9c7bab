namespace BrindleCove.Support.Headless;

/// <summary>Takes every sound and plays none.</summary>
public sealed class SilentAudio : IAudioOutput
{
    private static readonly Voice Silence = new();

    public int Played { get; private set; }

    public IVoice Play(float[] samples, int channels, int sampleRate, float volume, bool loop)
    {
        Played++;
        return Silence;
    }

    private sealed class Voice : IVoice
    {
        public float Volume { set { } }
        public void Pause(bool paused) { }
        public void Stop() { }
    }
}
