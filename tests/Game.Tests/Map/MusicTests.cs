/*
 * Runs the game in simulated time and reads the music off its audio sources: which sound is set,
 * how loud it is and whether it plays. Each test builds its own game and moves it with signals,
 * journeys, the clock or the MusicEnable switch. Seconds then have to pass before most checks,
 * because a fade needs time to bring the volume back to 1. The tests share nothing, but within a
 * test a step starts from the tune that the step before has left.
 */
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map;

public class MusicTests
{
    [Fact]
    public void One_tune_fades_into_the_other_on_the_way_from_home_to_an_island()
    {
        // The entry names a tune for FernIsle alone. The other two islands have none here, and the
        // journeys below expect "expedition" on both.
        using var game = new IslandGame([new("Base"), new("TreasureIsland", 2), new("GardensOfGold", 3), new("FernIsle", 4)],
            content: content => content.WithBuilt("sounds").Add("collections", new()
            {
                ["Sounds"] = """{"Sounds":[{"Key":"FernIsle","Type":"BackgroundMusic","AssetName":"loft"}]}""",
            }));
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        game.Get<SoundManager>().MusicEnable = true;
        game.Get<SignalBus>().Fire(new MainSceneReadySignal());
        game.Loop.Seconds(4);
        Assert.Equal(("cove", 1, true), Heard());

        // The order matters, as a journey starts where the last one ended. The first two islands
        // share a tune, which must still be at full volume after the change, and NoSuchIsland is
        // tried once from Base and once from TreasureIsland.
        foreach (var (island, tune) in new[]
        {
            ("TreasureIsland", "expedition"), ("GardensOfGold", "expedition"), ("FernIsle", "loft"), ("Base", "cove"),
            ("NoSuchIsland", "cove"), ("TreasureIsland", "expedition"), ("NoSuchIsland", "cove"), // that ends at home, wherever it began
        })
        {
            Travel(island);
            game.Loop.Seconds(6);
            Assert.Equal((tune, 1, true), Heard());
        }

        foreach (var (isNight, tune) in new[] { (true, "night"), (false, "cove") })
        {
            game.Get<SignalBus>().Fire(new NightSignal(isNight));
            game.Loop.Seconds(6);
            Assert.Equal((tune, 1, true), Heard());
        }

        // Half a second is too short for the change to night to end, so the way back begins in the
        // middle of a fade. It must not leave the volume halfway or "night" playing.
        game.Get<SignalBus>().Fire(new NightSignal(true));
        game.Loop.Seconds(0.5f);
        game.Get<SignalBus>().Fire(new NightSignal(false)); // the player has skipped the scene
        game.Loop.Seconds(6);
        Assert.Equal(("cove", 1, true), Heard());

        game.Get<SignalBus>().Fire(new OtherTuneSignal("expedition"));
        game.Loop.Seconds(6);
        game.Get<SignalBus>().Fire(new NightSignal(true));
        game.Loop.Seconds(1);
        Assert.Equal(("expedition", 1, true), Heard()); // it plays on while night falls
        // Null gives the other tune up. Night fell while that tune had precedence, so "night" and
        // not "cove" has to follow.
        game.Get<SignalBus>().Fire(new OtherTuneSignal(null));
        game.Loop.Seconds(6);
        Assert.Equal(("night", 1, true), Heard());
        game.Get<SignalBus>().Fire(new NightSignal(false));
        game.Loop.Seconds(6);

        game.Get<SoundManager>().MusicEnable = false;
        // No time runs between the switch and this check: music stops at once, without a fade.
        Assert.False(Heard().IsPlaying);

        game.Get<SoundManager>().MusicEnable = true;
        game.Loop.Seconds(0.5f); // the tune is still coming up
        // Both signals come in the same moment, during the fade-in, so two changes are asked for
        // before the first can get anywhere.
        foreach (var isNight in new[] { true, false }) game.Get<SignalBus>().Fire(new NightSignal(isNight));
        game.Loop.Seconds(12);
        Assert.Equal(("cove", 1, true), Heard());

        (string? Tune, float Volume, bool IsPlaying) Heard()
        {
            // Single also checks that no second source loops, such as an old tune left running
            // beside the new one. The shore sound of the last test loops too, so this lookup suits
            // only a game without it.
            var music = Scenes.All<AudioSource>().Single(source => source.Loop);
            return (music.Sound?.Name, music.Volume, music.IsPlaying);
        }

        void Travel(string map)
        {
            var arrived = game.Get<IExpeditionManager>().StartChangeExpeditionPromise(map);
            // Waits until the promise is settled in either way, so a journey that fails ends the
            // wait as well.
            game.Loop.RunUntil(() => !arrived.IsPending, maxSeconds: 30);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_may_have_its_song_begin_with_the_first_note(bool isSudden)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<SoundManager>().MusicEnable = true;
        game.Seconds(4);
        // Looked up once, by name, while "cove" is set. The same source later carries
        // "expedition", so the variable stays good after the change.
        var music = Scenes.All<AudioSource>().Single(source => source.Sound?.Name == "cove");
        game.Get<SignalBus>().Fire(new OtherTuneSignal("expedition", isSudden));
        Assert.Equal(isSudden, IsLoudAtOnce("expedition"));
        game.Seconds(4);
        game.Get<SignalBus>().Fire(new OtherTuneSignal(null));
        // The way back gives no isSudden, so it must fade in both cases, even after a sudden
        // beginning.
        Assert.False(IsLoudAtOnce("cove"));

        bool IsLoudAtOnce(string tune)
        {
            // The wait ends when the source takes the new sound, not when the signal is fired,
            // since the old tune may have to fade out first. At 0.2 seconds after that, a fade is
            // still below 1.
            game.RunUntil(() => music.Sound?.Name == tune, maxSeconds: 5);
            game.Seconds(0.2f);
            return music.Volume == 1;
        }
    }

    /// <summary>They are not equally long.</summary>
    [Fact]
    public void The_tune_of_the_cove_is_played_another_way_after_each_round()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<SoundManager>().MusicEnable = true;
        game.Seconds(4);
        var music = Scenes.All<AudioSource>().Single(source => source.Sound?.Name == "cove");
        var lengths = new List<double>();
        for (var round = 0; round < 3; round++)
        {
            lengths.Add(music.Sound!.Length);
            // Leaves less than 20 seconds of the round. After one more second the same version
            // must still play at full volume, and the change then falls within the 20 seconds
            // allowed below.
            game.Loop.Clock.Skip(music.Sound.Length - 20);
            game.Seconds(1);
            Assert.Equal((lengths[^1], 1), (music.Sound.Length, music.Volume));
            game.RunUntil(() => music.Sound.Length != lengths[^1], maxSeconds: 20);
            // Lets the next version come up to full volume, which the check in the next round
            // expects.
            game.Seconds(4);
        }

        Assert.Equal(lengths[0], lengths[2]); // there are two
    }

    [Fact]
    public void The_sea_is_heard_while_there_is_music()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var sea = Scenes.All<AudioSource>().Single(source => source.Sound?.Name == "shore");
        Assert.Equal((true, true, 1), (sea.IsPlaying, sea.Loop, sea.Volume));
        game.Get<SoundManager>().MusicEnable = false;
        // The sea is silenced through its volume, and at once.
        Assert.Equal(0, sea.Volume);
    }
}
