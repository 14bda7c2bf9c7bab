using System.Collections;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Ambience;

/// <summary>
/// The tune of the island: its own, or one that several share, and one for the nights of the story. A scene or the merge table may put
/// another in its place. On the way between them one fades into the other.
/// </summary>
public sealed class BackgroundMusicComponent : Component
{
    /// <summary>Sea and birds, everywhere and always: no island is far from the water.</summary>
    public const string ShoreSound = "shore";
    private const float maxVolume = 1;
    private const float fadeOutDuration = 1.5f;
    private const float fadeInDuration = 3;

    /// <summary>Hardly any time: only so long that it doesn't crack.</summary>
    private const float SuddenSeconds = 0.02f;

    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    /// <summary>All tunes by their keys. That of an island is the island's name.</summary>
    private readonly Dictionary<string, Sound> _tunes = [];

    private Sound? baseMapMusicClip;
    private Sound? expeditionMapMusicClip;
    private Sound? _nightMusicClip;
    private Sound? _otherMusicClip;
    private string? _otherTune;
    private bool _isSudden;
    private bool _isNight;
    private AudioSource musicAudioSource = null!; // set by OnCreate
    private bool _isMusicChangeRequested;

    /// <summary>Off as soon as a fade begins, and on again when a tune is at its full volume.</summary>
    private bool _canChangeMusic = true;

    /// <summary>Until the old tune has faded out, the new one waits.</summary>
    private bool _isStartMusicLocked = true;
    private bool _isMusicFadingOut;

    /// <summary>Off before the game is shown and during a journey.</summary>
    private bool _isOnPauseEventActive;
    private Sound? _requestedMusicClip;
    private Tweener? _fadeOutTween;
    private Tweener? _fadeInTween;
    private Routine? _fadeInRoutine;
    private Routine? _fadeOutRoutine;

    /// <summary>Until the next take of a tune that has several: nobody hears one of them twice in a row.</summary>
    private Routine? _round;

    public Sound? GetMapMusic(string? mapIndex) => _otherMusicClip
        ?? (_isNight ? _nightMusicClip : _tunes.GetValueOrDefault(mapIndex ?? "")
            ?? (MapTypeHelper.IsBaseMap(mapIndex) ? baseMapMusicClip : expeditionMapMusicClip));

    protected override void OnCreate()
    {
        musicAudioSource = Object.Add<AudioSource>();
        Assets.Load<Sound>(SoundManager.SoundBundleName, "cove", clip => baseMapMusicClip = clip);
        Assets.Load<Sound>(SoundManager.SoundBundleName, "expedition", clip => expeditionMapMusicClip = clip);
        Assets.Load<Sound>(SoundManager.SoundBundleName, "night", clip => _nightMusicClip = clip);
    }

    protected override void OnStart() => StartRoutine(Begin());

    protected override void OnApplicationPause(bool paused)
    {
        if (!_isOnPauseEventActive) return;
        if (paused) StopMusic();
        else OnMusicAsk();
    }

    private IEnumerator Begin()
    {
        while (!_soundManager.IsReady()) yield return null;
        while (!_mapLoadManager.IsReady()) yield return null;
        foreach (var tune in _soundManager.GetTunes())
            Assets.Load<Sound>(SoundManager.SoundBundleName, tune.AssetName, clip => { if (clip != null) _tunes[tune.Key] = clip; });
        Listen<MainSceneReadySignal>(OnMainSceneReady);
        Listen<MusicToggleSignal>(OnMusicAsk);
        Listen<ExpeditionChangeStartedSignal>(OnExpeditionChangeStarted);
        Listen<ExpeditionChangedSignal>(OnExpeditionChanged);
        Listen<NightSignal>(OnNight);
        Listen<OtherTuneSignal>(OnOtherTune);
    }

    private void OnMainSceneReady()
    {
        if (!_soundManager.IsPlaying(ShoreSound)) _soundManager.PlaySoundIfExists(ShoreSound, isLooped: true);
        _isOnPauseEventActive = true;
        OnMusicAsk();
    }

    private void OnMusicAsk()
    {
        if (!_soundManager.MusicEnable)
        {
            StopMusic();
            return;
        }

        ResetFades();
        _fadeInRoutine = StartRoutine(FadeMusicIn(GetMapMusic(_mapLoadManager.GetActiveMapIndex()), forceLocks: false));
    }

    private void OnExpeditionChangeStarted(ExpeditionChangeStartedSignal signal)
    {
        var next = GetMapMusic(signal.LoadedMapIndex);
        if (_soundManager.MusicEnable && GetMapMusic(signal.UnloadedMapIndex) != next) RequestMusicChange(next);
        _isOnPauseEventActive = false;
    }

