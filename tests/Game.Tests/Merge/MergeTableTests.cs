/*
 * Checks what the merge table owes the player over time: how it opens over the island and closes
 * again, what a week leaves behind when it ends, and what has to wait while somebody sits there.
 * Tests reach the end of a week by moving time with Minimize or CloseFor, and use Kill for a
 * sudden end. Managers are fetched anew after CloseFor and Kill. LeaveThings plays a visit and
 * returns what its leftovers are worth, which later coins and boards are compared with. Open needs
 * a running week and ValueOfThings an open table.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Table;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Story.Guides;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Merge;

public sealed class MergeTableTests
{
    /// <summary>Seconds that the player looks at neither the island nor the table.</summary>
    private const double LongestWay = 1;

    /// <summary>
    /// In seconds, and a whole number, so that it can be multiplied, negated and used in
    /// InlineData.
    /// </summary>
    private const int Day = 24 * 60 * 60;

    /// <summary>
    /// Text that can't be read as a board is refused with exactly one error, and the table saved
    /// before keeps all its elements.
    /// </summary>
    [Fact]
    public void What_is_no_board_is_not_saved_as_one()
    {
        using var game = TableGame.Open(playsLesson: false);
        var things = TileMap.Instance.GetSave().Count;
        GatewayService.Instance.GetModule<IStorageGateway>()!.SaveWispData("no board", false);
        Assert.Contains("Can't save data!", Assert.Single(game.Errors));
        Assert.Equal(things, game.Get<MergeEventManager>().Table!.MergeTileElements.Count);
    }

    [Fact]
    public void The_table_opens_over_the_island_and_closes_back_to_it()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Picture = (1280, 720);
        });
        game.Seconds(3);
        // The curtain is what hides the change of scenes. Its root is active for as long as the
        // player sees neither side.
        var (island, curtain) = (Camera.Main, game.Get<TransitionUI>().Root);
        var begun = Time.RealNow;
        Open(game);
        game.RunUntil(() => !curtain.ActiveSelf);
        // Measured on the real clock, not in game time, so slow loading counts too.
        Assert.InRange(Time.RealNow - begun, 0, LongestWay);
        game.Seconds(1);
        Assert.NotSame(island, Camera.Main);
        // A new table begins with order 0 and 100 energy.
        Assert.Equal([0], game.Get<MergeOrderManager>().GetActiveOrders());
        Assert.Equal(100, game.Count(ExchangeType.Score, ScoreType.MergeEnergy));

        begun = Time.RealNow;
        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        // The scene may be gone before the curtain is, and the way is over only when both are.
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name) && !curtain.ActiveSelf);
        Assert.InRange(Time.RealNow - begun, 0, LongestWay);
        // It has to be the very same camera object, not another one that looks at the island.
        Assert.Same(island, Camera.Main);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Three presses fall into one way out. The later ones must neither open something on the
    /// island nor start another departure, and the second visit shows that nothing stayed locked.
    /// </summary>
    [Fact]
    public void Who_wants_to_leave_twice_leaves_once_and_can_come_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        for (var visit = 0; visit < 2; visit++)
        {
            Open(game);
            game.PlayMergeLesson();
            game.Seconds(4);
            for (var i = 0; i < 3; i++) game.Press(Key.Escape);
            game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name) && !game.Get<TransitionUI>().Root.ActiveSelf, maxSeconds: 2);
        }

        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    /// <summary>Gifts, news and offers come when the player rests, but they have chosen to sit here.</summary>
    [Fact]
    public void Nobody_who_comes_unasked_disturbs_the_table()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        new Beachcomber(game).ListenToStory();
        Open(game);
        game.PlayMergeLesson();
        var popups = game.Get<PopupManager>();
        // ComesUnasked marks the popup as one that nobody has called for. The same popup without
        // the mark may open at the table.
        popups.Queue(new PopupData("MergeInfoPopup") { ComesUnasked = true });
        for (var i = 0; i < 60; i++)
        {
            // Looks every second for a minute, so a popup that opened and closed again in between
            // would hardly be missed.
            game.Seconds(1);
            Assert.False(popups.IsAnyPopupOpen());
        }

        game.Press(Key.Escape);
        // The popup was held back and not thrown away, so it comes once the player has left.
        game.RunUntil(popups.IsAnyPopupOpen, 60);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_table_is_cleared_when_the_week_ends_even_while_somebody_plays()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        LeaveThings(game);
        // Leaves about 30 seconds of the week, and the loop below can last 40, so the end falls
        // into the middle of playing.
        game.Minimize(game.Get<MergeEventManager>().SecondsLeft - 30);
        var before = game.Get<MergeEventManager>().GetActiveEvent();
        Open(game);
        for (var i = 0; i < 40 && Scenes.IsLoaded(MergeTableScene.Name); i++)
        {
            // Whoever goes on to the last moment mustn't write last week's board into the new one.
            TileMap.Instance.DrawFromGenerator(2, TileMap.Instance.BoardContainer);
            game.Seconds(1);
        }

        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.Seconds(2);
        Assert.NotSame(before, game.Get<MergeEventManager>().GetActiveEvent());
        // The draws of the last seconds were paid from the old week. The new one starts with its
        // full 100.
        Assert.Equal(100, game.Count(ExchangeType.Score, ScoreType.MergeEnergy));
        var word = Scenes.First<ConfirmationPopup>()!.InformationLabel.GetText();
        Assert.Matches("Your old table brought [0-9]+ coin", word);
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Null(Scenes.First<ConfirmationPopup>());
        Assert.Null(game.Get<TableMemory>().Farewell); // they have heard it
        // After a kill just what was saved counts, so the board that opens next shows which week
        // was written last.
        game.Kill();
        Open(game);
        // Free things other than combiners are what a player has made or drawn. A new board has
        // none of them.
        Assert.Equal(0, TileMap.Instance.GetBoardValuesList().Count(cell =>
            cell.Item.SaveData is { State: TileElementState.None, Type: not TileElementType.Combiner }));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The trunk is held down, by key or by finger, across the change of weeks and isn't let go.
    /// What it draws after the change would be charged to the new week.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_holds_the_trunk_as_the_week_ends_pays_nothing_out_of_the_next(bool byKey)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var weeks = game.Get<MergeEventManager>();
        LeaveThings(game);
        game.Minimize(weeks.SecondsLeft - 60);
        Open(game);
        game.PlayMergeLesson();
        var before = weeks.GetActiveEvent();
        game.RunUntil(() => weeks.SecondsLeft <= 1, 60);
        game.Seconds(1); // or the table would be full before
        var trunk = Scenes.First<MergeGeneratorArea>()!.GeneratorButton.RectTransform;
        if (byKey) game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Space, true, false, false));
        else game.Loop.Finger.Press(UIUtils.GetWorldRectCenter(trunk));
        game.Frames(20);
        // Proves that holding does draw, so that the full energy at the end means something.
        Assert.True(game.Count(ExchangeType.Score, ScoreType.MergeEnergy) < 100);
        game.RunUntil(() => weeks.GetActiveEvent() != before);
        // With a full table the trunk would have stopped by itself, and the test would prove
        // nothing.
        Assert.NotEmpty(TileMap.Instance.GetEmptyCells());
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        Assert.Equal(100, game.Count(ExchangeType.Score, ScoreType.MergeEnergy));
        Assert.Empty(game.Errors);
    }

    /// <summary>Only who has begun a week sees it end.</summary>
    [Theory]
    [InlineData(3 * Day, 3)]
    [InlineData(Day, 8)]
    [InlineData(600, 7)]
    public void Who_comes_first_when_a_week_is_nearly_over_has_the_next_one_until_its_end(int secondsBefore, int days)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var weeks = game.Get<MergeEventManager>();
        // Goes to a point that many seconds before the end of the following week: the rest of this
        // week plus seven days, less secondsBefore.
        game.Minimize(weeks.SecondsLeft + (7 * Day) - secondsBefore);
        game.Seconds(2);
        var left = LeaveThings(game);
        var (week, things) = (weeks.GetActiveEvent()!.BoardId, Things());
        // Three days before the end there is still time, and the week keeps its 3 days. One day
        // before, the next week is added, which makes 1 + 7 = 8. With 600 seconds left it is a
        // little over 7, rounded to 7.
        Assert.Equal(days, (int)Math.Round(weeks.SecondsLeft / (double)Day));

        // Over the day on which the others get a new table, and with a clock that was wrong for a while.
        foreach (var seconds in new[] { 60, -4 * Day, 4 * Day, Day, Day })
        {
            // The steps add up to two days and a minute. Going back four days and forward again
            // stands for the wrong clock.
            game.CloseFor(seconds);
            game.Seconds(2);
            // Nothing is checked while the clock is wrong. What counts is that week and things are
            // the same once it is right again.
            if (seconds < 0) continue;
            Assert.Equal((week, things), (game.Get<MergeEventManager>().GetActiveEvent()!.BoardId, Things()));
        }

        Open(game);
        // The board itself agrees with the saved data: its things are still worth what they were
        // when the player left.
        Assert.Equal(left, TableMemory.HarvestFactor * ValueOfThings(game));
        game.Press(Key.Escape);
        game.RunUntil(() => !game.Get<IMergeLaunchManager>().IsAway);
        game.Minimize(game.Get<MergeEventManager>().SecondsLeft - 7200);
        Open(game);
        game.Seconds(1);
        Assert.Contains("A new table in about 2 hours", Words(), StringComparison.Ordinal);
        Assert.Empty(game.Errors);

        // Reads the saved data and not the board, so it also works while the table is closed.
        // Number and place of each thing go into the text, so a thing that has moved shows up too.
        string Things() => string.Join(' ', game.Get<DataManager>()
            .GetData<WispMergeGameData>(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME)!.MergeTileElements
            .Select(thing => $"{thing.DefinitionId}:{thing.PositionX},{thing.PositionY}"));
    }

    [Fact]
    public void Odda_buys_what_was_left_when_a_week_ends_and_says_so_at_the_next_visit()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var left = LeaveThings(game);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);

        game.CloseFor(8 * Day);
        // The coins are there before anybody opens the table. The visit just brings the words
        // about it.
        Assert.Equal(coins + left, game.Count(ExchangeType.Score, ScoreType.Coin));
        Open(game);
        game.Seconds(1);
        // The space before the number keeps a longer one that merely ends in the same digits from
        // matching.
        Assert.Contains($" {left} coins", Words(), StringComparison.Ordinal);
        // Makes her say something else for a moment, which must not use up the news.
        Scenes.First<OddaTalk>()!.Repeat();
        Assert.DoesNotContain($" {left} coins", Words(), StringComparison.Ordinal);
        game.Seconds(5);
        Assert.Contains($" {left} coins", Words(), StringComparison.Ordinal); // she has only answered in between
        game.Tap("HelpButton");
        game.Seconds(10);
        Assert.NotNull(game.Get<TableMemory>().Farewell); // nobody reads it behind a window
        game.Press(Key.Escape);
        // Each round gives her four seconds and then covers her words for two frames. The time of
        // reading has to add up over these breaks until the news counts as told.
        for (var i = 0; i < 3; i++)
        {
            game.Seconds(4);
            Scenes.First<MergeInfoArea>()!.SetInfoMode(true); // whoever looks at things meanwhile isn't told from the beginning
            game.Frames(2);
            Scenes.First<MergeInfoArea>()!.SetInfoMode(false);
        }

        Assert.Null(game.Get<TableMemory>().Farewell);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The clock jumps eight days ahead, the week ends and is paid for, and then the clock goes
    /// back. The player may keep either the coins or the things, never both.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_week_that_only_a_wrong_clock_has_ended_is_paid_for_once(bool areCoinsSpent)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var left = LeaveThings(game);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.CloseFor(8 * Day);
        // Spends everything, the payment included, so there is nothing left that could be taken
        // back.
        if (areCoinsSpent)
            game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Coin, -(coins + left)), 0);

        game.CloseFor(-8 * Day);
        // Unspent coins go back to what they were before the payment. Spent ones can't be taken,
        // and the count stays at 0 instead of falling below it.
        Assert.Equal(areCoinsSpent ? 0 : coins, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Null(game.Get<TableMemory>().Farewell);
        Open(game);
        // The things return in exchange for the coins. Where the coins are gone, the table stays
        // empty of anything that could be sold a second time.
        Assert.Equal(areCoinsSpent ? 0 : left, TableMemory.HarvestFactor * ValueOfThings(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>An order may finish a quest, and the next one wants to show its goal.</summary>
    [Fact]
    public void A_goal_that_is_shown_while_the_table_is_open_is_seen_after_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        Open(game);
        game.Seconds(2); // nobody can ask for it through the fog
        // Asks the island to show the ship while the table lies over it, so the view can't go
        // there yet.
        game.Get<ISailManager>().HintDefaultSail();
        game.Seconds(2);
        // The machine player has to find the way out of the table as it would close a window, or
        // it would be stuck here.
        Assert.True(new MachinePlayer(new TestHands(game)).CloseWindow().Now()); // it gets out of there by itself
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.Seconds(2);
        var ship = game.ItemOf(MapItemType.SailBuilding);
        // The hint was kept until the return, and the view has gone to the ship.
        Assert.True(game.Get<GoalView>().IsInSight(ship.GetRectCenterWorldPosition()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void While_no_week_is_on_nothing_can_be_handed_in()
    {
        // At level 2 there is no week yet, and asking about an order has to give a plain no
        // instead of failing.
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 2));
        game.Seconds(3);
        var orders = game.Get<MergeOrderManager>();
        Assert.Null(game.Get<MergeEventManager>().GetActiveEvent());
        Assert.False(orders.IsReadyToHandIn(orders.GetMergeOrderInfo(0)));
    }

    /// <summary>The end of the row can be reached in a week, and the last customers come in any order.</summary>
    [Fact]
    public void Nobody_asks_again_for_what_they_have_got()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Open(game);
        var orders = game.Get<MergeOrderManager>();
        var all = game.Get<MergeInfoManager>().MergeOrderInfoCollection.MergeOrderInfos.Count;
        // All but the last three orders are done, and those three are open, so no further order
        // can take the place of a served one.
        orders.LoadTotalCompletedOrderCount(all - 3);
        orders.LoadActiveOrders([all - 3, all - 2, all - 1]);

        // The last of the row is served first. From then on the count of completed orders no
        // longer tells which ones they were.
        Assert.Empty(orders.CompleteOrderAndTryFillNextOne(orders.GetMergeOrderInfo(all - 1)));
        // Loading the open orders again must not fill the free place with the order that has just
        // been served.
        orders.LoadActiveOrders([.. orders.GetActiveOrders()]); // they leave the table and come back
        Assert.Equal([all - 3, all - 2], orders.GetActiveOrders());
        Assert.Empty(orders.CompleteOrderAndTryFillNextOne(orders.GetMergeOrderInfo(all - 2)));
        Assert.Empty(orders.CompleteOrderAndTryFillNextOne(orders.GetMergeOrderInfo(all - 3)));
        Assert.Empty(orders.GetActiveOrders());
        Assert.Empty(game.Errors);
    }

    /// <summary>It would cover the week's bar, and is about an energy that nobody needs here.</summary>
    [Fact]
    public void A_present_at_the_rim_of_the_island_waits_there()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Seconds(3);
        // First 1 and then 0, so that the energy of the island really falls to nothing, which is
        // when the present appears. The table has an energy of its own.
        foreach (var energy in (int[])[1, 0]) game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, energy);
        game.RunUntil(() => IsSeen, 10);
        Open(game);
        game.PlayMergeLesson();
        game.Seconds(1);
        Assert.False(IsSeen);
        game.Press(Key.Escape);
        // The present wasn't lost or used up, so it can be seen again after the return.
        game.RunUntil(() => IsSeen, 10);
        Assert.Empty(game.Errors);
    }

    /// <summary>There may be ten minutes between two of them, and the next one speaks of the island.</summary>
    [Fact]
    public void What_is_celebrated_waits_until_the_player_is_back()
    {
        // Shortens the pause between two celebrations to 20 seconds, so that it is over long
        // before the 40 seconds at the table are.
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[FestiveWindows.SecondsBetweenGiftsKey]) = ("Base", "20"));
        game.Seconds(3);
        var (festive, popups) = (game.Get<FestiveWindows>(), game.Get<PopupManager>());
        festive.Queue(new MapComingSoonPopupData());
        game.RunUntil(popups.IsAnyPopupOpen, 10);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.RunUntil(() => !popups.IsAnyPopupOpen(), 10);
        // Queued after the first window has closed, so the pause is running when the player goes
        // to the table.
        festive.Queue(new ExpeditionCompletedPopupData("GardensOfGold"));
        Open(game);
        game.PlayMergeLesson();
        for (var i = 0; i < 40; i++)
        {
            game.Seconds(1);
            Assert.False(popups.IsAnyPopupOpen());
        }

        game.Press(Key.Escape);
        // The pause has long passed, so nothing but the table was holding the window back, and it
        // comes soon.
        game.RunUntil(popups.IsOpen<ExpeditionCompletedPopup>, 10);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_is_sent_on_a_journey_gets_up_first()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        var (island, journeys) = (Camera.Main, game.Get<IExpeditionManager>());
        Open(game);
        // The journey begins while the table is still open. It has to close the table itself, or
        // scene, camera and curtain would be left over on the new island.
        journeys.StartChangeExpedition("TreasureIsland");
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "TreasureIsland" && !journeys.IsChangingExpedition(), 60);
        Assert.False(Scenes.IsLoaded(MergeTableScene.Name));
        Assert.Same(island, Camera.Main);
        Assert.False(game.Get<TransitionUI>().Root.ActiveSelf);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// What Odda's label says at this moment. She is there only while the table is open.
    /// </summary>
    private static string Words() => Scenes.First<OddaTalk>()!.Object.GetBelow<Label>()!.Text;
    /// <summary>
    /// False both when there is no such popup and when it exists but is hidden.
    /// </summary>
    private static bool IsSeen => Scenes.First<PopOfferPopup>()?.Body.Object.ActiveInHierarchy == true;

    /// <returns>What Odda pays for them.</returns>
    private static int LeaveThings(TestGame game)
    {
        // Plays the lesson and adds three more things, so there is surely something to sell. What
        // the lesson leaves on the board counts as well.
        game.Seconds(2);
        Open(game);
        game.PlayMergeLesson();
        game.Seconds(4);
        foreach (var thing in new[] { 20, 304, 407 }) TileGenerateManager.Instance.GenerateTile(thing);
        game.Seconds(1);
        // Has to be worked out before the table closes, because the value is read from the open
        // board.
        var left = TableMemory.HarvestFactor * ValueOfThings(game);
        game.Tap("CloseTableButton");
        game.RunUntil(() => !game.Get<IMergeLaunchManager>().IsAway);
        return left;
    }

    /// <summary>
    /// Adds up the coin values of free things. Empty cells, locked tiles and combiners don't count.
    /// Callers multiply by HarvestFactor to get what is paid.
    /// </summary>
    private static int ValueOfThings(TestGame game) => TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item.SaveData)
        .Where(tile => tile is { State: TileElementState.None, Type: not TileElementType.Combiner })
        .Sum(tile => game.Get<MergeInfoManager>().GetMergeItemCoinValue(tile!.DefinitionId));

    private static void Open(TestGame game)
    {
        // Without a running week there is no table to wait for, so this fails first and says why.
        Assert.NotNull(game.Get<MergeEventManager>().GetActiveEvent());
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
    }
}
