namespace BrindleCove.Engine.Audio;

/// <summary>
/// A sound that can be played, by the name it has in its bundle. It may have been recorded several times: what is heard often tires
/// the ear if it is always the same, so the takes follow each other.
/// </summary>
public sealed class Sound(string name, IReadOnlyList<Recording> takes)
{
    private Recording? _last;
    private int _played;

    public string Name => name;

    /// <summary>In seconds. Of several takes it is that of the last one played.</summary>
    public double Length => (_last ?? takes[0]).Length;

    /// <summary>The next time it plays it will be another one.</summary>
    public bool HasOtherTakes => takes.Count > 1;

    internal IVoice PlayOn(IAudioOutput output, float volume, bool loop)
    {
        _last = takes[_played++ % takes.Count];
        return _last.PlayOn(output, volume, loop);
    }
}
