using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Audio;

/// <summary>Knows the sources that exist, for what concerns them all.</summary>
internal sealed class SoundRoom : EngineSystem
{
    private readonly List<AudioSource> _sources = [];
    private float _volume = 1;
    private bool _paused;

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            foreach (var source in _sources) source.ApplyVolume();
        }
    }

    public bool Paused
    {
        get => _paused;
        set
        {
            if (_paused == value) return;
            _paused = value;
            foreach (var source in _sources) source.ApplyPause();
        }
    }

    public override void OnRestart() => (Volume, Paused) = (1, false);

    public void Add(AudioSource source) => _sources.Add(source);
    public void Remove(AudioSource source) => _sources.Remove(source);
}
