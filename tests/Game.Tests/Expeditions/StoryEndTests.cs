/*
 * Plays the end of the story and of single islands and watches which window comes, when, and what
 * it gives. MapComingSoonPopup tells that the story is over; ExpeditionCompletedPopup or
 * RewardPopup brings an island's thanks. Tests reach their state by start options, a jump or
 * ActivateExpedition, then read PopupManager and the coin count. EndStory, ReachLastQuest and
 * FinishLastQuests lead to the last page, SailTo and ReadOn carry the player on. Windows and
 * scenes move with game time, so an action is followed by Seconds, RunUntil or ReadOn before its
 * effect is checked.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Tests.Voyages;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Expeditions;

public sealed class StoryEndTests
{
    /// <summary>
    /// ReachLastQuest jumps here and FinishLastQuests ends it, so it must be the quest after which
    /// the story has nothing more to open.
    /// </summary>
    private const int LastQuest = 2047;

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // its island comes and goes beside the story
    public void Behind_the_last_island_nothing_more_is_promised(bool isEventOn)
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            if (isEventOn) options.Later = IslandTime.SecondsTo(1);
        });
        var popups = game.Get<PopupManager>();
        // The event's own start window has to come before CloseWindows, or it could open later and
        // be the active one instead.
        if (isEventOn) game.RunUntil(() => popups.IsOpen<EventStartPopup>(), 30);
        game.CloseWindows();
        popups.Show(new MapComingSoonPopupData());
        game.Seconds(2);

        var popup = popups.GetActivePopup<MapComingSoonPopup>()!;
        Assert.Equal(("Every story is told", "Brindle Cove"), (popup.Frame().Title.Text, popup.NameText.Text));
        Assert.False(popup.Pencil.Object.ActiveSelf);
        Assert.Empty(game.Errors);
    }

    /// <summary>It comes but once, and nobody may click it away unseen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // they end the game as soon as the last scene begins
    public void Whoever_clicks_on_after_the_last_page_still_reads_that_every_story_is_told(bool leaves)
    {
        using var game = EndStory();
        game.Seconds(1);
        // Leaving one second after the last quest ended cuts its scene short, and the next start
        // must still lead to the same window.
        if (leaves)
        {
            game.CloseFor(10);
            game.TapTitleAway();
        }

        // Asked for after the possible restart, so that it belongs to the game now running.
        var popups = game.Get<PopupManager>();
        ReadOn(game, () => popups.IsOpen<MapComingSoonPopup>());
        game.Seconds(1);
        // ReadOn looks every quarter of a second, so the window is between 1 and 1.25 seconds old
        // here and must ignore the tap. The same tap two seconds later closes it.
        game.Loop.Finger.Tap(new(3, 3));
        Assert.True(popups.GetActivePopup<MapComingSoonPopup>() is { IsClosing: false });
        game.Seconds(2);
        game.Loop.Finger.Tap(new(3, 3));
        game.Seconds(1);
        Assert.False(popups.IsOpen<MapComingSoonPopup>());
    }

    [Fact]
    public void Whoever_ends_the_game_behind_another_window_reads_at_the_next_start_that_every_story_is_told()
    {
        using var game = EndStory();
        game.Seconds(1);
        var (popups, scenes) = (game.Get<PopupManager>(), game.Get<ICutscenePlayQueue>());
        // Stops in the gap after the last scene, when no window is open or queued and the closing
        // words are still to come.
        ReadOn(game, () => scenes.IsIdle && !popups.IsAnyPopupOpen() && popups.IsQueueEmpty());
        game.Seconds(0.5f);
        // With the settings open for five seconds the closing words find no room, and the game
        // ends before they were read.
        popups.Show(new SettingsPopupData());
        game.Seconds(5);
        game.CloseFor(10);
        game.TapTitleAway();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<MapComingSoonPopup>(), maxSeconds: 20);

        // Now they know.
        game.Seconds(3);
        game.Press(Key.Escape);
        game.CloseFor(10);
        game.TapTitleAway();
        // As long as the wait that found the window before, so its absence now means that reading
        // it once was remembered.
        game.Seconds(20);
        Assert.False(game.Get<PopupManager>().IsOpen<MapComingSoonPopup>());
    }

    [Fact]
    public void Whoever_sits_down_at_the_merge_table_after_the_last_page_reads_only_later_that_every_story_is_told()
    {
        using var game = EndStory();
        game.Seconds(1);
        var (popups, table) = (game.Get<PopupManager>(), game.Get<IMergeLaunchManager>());
        ReadOn(game, () => game.Get<ICutscenePlayQueue>().IsIdle && !popups.IsAnyPopupOpen() && popups.IsQueueEmpty());
        game.Seconds(0.5f);
        table.StartMerge();
        for (var seconds = 0; seconds < 10; seconds++)
        {
            game.Seconds(1);
            // It may not even wait in the queue, or it would burst in as soon as the table allowed
            // it.
            Assert.False(popups.IsOpenOrInQueue<MapComingSoonPopup>());
        }

        // The player was still at the table after those ten seconds, so the silence was not that
        // of a table already left.
        Assert.True(table.IsAway);
        table.HideMerge(ignoreSave: false);
        game.RunUntil(() => popups.IsOpen<MapComingSoonPopup>(), maxSeconds: 20);
        Assert.Empty(game.Errors);
    }

    /// <summary>The last quest ends behind the chart, and they choose an island before its scene can begin.</summary>
    [Fact]
    public void Whoever_sails_away_from_the_last_scene_reads_only_after_it_that_every_story_is_told()
    {
        using var game = ReachLastQuest();
        new Beachcomber(game).ListenToStory();
        var popups = game.Get<PopupManager>();
        // The chart is open before the quests end, which keeps their scene from beginning until
        // the player has sailed.
        popups.Show(new ExpeditionPopupData());
        game.Seconds(1);
        FinishLastQuests(game);
        SailTo(game, "GardensOfGold");
        for (var seconds = 0; seconds < 20; seconds++)
        {
            game.Seconds(1);
            Assert.False(popups.IsOpen<MapComingSoonPopup>());
        }

        // The scene is still kept as untold, which is why coming home can tell it and the closing
        // words can follow.
        Assert.NotEmpty(game.Get<UntoldScenes>().FindAll());
        SailTo(game, "Base");
        ReadOn(game, () => popups.IsOpen<MapComingSoonPopup>());
        // ReadOn gives up without failing, so this is the line that reports a window that never
        // came.
        Assert.True(popups.IsOpen<MapComingSoonPopup>());
        Assert.Empty(game.Get<UntoldScenes>().FindAll());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_last_island_is_not_called_told_while_the_next_quest_waits_for_a_level()
    {
        const int LastOnIsland = 3309;
        const int NextAtHome = 2045;
        // Level 99 shuts quest 2045 while everything before it can be finished: no quest is open,
        // yet the story is not over.
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content =>
            content.ChangeTable("StoryQuests", table => table["StoryQuests"]!.AsArray()
                .Single(quest => (int)quest!["QuestId"]! == NextAtHome)!["RequiredLevel"] = 99)));
        game.JumpTo(LastOnIsland);
        game.TapTitleAway();
        var (story, popups) = (game.Get<StoryQuestManager>(), game.Get<PopupManager>());
        // Finishing a quest may open the next, so the first open one is looked up anew each round
        // until none is left.
        while (game.Get<StoryAhead>().Open.FirstOrDefault() is { } open)
        {
            story.FinishQuest(story.GetStoryQuestModel(open.QuestId)!);
            game.Seconds(1);
        }

        // 200 clicks a quarter of a second apart are 50 seconds of reading, and the window must be
        // missing after each of them.
        for (var clicks = 0; clicks < 200; clicks++)
        {
            game.Loop.Finger.Tap(Screen.Size * 0.5f); // they read on
            game.Seconds(0.25f);
            Assert.False(popups.IsOpen<MapComingSoonPopup>());
            // Any other window would catch the taps meant for the scenes.
            if (popups.IsAnyPopupOpen()) game.Press(Key.Escape);
        }

        game.CloseWindows();
        popups.Show(new ExpeditionPopupData());
        game.Seconds(1);
        // The sign is found by the island's own info object, and must show it as under way rather
        // than as done.
        var last = game.Get<IExpeditionManager>().GetLastPlayableExpeditionInfo();
        var sign = Scenes.All<ExpeditionPopupMapButton>().Single(sign => sign.GetMapInfo() == last);
        Assert.Contains(sign.Look, (IslandLook[])[IslandLook.Here, IslandLook.Begun]);
    }

    /// <summary>A start may find that the story has opened more than one island.</summary>
    [Fact]
    public void Each_island_that_ends_is_celebrated_itself()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Both open with no time between them, so two celebrations are due at once. The first
        // window must carry GardensOfGold, opened first, and not the later BramsDen.
        foreach (var opened in (string[])["GardensOfGold", "BramsDen"]) game.Get<IExpeditionManager>().ActivateExpedition(opened);
        var popups = game.Get<PopupManager>();
        game.RunUntil(() => popups.IsOpen<ExpeditionCompletedPopup>(), maxSeconds: 60);
        Assert.Equal("GardensOfGold", popups.GetActivePopup<ExpeditionCompletedPopup>()!.Data.MapIndex);

        // Its thanks are in the same window, and whoever stays has them at once.
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // Closing the window pays the 150 coins. Four seconds let them arrive and would also show
        // a second window for the same gifts.
        popups.HideActivePopup();
        game.Seconds(4);
        Assert.Equal((coins + 150, false), (game.Count(ExchangeType.Score, ScoreType.Coin), popups.IsOpen<RewardPopup>()));
    }

    [Fact]
    public void Thanks_that_nobody_has_seen_name_their_island_at_the_next_start()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<IExpeditionManager>().ActivateExpedition("GardensOfGold");
        // No time passes between the opening and the kill, so the celebration cannot have been
        // shown. The next start brings the gifts in a RewardPopup, whose title has to say whom
        // they are from.
        game.SaveAndKill();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<RewardPopup>(), maxSeconds: 60);
        Assert.Equal("Tumbledown thanks you", game.Get<PopupManager>().GetActivePopup<RewardPopup>()!.Frame().Title.Text);
    }

    /// <summary>The second celebration was still to come.</summary>
    [Fact]
    public void Whoever_sails_away_before_an_island_has_thanked_them_has_its_gifts_on_board()
    {
        // A thousand seconds between gifts hold the second celebration back for the whole test.
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[FestiveWindows.SecondsBetweenGiftsKey]) = ("Base", "1000"));
        game.TapTitleAway();
        foreach (var opened in (string[])["GardensOfGold", "BramsDen"]) game.Get<IExpeditionManager>().ActivateExpedition(opened);
        var popups = game.Get<PopupManager>();
        game.RunUntil(() => popups.IsOpen<ExpeditionCompletedPopup>(), maxSeconds: 60);
        game.Seconds(1);
        popups.HideActivePopup();
        game.Seconds(4);
        var thanks = game.Get<IslandRewards>().FindCompleted("BramsDen")!.Rewards;
        // Counted after the first island's gifts have arrived, so that only those of the second
        // can change it.
        var held = Held();
        SailTo(game, "GardensOfGold");
        // Ends when the first gift has been counted; the seconds after it let the others follow.
        ReadOn(game, () => Held()[0] != held[0]);
        game.Seconds(3);
        // Gifts and counts are paired by position: with 40 coins held and a gift of 150, 190 are
        // expected. This needs gifts of different kinds, as two of one kind would both raise the
        // same count.
        var expected = thanks.Select((gift, i) => held[i] + gift.Value).ToList();
        Assert.Equal(expected, Held());
        game.CloseFor(10);
        game.Seconds(20);
        Assert.Equal(expected, Held()); // once
        Assert.Empty(game.Errors);

        // Reads through the game on each call, so it also serves after the restart.
        List<int> Held() => thanks.ConvertAll(gift => game.Count(gift.Type, gift.SubType));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the chart shows it already
    public void An_island_thanks_nobody_before_the_scene_that_opens_the_next_one(bool sailsThere)
    {
        const int StrongboxQuest = 2017;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(StrongboxQuest);
        game.TapTitleAway();
        SailTo(game, "TreasureIsland");
        game.TapTitleAway();
        var (story, popups) = (game.Get<StoryQuestManager>(), game.Get<PopupManager>());
        // The quest ends on TreasureIsland, but the scene that opens the next island is told at
        // home. For these 30 seconds it is still untold, and no thanks may come.
        story.FinishQuest(story.GetStoryQuestModel(StrongboxQuest)!);
        for (var seconds = 0; seconds < 30; seconds++)
        {
            game.Seconds(1);
            Assert.False(popups.IsOpen<ExpeditionCompletedPopup>());
        }

        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        if (sailsThere)
        {
            // Sailing on ahead of the scene brings the thanks on the way, without the celebration
            // at home.
            SailTo(game, "GardensOfGold");
            ReadOn(game, () => game.Count(ExchangeType.Score, ScoreType.Coin) != coins);
            Assert.Equal(coins + 150, game.Count(ExchangeType.Score, ScoreType.Coin));
        }

        SailTo(game, "Base");
        ReadOn(game, () => game.Get<UntoldScenes>().FindAll().Count == 0);
        // After sailing there the gifts are already paid, so this runs through all its clicks, 100
        // seconds, and the window must still be missing.
        ReadOn(game, () => popups.IsOpen<ExpeditionCompletedPopup>());
        Assert.Equal(!sailsThere, popups.IsOpen<ExpeditionCompletedPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>"Drop in when you like", and then the next question was whether to go.</summary>
    [Fact]
    public void Whoever_sails_on_from_an_island_that_stays_open_is_not_asked_about_its_wishes()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.TapTitleAway();
        game.Get<IExpeditionManager>().ActivateExpedition("BramsDen");
        var popups = game.Get<PopupManager>();
        game.RunUntil(() => popups.IsOpen<ExpeditionCompletedPopup>(), maxSeconds: 60);
        game.Seconds(1);
        popups.GetActivePopup<ExpeditionCompletedPopup>()!.LeaveButton.OnSubmit();
        // Nothing is pressed after LeaveButton, so a question about wishes would hold the ship and
        // the wait would run out.
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "BramsDen", maxSeconds: 30);
        Assert.Empty(game.Errors);
    }

    /// <summary>The way on opens at home, where the ship is mended.</summary>
    [Fact]
    public void Whoever_sails_on_from_home_is_told_which_wishes_the_closing_island_still_has()
    {
        // CloseAfterDay makes the island one that closes, which is what gives the question its
        // reason.
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("GardensOfGold", VoyageTests.CloseAfterDay));
        game.TapTitleAway();
        SailTo(game, "Base");
        game.TapTitleAway();
        // The player is at home by now, so the wishes asked about are those of an island they are
        // not standing on.
        game.Get<IExpeditionManager>().ActivateExpedition("BramsDen");
        var popups = game.Get<PopupManager>();
        game.RunUntil(() => popups.IsOpen<ExpeditionCompletedPopup>(), maxSeconds: 60);
        game.Seconds(1);
        popups.GetActivePopup<ExpeditionCompletedPopup>()!.LeaveButton.OnSubmit();
        game.RunUntil(() => popups.IsOpen<MapSideQuestsRemainsPopup>());
        game.Seconds(1);
        var question = popups.GetActivePopup<MapSideQuestsRemainsPopup>()!;
        Assert.NotEmpty(question.Data.FindWishes());
        // Leaving from the question has to go on with the same trip, not just close the window.
        question.LeaveButton.OnSubmit();
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "BramsDen", maxSeconds: 30);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_ends_the_game_before_an_island_has_thanked_them_sees_its_gifts_at_the_next_start()
    {
        // A hundred seconds after sight keep the celebration away, so the game can be closed
        // before it.
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[FestiveWindows.SecondsAfterSightKey]) = ("Base", "100"));
        game.TapTitleAway();
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.Get<IExpeditionManager>().ActivateExpedition("GardensOfGold");
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        game.CloseFor(10);
        game.RunUntil(() => game.IsShown(nameof(RewardPopup)), maxSeconds: 40);
        // While the window is only shown nothing is counted yet; Enter takes the gifts, and only
        // then do the 150 coins arrive.
        Assert.Equal(coins, game.Count(ExchangeType.Score, ScoreType.Coin));
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(4);
        Assert.Equal(coins + 150, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>They have looked at what the ship needs, so no window comes, and are back at work far from her.</summary>
    [Fact]
    public void Whoever_works_for_the_ship_already_sees_the_thanks_of_an_island_fly_to_its_counter()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[FestiveWindows.SecondsAfterSightKey]) = ("Base", "10"));
        game.TapTitleAway();
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        var ship = game.ItemOf(MapItemType.SailBuilding);
        game.Get<ISailManager>().HardSetStage(ship.Definition, 1);
        game.Get<IExpeditionManager>().ActivateExpedition("GardensOfGold");
        game.Seconds(1);
        var popups = game.Get<PopupManager>();
        // Opening and closing this window counts as having looked at what the ship needs.
        popups.Show(new SailUpgradePopupData(ship));
        game.Seconds(1);
        popups.HideActivePopup();
        // The camera is moved away from the ship, so the icons have to be seen from wherever the
        // player is working.
        game.Get<ICameraController>().SetPositionAndZoom(new(55, 67), 0.5f);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);

        game.RunUntil(() => Scenes.All<UIRewardTween>().Count > 0, maxSeconds: 30);
        // Checked at the first moment icons exist: each must touch the screen, or the gifts would
        // fly unseen.
        Assert.All(Scenes.All<UIRewardTween>(), icon => Assert.True(
            UIUtils.GetWorldRect(icon.RectTransform).Overlaps(new(0, 0, Screen.Size.X, Screen.Size.Y))));
        game.RunUntil(() => game.Count(ExchangeType.Score, ScoreType.Coin) == coins + 150, maxSeconds: 5);
        // The counter is fully visible while the coins arrive, though no window has opened.
        Assert.Equal((1, false), (game.Get<CoinArea>().Quiet!.Alpha, popups.IsOpen<ExpeditionCompletedPopup>()));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Returns just after the quests were finished, before any time has passed, so callers wait a
    /// second for the last scene to begin. The caller disposes of the game.
    /// </summary>
    private static TestGame EndStory()
    {
        var game = ReachLastQuest();
        FinishLastQuests(game);
        return game;
    }

    /// <summary>
    /// Jumping goes with a start as staff, as in the other tests that jump. The quest is open but
    /// not finished on return.
    /// </summary>
    private static TestGame ReachLastQuest()
    {
        var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(LastQuest);
        game.TapTitleAway();
        return game;
    }

    private static void FinishLastQuests(TestGame game)
    {
        const int LoftQuest = 2251; // the jump leaves it open
        var story = game.Get<StoryQuestManager>();
        // The loft quest goes first, so that nothing is left open when the last one ends.
        foreach (var quest in (int[])[LoftQuest, LastQuest]) story.FinishQuest(story.GetStoryQuestModel(quest)!);
    }

    /// <summary>
    /// Waits for the promise to settle and for the manager to be done with the change, since tests
    /// act on the new island right away. Scenes and windows there may still be to come.
    /// </summary>
    private static void SailTo(TestGame game, string island)
    {
        var arrived = game.Get<IExpeditionManager>().StartChangeExpeditionPromise(island);
        game.RunUntil(() => !arrived.IsPending && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
    }

    /// <summary>
    /// Taps the middle of the screen to turn pages, asking isDone before each tap, so nothing is
    /// tapped if it already holds. It stops quietly after 400 taps, or 100 seconds, and callers
    /// must check the result themselves.
    /// </summary>
    private static void ReadOn(TestGame game, Func<bool> isDone)
    {
        for (var clicks = 0; clicks < 400 && !isDone(); clicks++)
        {
            game.Loop.Finger.Tap(Screen.Size * 0.5f);
            game.Seconds(0.25f);
        }
    }
}
