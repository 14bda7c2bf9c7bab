using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Audio;

/// <summary>Plays one sound at a time.</summary>
public sealed class AudioSource : Component
{
    public Sound? Sound { get; set; }
    public float Volume { get; set; } = 1;
    public bool Loop { get; set; }

    /// <summary>Ends by the clock, also where no device plays.</summary>
    public bool IsPlaying => throw new NotImplementedException();

    /// <summary>From the start.</summary>
    public void Play() => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
}
