using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>
/// Plays sounds by key. Effects don't start while sound is off. Music is whatever is looped here: while it is off it plays on
/// silently, so that it is there at once when it is switched on. The tunes of the islands have a player of their own.
/// </summary>
public sealed class SoundManager : Manager
{
    /// <summary>In which all sounds lie.</summary>
    public const string SoundBundleName = "sounds";
    public const string SoundAssetCollectionName = "Sounds";
    internal const string SoundVolumeKey = "Vel.Sound.Volume";
    internal const string MusicVolumeKey = "Vel.Music.Volume";

    // The save knows both, too, but opens later than the first picture.
    private const string LastSoundKey = "Vel.Sound.LastOn";
    private const string LastMusicKey = "Vel.Music.LastOn";

    /// <summary>What is left of the music under a festive tune: in other chords and at another pace the two would argue.</summary>
    private const float Hushed = 0.35f;
    private const float SecondsToHush = 0.15f;
    private const float SecondsToReturn = 1.2f;

    private readonly AudioPool audioPlaySources = new();
    private readonly Dictionary<string, PreloadedAudioClipData> _preloadedAudioClips = [];

    [Inject] private DataManager _dataManager = null!;
    [Inject] private SignalBus _signalBus = null!;

    /// <summary>In that frame, of those that are heard once in it.</summary>
    private readonly HashSet<string> _begun = new(StringComparer.Ordinal);
    private int _frameOfBegun;

    private SoundAssetCollection? soundAssetCollection;
    private bool _soundEnable;
    private bool _musicEnable;
    private bool _isDisposed;
    private float _musicShare = 1;
    private Tweener? _hush;

    public bool SoundEnable
    {
        get => _soundEnable;
        set
        {
            _soundEnable = value;
            _signalBus.Fire(new SoundToggleSignal(value));
            if (!value) StopEffects();
            Preferences.Set(LastSoundKey, value ? 1 : 0);
            SaveData(false);
        }
    }

    public bool MusicEnable
    {
        get => _musicEnable;
        set
        {
            _musicEnable = value;
            _signalBus.Fire(new MusicToggleSignal(value));
            SetVolumeOfBackgroundMusicPlayers(value ? 1 : 0);
            Preferences.Set(LastMusicKey, value ? 1 : 0);
            SaveData(false);
        }
    }

    /// <summary>From 0 to 1, for effects that are on. It belongs to this computer and its loudspeakers, not to the save.</summary>
    public float SoundVolume
    {
        get => StoredVolume(SoundVolumeKey);
        set
        {
            Preferences.Set(SoundVolumeKey, value);
            ApplyVolumes();
        }
    }

    /// <summary>From 0 to 1, for music that is on. It belongs to this computer, too.</summary>
    public float MusicVolume
    {
        get => StoredVolume(MusicVolumeKey);
        set
        {
            Preferences.Set(MusicVolumeKey, value);
            ApplyVolumes();
        }
    }

    /// <summary>For whoever plays before this service is Ready: all is as loud as last time, and effects that are off are silent.</summary>
    /// <returns>False: the player wants no music.</returns>
    public static bool RecallVolumes()
    {
        var isSoundOn = Preferences.GetInt(LastSoundKey, 1) == 1;
        Listener.SetVolumes(isSoundOn ? VolumeOf(SoundVolumeKey) : 0, VolumeOf(MusicVolumeKey));
        return Preferences.GetInt(LastMusicKey, 1) == 1;
    }

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    /// <summary>A key that isn't on the list is reported.</summary>
    public void PlaySound(string key, bool isLooped) => PlaySound(GetSoundAsset(key), isLooped);

    /// <summary>A key that isn't on the list is silent, and so is everything before the service is Ready.</summary>
    public void PlaySoundIfExists(string key, bool isLooped = false)
    {
        if (GetSoundAsset(key) is { } asset) PlaySound(asset, isLooped);
    }

    /// <summary>
    /// The same for what may happen many times in one frame, as when the player comes home: that is heard once. All of them together would
    /// only be louder.
    /// </summary>
    public void PlaySoundOnceAFrame(string key)
    {
        if (_frameOfBegun != Time.Frame) _begun.Clear();
        _frameOfBegun = Time.Frame;
        if (_begun.Add(key)) PlaySoundIfExists(key);
    }

    /// <summary>Does nothing before the service is Ready. A key that isn't on the list is reported.</summary>
    public void PlaySoundWithMessage(string key)
    {
        if (IsReady() && soundAssetCollection != null) PlaySound(key, false);
    }

    public void PlaySound(SoundAsset? asset, bool isLooped)
    {
        if (asset == null)
        {
            WarnOfMissing(nameof(PlaySound));
            return;
        }

        if (!MayStart(isLooped)) return;
        if (_preloadedAudioClips.GetValueOrDefault(asset.Key)?.AudioClip is { } ready) Play(asset, ready, isLooped);
        else LoadAsset<Sound>(SoundBundleName, asset.AssetName, clip => Play(asset, clip, isLooped));
    }

    public void StopSound(string key)
    {
        if (GetSoundAsset(key) is { } asset) audioPlaySources.Stop(source => source.Sound?.Name == asset.AssetName, unloadClip: false);
    }

    public bool IsPlaying(string key) =>
        GetSoundAsset(key) is { } asset
            && audioPlaySources.First(source => source.IsPlaying && source.Sound?.Name == asset.AssetName) != null;

    public SoundAsset? GetSoundAsset(string key) => soundAssetCollection?.GetSoundAssetByKey(key);
    public IEnumerable<SoundAsset> GetTunes() => soundAssetCollection?.Sounds.Where(sound => sound.Type == SoundType.BackgroundMusic) ?? [];

