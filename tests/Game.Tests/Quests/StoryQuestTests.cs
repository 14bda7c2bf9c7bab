/*
 * Checks how story quests begin, count, end and pay, and how the map leads the player to what a
 * quest asks for. A QuestGame tells a short story: Pines wants two pines, Bridge wants the bridge
 * mended, and Later waits for a level. ReportPine and MendBridge do the deeds without a player,
 * and quests follow one another at once. The list of quests, the rewards that fly from it and the
 * marks on the map need frames, so those tests run the game and mostly tap the title away first.
 * Later tests set brambles, hesitation or the input device to decide when a mark may appear.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks.Clearing;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Quests;

public sealed class StoryQuestTests
{
    /// <summary>
    /// Content may drop a quest that a save still mentions. The unknown quest has to vanish without
    /// taking the progress of the others with it.
    /// </summary>
    [Fact]
    public void A_save_goes_on_without_a_quest_that_is_no_longer_told()
    {
        using var game = new QuestGame();
        game.ReportPine();
        game.Save();
        var data = game.Get<DataManager>();
        var quests = data.GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS)!;
        // Put at the front, so that loading meets the unknown id before the real quest. If it gave
        // up there, the pine already counted would be lost.
        quests.Quests.Insert(0, new() { QuestId = 424242 });
        data.SetData(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS, quests);
        game.Save();
        // Killed without a further save, so the next run starts from the altered data.
        game.Kill();
        Assert.Equal(1, game.Quests.GetStoryQuestModel(QuestGame.Pines)!.TaskModels[0].Progress);
        Assert.Null(game.Quests.GetStoryQuestModel(424242));
        game.ReportPine();
        game.RunUntil(() => game.Quests.IsFinished(QuestGame.Pines));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Follows the story from one quest to the next by deeds alone, with a restart in the middle of
    /// the first. No quest has to be accepted, and the next one is active as soon as its condition
    /// holds.
    /// </summary>
    [Fact]
    public void The_story_goes_on_in_order_by_what_the_player_does()
    {
        using var game = new QuestGame();
        Assert.Equal([QuestGame.Pines], game.Quests.GetActiveQuestsIds());

        game.ReportPine();
        Assert.Equal(1, game.Quests.GetActiveQuests()[0].TaskModels[0].Progress);
        game.CloseFor(60);
        Assert.Equal(1, game.Quests.GetActiveQuests()[0].TaskModels[0].Progress);

        game.ReportPine();
        Assert.Equal([QuestGame.Bridge], game.Quests.GetActiveQuestsIds());
        game.MendBridge();
        Assert.True(game.Quests.IsFinished(QuestGame.Bridge));
        Assert.Empty(game.Quests.GetActiveQuestsIds()); // the next one wants level 5
        // An empty list doesn't mean that the story is over: one quest still waits for its level.
        Assert.False(game.Get<StoryAhead>().IsOver);
        Assert.Empty(game.Errors);
        // One level is enough to reach the 5 that the quest wants, and the rise itself starts it,
        // without any further deed.
        game.Get<LevelManager>().IncreaseLevel();
        Assert.Equal([QuestGame.Later], game.Quests.GetActiveQuestsIds());
    }

    /// <summary>
    /// Ending a quest by itself always finishes it, and giveRewards decides only about the pay.
    /// With it 10 coins arrive within a second, without it the count stays as it was.
    /// </summary>
    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 0)]
    public void A_quest_that_ends_by_itself_pays_only_where_it_shall(bool pays, int coins)
    {
        using var game = new QuestGame();
        var before = game.Coins;
        var quest = game.Quests.GetStoryQuestModel(QuestGame.Pines)!;
        game.Quests.AutoFinishQuest(quest, giveRewards: pays);
        Assert.Equal(pays, quest.Promises.Count > 0); // the list lets them fly
        game.Seconds(1);
        Assert.Equal((true, before + coins), (game.Quests.IsFinished(QuestGame.Pines), game.Coins));
    }

    /// <summary>At the start not everybody who gives something need be ready.</summary>
    [Fact]
    public void What_nobody_can_give_yet_for_a_quest_that_ends_by_itself_stays_owed()
    {
        // An exchange type that nothing in this game takes care of, so its reward can't be handed
        // out.
        const int Late = 99;
        using var game = new QuestGame();
        var before = game.Coins;
        var quest = new StoryQuestInfo { QuestId = 7, Rewards = [new(ExchangeType.Score, ScoreType.Coin, 10), new(Late, 1, 1)] };
        // The coins are paid at once although the other reward can't be. That one is kept as a
        // debt under the reason for which it was promised, rather than lost or holding up the
        // rest.
        game.Quests.AutoFinishQuest(new(quest), giveRewards: true);
        Assert.Equal(before + 10, game.Coins);
        Assert.Equal(Late, Assert.Single(game.Get<ExchangeManager>().GetOwed(LogConstants.QUEST_FINISHED)).Exchange.Type);
    }

    /// <summary>
    /// The bridge is mended while Pines is still the active quest. When Bridge begins later, it has
    /// to look at what already stands, since nobody will report the mending a second time.
    /// </summary>
    [Fact]
    public void What_was_done_before_a_quest_began_counts_for_it()
    {
        using var game = new QuestGame();
        game.MendBridge();
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(() => game.Quests.IsFinished(QuestGame.Bridge));
    }

    /// <summary>One of three stones may be taken before anybody asks for them.</summary>
    [Fact]
    public void What_was_cleared_before_a_quest_began_is_missed_by_nobody()
    {
        const int camp = 2102;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(camp);
        var stones = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemSubType == "CampStone").ToList();
        Assert.NotEmpty(stones);
        var places = game.Get<IMapPlacementDataManager>().GetMapDataModel("TreasureIsland")!.MapDefinitionsRawData.MapItemDefinitions;
        // Clears the stones in the placement data of the island, which tells the quest nothing,
        // hence the check that its task is still open. ToList keeps the loop apart from the list
        // that the clearing may change.
        foreach (var stone in places.Where(item => item.ItemSubType == "CampStone").ToList())
            game.Get<AutomaticClearing>().Clear("TreasureIsland", stone);
        Assert.False(game.Get<StoryQuestManager>().GetStoryQuestModel(camp)!.TaskModels[0].IsProgressComplete());

        // One report of a finished clearing makes the quest look again, and it has to count all
        // the stones that are gone, not just this one.
        game.Get<SignalBus>().Fire(new MapItemRemoveProcessEndedSignal(stones[0], null, IsCompletelyRemoved: true));
        game.Seconds(1);
        // The model may be gone once the quest has ended, and then null stands for a completed
        // task.
        Assert.True(game.Get<StoryQuestManager>().GetStoryQuestModel(camp)?.TaskModels[0].IsProgressComplete() ?? true);
        Assert.Empty(game.Errors);
    }

    /// <summary>The log of promises and the save are two files, and either may be the older one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(90)]
    [InlineData(200)]
    public void A_quest_pays_once_whenever_the_game_is_killed(int framesAfterItsEnd)
    {
        using var game = new QuestGame();
        game.ReportPine();
        // The save knows of one pine only. What follows until the kill reaches the disk or
        // doesn't, depending on the number of frames.
        game.Save();
        var (coins, gems, wood) = (game.Coins, game.Gems, game.Count(QuestGame.Wood));
        game.ReportPine();
        game.Frames(framesAfterItsEnd);
        game.Kill();
        game.TapTitleAway();
        // If the save is the older file, the quest is open again and nothing of its pay may have
        // arrived. The second pine is then reported anew, so that both ways end at the same sums.
        if (!game.Quests.IsFinished(QuestGame.Pines))
        {
            Assert.Equal((coins, gems, wood), (game.Coins, game.Gems, game.Count(QuestGame.Wood)));
            game.ReportPine();
        }
        // Time for rewards that were promised before the kill to be paid now. Too little would
        // mean a lost promise, too much a second payment.
        game.Seconds(6);
        Assert.Equal((coins + 10, gems + 1, wood + 3), (game.Coins, game.Gems, game.Count(QuestGame.Wood)));
    }

    /// <summary>Whoever has just woken something sees it wake, and then what it brings.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_scene_of_the_deed_comes_before_the_rewards_if_it_wants(bool isFirst)
    {
        // The scene lasts two seconds, long enough for rewards that don't wait for it to come
        // first.
        var scene = SmallStory.Scene("deed", ["Wait", "Duration", "2"]);
        scene.ComesBeforeRewards = isFirst;
        using var game = new QuestGame(scene: scene);
        game.TapTitleAway();
        var order = new List<string>();
        game.Get<SignalBus>().Subscribe<CutsceneQueuePlayFinishedSignal>(() => order.Add("scene"));
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(() => order.Add("reward"));
        game.ReportPine();
        game.ReportPine();
        // Waits for both, since order[0] alone would say nothing about the one that never came. A
        // claim is signalled for each reward, so "reward" may be there several times.
        game.RunUntil(() => order.Contains("scene") && order.Contains("reward"), 30);
        Assert.Equal(isFirst ? "scene" : "reward", order[0]);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Follows one row of the list: it celebrates only once the title has gone, keeps its place
    /// while it does so, and is replaced by the next quest afterwards. The next row may not appear
    /// beside it.
    /// </summary>
    [Fact]
    public void A_finished_quest_celebrates_and_makes_room_for_the_next()
    {
        using var game = new QuestGame();
        var claimed = 0;
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(() => claimed++);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.ReportPine();
        game.ReportPine();
        game.Seconds(6);
        Assert.Equal(0, claimed); // the name of the island comes first
        game.TapTitleAway();
        game.RunUntil(game.List.IsCompleteAnimationPlaying);
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Bridge));
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Pines));
        // Pines pays in coins, gems and wood, and each of the three sends its own signal.
        game.RunUntil(() => claimed == 3); // once for each reward
    }

    /// <summary>They may be what the player waits for.</summary>
    [Fact]
    public void The_goods_of_a_finished_quest_are_there_as_soon_as_they_take_off()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.ReportPine(2);
        // Wood is counted after the quest has ended, so the three pieces must arrive with the
        // ribbon and not before. The row is kept because the list will let go of it.
        var (wood, row) = (game.Count(QuestGame.Wood), game.List.GetQuestAreaItem(QuestGame.Pines)!);
        game.RunUntil(() => row.Parts.FinishRibbon.Object.ActiveSelf);
        Assert.Equal(wood + 3, game.Count(QuestGame.Wood));
    }

    /// <summary>
    /// Pines only clears something, while Bridge restores a building, and only the latter may bring
    /// confetti.
    /// </summary>
    [Fact]
    public void Only_what_stands_again_is_worth_confetti()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        var confetti = game.List.Completion.Confetti;
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.ReportPine();
        game.ReportPine();
        // The check sits inside the condition, so it is repeated for as long as the row of Pines
        // celebrates, and a short burst wouldn't be missed.
        game.RunUntil(() =>
        {
            Assert.False(confetti.IsPlaying);
            return game.List.GetQuestAreaItem(QuestGame.Bridge) != null;
        });
        game.MendBridge();
        game.RunUntil(() => confetti.IsPlaying);
    }

    /// <summary>As on an island that is left while a scene hides its list.</summary>
    [Fact]
    public void A_quest_that_leaves_the_list_unseen_pays_all_the_same()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        var (coins, gems) = (game.Coins, game.Gems);
        // While this lock is held the list is hidden, so the finished row can't play the
        // celebration from which its rewards fly.
        game.List.HideLockBin.Add("Test");
        game.Seconds(1);
        game.ReportPine();
        game.ReportPine();
        game.Seconds(1);
        // Rebuilds the rows while nobody sees them, which drops the finished quest. Its pay must
        // not depend on a row that is gone.
        game.List.RefreshView();
        game.List.HideLockBin.Remove("Test");
        game.Seconds(5);
        Assert.Equal((coins + 10, gems + 1), (game.Coins, game.Gems));
        Assert.Empty(game.Errors);
    }

    /// <summary>Wherever they click: on the thing, or on the hand over it.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void What_a_quest_asks_for_needs_one_click_however_precious_it_is(bool isCostly, bool isOnHand)
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.Seconds(4);
        game.Get<IGuideManager>().ResetGuide();
        var pine = Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "Pine");
        var info = game.Get<MapItemInfoManager>().GetInfo(pine.Definition)!;
        // Two ways to be precious: the kind is a treasure, or the very picture of this pine is
        // among its ornaments. Either would normally call for a second click.
        if (isCostly) info.IsTreasure = true;
        else info.Ornaments.Add(((SpriteRenderer)pine.Renderers[0]).Sprite!.Name);
        // A mouse far from the pine, so that the hand over it comes from the signal below and not
        // from pointing at it.
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Frames(2);
        game.Get<SignalBus>().Fire(new MapItemShowUISignal(pine, [pine]));
        game.Seconds(1);
        var hand = game.Get<BasicMapItemInteractionHandler>().Bubbles.BubbleOf(pine)!;
        Assert.True(hand.IsInvitation);
        game.Loop.Finger.Tap(isOnHand
            ? UIUtils.GetWorldRect(hand.Face).Center
            : game.Get<CameraController>().GetCamera().WorldToScreen(pine.Renderers[0].Bounds.Center));
        // A single tap has to put the pine into the queue. If it only opened a question, the queue
        // would still be empty.
        Assert.False(game.Get<IMapItemRemoveManager>().IsQueueEmpty());
    }

    /// <summary>Or they would take it for what the quest means. What that asks for is theirs to find.</summary>
    [Theory]
    [InlineData("Pine")]
    [InlineData("Bramble")]
    public void After_a_clearing_nothing_else_is_marked_for_a_mouse(string kind)
    {
        // Twenty seconds to hesitate keep the help for an idle player out of the second that is
        // checked below. Two brambles make sure that one is left to be marked wrongly.
        using var game = new QuestGame(brambles: 2, secondsToHesitate: "20");
        game.TapTitleAway();
        game.Seconds(4);
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        var handler = game.Get<BasicMapItemInteractionHandler>();
        handler.OnRemoveItemClick(Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == kind));
        game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, 40);
        game.Seconds(1);
        Assert.Null(handler.Bubbles.FocusedMapItem);
    }

    /// <summary>Until they ask, or have got nowhere for long. Fingers have no outline under them, and are shown it sooner.</summary>
    [Theory]
    [InlineData(true, false, 13)]
    [InlineData(true, true, 1)]
    [InlineData(false, false, 12)]
    public void What_a_quest_asks_for_is_theirs_to_find_with_a_mouse(bool hasMouse, bool asks, int secondsToHelp)
    {
        using var game = new QuestGame(secondsToHesitate: "20");
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        if (hasMouse) Input.Pretend(new PlatformEvent.MouseMoved(new(30, 300))); // there no panel opens by itself
        else
        {
            game.RunUntil(game.List.Details.Panel.IsShown);
            game.Press(Key.Escape);
        }

        // Restarts the clock of the resting player, so that the seconds below count from here.
        game.Get<RestingPlayer>().NoteProgress();
        // With a mouse nothing may be marked for 70 seconds, and unasked help then has 13 more, so
        // it comes between 70 and 83. Fingers get it between 1 and 13 seconds, and a click on the
        // row brings it within one.
        game.Seconds(hasMouse ? 70 : 1);
        var bubbles = game.Get<BasicMapItemInteractionHandler>().Bubbles;
        Assert.Null(bubbles.FocusedMapItem);
        var row = game.List.GetQuestAreaItem(QuestGame.Pines)!;
        if (asks) game.List.OnItemClick(row.GetModel(), row);
        game.RunUntil(() => bubbles.FocusedMapItem?.Definition.ItemSubType == "Pine", secondsToHelp);
        Assert.Equal(asks, game.List.Details.Panel.IsShown());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// With two quests open, both get a mark in turn. The second has to leave the first alone for 7
    /// to 10 seconds, or a finger on its way would find the mark gone.
    /// </summary>
    [Fact]
    public void Fingers_have_time_to_follow_a_mark_before_that_of_the_next_quest()
    {
        using var game = new QuestGame(secondsToHesitate: "20", areBothOpen: true);
        game.TapTitleAway();
        game.RunUntil(game.List.Details.Panel.IsShown);
        var marks = new List<double>();
        game.Get<SignalBus>().Subscribe<GuideStartedSignal>(() => marks.Add(Time.SceneNow));
        game.Press(Key.Escape);
        // The panel had to be closed first, as the marks are for the map behind it.
        game.RunUntil(() => marks.Count == 2, 60);
        Assert.InRange(marks[1] - marks[0], 7, 10);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A cleared pine leaves the quest half done. The next mark has to go to the other pine, though
    /// six brambles stand about that could be cleared as well.
    /// </summary>
    [Fact]
    public void Whoever_clears_something_for_a_quest_is_shown_the_next_thing_for_it()
    {
        using var game = new QuestGame(brambles: 6);
        game.TapTitleAway();
        game.Seconds(3);
        var (items, bubbles) = (game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController, game.Get<BasicMapItemInteractionHandler>());
        var pine = items.GetMapItemAtCell(new(12, 8))!;
        // Starts from a clean map with bubbles for this pine alone, so that the mark at the end
        // can't be one from before.
        bubbles.ClearAll();
        bubbles.ShowRandomInteractionUIs(pine);
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(pine));
        game.RunUntil(() => items.GetMapItemAtCell(new(12, 8)) == null);
        game.Seconds(7);
        Assert.Equal("Pine", bubbles.Bubbles.FocusedMapItem!.Definition.ItemSubType);
    }

    /// <summary>
    /// A bramble stands before the pine, so the way to the quest has two steps. Each has to be
    /// marked in its turn, the bramble first, although the quest itself asks only for pines.
    /// </summary>
    [Fact]
    public void Fingers_are_shown_each_step_of_a_quest()
    {
        using var game = new QuestGame(brambles: 1, isBrambleFirst: true, secondsToHesitate: "20");
        game.TapTitleAway();
        game.RunUntil(game.List.Details.Panel.IsShown);
        game.Press(Key.Escape);
        var bubbles = game.Get<BasicMapItemInteractionHandler>();
        foreach (var kind in (string[])["Bramble", "Pine"])
        {
            game.RunUntil(() => bubbles.Bubbles.FocusedMapItem?.Definition.ItemSubType == kind, 30);
            // Clears whatever is marked, as a player would who follows the hand, and the next mark
            // may come only after the queue has run empty.
            game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(bubbles.Bubbles.FocusedMapItem!));
            game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, 40);
            bubbles.ClearAll();
        }

        Assert.Empty(game.Errors);
    }
}
