/*
 * Starts each sound on the first source that isn't playing, and adds a source if there is none.
 * The other methods choose sources by what the last Play left on them, so idle ones can match,
 * too.
 */
namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>Audio sources that are used again and again. It grows when all of them play, and never shrinks.</summary>
internal sealed class AudioPool
{
    private readonly List<AudioSource> _sources = [];

    public void Grow(SceneObject owner, int quantity)
    {
        for (var i = 0; i < quantity; i++) _sources.Add(owner.Add<AudioSource>());
    }

    public void Play(SceneObject owner, Sound sound, bool isLooped, float volume)
    {
        var idle = First(source => !source.IsPlaying);
        if (idle == null)
        {
            Grow(owner, 1);
            // Grow appends, so the new source is the last.
            idle = _sources[^1];
        }

        // A reused source still carries the values of its former sound, so each is set again
        // before it plays.
        idle.Loop = isLooped;
        idle.Sound = sound;
        idle.Volume = volume;
        idle.Play();
    }

    public AudioSource? First(Predicate<AudioSource> condition) => _sources.Find(condition);

    public void Stop(Predicate<AudioSource> which, bool unloadClip)
    {
        foreach (var source in _sources)
        {
            if (!which(source)) continue;
            source.Stop();
            // Otherwise the stopped source would go on holding the sound.
            if (unloadClip) source.Sound = null;
        }
    }

    public void SetVolumeOfLoops(float volume)
    {
        foreach (var source in _sources)
            if (source.Loop) source.Volume = volume;
    }
}
