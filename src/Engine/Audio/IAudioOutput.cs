namespace BrindleCove.Engine.Audio;

/// <summary>Where sound goes. A host without a device takes everything and stays silent.</summary>
public interface IAudioOutput
{
    IVoice Play(float[] samples, int channels, int sampleRate, float volume, bool loop);
}

/// <summary>One sound being played.</summary>
public interface IVoice
{
    float Volume { set; }
    void Pause(bool paused);
    void Stop();
}
