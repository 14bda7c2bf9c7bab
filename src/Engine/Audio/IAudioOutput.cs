namespace BrindleCove.Engine.Audio;

/// <summary>Where sound goes. A host without a device takes everything and stays silent.</summary>
public interface IAudioOutput
{
    /// <summary>Plays while it reads, and disposes the stream at the end. A host that stays silent reads nothing.</summary>
    IVoice Play(ISampleStream stream, float volume, bool loop);
}

/// <summary>One sound being played.</summary>
public interface IVoice
{
    float Volume { set; }
    void Pause(bool paused);
    void Stop();
}