    public void StopAllAudioSources(bool unloadClip) => audioPlaySources.Stop(_ => true, unloadClip);
    public void StopAllLoopingSounds() => audioPlaySources.Stop(source => source.Loop, unloadClip: true);
    public void StopAllNonLoopingSounds() => audioPlaySources.Stop(source => !source.Loop, unloadClip: true);
    public void SetVolumeOfBackgroundMusicPlayers(float volume) => audioPlaySources.SetVolumeOfLoops(volume);
    public void AddAudioSource(int quantity) => audioPlaySources.Grow(Object, quantity);

    public void UnloadAllAudioClips()
    {
        StopAllAudioSources(true);
        foreach (var sound in soundAssetCollection?.Sounds ?? []) sound.audioClip = null;
    }

    /// <summary>Has a sound ready until every requester has released it.</summary>
    public void PreloadAudioClip(string key, string requesterKey)
    {
        if (soundAssetCollection == null) return;
        if (GetSoundAsset(key) is not { } asset)
        {
            WarnOfMissing(nameof(PreloadAudioClip));
            return;
        }

        if (_preloadedAudioClips.TryGetValue(key, out var known))
        {
            known.AddNewRequesterKey(requesterKey);
            return;
        }

        var preloaded = new PreloadedAudioClipData(asset);
        preloaded.AddNewRequesterKey(requesterKey);
        _preloadedAudioClips.Add(key, preloaded);
        asset.isBeingLoaded = true;
        LoadAsset<Sound>(SoundBundleName, asset.AssetName, clip =>
        {
            preloaded.AssignAudioClip(clip);
            DropIfUnwanted(key, preloaded);
        });
    }

    public void UnloadAudioClip(string key, string requesterKey)
    {
        if (!_preloadedAudioClips.TryGetValue(key, out var preloaded)) return;
        preloaded.RequesterKeys.Remove(requesterKey);

        if (!preloaded.IsLoading) DropIfUnwanted(key, preloaded); // or else when it arrives
    }

    public override void SaveData(bool isImmediate)
    {
        if (Settings is not { } settings) return;
        settings.SoundEnabled = _soundEnable ? 1 : 0;
        settings.MusicEnabled = _musicEnable ? 1 : 0;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SETTINGS, settings, isImmediate);
    }

    // Both are read before either setter runs, because each setter writes both back.
    public override void LoadData()
    {
        if (Settings is not { } settings) return;
        (_soundEnable, _musicEnable) = (settings.SoundEnabled == 1, settings.MusicEnabled == 1);
        (SoundEnable, MusicEnable) = (_soundEnable, _musicEnable);
    }

    public override void Dispose()
    {
        base.Dispose();
        _isDisposed = true;
    }

    protected override IEnumerator PreloadAssets()
    {
        ReadCollection<SoundAssetCollection>(collection => soundAssetCollection = collection);
        PrefetchAssetBundle(SoundBundleName, _ => { });
        yield return WaitForAssets();
    }

    protected override IEnumerator InitializeManager()
    {
        AddAudioSource(10);
        ApplyVolumes();
        LoadData();
        SetManagerReady();
        yield break;
    }

    private WispSettingsData? Settings => _dataManager.GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS);

    private void ApplyVolumes() => Listener.SetVolumes(VolumeOf(SoundVolumeKey), VolumeOf(MusicVolumeKey) * _musicShare);

    /// <summary>Squared: to the ear, half the way is then half as loud.</summary>
    private static float VolumeOf(string key) => MathF.Pow(StoredVolume(key), 2);

    private static float StoredVolume(string key) => Preferences.GetFloat(key, 1);

    private void Play(SoundAsset asset, Sound? clip, bool isLooped)
    {
        if (clip == null)
        {
            LogManager.sendLogErrorEvent(
                "Couldn't load sound. Check Details!", LogPriority.LOW, nameof(SoundManager), nameof(PlaySound),
                new Dictionary<string, object?> { ["soundAssetName"] = asset.AssetName });
            return;
        }

        if (!MayStart(isLooped)) return; // it took its time, and the player has wanted silence since
        audioPlaySources.Play(Object, clip, isLooped, isLooped && !_musicEnable ? 0 : 1);
        if (!isLooped && asset.Type == SoundType.BackgroundMusic) HushMusic((float)clip.Length);
    }

    private void DropIfUnwanted(string key, PreloadedAudioClipData preloaded)
    {
        if (preloaded.RequesterKeys.Count > 0) return;
        preloaded.AssignAudioClip(null);
        _preloadedAudioClips.Remove(key);
    }

    private bool MayStart(bool isLooped) => !_isDisposed && (isLooped || _soundEnable);

    private void StopEffects()
    {
        audioPlaySources.Stop(source => !source.Loop, unloadClip: false);
        _hush?.Kill();
        SetMusicShare(1); // a festive tune is over, too
    }

    private void HushMusic(float seconds)
    {
        _hush?.Kill();
        _hush = Tween.Value(_musicShare, Hushed, SecondsToHush, SetMusicShare).Unscaled().OnComplete(() =>
            _hush = Tween.Delay(seconds - SecondsToReturn, Return).Unscaled());

        void Return() => _hush = Tween.Value(Hushed, 1f, SecondsToReturn, SetMusicShare).Unscaled();
    }

    private void SetMusicShare(float share)
    {
        _musicShare = share;
        ApplyVolumes();
    }

    private static void WarnOfMissing(string method) =>
        LogManager.sendLogWarningEvent("Provided SoundAsset is null", LogPriority.LOW, nameof(SoundManager), method);
}