    private void OnExpeditionChanged()
    {
        _isOnPauseEventActive = true;
        if (!_soundManager.MusicEnable) return;

        // Between two islands with the same tune it plays on. A journey that failed ends at home, wherever it was to go.
        var tune = GetMapMusic(_mapLoadManager.GetActiveMapIndex());
        if (_requestedMusicClip != null) FadeIntoNext(tune);
        else if (musicAudioSource.Sound != tune) FadeInto(tune);
    }

    private void OnNight(NightSignal signal)
    {
        if (_isNight == signal.IsNight) return;
        _isNight = signal.IsNight;
        if (_otherMusicClip == null) ChangeMusic(); // a tune of its own plays on through the dusk
    }

    private void OnOtherTune(OtherTuneSignal signal)
    {
        (_otherTune, _isSudden) = (signal.Tune, signal.IsSudden);
        if (signal.Tune == null) PlayInstead(null);
        else Assets.Load<Sound>(SoundManager.SoundBundleName, signal.Tune, clip =>
        {
            if (_otherTune == signal.Tune) PlayInstead(clip);
        });
    }

    private void PlayInstead(Sound? clip)
    {
        if (_otherMusicClip == clip) return;
        _otherMusicClip = clip;
        ChangeMusic();
    }

    private void ChangeMusic()
    {
        if (_soundManager.MusicEnable) FadeInto(GetMapMusic(_mapLoadManager.GetActiveMapIndex()));
    }

    private void FadeInto(Sound? clip)
    {
        RequestMusicChange(clip);
        FadeIntoNext(clip);
    }

    private void FadeIntoNext(Sound? clip)
    {
        CleanQueuedFadeIn();
        _fadeInRoutine = StartRoutine(FadeMusicIn(clip, forceLocks: true));
        _requestedMusicClip = null;
    }

    private IEnumerator PlayOtherTakeAfter(Sound clip)
    {
        yield return Wait.RealSeconds((float)clip.Length - fadeOutDuration);
        FadeInto(clip);
    }

    private void RequestMusicChange(Sound? clip)
    {
        _round?.Stop();
        CleanQueuedFadeIn();
        _requestedMusicClip = clip;
        if (!_isStartMusicLocked) return; // the old tune is silent already, and the new one needn't wait
        _isMusicChangeRequested = true;

        // One that waits for its turn is enough: a second one would silence the new tune.
        if (!_isMusicFadingOut && _fadeOutRoutine is not { IsRunning: true }) _fadeOutRoutine = StartRoutine(FadeMusicOut());
    }

    private IEnumerator FadeMusicOut()
    {
        while (!_canChangeMusic) yield return null;
        _isMusicChangeRequested = false;
        _canChangeMusic = false;
        _isMusicFadingOut = true;
        _fadeOutTween = musicAudioSource.VolumeTo(0, fadeOutDuration).Eased(Ease.OutSine).OnStep(RestartFadeOutIfAsked).OnComplete(() =>
        {
            _isStartMusicLocked = false;
            _isMusicFadingOut = false;
        });
    }

    /// <summary>Somebody asked for yet another tune: it fades on from where it is.</summary>
    private void RestartFadeOutIfAsked()
    {
        if (!_isMusicChangeRequested) return;
        KillFadeOut();
        _fadeOutRoutine = StartRoutine(FadeMusicOut());
    }

    private IEnumerator FadeMusicIn(Sound? clip, bool forceLocks)
    {
        while (forceLocks && _isStartMusicLocked) yield return null;
        _canChangeMusic = false;
        _isStartMusicLocked = true;
        musicAudioSource.Volume = 0;
        PlayMusic(clip);
        _fadeInTween = musicAudioSource.VolumeTo(maxVolume, _isSudden ? SuddenSeconds : fadeInDuration).Eased(Ease.InSine).OnStep(() =>
        {
            if (_isMusicChangeRequested) KillFadeIn();
        }).OnComplete(() => _canChangeMusic = true);
        _fadeInRoutine = null;
    }

    private void PlayMusic(Sound? clip)
    {
        musicAudioSource.Sound = clip;
        musicAudioSource.Loop = true;
        musicAudioSource.Play();
        _round?.Stop();
        if (clip is { HasOtherTakes: true }) _round = StartRoutine(PlayOtherTakeAfter(clip));
    }

    private void StopMusic()
    {
        _round?.Stop();
        ResetFades();
        musicAudioSource.Stop();
    }

    private void ResetFades()
    {
        _isMusicChangeRequested = false;
        CleanQueuedFadeIn();
        _fadeOutRoutine?.Stop();
        KillFadeIn();
        KillFadeOut();
    }

    /// <summary>A tune that waits for its turn doesn't begin any more.</summary>
    private void CleanQueuedFadeIn() => _fadeInRoutine?.Stop();

    private void KillFadeIn()
    {
        _canChangeMusic = true;
        _isStartMusicLocked = true;
        _fadeInTween?.Kill();
    }

    private void KillFadeOut()
    {
        _canChangeMusic = true;
        _isMusicFadingOut = false;
        _fadeOutTween?.Kill();
    }
}
