/*
 * Holds one volume for looped sources and one for the others; SetVolumes stores both, then has
 * each listed source apply its volume.
 */
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Audio;

/// <summary>Knows the sources that exist, for what concerns them all.</summary>
internal sealed class SoundRoom : EngineSystem
{
    private readonly List<AudioSource> _sources = [];
    private float _effectsVolume = 1;
    private float _loopsVolume = 1;

    /// <summary>
    /// What one run set doesn't carry over into the next.
    /// </summary>
    public override void OnRunEnd() => SetVolumes(1, 1);

    public float VolumeFor(AudioSource source) => source.Loop ? _loopsVolume : _effectsVolume;

    public void Add(AudioSource source) => _sources.Add(source);
    public void Remove(AudioSource source) => _sources.Remove(source);

    public void SetVolumes(float effects, float loops)
    {
        (_effectsVolume, _loopsVolume) = (effects, loops);
        // Adding or removing a source during this loop would make the enumeration throw.
        foreach (var source in _sources) source.ApplyVolume();
    }
}
