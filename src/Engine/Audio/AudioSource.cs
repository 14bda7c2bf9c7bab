using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Audio;

/// <summary>Plays one sound at a time. It falls silent with its object, and while the game is paused.</summary>
public sealed class AudioSource : Component
{
    private readonly SoundRoom _room = GameLoop.Current.Get<SoundRoom>();
    private IVoice? _voice;
    private float _volume = 1;
    private bool _isGamePaused;
    private double _left;
    private double _since;

    public Sound? Sound { get; set; }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            ApplyVolume();
        }
    }

    /// <summary>Holds from the next <see cref="Play"/> on.</summary>
    public bool Loop { get; set; }

    /// <summary>Ends by the clock, also where no device plays.</summary>
    public bool IsPlaying => _voice != null && (_left == double.PositiveInfinity || Left > 0);

    private double Left => _isGamePaused ? _left : _left - (Time.RealNow - _since);

    /// <summary>From the start.</summary>
    public void Play()
    {
        Stop();
        if (Sound == null) return;
        _voice = Sound.PlayOn(GameLoop.Current.Host.Audio, Volume * _room.VolumeFor(this), Loop);
        (_left, _since) = (Loop ? double.PositiveInfinity : Sound.Length, Time.RealNow);
        if (_isGamePaused) _voice.Pause(true);
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    internal void ApplyVolume()
    {
        if (_voice != null) _voice.Volume = _volume * _room.VolumeFor(this);
    }

    protected override void OnEnable() => _room.Add(this);

    protected override void OnDisable()
    {
        Stop();
        _isGamePaused = false; // nobody would tell it when the game goes on
        _room.Remove(this);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!_isGamePaused) _left -= Time.RealNow - _since;
        _since = Time.RealNow;
        _isGamePaused = paused;
        _voice?.Pause(paused);
    }
}
