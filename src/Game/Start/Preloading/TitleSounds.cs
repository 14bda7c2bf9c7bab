using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Ambience;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>The sea behind the title, and the first click of all. Nobody else can play yet: the save isn't open.</summary>
public sealed class TitleSounds : Component
{
    /// <summary>On the island it lies far below the music. Here it is alone.</summary>
    private const float Volume = 2.5f;
    private const float SecondsToCome = 2;
    private const float SecondsToGo = 3;

    private AudioSource _sea = null!; // set by OnStart

    protected override void OnStart()
    {
        _sea = Object.Add<AudioSource>();
        Listen<ConsentSignal>(signal =>
        {
            if (signal.IsConsentGiven) Play(Object.Add<AudioSource>(), ButtonBuilders.TapSound);
        });
        Listen<MainSceneReadySignal>(() => _sea.VolumeTo(0, SecondsToGo).OnComplete(_sea.Stop)); // the island has its own
        if (!SoundManager.RecallVolumes()) return;
        (_sea.Loop, _sea.Volume) = (true, 0);
        Play(_sea, BackgroundMusicComponent.ShoreSound);
        _sea.VolumeTo(Volume, SecondsToCome);
    }

    private static void Play(AudioSource source, string sound) => Assets.Load<Sound>(SoundManager.SoundBundleName, sound, found =>
    {
        if (!source.IsAlive()) return;
        source.Sound = found;
        source.Play();
    });
}
