/*
 * Puts the journey into a state that a start must set right, runs the repair and looks at where
 * the player ends up. The first test fills ExpeditionLog and calls ExpeditionRepair.FixStates
 * itself; the others go through IExpeditionManager.FixWrongExpeditionStates and let game time
 * pass, since a trip between islands takes a while. In each, the states are written to the log
 * before the repair runs.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using static BrindleCove.Game.Common.Moments.ExpeditionState;

namespace BrindleCove.Game.Tests.Expeditions;

/// <summary>What each start sets right of the journey.</summary>
public sealed class RepairTests
{
    /// <summary>Here islands close a day after they were completed.</summary>
    [Theory]
    [InlineData(Playing, 0, Activated, Playing)]
    [InlineData(Playing, 0, Playing, Completed)]
    [InlineData(Completed, 23, Playing, Completed)]
    [InlineData(Completed, 25, Playing, Finished)]
    [InlineData(Completed, 25, Completed, Finished)]
    [InlineData(Completed, 25, Activated, Playing)] // nobody has sailed on: it is still the last one
    public void An_island_is_done_and_closes_only_when_the_player_has_been_on_the_next_one(
        ExpeditionState before, int hoursAgo, ExpeditionState next, ExpeditionState after)
    {
        using var game = ExpeditionTests.Start();
        var log = game.Get<ExpeditionLog>();
        // CompletedAt is counted back from server time in seconds: 23 hours are 82,800, short of a
        // day, so the island stays Completed, while 25 hours are 90,000 and let it close.
        var island = log.Open("TreasureIsland", 2);
        (island.State, island.CompletedAt) = (before, Timestamp.GetServerTimeInSeconds() - (hoursAgo * 60 * 60));
        log.Open("GardensOfGold", 3).State = next;
        game.Get<ExpeditionRepair>().FixStates();
        Assert.Equal(after, log.StateOf("TreasureIsland"));
    }

    [Theory]
    [InlineData(false, "Base")]
    [InlineData(true)] // the scene begins again, and leads them on by itself
    public void Whoever_stands_on_a_closed_island_is_led_home_unless_the_story_leads_them_on(bool wasSceneCutShort, params string[] landsOn)
    {
        using var game = ExpeditionTests.Start();
        var (expeditions, landed) = (game.Get<IExpeditionManager>(), new List<string>());
        game.Get<SignalBus>().Subscribe<ExpeditionChangedSignal>(signal => landed.Add(signal.LoadedMapIndex));
        game.Get<ExpeditionLog>().Find("Tutorial")!.State = Finished;
        if (wasSceneCutShort)
        {
            // The scene is noted under the same name as the scene so far, so there is one left to
            // begin again.
            game.SceneSoFar = ExpeditionTests.Away();
            game.Get<UntoldScenes>().Note(game.SceneSoFar.Name, new StoryQuestInfo());
        }

        expeditions.FixWrongExpeditionStates();
        expeditions.CheckCompletedQuestCutscenesForMapActivations();
        // Long enough for a trip home; with the scene cut short, the list must still be empty
        // after it.
        game.Loop.Seconds(20);
        Assert.Equal(landsOn, landed);
    }

    [Fact]
    public void Whoever_is_leaving_a_closed_island_already_gets_where_they_were_going()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        var (expeditions, maps) = (game.Get<IExpeditionManager>(), game.Get<MapLoadManager>());
        var arrived = expeditions.StartChangeExpeditionPromise("GardensOfGold");
        // The trip has begun but the old map is still active, the only moment in which closing the
        // island could disturb it.
        game.Seconds(0.2f);
        Assert.Equal(("TreasureIsland", true), (maps.GetActiveMapIndex(), expeditions.IsChangingExpedition()));
        game.Get<ExpeditionLog>().Find("TreasureIsland")!.State = Finished;
        expeditions.FixWrongExpeditionStates();
        game.RunUntil(() => !arrived.IsPending, maxSeconds: 30);
        // A late trip home would show in these seconds.
        game.Seconds(15);
        Assert.Equal(("GardensOfGold", false), (maps.GetActiveMapIndex(), expeditions.IsChangingExpedition()));
    }
}
