/*
 * Plays single moments of an event island's story and checks what the player gets to see: stars on
 * new quests, the view after scenes, guides, tooltips and warnings. Tests begin with
 * StartOnIsland, which sails from home and hears the first story out; the one about the great
 * building prepares its land itself. Reach then completes the earlier quests, so that a test
 * stands exactly at the quest it needs. Scenes, voyages and flights of the camera take game time,
 * so the steps wait with RunUntil or Seconds before they check.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Merge;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.MergeGame.Board;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Live.Islands;

/// <summary>The island of an event has a story of its own. It gets all that the great one gets.</summary>
public sealed class IslandStoryTests
{
    private const int Wood = 30;
    private const int WoodOfHarp = 24;
    /// <summary>
    /// The tests count back from this quest: Harp - 4 is 20301, where the island's story begins,
    /// and Harp - 1 is 20304, right before the harp.
    /// </summary>
    private const int Harp = 20305;

    [Fact]
    public void A_new_quest_has_its_star_until_the_player_has_opened_it()
    {
        using var game = StartOnIsland(3);
        Assert.True(HasStar());
        game.Get<EventQuestsArea>().Rows.All.Single().Button.OnSubmit();
        Assert.False(HasStar());
        // Completes 20301 and stops with 20302 open. That quest is new, so a star has to come
        // again although the first was put out by opening its row.
        Reach(game, Harp - 3);
        game.RunUntil(HasStar, 30);
        Assert.Empty(game.Errors);

        bool HasStar() => game.Get<EventQuestsArea>().Rows.All.Any(row => row.Parts.NewQuestBadge.Object.ActiveSelf);
    }

    [Fact]
    public void A_scene_gives_the_view_back_or_leads_it_to_what_is_next()
    {
        using var game = StartOnIsland(3);
        var camera = game.Get<ICameraController>();
        var goal = game.Get<TaskGoals>().Find(game.Get<EventQuestsArea>().GetSortedActiveQuests()[0].GetTaskModels()[0])!;
        // The view is first taken away from the goal, and the check below makes sure of it.
        // Without that, the goal could be in sight all along and the scene would prove nothing.
        camera.MoveAndNormalizedZoom(new Vector2I(38, 41), 0.1f, 0.2f, null);
        game.Seconds(1);
        Assert.False(camera.GetCamera().Shows(goal.Transform.Position));
        game.Get<CutscenePlayQueue>().StartRoutine(game.Get<NextGoals>().Show("cs_20301_pre"));
        game.Seconds(2);
        Assert.True(camera.GetCamera().Shows(goal.Transform.Position));

        // Remembers where the camera is bound for before the next scene. That scene may lead it
        // elsewhere, but afterwards it has to be back within 0.5 of this place.
        var view = camera.CameraPositionController.Destination;
        Reach(game, Harp - 1);
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying(), 30);
        new Beachcomber(game).ListenToStory();
        game.Seconds(2);
        Assert.True(Vector3.Distance(view, camera.CameraPositionController.Destination) < 0.5f);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_asks_what_a_ruin_waits_for_is_led_to_the_quest_that_comes_first()
    {
        using var game = StartOnIsland(3);
        // The harp's own quest, 20305, can't be played yet. The search has to go back along the
        // quests before it to the one that is open now, 20305 - 4 = 20301.
        game.Get<IQuestRequirementSearcher>().HintPreviousQuest(Harp, "Event_KiteHill");
        game.RunUntil(() => game.Get<IGuideManager>().IsQuestGuideActive(Harp - 4), 1);
        Assert.Empty(game.Errors);
    }

    /// <summary>All palms that give it stand behind the walrus. The view flies there first.</summary>
    [Fact]
    public void Whoever_asks_for_goods_behind_the_story_is_led_to_the_quest_that_comes_first()
    {
        const int Syrup = 5002, FirstQuest = 20201;
        using var game = StartOnIsland(2);
        var guides = game.Get<IGuideManager>();
        // The guide that the story sets by itself has to be there first. Otherwise it could come
        // after the request and take the place of the one that is awaited below.
        game.RunUntil(guides.IsAnyGuideActive); // the story shows where it begins
        game.Get<ITaskHintHelper>().ShowResourceItem(Syrup);
        game.RunUntil(() => guides.IsQuestGuideActive(FirstQuest), 10);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever was on their way goes on while the player sits there.</summary>
    [Fact]
    public void One_hears_at_the_table_that_a_quest_of_the_island_is_done()
    {
        using var game = StartOnIsland(3);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(1);
        game.PlayMergeLesson();
        game.Seconds(5);
        // The quest is completed while the merge board is open, so the news has to reach the
        // player there, as a tooltip.
        Reach(game, Harp - 3);
        game.Seconds(2);
        Assert.StartsWith("Done: ", game.Get<TooltipComponent>().Text.Text.Trim(), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_asks_for_the_merge_table_is_led_to_the_one_that_has_come_along()
    {
        using var game = StartOnIsland(3);
        var guides = game.Get<GuideManager>();
        // Clears what the story has set, so that the guide found below comes from the request for
        // the merge table.
        guides.ResetGuide();
        guides.AddMergeGuide();
        game.Seconds(1);
        Assert.True(game.Get<ScreenDock>().IsUnfolded && game.Get<MergeArea>().IsShown());
        Assert.Equal("", guides.GetPreSelectMapIndex());
        // The tooltip may break its text into lines anywhere. Breaks become spaces, so that the
        // check doesn't depend on the width of the sign.
        Assert.Contains("in the bell", game.Get<TooltipComponent>().Text.Text.ReplaceLineEndings(" "), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    /// <summary>The list that has the quest is put away on the island.</summary>
    [Fact]
    public void Whoever_asks_for_what_a_quest_at_home_gives_is_shown_the_way_home()
    {
        using var game = StartOnIsland(3);
        const int Jetty = 2005;
        game.Reopen(Jetty);
        game.Get<StoryQuestsArea>().RefreshView(); // who comes from home has its row
        Assert.True(game.Get<QuestLists>().Shows(Jetty));
        var guides = game.Get<GuideManager>();
        game.Get<IQuestRequirementSearcher>().HintPreviousQuest(Jetty, "Base");
        Assert.Equal("Base", guides.GetPreSelectMapIndex());
        // Takes the first answer away before asking the second way. Otherwise "Base" could still
        // be left over from the hint.
        guides.ResetGuide();
        guides.AddStoryQuestGuide(nameof(TaskType.RestoreMapItem)); // it asks for that
        Assert.Equal("Base", guides.GetPreSelectMapIndex());
    }

    [Fact]
    public void Nobody_sells_at_home_unaware_what_a_ruin_on_the_island_takes()
    {
        using var game = StartOnIsland(3);
        // Exactly as much wood as the harp takes. Giving away one leaves 23 of 24, which is too
        // little, but it matters only once the harp's quest is open: hence no warning before Reach
        // and one after it.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, WoodOfHarp);
        Assert.Null(FindThatMisses());
        Reach(game, Harp);
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        Assert.Equal(Harp, FindThatMisses());

        // Asks as if one piece of wood were to be given away. The result is the id of the quest
        // that would then lack it, or null if none would.
        int? FindThatMisses() => game.Get<QuestGoods>().FindThatMisses([new(ExchangeType.ResourceItem, Wood, 1)])?.GetQuestInfo().QuestId;
    }

    /// <summary>What leads on from the island stands there before everything is told.</summary>
    [Fact]
    public void The_great_building_of_an_island_leads_to_the_next_step_of_its_story()
    {
        // Starts by its own options instead of StartOnIsland, because the land has to be cleared
        // and its fog lifted in the content before the game loads it. Only so can the great
        // building be reached without playing the story.
        using var game = IslandVisit.Start(options =>
        {
            options.Later = IslandTime.SecondsTo(1);
            options.Content = content =>
            {
                content.ClearLand("Event_SnowglobeIsle");
                content.LiftFog("Event_SnowglobeIsle");
            };
        });
        IslandVisit.Sail(game);
        var building = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Behavivours.OfType<EventChangeItemBehaviour>().Any());
        game.Get<IRestorationManager>().AutoCompleteRestoration(building.Definition.MapIndex, building.Definition);
        game.Seconds(3);
        // Windows that the finished building has brought are closed before the touch, so that an
        // EventPopup found below is the answer to the touch.
        game.CloseWindows();
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(building));
        game.Seconds(1);
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive() || game.IsShown(nameof(EventPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Starts at home at the beginning of the given island's time, waits for its announcement,
    /// closes it and sails. Both conditions of the second wait are needed: the map can be loaded
    /// while the voyage is still going on. At the end the story has been heard, so no dialogue is
    /// in the way of the test.
    /// </summary>
    private static TestGame StartOnIsland(int island)
    {
        var game = TestGame.Start(options => (options.Island, options.Later) = ("Base", IslandTime.SecondsTo(island, 0)));
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>(), 30);
        game.CloseWindows();
        game.Get<EventTravel>().LoadCurrentMap();
        game.RunUntil(() => game.Get<IMapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        new Beachcomber(game).ListenToStory();
        return game;
    }

    /// <summary>As if the player had done all that comes before this quest.</summary>
    private static void Reach(TestGame game, int quest)
    {
        var quests = game.Get<EventQuests>();
        // Reach(game, 20303) at 20301 completes 20301 and 20302 and leaves 20303 open. "is var"
        // matches whatever comes and only gives it a name for the comparison. First throws if no
        // quest is open, so the target must still lie ahead or be open. CheckAlreadyFinished has
        // to move the story on in each round, or the loop would meet the same quest again.
        while (quests.GetCurrentMapStoryQuests().First(step => step.State == QuestState.Activated) is var open
            && open.QuestInfo.QuestId < quest)
        {
            open.CompleteTasks();
            quests.CheckAlreadyFinished();
        }
    }
}
