/*
 * Plays through the story steps and small jobs of island events and checks how the quest list,
 * event window, guides, scenes and saves react to them. Most tests start at an island, sail there,
 * complete the tasks of an active quest and call CheckAlreadyFinished so that the game notices.
 * Then they run the game until the effect shows, often with a time limit. Steps and jobs are kept
 * apart throughout, since a step is normally paid by itself and a job waits in the window. After a
 * restart or a kill, services must be fetched from the game again.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Live.Islands.IslandVisit;

namespace BrindleCove.Game.Tests.Live.Islands;

public sealed class IslandQuestTests
{
    [Fact]
    public void The_window_follows_the_story_and_says_when_nothing_is_left_to_do()
    {
        using var game = IslandVisit.Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1),
            content => content.ChangeTable("EventInfoCollection", table =>
            {
                var story = table["MapEvents"]![0]!["MapEventInfo"]![0]!["MapEventQuest"]!.AsArray();
                // The last step of the story is taken out before the game starts. The step bar is
                // compared with the number of steps found in the running game, so it has to follow
                // the table and can't rely on a fixed length.
                story.RemoveAt(story.Count - 1);
            })));
        var quests = game.Get<EventQuests>();
        // The steps are copied into a list because completing them changes what the query returns.
        // The copy also supplies the number expected in the bar.
        var story = quests.GetCurrentMapStoryQuests().ToList();
        story.ForEach(quests.CheatCompleteQuest);
        FinishJobs(game, int.MaxValue);
        // One job is left unpaid on purpose. The title first has to say that the story is told
        // while pay is still waiting, and TakePay then removes the last thing to do.
        foreach (var quest in quests.GetPopupQuests().Skip(1).ToList()) quests.ClaimQuest(quest, submitRewards: true);
        game.CloseWindows();
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        Assert.Equal((story.Count, story.Count), (Scenes.First<StepBar>()!.TotalSteps, Scenes.First<StepBar>()!.CurrentProgress));
        var title = game.Get<PopupManager>().GetActivePopup<EventPopup>()!.StoryTitle;
        Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString("event.told.title"), title.Text);
        TakePay();
        Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString("event.done.title"), title.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>The last stroke of the quest before it may take longer than to leave.</summary>
    [Fact]
    public void A_quest_that_begins_as_the_player_leaves_is_not_listed_at_home()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        Events(game).GetEventStoryQuestsInState(QuestState.Activated).First().CompleteTasks();
        // The next step begins here, and the journey home starts in the same moment, so whatever
        // the list does about the new step happens while the island is being left.
        game.Get<EventQuests>().CheckAlreadyFinished();
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        // Both conditions are needed: the home map can be the active one while the change of
        // expedition is still going on.
        game.RunUntil(() => game.Get<MapLoadManager>().IsActiveMapBase() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        game.Seconds(15);
        Assert.Empty(game.Get<EventQuestsArea>().Rows.All);
        // Going back shows that the step was held back and not lost: the list must have exactly
        // one row.
        Sail(game);
        Assert.Single(game.Get<EventQuestsArea>().Rows.All);
        Assert.Empty(game.Errors);
    }

    /// <summary>The window of the island shows it, too, and pays for it there.</summary>
    [Fact]
    public void A_step_that_the_window_pays_leaves_the_list_when_it_is_done()
    {
        // The first step of the story is marked as one that the window pays. That makes it both a
        // step in the list and a job, which is the case under test.
        using var game = IslandVisit.Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1),
            content => content.ChangeTable("EventInfoCollection", table =>
                table["MapEvents"]![0]!["MapEventInfo"]![0]!["MapEventQuest"]![0]!["IsEventPopupQuest"] = true)));
        Sail(game);
        var quest = Events(game).GetEventStoryQuestsInState(QuestState.Activated).First();
        var list = game.Get<EventQuestsArea>();
        // The row has to exist first, otherwise its absence further down would prove nothing.
        Assert.NotNull(list.GetQuestAreaItem(quest.QuestInfo.QuestId));
        quest.CompleteTasks();
        game.Get<EventQuests>().CheckAlreadyFinished();
        game.RunUntil(() => list.GetQuestAreaItem(quest.QuestInfo.QuestId) == null, 20);
        // Finished and not Claimed: the row is gone although the pay hasn't been taken. It lies in
        // the window, so it must not count as unclaimed in the list either.
        Assert.Equal(QuestState.Finished, quest.State);
        Assert.False(game.Get<UnclaimedQuests>().IsAnyListed);
        Assert.Empty(game.Errors);
    }

    /// <summary>A newer version may ask for less, and goods that were on their way are only counted then.</summary>
    [Fact]
    public void A_step_that_is_found_done_at_the_start_is_paid_at_once()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        var quest = Events(game).GetEventStoryQuestsInState(QuestState.Activated).First();
        var pay = quest.QuestInfo.Rewards.Find(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Experience })!;
        // The tasks are completed without CheckAlreadyFinished, so the step is done but nothing
        // has paid for it. Saving the progress in this state is what the next start then finds.
        quest.CompleteTasks();
        game.Get<EventProgress>().Save();
        // The count is read before the kill. If 200 were held and the step paid 50, exactly 250
        // would be expected afterwards, so paying twice fails as well as not paying.
        var before = game.Count(pay.Type, pay.SubType);
        game.SaveAndKill();
        game.Seconds(20);
        // The quest is looked up again by its id, since the model from before the kill belongs to
        // a game that no longer runs.
        Assert.Equal((QuestState.Claimed, before + pay.Value),
            (game.Get<EventQuests>().TryGetQuestModel(quest.QuestInfo.QuestId)!.State, game.Count(pay.Type, pay.SubType)));
        Assert.Empty(game.Errors);
    }

    /// <summary>The pay for a job lies in the window until the player takes it.</summary>
    [Fact]
    public void Scenes_wait_for_the_pay_of_a_step_but_not_for_that_of_a_job()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        var (quests, unclaimed) = (game.Get<EventQuests>(), game.Get<UnclaimedQuests>());
        FinishJobs(game, 1);
        Assert.NotEmpty(quests.GetPopupQuestsInState(QuestState.Finished));
        // A finished job is there, as the line above proves, and still nothing is listed as
        // unclaimed. Otherwise scenes would wait until the player opens the window.
        Assert.False(unclaimed.IsAnyListed);
        Events(game).GetEventStoryQuestsInState(QuestState.Activated).First().CompleteTasks();
        quests.CheckAlreadyFinished();
        Assert.True(unclaimed.IsAnyListed);
        // The pay of the step clears by itself, without any press in this test, while the job
        // stays unpaid.
        game.RunUntil(() => !unclaimed.IsAnyListed, 30);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_is_to_tidy_up_is_led_from_the_window_to_something_that_can_be_cleared()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        var guides = game.Get<IGuideManager>();
        // Guides that are already running are dropped, so the one that is active at the end can
        // come only from the hint button.
        guides.ResetGuide();
        Scenes.All<EventTaskItem>().First(row => row.QuestModel.TaskModels[0].TaskInfo.IsOf(TaskType.ClearAnyMapItem))
            .Parts.HintButton.OnSubmit();
        game.Seconds(3);
        var wanted = game.Get<BasicMapItemInteractionHandler>().Bubbles.FocusedMapItem;
        // If nothing is focused, the last value is null and not true, so the comparison fails
        // instead of throwing. The window must also have closed, or it would cover what the player
        // is led to.
        Assert.Equal((false, true, true),
            (game.Get<PopupManager>().IsAnyPopupOpen(), guides.IsAnyGuideActive(), wanted?.Definition.ItemType.IsClearableMapItem()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_asks_there_for_a_quest_of_the_great_story_is_led_home_and_to_its_row()
    {
        using var game = IslandVisit.Start(island: 1);
        game.Reopen([2005]);
        var quest = game.Get<StoryQuestManager>().GetStoryQuestInfo(2005)!;
        Sail(game);
        game.Seconds(15); // first they are shown what they came for
        // From here on the test acts as the player would: Lead shows an arrow, tapping it leads to
        // the sign for sailing, and the sign starts the journey.
        game.Get<QuestRequirementSearcher>().Lead(quest);
        game.Seconds(1);
        game.TapIn("ScreenArrow", "ArrowButton");
        game.Seconds(1);
        game.Get<HomeArea>().Sign.SailButton.OnSubmit();
        game.RunUntil(() => game.Get<MapLoadManager>().IsActiveMapBase() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        // The guide must outlive the change of map. It was asked for on the island, but its row
        // exists only at home.
        game.RunUntil(() => game.Get<IGuideManager>().IsQuestGuideActive(quest.QuestId));
        Assert.Empty(game.Errors);
    }

    /// <summary>The step is paid in the middle of the deed that ends it.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(10)]
    public void What_ends_a_step_of_the_story_is_saved_with_its_pay_or_neither(int framesToKill)
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        var log = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(15, 20))!;
        // Map and cell are copied before the item is removed, because they are needed after the
        // kill, when the item itself is no longer part of the running game.
        var (map, cell) = (log.Definition.MapIndex, log.Definition.Rect.Position);
        game.Get<PowerUpClearing>().Remove([log]);
        game.Frames(framesToKill);
        game.Kill();
        var isPaid = game.Get<EventQuests>().TryGetQuestModel(20101)!.State == QuestState.Claimed;
        // The test doesn't say which of the two outcomes a kill leads to. It demands that they
        // agree: a cleared cell with an unpaid step would block the story, and a paid step with an
        // uncleared cell could be earned again.
        Assert.Equal(isPaid, game.Get<MapClearDataManager>().IsPositionCleared(map, cell));
        Assert.Empty(game.Errors);
    }

    /// <summary>The others wait for the one before them, or are open, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_whole_island_brings_comes_once_with_the_last_step_of_its_story(bool areAllOpen)
    {
        using var game = IslandVisit.Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1),
            content => content.ChangeTable("EventInfoCollection", table =>
            {
                foreach (var step in table["MapEvents"]![0]!["MapEventInfo"]![0]!["MapEventQuest"]!.AsArray())
                    if (areAllOpen) step!.AsObject().Remove("RequiredQuestIds");
            })));
        var (quests, log, given) = (game.Get<EventQuests>(), RecordingLogger.Add(isMain: false), new List<int>());
        // The query runs anew in every round, because finishing a step can activate the next. The
        // loop ends when no active step is left.
        while (quests.GetCurrentMapStoryQuests().FirstOrDefault(quest => quest.State == QuestState.Activated) is { } step)
        {
            step.CompleteTasks();
            quests.CheckAlreadyFinished();
            // The records are counted from the beginning each time, so the list holds running
            // totals and not the records of a single step.
            given.Add(log.Records.Count(record => record is { Kind: LogTypes.Action, Id: LogConstants.EVENT_ALL_QUESTS_FINISHED }));
        }

        // Five steps give five totals. The entry may appear with the last one and not before:
        // coming early would put a 1 further left, and coming twice would end in 2.
        Assert.Equal([0, 0, 0, 0, 1], given);
        Assert.Empty(game.Errors);
    }

    /// <summary>Twelve days are left, and nobody has taken a present yet.</summary>
    [Fact]
    public void Whoever_has_only_heard_the_story_is_led_to_the_small_jobs()
    {
        using var game = IslandVisit.Start(island: 3);
        Sail(game);
        game.Get<EventNotices>().ShowEventMapCompletedPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventMapCompletedPopup>());
        game.Seconds(1);
        // The button is tapped on the screen instead of calling its handler, so it also has to be
        // visible and within reach.
        game.TapIn(nameof(EventMapCompletedPopup), "JobsButton");
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_comes_home_reads_its_name_before_a_quest_opens_its_panel()
    {
        using var game = IslandVisit.Start(island: 2);
        Sail(game);
        game.CloseFor(60); // they haven't been home since
        game.CloseWindows();
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        var (card, stage, isFree) = (game.Get<MapDescriptorCinematic>(), game.Get<QuestStage>(), false);
        game.RunUntil(() =>
        {
            // The flag gathers every moment of the journey. It is set before the condition is
            // returned, so the moment in which the wait ends counts, too. Checking just at the end
            // would miss a short gap in which a quest could have opened its panel.
            isFree |= stage.IsFreeForNews;
            return card.IsPlaying && game.Get<MapLoadManager>().IsActiveMapBase();
        }, 60);
        game.Seconds(3);
        // Neither on the way nor three seconds into the title may the stage be free. Once the
        // title is tapped away it has to become free within 20 seconds.
        Assert.False(isFree || stage.IsFreeForNews);
        game.TapTitleAway();
        game.RunUntil(() => stage.IsFreeForNews, 20);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_closes_the_game_while_somebody_speaks_on_an_island_hears_it_again()
    {
        using var game = IslandVisit.Start(island: 1);
        // The story isn't listened to on arrival, because this test needs the scene to be still
        // ahead.
        Sail(game, listens: false);
        game.TapTitleAway();
        HearTwice();
        var jobs = game.Get<EventQuests>(); // of this start
        // Steps are completed one by one until the one with this closing scene is done. The scene
        // then waits to be played and can be interrupted in the same way.
        while (!jobs.GetCurrentMapStoryQuests().Any(quest => quest is { IsCompleted: true, QuestInfo.PostCutsceneName: "cs_20103_post" }))
        {
            jobs.GetCurrentMapStoryQuests().First(quest => quest.State == QuestState.Activated).CompleteTasks();
            jobs.CheckAlreadyFinished();
        }

        HearTwice();
        // Both scenes have now been heard to their end, so one more restart must not bring either
        // of them back.
        game.CloseFor(60);
        game.Seconds(10);
        Assert.False(game.Get<CutscenePlayQueue>().IsPlaying());
        Assert.Empty(game.Errors);

        // Interrupts a scene two seconds after it began, expects it to play again after the
        // restart, and then listens to it. The player is fetched anew in each wait because
        // CloseFor starts the game again.
        void HearTwice()
        {
            game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying(), 30);
            game.Seconds(2);
            game.CloseFor(60);
            game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying(), 30);
            new Beachcomber(game).ListenToStory();
        }
    }

    /// <summary>The list at home isn't on the screen, so nobody is paid for it before they are back.</summary>
    [Fact]
    public void A_scene_on_an_island_doesnt_wait_for_the_rewards_of_a_quest_at_home()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        var story = game.Get<StoryQuestManager>();
        game.Reopen(2006);
        // The quest at home is finished if it is active, which leaves a reward waiting that can't
        // be collected from the island.
        if (story.GetStoryQuestModel(2006) is { } goods) story.FinishQuest(goods);
        var quests = game.Get<EventQuests>();
        while (!quests.GetCurrentMapStoryQuests().Any(quest => quest is { IsCompleted: true, QuestInfo.PostCutsceneName: "cs_20103_post" }))
        {
            quests.GetCurrentMapStoryQuests().First(quest => quest.State == QuestState.Activated).CompleteTasks();
            quests.CheckAlreadyFinished();
        }

        // The limit is the point of the test: a scene that waited for the reward at home would not
        // begin while the player is on the island, and the wait would run out.
        game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying(), maxSeconds: 18);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Escape_closes_the_panel_of_a_quest_on_an_island_too()
    {
        using var game = IslandVisit.Start(island: 2);
        Sail(game);
        var quests = game.Get<EventQuestsArea>();
        quests.ShowDetails(quests.GetSortedActiveQuests()[0]);
        game.Seconds(1);
        Assert.True(quests.Details.Panel.IsShown());
        // An open panel counts as something that the player is busy with, so the moment must not
        // be calm.
        Assert.False(game.Get<QuietMoment>().IsCalm);
        game.Press(Key.Escape);
        game.Press(Key.Escape); // once more, because it was closing already
        game.Seconds(0.3f);
        // The second Escape could reach what lies behind the panel. So the test asks for both: the
        // panel is gone, and no window has opened in its place.
        Assert.False(quests.Details.Panel.IsShown() || game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void No_window_comes_by_itself_while_a_quest_on_an_island_is_read()
    {
        using var game = IslandVisit.Start(island: 2);
        Sail(game);
        var (quests, popups) = (game.Get<EventQuestsArea>(), game.Get<PopupManager>());
        quests.ShowDetails(quests.GetSortedActiveQuests()[0]);
        game.Seconds(1);
        // ComesUnasked marks a window that nobody pressed for. Ten seconds in the queue give it
        // ample time to appear if the open panel didn't hold it back.
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        game.Seconds(10);
        Assert.True(quests.Details.Panel.IsShown());
        quests.HideDetails();
        // The window was put off and not dropped: it opens as soon as the panel is closed.
        game.RunUntil(() => popups.IsOpen("TipsPopup"));
    }

    [Fact]
    public void A_click_knows_what_the_story_of_an_island_asks_for()
    {
        using var game = IslandVisit.Start(island: 2);
        Sail(game);
        var (goals, marked) = (game.Get<TaskGoals>(), new List<MapItem>());
        // The goal is taken from the first task of the first quest in the list. It must then be
        // recognised in two ways, when asked for directly and among the marked items that are
        // added to the given list.
        var trunk = goals.Find(game.Get<EventQuestsArea>().GetSortedActiveQuests()[0].GetTaskModels()[0])!;
        goals.AddMarkedItems(marked);
        Assert.True(goals.AskFor(trunk));
        Assert.Contains(trunk, marked);
    }

    [Fact]
    public void The_panel_of_a_quest_on_an_island_counts_while_it_is_read()
    {
        using var game = IslandVisit.Start(island: 2);
        Sail(game);
        var quests = game.Get<EventQuestsArea>();
        var quest = (EventQuestModel)quests.GetSortedActiveQuests()[0];
        quests.ShowDetails(quest);
        game.Seconds(1);
        var (task, line) = (quest.TaskModels[0], quests.Details.Panel.Parts.TaskItemsArea.TaskItems[0]);
        Assert.False(line.CompleteIcon.Object.ActiveSelf);
        Assert.False(quests.Details.Panel.Parts.RewardsArea.Object.ActiveSelf); // what it brings is a surprise there
        // The progress grows by the whole target, which completes the task from any starting
        // point.
        task.ChangeProgress(task.TaskInfo.Target);
        // The signal is sent by hand, and the check follows without a frame in between, so the
        // open panel has to update its line while it handles the signal.
        game.Get<SignalBus>().Fire(new EventQuestTaskProgressSignal(quest, task));
        Assert.True(line.CompleteIcon.Object.ActiveSelf);
    }

    [Fact]
    public void What_waits_for_a_quest_of_the_island_names_it()
    {
        using var game = IslandVisit.Start(island: 1);
        var quests = game.Get<EventQuests>().GetAllQuests().Take(2).ToList();
        // The recipe needs two quests, so the state in which one is done and the other isn't can
        // be tested as well.
        var recipe = new ProductionRecipe { RequiredEventQuestIds = [.. quests.Select(quest => quest.QuestInfo.QuestId)] };
        var gate = game.Get<RecipeQuests>();
        // In the first round both are missing and the tooltip has to name the first. It is then
        // completed, and in the second round the gate must still be closed and name the other one.
        foreach (var quest in quests)
        {
            Assert.False(gate.AreDone(recipe));
            gate.TellMissing(recipe);
            Assert.Contains(game.Get<LocalizationManager>()
                .GetLocalizedString(quest.QuestInfo.TranslationKey), game.Get<TooltipComponent>().Text.Text);
            game.Get<EventQuests>().CheatCompleteQuest(quest);
        }

        Assert.True(gate.AreDone(recipe));
    }
}
