/*
 * Checks the sound manager, the buttons that set off sounds, and haptics against a started
 * framework with a small sound catalogue of its own. The constructor switches sound and music on,
 * so a test that needs silence has to switch them off itself. Playing a sound takes some frames
 * because its clip is read first, which is why most checks let the game run before they look.
 * Tests ask the manager about keys, but find an AudioSource by the name of its asset.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class ButtonAndSoundTests : IDisposable
{
    /// <summary>
    /// Key and asset name differ on purpose in the lookups below: "tune" is played by its key, but
    /// its source is found as "cove". Only "levelUp" has a type here, BackgroundMusic, and it is
    /// the one that makes other music step back.
    /// </summary>
    private readonly StartedFramework _framework =
        new StartedFramework(content: content => content.WithBuilt("sounds").Add("collections", new()
        {
            ["Sounds"] = """
                {"Sounds":[
                    {"Key":"tap","AssetName":"buttonTap"},{"Key":"tap_2","AssetName":"buttonTap_2"},{"Key":"pay","AssetName":"itemPurchase"},
                    {"Key":"tune","AssetName":"cove"},{"Key":"levelUp","Type":"BackgroundMusic","AssetName":"levelUp"}
                ]}
                """,
        })).UntilReady();
    private readonly SoundManager _sounds;

    public ButtonAndSoundTests()
    {
        _sounds = _framework.Get<SoundManager>();
        _sounds.SoundEnable = _sounds.MusicEnable = true;
    }

    private TestLoop Game => _framework.Game;

    public void Dispose() => _framework.EndWithoutErrors();

    /// <summary>
    /// Three things are told apart. The click needs an interactable button, the main sound needs
    /// the condition given to Init, and the unconditional sound needs neither when a pointer
    /// presses. So a disabled button that is tapped gives "tap pay" without a click, while the same
    /// button submitted without a pointer gives nothing.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, "click tap pay")]
    [InlineData(true, false, true, "click tap")]
    [InlineData(false, true, true, "tap pay")]
    [InlineData(false, true, false, "")]
    [InlineData(true, true, false, "click tap pay")]
    public void A_pressed_button_is_heard_even_where_it_does_nothing(bool canInteract, bool isMain, bool byPointer, string effects)
    {
        var heard = "";
        var button = new Template<VelButton>("Button", b => b.New<Image>("Button").Sized(200, 200).Object.Add<VelButton>())
            .Create(Scenes.Find("MainCanvas")!.Transform);
        button.Info.UnconditionalClickBehaviourInfos.AddRange([new SoundBehaviourInfo("tap"), new HapticBehaviourInfo()]);
        button.Info.MainClickBehaviourInfos.Add(new SoundBehaviourInfo("pay"));
        button.Init(() => isMain);
        button.Clicked.Add(() => heard += "click ");
        button.Interactable = canInteract;
        Game.Frames(2);

        if (byPointer) Game.Finger.Tap(UiPlaces.MiddleOf(button));
        else button.OnSubmit();
        Game.Frames(2);

        // Effects are listed in the order of this array, not in the order they began; "click"
        // comes first because its handler has already run.
        foreach (var key in (string[])["tap", "pay"])
            if (_sounds.IsPlaying(key)) heard += key + " ";
        Assert.Equal(effects, heard.TrimEnd());
    }

    /// <summary>Changed terms are agreed to with a click, before the save is open.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void Effects_are_as_loud_while_the_next_game_starts(bool isSoundOn, float volume)
    {
        _sounds.SoundEnable = isSoundOn;
        SoundManager.RecallVolumes();
        _sounds.PlaySound("tune", true);
        Game.Frames(3);
        // This source is made outside the manager, so its loudness shows the volume set for
        // effects in general, which RecallVolumes has to bring back. It borrows the clip that
        // "tune" has just loaded.
        var click = new SceneObject("Click").Add<AudioSource>();
        click.Sound = Source("cove").Sound;
        click.Play();
        Game.Frames(1);
        Assert.Equal(volume, Game.Audio.VolumeOfEffect);
    }

    [Fact]
    public void Effects_need_sound_while_music_plays_on_silently()
    {
        _sounds.SoundEnable = _sounds.MusicEnable = false;
        Assert.False(SoundManager.RecallVolumes()); // nor while the next game starts
        // With both switches off an effect is dropped, but looping music starts at volume 0. That
        // is why switching music on below makes it audible at once, with no frame in between.
        _sounds.PlaySound("tap", false);
        _sounds.PlaySound("tune", true);
        Game.Frames(3);
        Assert.Equal((false, true, 0f), (_sounds.IsPlaying("tap"), _sounds.IsPlaying("tune"), Source("cove").Volume));

        _sounds.MusicEnable = true;
        Assert.Equal(1, Source("cove").Volume);
        _sounds.StopAllLoopingSounds();
        Assert.False(_sounds.IsPlaying("tune"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Music_steps_back_under_a_festive_tune_until_that_is_over(bool isSwitchedOff)
    {
        _sounds.PlaySound("tune", true);
        Game.Frames(3);
        Assert.Equal(1, Game.Audio.VolumeOfLoop);

        _sounds.PlaySound("levelUp", false);
        Game.Seconds(0.5f);
        // Half a second in, the music must be clearly lower yet not silent.
        Assert.InRange(Game.Audio.VolumeOfLoop, 0.1f, 0.5f);

        // The festive tune ends in one of two ways. If it runs out, the music gets half a second
        // to rise again; if sound is switched off, the full volume must be back without any wait.
        if (isSwitchedOff) _sounds.SoundEnable = false;
        else Game.RunUntil(() => !_sounds.IsPlaying("levelUp"));
        Game.Seconds(isSwitchedOff ? 0 : 0.5f);
        Assert.Equal(1, Game.Audio.VolumeOfLoop);
    }

    [Fact]
    public void What_is_still_being_read_when_sound_is_switched_off_is_not_heard()
    {
        // No frame passes between these two lines, so the clip is still on its way when sound goes
        // off. The second half repeats the call with sound on, to show that the key does play
        // within three frames.
        _sounds.PlaySound("tap", false);
        _sounds.SoundEnable = false;
        Game.Frames(3);
        Assert.False(_sounds.IsPlaying("tap"));

        _sounds.SoundEnable = true;
        _sounds.PlaySound("tap", false);
        Game.Frames(3);
        Assert.True(_sounds.IsPlaying("tap"));
    }

    [Fact]
    public void A_sound_is_held_ready_as_long_as_somebody_wants_it()
    {
        // The clip is held by screen name: after "Table" lets go, "Cave" still keeps it loaded,
        // and it is freed when the last holder leaves.
        var tap = _sounds.GetSoundAsset("tap")!;
        foreach (var screen in (string[])["Table", "Cave"]) _sounds.PreloadAudioClip("tap", screen);
        Game.Frames(3);
        _sounds.UnloadAudioClip("tap", "Table");
        Assert.True(tap.IsAudioClipLoaded());
        _sounds.UnloadAudioClip("tap", "Cave");
        Assert.False(tap.IsAudioClipLoaded());

        _sounds.PreloadAudioClip("tap", "Table");
        // A request withdrawn while the clip is being read must neither leave it loaded afterwards
        // nor leave isBeingLoaded set.
        _sounds.UnloadAudioClip("tap", "Table"); // before it has come
        Game.Frames(3);
        Assert.Equal((false, false), (tap.IsAudioClipLoaded(), tap.isBeingLoaded));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void Both_switches_are_remembered(int sound, int music)
    {
        // The constructor has switched both on, so a 0 that shows up after LoadData came from the
        // settings. The second check makes sure that loading one switch does not overwrite the
        // stored value of the other.
        var settings = _framework.Get<DataManager>().GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS)!;
        (settings.SoundEnabled, settings.MusicEnabled) = (sound, music);
        _sounds.LoadData();
        Assert.Equal((sound == 1, music == 1), (_sounds.SoundEnable, _sounds.MusicEnable));
        Assert.Equal((sound, music), (settings.SoundEnabled, settings.MusicEnabled));
    }

    [Fact]
    public void On_a_desktop_nothing_vibrates()
    {
        var haptics = _framework.Get<HapticFeedbackManager>();
        haptics.HapticEnable = true;
        haptics.PlayFeedback(HapticPreset.MediumImpact);
        Assert.False(haptics.HapticAvailable);
        Assert.Equal(new HapticEmphasis(0.66f, 0.25f), HapticEmphasis.Of(HapticPreset.MediumImpact));
    }

    /// <summary>
    /// Throws unless exactly one source holds the asset, so call it once the sound has been loaded.
    /// </summary>
    private AudioSource Source(string sound) => Sources().Single(source => source.Sound?.Name == sound);

    private List<AudioSource> Sources()
    {
        var sources = new List<AudioSource>();
        _sounds.Object.GetAll(sources);
        return sources;
    }
}
