/*
 * Checks the market's board of orders: who is shown on the map and in the window, who takes an
 * empty place, what the film and the chest do, and what is kept while the game is closed. The
 * tests change trade.Board or call the merchant manager directly, then read the board, the notes
 * or the open windows. Customers who are sent away can still be chosen, and SkipTimeWithGem with a
 * price of 0 lets somebody step into their place. Tests that close the game ask trade for the
 * managers and the board again afterwards. Changes made straight on the board are saved with
 * SaveData before such a closing.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.OnMap;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Tests.Buildings.Trade;

public sealed class OrderBoardTests
{
    /// <summary>
    /// Both numbers are sub types of ResourceItem, used in the chest's table and in an order built
    /// by hand.
    /// </summary>
    private const int Wood = 30;
    private const int Stone = 1100;

    /// <summary>Besides the customers a film has a note.</summary>
    [Fact]
    public void The_board_beside_the_stall_shows_who_is_there()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var board = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(market.Rect.Position)!
            .GetMapItemBehaviour<OrderBoardBehaviour>()!;
        // The list also holds notes that are switched off, so only the active ones are counted.
        int CountNotes() => board.BoardItemList.Count(note => note.Object.ActiveSelf);
        var places = merchants.GetMaxOrderCount();
        // The film covers one customer and has a note itself, so the two cancel out: with 5 places
        // there are 4 customers in sight and the film.
        Assert.Equal(places, CountNotes());

        // Copied first, so that the loop doesn't walk the board's own orders while they are being
        // changed.
        foreach (var order in trade.Board.Orders.Take(3).ToList()) merchants.DeleteOrder(order);
        Assert.Equal(places - 3, CountNotes()); // the film still covers somebody
        // One of the places comes back. With 5 places the notes go from 5 to 2 and now to 3.
        merchants.SkipTimeWithGem(trade.Board, trade.Board.Orders[0], 0);
        Assert.Equal(places - 2, CountNotes());
        merchants.DeleteAd();
        // The number stays the same because one note goes and one comes: the film's own, and that
        // of the customer it covered.
        Assert.Equal(places - 2, CountNotes()); // who stood behind it comes into sight
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>Before it they have looked at the place of somebody whom they had sent away.</summary>
    [Fact]
    public void Whoever_comes_to_the_market_leaves_the_player_the_chosen_film()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var gone = trade.Board.Orders[1];
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        merchants.DeleteOrder(gone);
        // Looking at the empty place first matters: when somebody fills it, a window that still
        // remembers this choice would leave the film for him.
        trade.Choose(gone);
        trade.Whole.Tap("FilmNote");
        merchants.SkipTimeWithGem(trade.Board, gone, 0);
        trade.Whole.Seconds(5);
        Assert.True(trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.AdDetail.Object.ActiveSelf);
    }

    [Fact]
    public void The_bar_to_the_chest_promises_no_coins_of_somebody_who_was_sent_away()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var bar = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.OrderProgress;
        var (gone, other) = (trade.Board.Orders[0], trade.Board.Orders[1]);
        trade.Choose(gone);
        Assert.True(Promises());
        trade.Get<IMerchantManager>().DeleteOrder(gone);
        // The customer is still the one chosen here, so the bar has to change without a new
        // choice.
        Assert.False(Promises());
        trade.Choose(other);
        Assert.True(Promises());
        // Choosing the empty place again must not bring the promise back, although another
        // customer's was shown in between.
        trade.Choose(gone);
        Assert.False(Promises());

        // Gives the bar a second to catch up, then compares: a preview above the value is the part
        // promised for the chosen customer.
        bool Promises()
        {
            trade.Whole.Seconds(1);
            return bar.PreviewValue > bar.Value;
        }
    }

    [Fact]
    public void Whoever_comes_to_the_market_leaves_the_player_a_question_about_gems()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var (first, second) = (trade.Board.Orders[0], trade.Board.Orders[1]);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        merchants.DeleteOrder(first);
        merchants.DeleteOrder(second);
        trade.Choose(first);
        // Opens the question whether to spend gems on the first place. The arrival below concerns
        // the second, so it is no reason to withdraw the question.
        trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.OrderDetailItem.CanceledOrderSkipGemButton.OnSubmit();
        trade.Whole.Seconds(1);
        merchants.SkipTimeWithGem(trade.Board, second, 0);
        trade.Whole.Seconds(5);
        Assert.True(trade.Whole.IsShown("GemSpendConfirmationPopup"));
    }

    /// <summary>Whoever serves one customer after the other is on their way to the next one.</summary>
    [Fact]
    public void The_chest_isnt_closed_by_a_click_that_was_meant_for_the_next_customer()
    {
        using var trade = new TradeGame();
        var windows = trade.Get<PopupManager>();
        windows.Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        // Taken while the market shows the button. The later clicks go to the same spot, where the
        // chest then lies over it.
        var deliver = trade.Whole.PlaceOf("CompleteButton");
        trade.Board.OrderProgress = trade.Board.OrderTarget - 1;
        trade.Whole.Loop.Finger.Tap(deliver);
        trade.Whole.RunUntil(() => windows.IsOpen<AnimatedRewardPopup>(), maxSeconds: 5);
        trade.Whole.Seconds(1.5f); // the chest is open
        // About 1.5 seconds after the chest came a click must still be ignored, as it may have
        // been aimed at the next customer. The same click about 1.2 seconds later has to close the
        // chest.
        trade.Whole.Loop.Finger.Tap(deliver);
        trade.Whole.Seconds(0.2f);
        Assert.True(windows.Uppermost is AnimatedRewardPopup);
        trade.Whole.Seconds(1);
        trade.Whole.Loop.Finger.Tap(deliver);
        Assert.False(windows.Uppermost is AnimatedRewardPopup);
    }

    /// <summary>The market takes the window along that lay over it.</summary>
    [Fact]
    public void Whoever_asks_where_to_find_what_a_customer_wants_is_led_there()
    {
        using var trade = new TradeGame();
        var windows = trade.Get<PopupManager>();
        windows.Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var order = trade.Board.Orders[0];
        // Nothing in store, so the button leads to the list of missing goods, which has the hint
        // button.
        foreach (var want in order.Requirements) trade.Set(want.Type, want.SubType, 0);
        trade.Choose(order);
        trade.Whole.Tap("CompleteButton");
        trade.Whole.Seconds(1);
        Scenes.First<MissingItemUIElement>()!.Parts.HintButton.OnSubmit();
        trade.Whole.Seconds(1);
        // Neither window may stay, since both would lie over the place on the map that the player
        // is led to.
        Assert.False(windows.IsAnyPopupOpen());
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void What_is_listed_twice_for_the_chest_lies_in_it_twice()
    {
        // The table is changed as part of the content, before the game reads it.
        using var trade = new TradeGame(content => content.ChangeTable("MerchantBuildings", table =>
            table["MerchantBuildings"]![0]!["ProgressRewards"]!["ResourceItems"] = new JsonArray(Wood, Wood, Stone)));
        var gifts = trade.Get<IMerchantManager>().GetAllProgressRewards(trade.Building(TradeGame.Market));
        // Order and repetition both count. A list that was merged or stripped of doubles would
        // give 30 and 1100 only, and fail.
        Assert.Equal([Wood, Wood, Stone], gifts.Where(gift => gift.Type == ExchangeType.ResourceItem).Select(gift => gift.SubType));
    }

    [Fact]
    public void What_was_gathered_for_the_chest_counts_until_its_time_is_over_also_while_nobody_plays()
    {
        const int Gathered = 5;
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        // Set straight on the board, past the manager, so the save that follows is what puts it on
        // the disk.
        trade.Board.OrderProgress = Gathered;
        ((MainMerchantManager)trade.Get<IMerchantManager>()).SaveData(isImmediate: true);
        var whole = Remaining();
        trade.Whole.CloseFor(whole / 2);
        Assert.Equal(Gathered, trade.Board.OrderProgress);
        // If the whole time were 100, between 1 and 50 would have to be left here: the clock has
        // run on while the game was closed, but is not yet over.
        Assert.InRange(Remaining(), 1, whole / 2);

        // The two halves together use up the whole time. The second afterwards lets the running
        // game notice it.
        trade.Whole.CloseFor(whole / 2);
        trade.Whole.Seconds(1);
        Assert.Equal(0, trade.Board.OrderProgress);
        // A new period has begun: for a whole of 100, anything from 50 to 110 is accepted. Without
        // a new start, next to nothing would be left.
        Assert.InRange(Remaining(), whole / 2, whole + 10);

        // Looks up manager and board on each call, so that a value taken after a closing comes
        // from the game that runs then.
        float Remaining() => trade.Get<IMerchantManager>().GetRemainingTime(MapTypeHelper.BaseMapIndex, trade.Board);
    }

    [Theory]
    [InlineData(5, 2, true)]
    [InlineData(5, 4, false)] // there is time enough
    [InlineData(0, 2, false)]
    public void Whoever_may_soon_lose_what_was_gathered_for_the_chest_is_warned(int gathered, int hoursLeft, bool isWarned)
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        trade.Board.OrderProgress = gathered;
        ((MainMerchantManager)trade.Get<IMerchantManager>()).SaveData(isImmediate: true);
        var whole = trade.Get<IMerchantManager>().GetRemainingTime(MapTypeHelper.BaseMapIndex, trade.Board);
        // Closes the game for all but the wanted hours: with 10 hours in all and 2 to be left, it
        // is closed for 8.
        trade.Whole.CloseFor(whole - (hoursLeft * 3600));
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        var clock = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.RemainingRewardTime;
        // The warning needs both something to lose and little time: 5 gathered with 2 hours left
        // shows the clock, while 4 hours left or nothing gathered hides it.
        Assert.Equal(isWarned, clock.Root.Object.ActiveInHierarchy);
    }

    [Fact]
    public void The_market_is_found_as_it_was_left()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        (trade.Board.TotalCompletedCount, trade.Board.EnergyCounter, trade.Board.OrderTarget) = (7, 4, 155);
        // An order with a name, a type of its own and two kinds of rewards, so that a field lost
        // in saving shows up in the comparison.
        trade.Board.AddOrder(new("wood for Miro", "2", MerchantOrderType.EnergyRewarded)
        {
            Requirements = [new(ExchangeType.ResourceItem, Wood, 3)],
            Rewards = [new(ExchangeType.Score, ScoreType.Coin, 9), new(ExchangeType.Score, ScoreType.Energy, 1)],
        });
        ((MainMerchantManager)trade.Get<IMerchantManager>()).SaveData(isImmediate: true);
        var before = Describe();
        // Two nearly empty lists would be equal too easily, so at least two other orders have to
        // be there beside the one just added.
        Assert.True(before.Count > 2);
        trade.Whole.CloseFor(10);
        Assert.Equal((7, 4, 155), (trade.Board.TotalCompletedCount, trade.Board.EnergyCounter, trade.Board.OrderTarget));
        Assert.Equal(before, Describe());

        // Writes each order out as text, because after the closing the orders may be other objects
        // and only their contents can be compared. The order of the list counts as well.
        List<string> Describe() =>
        [
            .. trade.Board.Orders.Select(order => $"{order.SortOrder}: {order.OrderId}, {order.OrderType} of {order.CharacterName}, "
                + string.Join(", ", order.Requirements.Concat(order.Rewards)
                    .Select(thing => $"{thing.Value} of {thing.Type}/{thing.SubType}"))),
        ];
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_film_at_the_market_pays_once_as_a_customer_does(bool bringsChest)
    {
        using var trade = new TradeGame();
        var (windows, merchants) = (trade.Get<PopupManager>(), trade.Get<IMerchantManager>());
        windows.Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        // With a target of 1 the film's pay is enough to bring the chest; 1000 is meant to keep it
        // away.
        trade.Board.OrderTarget = bringsChest ? 1 : 1000;
        var (coins, progress) = (trade.Coins, trade.Board.OrderProgress);
        // Read from the film's own settings, so the test follows if the amount is changed. Single
        // fails if coins are listed twice or not at all.
        var pay = trade.Get<RewardedAdInfoManager>().GetRewardedAdInfo(AdKeys.MERCHANT_ORDER_AD)!.AdRewards
            .Single(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Coin }).Value;
        trade.Whole.Tap("FilmNote");
        trade.Whole.Seconds(1);
        trade.Whole.Tap("WatchAdButton");
        trade.Whole.Seconds(1);
        trade.Whole.Press(Key.Enter); // "Thank you!"
        trade.Whole.Seconds(3);
        Assert.Equal((coins + pay, false), (trade.Coins, merchants.IsAdReadyToWatch()));
        // The film's coins count towards the chest too. If it opens, the progress begins again at
        // 0; otherwise it grows by the pay, for example from 10 to 30 for a pay of 20.
        Assert.Equal((bringsChest ? 0 : progress + pay, bringsChest), (trade.Board.OrderProgress, windows.IsOpen<AnimatedRewardPopup>()));
        // The market is still open only where no chest came. The customer behind the film must
        // then be in sight, so there is a note for each place.
        if (!bringsChest) Assert.Equal(merchants.GetMaxOrderCount(), windows.GetActivePopup<MerchantPopup>()!.GetOrderItems().Count);
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void A_film_that_nobody_wants_leaves_its_place_to_a_customer_for_some_hours()
    {
        using var trade = new TradeGame();
        var (windows, merchants) = (trade.Get<PopupManager>(), trade.Get<IMerchantManager>());
        windows.Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        trade.Whole.Tap("FilmNote");
        trade.Whole.Seconds(1);
        var market = windows.GetActivePopup<MerchantPopup>()!;
        Touch(trade, market.AdDetail.RemoveAdButton);
        // Sending the film away asks for confirmation first, and this button is taken from the
        // window that the touch before has opened.
        Touch(trade, windows.GetActivePopup<MerchantOrderDeleteConfirmationPopup>()!.SendAwayButton);
        Assert.Equal((merchants.GetMaxOrderCount(), false), (market.GetOrderItems().Count, trade.Whole.IsShown("FilmNote")));
        // The stall must have moved on to a customer who is really on the board, as the film it
        // showed is gone.
        Assert.Contains(market.OrderDetailItem.Order, trade.Board.Orders);
        trade.Whole.CloseFor(3600);
        Assert.False(trade.Get<IMerchantManager>().IsAdReadyToWatch());
        // Together with the first hour this makes seven: after one the film has to be still away,
        // after seven it must be back.
        trade.Whole.CloseFor(6 * 3600);
        trade.Whole.Seconds(1);
        Assert.True(trade.Get<IMerchantManager>().IsAdReadyToWatch());
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>Whoever never plays the film never sees the customer behind it.</summary>
    [Fact]
    public void Whoever_wants_eggs_behind_a_film_keeps_nobody_else_from_wanting_them()
    {
        using var trade = new TradeGame(level: 12);
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.Building(TradeGame.Coop);
        ((ISet<int>)trade.Get<IStoryQuestManager>().GetFinishedQuestsIds()).Add(EggOrders.ForPella);
        // Starts from an empty board, so that everybody on it was drawn after the quest was marked
        // as finished.
        trade.Board.DeleteAllOrders();
        merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
        // The last customer is the one the film covers, and is made to want one egg and nothing
        // else.
        var last = trade.Board.Orders[^1];
        last.Requirements.Clear();
        last.Requirements.Add(new(ExchangeType.ResourceItem, TradeGame.Egg, 1));
        // Wishes are drawn anew each time, so one try proves little. Any stops at the first other
        // customer who wants eggs, and 250 tries leave ample room for one.
        Assert.True(merchants.IsAdReadyToWatch() && Enumerable.Range(0, 250).Any(_ => DoOthersWantEggs()));
        merchants.DeleteAd();
        // Without the film the same customer is in sight, and now not one of the 250 draws may
        // give a second wish for eggs.
        Assert.DoesNotContain(true, Enumerable.Range(0, 250).Select(_ => DoOthersWantEggs()));

        // Removes all but the last customer, lets the manager fill the places again, and tells
        // whether any newcomer wants eggs. The orders are copied because the loop deletes from the
        // board.
        bool DoOthersWantEggs()
        {
            foreach (var order in trade.Board.Orders.Where(order => order != last).ToList()) trade.Board.DeleteOrder(order);
            merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            return trade.Board.Orders.Any(order => order != last && order.Requirements.Exists(wanted => wanted.SubType == TradeGame.Egg));
        }
    }

    /// <summary>After a film nothing has to be packed first, so the next customer could be served at once.</summary>
    [Fact]
    public void No_chest_takes_the_place_of_one_that_is_about_to_open()
    {
        using var trade = new TradeGame();
        var (market, windows) = (trade.Building(TradeGame.Market), trade.Get<PopupManager>());
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        var deliver = trade.Whole.PlaceOf("CompleteButton");
        trade.Board.OrderTarget = 1;
        trade.Get<IMerchantManager>().PostAdOrderWatchAction(
            market, trade.Board, [new(ExchangeType.Score, ScoreType.Coin, 1)], trade.Anywhere);
        // Set again after the film has paid, so that one more delivery would fill the bar at once
        // and bring a second chest while the first is still on its way.
        trade.Board.OrderTarget = 1;
        trade.Whole.Frames(3);
        trade.Whole.Loop.Finger.Tap(deliver);
        trade.Whole.RunUntil(() => windows.IsOpen<AnimatedRewardPopup>(), maxSeconds: 5);
        // The chest that was due has opened and the tap has served nobody.
        Assert.Equal(0, trade.Board.TotalCompletedCount);
    }

    [Fact]
    public void Whoever_sails_away_from_the_chest_finds_no_market_on_the_other_island()
    {
        using var trade = new TradeGame();
        var windows = trade.Get<PopupManager>();
        windows.Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        trade.Board.OrderProgress = trade.Board.OrderTarget - 1;
        trade.Whole.Tap("CompleteButton");
        trade.Whole.RunUntil(() => windows.IsOpen<AnimatedRewardPopup>(), maxSeconds: 5);
        trade.Whole.Seconds(2);
        // Turned true by the callback below, which is how the test learns that the journey is
        // over.
        var isThere = false;
        trade.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland", _ => isThere = true);
        trade.Whole.RunUntil(() => isThere, maxSeconds: 30);
        // Time enough for the market to come back, as it does after a chest when the player stays.
        trade.Whole.Seconds(5);
        Assert.False(windows.IsOpen<MerchantPopup>());
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>A new level brings another place, for which only those wait who want what the player can't have yet.</summary>
    [Fact]
    public void Nobody_steps_up_in_the_place_of_a_film_who_cannot_be_served_yet()
    {
        using var trade = new TradeGame(level: 13);
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        trade.Get<LevelManager>().SetLevel(14);
        // Takes the film away right after the new level, so one more customer has to come into
        // sight while the newest place may hold somebody with a wish out of reach.
        trade.Get<IMerchantManager>().DeleteAd();
        trade.Whole.Seconds(1);
        var notes = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems();
        // Every place needs a note, so a customer with an impossible wish can't simply be left
        // out; somebody else has to stand there.
        Assert.Equal(trade.Get<IMerchantManager>().GetMaxOrderCount(), notes.Count);
        Assert.All(notes.SelectMany(note => note.GetOrderModel().Requirements),
            wanted => Assert.True(trade.Get<GoodsInReach>().CanBeHadNow(wanted.SubType)));
    }

    [Fact]
    public void Nobody_keeps_a_place_that_the_board_no_longer_has()
    {
        using var trade = new TradeGame(level: 10);
        var market = trade.Building(TradeGame.Market);
        // One level back means one place fewer, while the board still holds the customers of level
        // 10.
        trade.Get<LevelManager>().SetLevel(9);
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        // After the delivery the places must run from 1 to 4 with no gap, no double and no 5.
        // Orders at 0 or below hold no place and are left out.
        Assert.Equal([1, 2, 3, 4], trade.Board.Orders.Select(order => order.SortOrder).Where(place => place > 0));
    }

    /// <summary>
    /// Taps the middle of the button and lets a second pass. The wait is needed because the next
    /// call may take its button from a window that this tap opens.
    /// </summary>
    private static void Touch(TradeGame trade, Component button)
    {
        trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
        trade.Whole.Seconds(1);
    }
}
