/*
 * Plays the wishes of an island to their end and checks what follows: the list, the chest with its
 * coins, the thanks of the people and the way to the next island. A test starts a TestGame on an
 * island or, as staff, jumps to a quest by its number. Grant and GrantAllWishes then report deeds
 * straight to IMapSideQuestManager, so that nobody has to clear or gather them. The counts change
 * at once, but popups and dialogues come only while the game runs, which is why waits stand
 * between the steps. After CloseFor the services are fetched again from the game.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Voyages;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public class SideQuestTests
{
    /// <summary>
    /// The amounts that this class reports are made for the wishes of this island. Tests that start
    /// elsewhere and need them travel here or load them with InitMapQuests.
    /// </summary>
    private const string Island = "GardensOfGold";

    /// <summary>
    /// Goes the whole way once: part of a wish, a restart, the last wish, the chest and the thanks.
    /// The coins are compared again after a deed is repeated, because a chest that could be earned
    /// twice would show only then.
    /// </summary>
    [Fact]
    public void All_wishes_of_an_island_open_its_chest_once()
    {
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        game.Seconds(3);
        var wishes = game.Get<IMapSideQuestManager>();
        var map = wishes.GetCurrentMapSideQuestsModel()!;
        // The target adds up what the three wishes want: 10 topiaries, 1 fountain and 12 of
        // resource 1320 make 23.
        Assert.Equal((0, 23, false), (map.GetProgress(), map.GetTarget(), wishes.IsMapSideQuestsCompleted(Island)));

        Report(TaskType.ClearMapItem, 7, ("MapItemType", "Bush"), ("MapItemSubType", "Topiary"));
        // Progress is the mean of the three wishes, each by its own share: (7/10 + 0 + 0) / 3 is
        // about 0.233. The sums below count single things instead, 7 of 23.
        Assert.Equal(0.7f / 3, wishes.GetCurrentMapSideQuestsProgress(), 3);
        Assert.Equal((7, 23), (wishes.GetCurrentMapSideQuestsProgressSum(), wishes.GetCurrentMapSideQuestsTargetSum()));
        Assert.Same(map.MapSideQuestsInfo, wishes.GetCurrentMapSideQuestsInfo());
        Assert.Equal((true, false), (wishes.IsCurrentMapSideQuestsExists(), wishes.IsCurrentMapSideQuestsCompleted()));
        // An island without wishes counts as completed although it has none, so whoever needs to
        // know whether there were any has to ask for both.
        Assert.Equal((false, true), (wishes.IsMapSideQuestExists("Nowhere"), wishes.IsMapSideQuestsCompleted("Nowhere")));
        Assert.Equal(0, wishes.GetMapSideQuestsProgress("Nowhere"));
        // The seven topiaries have to come back from the save. The manager and the model held so
        // far belong to the run that ends here, hence both are fetched anew before the next check.
        game.CloseFor(1);
        game.Seconds(3);
        (wishes, map) = (game.Get<IMapSideQuestManager>(), game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!);
        Assert.Equal(7, map.GetProgress());

        // Counted after the restart and before the last wishes, so that the difference at the end
        // is the chest alone.
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // With the seven from before this makes 12 where 10 are wanted. What is over must not
        // count towards the other wishes, which are still open.
        Report(TaskType.ClearMapItem, 5, ("MapItemType", "Bush"), ("MapItemSubType", "Topiary"));
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null, maxSeconds: 5); // somebody says thank you
        Report(TaskType.InteractMapItem, 1, ("MapIndex", Island), ("MapItemType", "RestorableBuilding"), ("MapItemSubType", "SunFountain"));
        Assert.False(map.IsCompleted);
        // The last open wish. The model is complete as soon as this returns, without a frame in
        // between, while the chest needs game time to appear.
        Report(TaskType.CollectResourceItem, 12, ("ResourceItemType", "1320"));
        Assert.True(map.IsCompleted);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<AnimatedRewardPopup>(), maxSeconds: 20);
        game.Seconds(2);
        game.Press(Key.Escape); // takes what is in the chest, as every way out does
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen(), maxSeconds: 20);
        game.RunUntil(() => game.Get<IDialogueManager>().IsDialogActive(), maxSeconds: 5); // its people have the last word
        new Beachcomber(game).ListenToStory();
        Assert.Equal(coins + 300, game.Count(ExchangeType.Score, ScoreType.Coin));
        // No points were counted before, so the whole count has to equal what the island promises.
        Assert.Equal(map.MapSideQuestsInfo.SeasonPoints, game.Count(ExchangeType.Score, ScoreType.GoldPassEventScore));
        Assert.Null(game.Get<PopupManager>().GetActivePopup<AnimatedRewardPopup>());

        // The same deed once more on a completed island: three seconds would be enough to begin
        // another payment, and the coins must stay at 300 above the start.
        Report(TaskType.CollectResourceItem, 12, ("ResourceItemType", "1320"));
        game.Seconds(3);
        Assert.Equal(coins + 300, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);

        void Report(TaskType type, int amount, params (string, object)[] parameters) => Grant(game, type, amount, parameters);
    }

    /// <summary>The last wish comes true while they read the list. Before they have taken the gifts, they click it or sail away.</summary>
    [Theory]
    [InlineData(false, 0.3f)]
    [InlineData(false, 0.3f, 0)] // it came true as they opened it
    [InlineData(true, 0.3f)]
    [InlineData(true, 0.95f)] // the bar is full before the list has gone
    [InlineData(true, 3)] // the chest lies open over the list
    public void Nothing_that_closes_the_list_keeps_the_chest_from_the_player(bool isJourney, float seconds, float secondsRead = 1)
    {
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        game.Seconds(3);
        // Both counts start before any wish is granted. At the end 300 coins and exactly one
        // signal are due, whichever way the list was closed.
        var (popups, coins, thanks) = (game.Get<PopupManager>(), game.Count(ExchangeType.Score, ScoreType.Coin), 0);
        game.Get<SignalBus>().Subscribe<MapSideQuestsChestTakenSignal>(() => thanks++); // its people wait for that to have the last word
        // Two of the three wishes are done before the list opens, so that the one granted below
        // completes the island while the list is on the screen.
        Grant(game, TaskType.ClearMapItem, 12, ("MapItemType", "Bush"), ("MapItemSubType", "Topiary"));
        Grant(game, TaskType.InteractMapItem, 1,
            ("MapIndex", Island), ("MapItemType", "RestorableBuilding"), ("MapItemSubType", "SunFountain"));
        popups.Show(new MapSideQuestsPopupData(game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!));
        game.Seconds(secondsRead);
        Grant(game, TaskType.CollectResourceItem, 12, ("ResourceItemType", "1320"));
        // The moment of the interruption: 0.3 falls into the filling of the bar, 0.95 after it,
        // and at 3 the chest already lies over the list.
        game.Seconds(seconds);
        // Leaving hides every active popup at once, while a click goes to each wish whose line is
        // enabled. ToList fixes the choice first, since a click may close the list that is being
        // searched.
        if (isJourney) popups.HideActivePopups();
        else foreach (var wish in Scenes.All<MapSideQuestItem>().Where(wish => wish.Line.Enabled).ToList()) wish.Line.OnSubmit();

        game.Seconds(4);
        // Only a player who stays sees the chest and has to close it. For one who sails away it
        // must not open, yet the coins and the signal below are the same.
        Assert.Equal(!isJourney, popups.IsOpen<AnimatedRewardPopup>());
        if (!isJourney) game.Press(Key.Escape);
        game.Seconds(5);
        Assert.Equal((coins + 300, 1), (game.Count(ExchangeType.Score, ScoreType.Coin), thanks));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The list remembers how far its bar was filled when it was last shown. Here it is shown on
    /// the gardens with one wish done, and then on an island whose list has never been open, where
    /// the bar has to start at 0.
    /// </summary>
    [Fact]
    public void The_bar_of_an_island_fills_from_where_it_stood_there_and_not_on_the_one_before()
    {
        const string Next = "BramsDen";
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        game.Seconds(3);
        var (wishes, popups) = (game.Get<IMapSideQuestManager>(), game.Get<PopupManager>());
        Grant(game, TaskType.ClearMapItem, 12, ("MapItemType", "Bush"), ("MapItemSubType", "Topiary"));
        popups.Show(new MapSideQuestsPopupData(wishes.GetCurrentMapSideQuestsModel()!));
        game.Seconds(1);
        popups.HideActivePopups();
        // The wishes of an island exist only once they are initialised, and here that happens
        // before the journey, so that they can be fulfilled before anybody arrives.
        wishes.InitMapQuests(Next);
        foreach (var task in wishes.GetMapSideQuestsModel(Next)!.MapSideQuestModels.SelectMany(quest => quest.TaskModels))
            task.ChangeProgress(task.TaskInfo.Target);
        game.Get<IExpeditionManager>().StartChangeExpedition(Next);
        // Nobody opens this list. It comes by itself after the arrival, because the island is
        // already complete.
        game.RunUntil(() => popups.IsOpen<MapSideQuestsPopup>(), maxSeconds: 60);
        Assert.Equal(0, popups.GetActivePopup<MapSideQuestsPopup>()!.Data.SliderStartValue);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Reports a deed as the game would, with the handler looked up by the name of the task type.
    /// The amount is added to what was reported before, so 7 and then 5 topiaries count as 12. A
    /// report for the fountain first restores it on the map, so that the wish and the map agree.
    /// </summary>
    private static void Grant(TestGame game, TaskType type, int amount, params (string, object)[] parameters)
    {
        if (type == TaskType.InteractMapItem) MendFountain(game);
        var wishes = game.Get<IMapSideQuestManager>();
        wishes.NotifyProgress(
            type, wishes.GetTaskHandler(type.ToString()), KeyValueParameters.Of(parameters), amount, QuestNotifyStrategy.Adding);
    }

    /// <summary>
    /// Covers both sides of the chest's patience. It must not open under a hand that keeps
    /// clicking, and once it is open, clicks meant for something else must not close it before the
    /// player has seen it.
    /// </summary>
    [Fact]
    public void The_chest_waits_for_a_busy_hand_and_outlasts_its_late_clicks()
    {
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        game.Seconds(3);
        var popups = game.Get<PopupManager>();
        // One click before the wishes come true, so that the hand already counts as busy when the
        // island is completed.
        Click();
        GrantAllWishes(game);
        // A click each second keeps the chest away for five seconds. The check stands before the
        // click, at the end of each pause, where the chest would be most likely to have slipped
        // in.
        for (var clicks = 0; clicks < 5; clicks++)
        {
            game.Seconds(1);
            Assert.False(popups.IsAnyPopupOpen());
            Click();
        }

        game.RunUntil(() => popups.IsOpen<AnimatedRewardPopup>(), maxSeconds: 10);
        // Eight taps half a second apart, the first of them right after the opening. None may take
        // the chest away.
        for (var clicks = 0; clicks < 8; clicks++)
        {
            Click();
            game.Seconds(0.5f);
        }

        Assert.True(popups.IsOpen<AnimatedRewardPopup>());
        // This click comes a second and a half after the last of the eight, and now it has to
        // close the chest.
        game.Seconds(1);
        Click();
        game.Seconds(1);
        Assert.False(popups.IsOpen<AnimatedRewardPopup>());
        Assert.Empty(game.Errors);

        // In the middle of the width and at 92 percent of the height. The same spot is used before
        // and after the chest opens, so a late click lands where the earlier ones did.
        void Click() => game.Loop.Finger.Tap(Screen.Size * new Vector2(0.5f, 0.92f));
    }

    /// <summary>The same pear ends a quest, and both count it from the first stroke on.</summary>
    [Fact]
    public void The_chest_lets_the_player_see_the_last_stroke_and_what_a_quest_brings()
    {
        const int Pears = 3003;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Pears);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Seconds(5);
        var (story, popups) = (game.Get<IStoryQuestManager>(), game.Get<PopupManager>());
        // Leaves the quest one pear short, as the 11 below leave the wish short of its 12. A
        // single pear then ends both.
        story.GetStoryQuestModel(Pears)!.TaskModels[0].ChangeProgress(5);
        GrantAllWishes(game, pears: 11);
        var pear = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "GoldenPear");
        Assert.True(game.Get<IMapItemRemoveManager>().TryRemoveMapItem(pear, isApplicationQuiting: false, partialRemovable: true));
        // The quest and the wishes are complete while the pear is still being worked on, as the
        // next checks show. That gap is the point of the test: the list may not use it to cover
        // the last stroke.
        game.RunUntil(() => story.IsFinished(Pears), maxSeconds: 20);
        Assert.True(game.Get<IMapSideQuestManager>().IsCurrentMapSideQuestsCompleted());
        Assert.Equal([pear], game.Get<ClearingQueue>().GetItemsAtWork());
        game.RunUntil(() => popups.IsOpen<MapSideQuestsPopup>(), maxSeconds: 15);
        // By the time the list opens, the clearing is over and no finished quest in view still
        // waits to be claimed.
        Assert.Empty(game.Get<ClearingQueue>().GetItemsAtWork());
        Assert.False(game.Get<UnclaimedQuests>().IsAnySeen);
        Assert.Empty(game.Errors);
    }

    /// <summary>It waits for the hand, and they don't wait for it.</summary>
    [Fact]
    public void While_the_chest_waits_the_player_opens_what_they_like()
    {
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        game.Seconds(3);
        var popups = game.Get<PopupManager>();
        // The tap makes the hand busy, so the chest has to wait and leaves time to open something
        // else.
        game.Loop.Finger.Tap(Screen.Size * new Vector2(0.5f, 0.92f));
        GrantAllWishes(game);
        // One second is allowed for the inventory. If the waiting chest blocked other popups, this
        // would run out of time.
        game.TapIn(nameof(InventoryArea), "Touch");
        game.RunUntil(() => popups.IsOpen<InventoryPopup>(), maxSeconds: 1);
        // Longer than the 10 seconds that the chest may take once the way is free, so it is the
        // open inventory that holds it back.
        game.Seconds(12);
        Assert.False(popups.IsOpen<MapSideQuestsPopup>());
        game.Press(Key.Escape);
        game.RunUntil(() => popups.IsOpen<AnimatedRewardPopup>(), maxSeconds: 10);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Closes the game between the list and the thanks. The dialogue has to be made up for after
    /// the first return, with the view where the player left it, and must not be repeated after the
    /// second.
    /// </summary>
    [Fact]
    public void Whoever_closes_the_game_before_they_are_thanked_hears_it_once_when_they_come_back()
    {
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        game.Seconds(3);
        GrantAllWishes(game);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<MapSideQuestsPopup>(), maxSeconds: 20);
        var place = PlaceInView();
        game.CloseFor(60);
        game.RunUntil(() => game.Get<IDialogueManager>().IsDialogActive(), maxSeconds: 60);
        Assert.Equal(place, PlaceInView());
        new Beachcomber(game).ListenToStory();
        // This time the thanks have been heard. Twenty quiet seconds show that the note of them
        // was dropped from the save as well.
        game.CloseFor(60);
        game.Seconds(20);
        Assert.False(game.Get<IDialogueManager>().IsDialogActive());
        Assert.Empty(game.Errors);

        // Asks the game for the camera at each call, because the controller from before the
        // restart shows nothing of the new run.
        Vector2I PlaceInView() => game.Get<ICameraController>().CameraPositionController.GetCellPosition();
    }

    /// <summary>Whoever returns to an older save has done neither any more.</summary>
    [Fact]
    public void People_thank_only_for_what_the_save_knows_of()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(1135);
        var lighthouse = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Lighthouse")!;
        var (untold, wishes) = (game.Get<UntoldScenes>(), game.Get<IMapSideQuestManager>());
        // Both scenes are noted before their deeds are done. FindOfDeeds holds back a note until
        // the save confirms the deed, but keeps it, so each appears below as soon as its deed is
        // there.
        untold.Note("cs_lighthouse", "Base");
        untold.Note("cs_wishes_gardens", Island);
        Assert.Empty(untold.FindOfDeeds());

        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", lighthouse.Definition);
        Assert.Equal([("cs_lighthouse", "Base")], untold.FindOfDeeds());
        // The gardens haven't been visited in this save, so their wishes have to be created before
        // they can be marked as completed.
        wishes.InitMapQuests(Island);
        wishes.GetMapSideQuestsModel(Island)!.IsCompleted = true;
        Assert.Equal([("cs_lighthouse", "Base"), ("cs_wishes_gardens", Island)], untold.FindOfDeeds());
    }

    /// <summary>
    /// Finds the fountain in the placement data of the island by its subtype and restores it
    /// without cost or waiting for the player. First throws if the island has no such building.
    /// </summary>
    private static void MendFountain(TestGame game) => game.Get<IRestorationManager>().AutoCompleteRestoration(
        Island, game.Get<IMapPlacementDataManager>().GetMapDataModel(Island)!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemSubType == "SunFountain"));

    /// <summary>
    /// Fulfils the three wishes in one go: more topiaries than the 10 that are wanted, the
    /// fountain, and the pears last. The default of 12 completes the island before this returns,
    /// while 11 leaves it one pear short for a test that needs the last step to happen on the map.
    /// The chest opens only when the caller lets the game run.
    /// </summary>
    internal static void GrantAllWishes(TestGame game, int pears = 12)
    {
        MendFountain(game);
        var wishes = game.Get<IMapSideQuestManager>();
        foreach (var (type, goal, amount) in new[]
        {
            (TaskType.ClearMapItem, KeyValueParameters.Of([("MapItemType", "Bush"), ("MapItemSubType", "Topiary")]), 12),
            (TaskType.InteractMapItem, KeyValueParameters.Of(
                [("MapIndex", Island), ("MapItemType", "RestorableBuilding"), ("MapItemSubType", "SunFountain")]), 1),
            (TaskType.CollectResourceItem, KeyValueParameters.Of([("ResourceItemType", "1320")]), pears),
        }) wishes.NotifyProgress(type, wishes.GetTaskHandler(type.ToString()), goal, amount, QuestNotifyStrategy.Adding);
    }

    /// <summary>The gardens have no story left, and the next island is still shut.</summary>
    [Fact]
    public void After_the_last_wish_of_a_finished_island_the_story_leads_home()
    {
        const int LongAfterTheGardens = 2022;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(LongAfterTheGardens);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Get<IExpeditionManager>().StartChangeExpedition(Island);
        // The map of the gardens may be active before the journey is over, so both conditions are
        // needed before the test goes on.
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == Island
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        new Beachcomber(game).ListenToStory();
        GrantAllWishes(game);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<AnimatedRewardPopup>(), maxSeconds: 20);
        game.Seconds(2);
        var chest = game.Get<PopupManager>().GetActivePopup<AnimatedRewardPopup>()!;
        // The chest names the next quest and where it waits, and then how many quests still keep
        // the next island shut.
        Assert.Equal("The story goes on: Brindle Cove, \"Five baskets, please\".\nBram's Den: 5 quests to go.", chest.ChestText.Text);
        Assert.Equal("reward-chest-open", chest.Chest.Sprite!.Name);
        game.Press(Key.Escape);
        game.RunUntil(() => game.Get<IDialogueManager>().IsDialogActive(), maxSeconds: 5);
        new Beachcomber(game).ListenToStory();
        game.RunUntil(() => game.Get<GuidePictures>().IsAnyShown, maxSeconds: 60);

        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(2);
        game.Tap("Island_BramsDen");
        game.Seconds(0.5f);
        Assert.Equal("5 quests to go. Next: \"Five baskets, please\".", Said(game));

        // The set of finished ids is cast so that it can be written to, which skips playing four
        // quests. Such a write tells nobody, so CheckNewQuests has to follow before the story
        // moves on.
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).UnionWith([LongAfterTheGardens, 288, 289, 2023]);
        story.CheckNewQuests();
        game.Tap("Island_BramsDen");
        game.Seconds(0.5f);
        // After those four the chart no longer counts but names the one quest that is left.
        Assert.Equal("Opens after \"The hill yawns\".", Said(game));
        Assert.Empty(game.Errors);

        // The tooltip wraps its text, and line breaks become spaces here so that the expected
        // sentence doesn't depend on where it does so.
        static string Said(TestGame game) => game.Get<TooltipComponent>().Text.Text.Trim().ReplaceLineEndings(" ");
    }

    /// <summary>Another quest has waited at home for long, and leads nowhere.</summary>
    [Fact]
    public void The_chest_names_the_quest_that_opens_the_next_island()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2034);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var (story, wishes, popups) = (game.Get<IStoryQuestManager>(), game.Get<IMapSideQuestManager>(), game.Get<PopupManager>());
        ((ISet<int>)story.GetFinishedQuestsIds()).UnionWith([2031, 2034, 2035]);
        story.CheckNewQuests();
        // Their ids are noted as finished, but the quests themselves are still active. Ending them
        // without rewards clears the list and gives nothing that could open further popups.
        foreach (var quest in story.GetActiveQuests().Where(quest => story.IsFinished(quest.QuestInfo.QuestId)))
            story.AutoFinishQuest(quest, giveRewards: false);
        // Two quests have to be open at once, or the chest would have no choice to make and the
        // test would prove nothing.
        Assert.Equal([2251, 2037], story.GetActiveQuestsIds());
        wishes.InitMapQuests(Island);
        // Data that already carries ChestRewards, even an empty list, leads on to the chest
        // without any wish being granted. Lists shown without it in other tests stay as they are.
        popups.Show(new MapSideQuestsPopupData(wishes.GetMapSideQuestsModel(Island)!) { ChestRewards = [] });
        game.RunUntil(popups.IsOpen<AnimatedRewardPopup>);
        Assert.Equal("The story goes on: Brindle Cove, \"Bees need neighbours\".\nAfter that, Glimmer Lake opens.",
            popups.GetActivePopup<AnimatedRewardPopup>()!.ChestText.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>A quest that sends the player on belongs to the island that they leave, and there is nothing left to do there.</summary>
    [Theory]
    [InlineData(Island)]
    [InlineData("BramsDen")]
    public void The_chest_names_the_island_to_which_the_next_quest_leads(string island)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3107);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var (wishes, popups) = (game.Get<IMapSideQuestManager>(), game.Get<PopupManager>());
        wishes.InitMapQuests(island);
        popups.Show(new MapSideQuestsPopupData(wishes.GetMapSideQuestsModel(island)!) { ChestRewards = [] });
        game.RunUntil(popups.IsOpen<AnimatedRewardPopup>);
        // The same quest has to be named for both islands. Only the beginning is compared, so
        // whatever the chest adds about other islands is free to differ.
        Assert.StartsWith("The story goes on: Glimmer Lake, \"To Glimmer Lake\".",
            popups.GetActivePopup<AnimatedRewardPopup>()!.ChestText.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>Dynamite and felling for wood leave nothing over.</summary>
    [Fact]
    public void Bushes_that_are_all_gone_grow_again_for_a_wish_and_for_a_hint()
    {
        // The fog is lifted from the island, so that no topiary is out of reach when the game
        // looks for places.
        using var game = TestGame.Start(options => (options.Island, options.Content) = (Island, content => content.LiftFog(Island)));
        game.TapTitleAway();
        game.Seconds(3);
        var placements = game.Get<IMapPlacementDataManager>();
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        RemoveBushes();
        // Opening the list is enough to bring bushes back, since the wish for them could never be
        // fulfilled otherwise.
        game.Get<PopupManager>().Show(new MapSideQuestsPopupData(game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!));
        game.Seconds(1);
        Assert.NotEmpty(Bushes());

        // Removed once more, so that the hint finds none left over from the list and has to grow
        // its own.
        RemoveBushes();
        game.Get<ITaskHintHelper>().ShowMapItem(Island, MapItemType.Bush, "Topiary");
        Assert.NotEmpty(Bushes());
        Assert.Empty(game.Errors);

        // Takes each bush from the scene, the placement data and the lookup by cell, since one
        // left in any of them could still be found. The list is copied first, as Bushes reads the
        // very dictionary that the loop empties.
        void RemoveBushes()
        {
            foreach (var bush in Bushes().ToList())
            {
                items.GetMapItemAtCell(bush.Rect.Position)?.Object.SetActive(false);
                placements.RemoveMapItem(bush);
                items.RemoveMapItemFromLookupDictionary(bush);
            }

            Assert.Empty(Bushes());
        }

        IEnumerable<MapItemDefinition> Bushes() =>
            placements.GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values.Where(item => item.ItemSubType == "Topiary");
    }

    /// <summary>"We can come back whenever we like", and then the next question was whether to go.</summary>
    [Fact]
    public void Who_can_come_back_is_asked_once()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.Seconds(3);
        VoyageTests.SetOut(game, "BramsDen");
        // Nobody answers anything after setting out. If a second question came, the ship would
        // wait for it and the 30 seconds would run out.
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "BramsDen", maxSeconds: 30);
    }

    /// <summary>
    /// Content that closes the island after a day brings a second question about the chest left
    /// behind. It is asked twice, on the island and from home, because its button for staying has
    /// to read differently in each place.
    /// </summary>
    [Fact]
    public void Who_leaves_an_island_that_will_close_is_told_that_its_chest_is_shut()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("GardensOfGold", VoyageTests.CloseAfterDay));
        game.Seconds(3);
        VoyageTests.SetOut(game, "BramsDen");
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<MapSideQuestsRemainsPopup>());
        // The journey may not have begun while the question is open, or staying would come too
        // late.
        Assert.False(game.Get<IExpeditionManager>().IsChangingExpedition());
        game.Seconds(1);
        Assert.Equal("Stay", Question().StayButton.Face().Label.Text);
        // Closing with Escape counts as staying, so the player is still on the island for the next
        // step.
        game.Press(Key.Escape);
        game.Seconds(1);

        // From home they would never get there by staying.
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        // Started directly through the manager, this journey home asks nothing.
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "Base"
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        VoyageTests.SetOut(game, "BramsDen");
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<MapSideQuestsRemainsPopup>());
        game.Seconds(1);
        Assert.Equal("Not now", Question().StayButton.Face().Label.Text);
        // The other answer: this button has to lead to the island with no further question.
        Question().LeaveButton.Clicked.Invoke();
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "BramsDen", maxSeconds: 30);
        Assert.Empty(game.Errors);

        // Looks the popup up at each use, since the question is opened twice and the first one is
        // gone by the second time.
        MapSideQuestsRemainsPopup Question() => game.Get<PopupManager>().GetActivePopup<MapSideQuestsRemainsPopup>()!;
    }
}
