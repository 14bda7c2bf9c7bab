namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>Begins music together with its object, in place of whatever was looped before. The next one ends it.</summary>
public sealed class PlaySoundLoop : Component
{
    [Inject] private SoundManager _soundManager = null!;

    /// <summary>The key of the sound.</summary>
    public string soundAssetId = "";

    /// <summary>Stopped together with this component.</summary>
    public AudioSource? fetchedAudioSource;

    protected override void OnStart()
    {
        if (soundAssetId == "")
        {
            LogManager.sendLogErrorEvent("No sound asset id provided. Deleting self", LogPriority.LOW, nameof(PlaySoundLoop), "Start");
            Destroy();
            return;
        }

        _soundManager.StopAllLoopingSounds();
        _soundManager.PlaySound(soundAssetId, true);
    }

    protected override void OnDestroy()
    {
        if (!fetchedAudioSource.IsAlive()) return;
        fetchedAudioSource.Stop();
        fetchedAudioSource.Sound = null;
    }
}
