/*
 * Checks which music and sounds are heard in play. Music is read from the audio sources of the
 * scene, by the name of their sound; short sounds are gathered by Ears and fetched with TakeHeard.
 * Most tests start a whole game, while the chest and the workshop use the smaller TouchGame and
 * WorkshopGame.
 */
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Tests.Buildings.Workshops;
using BrindleCove.Game.Tests.Map.Touch;
using BrindleCove.Support.Headless;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Map;

public sealed class IslandSoundTests
{
    [Theory]
    [InlineData("GardensOfGold", "GardensOfGold")]
    [InlineData("TreasureIsland", "expedition")] // which was made for it
    public void An_island_is_heard_with_its_own_tune_if_it_has_one(string island, string tune)
    {
        using var game = TestGame.Start(options => options.Island = island);
        game.Seconds(5);
        // Other sources may play as well; one that loops, is playing and has the right name is
        // enough.
        Assert.Contains(Scenes.All<AudioSource>(), source => source is { IsPlaying: true, Loop: true } && source.Sound?.Name == tune);
    }

    [Fact]
    public void Nobody_hears_a_tune_of_the_cove_twice_in_a_row()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The same source is watched all the time, as only its sound changes from take to take.
        var music = Scenes.All<AudioSource>().Single(source => source.Sound?.Name == "cove");
        for (var round = 0; round < 3; round++)
        {
            var length = music.Sound!.Length; // each take has its own
            // Runs five seconds past the end of the take, into the next. The length tells takes
            // apart, so two of equal length would look like a repeat. Any fade must be over by
            // then, as the volume has to be 1.
            game.Seconds((float)length + 5);
            Assert.NotEqual(length, music.Sound.Length);
            Assert.Equal((true, 1), (music.IsPlaying, music.Volume));
        }
    }

    [Fact]
    public void A_scene_has_its_own_tune_until_it_ends()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var music = Scenes.All<AudioSource>().Single(source => source.Sound?.Name == "cove");
        SmallStory.Queue(game, "cs_2046_post");
        game.RunUntil(() => music.Sound?.Name == "lastPage", maxSeconds: 15);
        game.Get<ICutscenePlayer>().Skip(); // the talk
        game.Seconds(3);
        game.Get<ICutscenePlayer>().Skip(); // the way to the last picture
        game.RunUntil(() => game.IsShown("LastPicture"), maxSeconds: 30);
        game.Seconds(10); // a picture to look at, and words to read
        game.Tap("LastPicture");
        // The scene is over only when the queue is idle, not when the picture is tapped away.
        game.RunUntil(() => game.Get<ICutscenePlayQueue>().IsIdle, maxSeconds: 30);
        // Leaves time for the cove's tune to come back at full volume, which is checked next.
        game.Seconds(8);
        Assert.Equal(("cove", 1), (music.Sound?.Name, music.Volume));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_touch_is_heard_at_once_and_so_are_the_fog_that_opens_and_the_wreck()
    {
        using var game = TestGame.Start();
        var ears = new Ears(game.Loop);
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.Take(5)) player.Play(quest); // the last one wants a plank of the wreck cleared
        // Superset takes the expected part first: these three must be among the sounds, and others
        // may be too.
        Assert.Superset(new HashSet<string> { "itemTap", "fogLift", "debrisClear" }, ears.TakeHeard().ToHashSet());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_chest_that_springs_open_is_heard()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Chest, "Sea-Chest", 6, 6));
        var ears = new Ears(game.Loop);
        game.Tap(6, 6);
        game.Loop.Seconds(1);
        Assert.Contains("mapItemClear_Chest", ears.TakeHeard());
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>All of it ends in the moment in which they land.</summary>
    [Fact]
    public void Whoever_comes_home_hears_once_that_work_is_done_however_much_it_was()
    {
        using var mill = new WorkshopGame("Base");
        mill.Give(WorkshopGame.Wheat, 11);
        mill.Begin(WorkshopGame.Feed, WorkshopGame.Flour, WorkshopGame.Flour);
        // Leaves before the work is done, so that it ends while nobody is there.
        Sail("TreasureIsland");
        mill.Seconds(300);
        // Made only after the wait, right before the way home, so that what is heard belongs to
        // the return.
        var ears = new Ears(mill.Game.Loop);
        Sail("Base");
        // Fails if the sound is missing as well as if it comes once for each piece of work; other
        // sounds don't matter.
        Assert.Single(ears.TakeHeard(), "productionFinish");
        Assert.Empty(mill.Game.Errors);

        // Changing the island takes many frames, so the callback sets a flag and the game runs
        // until it is set, for 30 seconds at most.
        void Sail(string island)
        {
            var isThere = false;
            mill.Game.Get<IExpeditionManager>().StartChangeExpedition(island, _ => isThere = true);
            mill.Game.RunUntil(() => isThere, maxSeconds: 30);
        }
    }
}
