/*
 * Plays whole games through TradeGame and checks what deliveries at the market, the cargo port and
 * the tavern do to goods, coins and race points. Each test starts a game of its own, asks for the
 * buildings it needs, lets simulated seconds pass, and then delivers through the managers or by
 * taps on the window. The first three kill the game a given number of frames after a delivery and
 * compare goods with the amount noted before. After a kill they read the board, the berths and the
 * tavern through trade again, because what counts is the state that was kept. The others cover
 * buying missing goods, race points, the market window after a delivery, and orders for goods that
 * are no longer known.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>Every order is paid for exactly once, whatever happens meanwhile.</summary>
public sealed class DeliveryTests
{
    /// <summary>
    /// The numbers are the frames that pass between the delivery and the kill. With fewer than
    /// LongEnough the delivery may be kept or lost, but goods and pay must agree; with LongEnough
    /// it must have been kept.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(30)]
    [InlineData(TradeGame.LongEnough)]
    public void A_customer_is_served_wholly_or_not_at_all_when_the_game_is_killed(int framesLater)
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        // Escape is pressed once per simulated second until no scene is left. The loop has no
        // limit of its own, so a scene that Escape doesn't end would hang the test.
        while (!trade.Get<ICutscenePlayQueue>().IsIdle) // rewards of the story come after its scenes
        {
            trade.Whole.Press(Key.Escape);
            trade.Whole.Seconds(1);
        }

        trade.Whole.Seconds(20); // until all of this is on the disk
        var order = trade.Board.Orders.First(trade.Get<IMerchantManager>().IsReadyToComplete);
        // Noted only after the wait, so that these are the amounts a lost delivery has to come
        // back to.
        var (coins, goods) = (trade.Coins, trade.Count(order.Requirements[0]));
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, order, trade.Anywhere));
        // The same order again must be refused, or goods would be taken and coins paid twice.
        Assert.False(trade.Get<IMerchantManager>().CompleteOrder(market, order, trade.Anywhere));
        trade.Whole.Frames(framesLater);
        trade.Whole.Kill();

        // A served order is recognised by its absence. Ids are compared, as the board is read anew
        // after the kill and may hold other objects.
        var isServed = !trade.Board.Orders.Any(shown => shown.OrderId == order.OrderId);
        Assert.True(isServed || framesLater < TradeGame.LongEnough);
        // With 50 held and 3 wanted, a served order must leave 47 and an order still on the board
        // 50. 47 with the order still there would be goods lost for nothing.
        Assert.Equal(isServed ? goods - order.Requirements[0].Value : goods, trade.Count(order.Requirements[0]));
        Assert.Equal(isServed ? coins + order.GetOrderItemProgressContribution() : coins, trade.Coins);
        Assert.Equal(0, trade.Count(new(ExchangeType.Score, ScoreType.TradeRaceScore, 1))); // no race is on
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(30)]
    [InlineData(TradeGame.LongEnough)]
    public void A_barrel_is_loaded_wholly_or_not_at_all_when_the_game_is_killed(int framesLater)
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        // The barrels belong to a vehicle, so one has to be bought for the first berth before
        // Orders[0] is read from it.
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(20);
        var barrel = trade.Berths.Slots[0].Orders[0];
        var (want, held) = (barrel.Requirements[0], trade.Count(barrel.Requirements[0]));
        Assert.True(trade.Get<ICargoPortManager>().CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere));
        trade.Whole.Frames(framesLater);
        trade.Whole.Kill();
        // Unlike a customer, a loaded barrel keeps its place in the berth, so success is read from
        // its state and not from its absence.
        var isLoaded = trade.Berths.Slots[0].Orders[0].OrderState == CargoOrderState.Completed;
        Assert.True(isLoaded || framesLater < TradeGame.LongEnough);
        Assert.Equal(isLoaded ? held - want.Value : held, trade.Count(want));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(30)]
    [InlineData(TradeGame.LongEnough)]
    public void A_guest_is_served_wholly_or_not_at_all_when_the_game_is_killed(int framesLater)
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        // Comes before GetTavernModel, whose result is used without a check for null. The wait
        // after it lets this state be saved before anything is cooked.
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        trade.Whole.Seconds(20);
        var want = taverns.GetTavernModel(building.MapIndex, building.Id!)!.Slots[0].Recipe[0];
        var held = trade.Count(want);
        Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
        trade.Whole.Frames(framesLater);
        trade.Whole.Kill();
        // The count must be exactly 1 for a dish that was kept. Anything else is taken as not
        // served, and then the ingredients must all be back.
        var isServed = trade.Get<ITavernManager>().GetTavernModel(building.MapIndex, building.Id!)!.TotalCompleteCount == 1;
        Assert.True(isServed || framesLater < TradeGame.LongEnough);
        Assert.Equal(isServed ? held - want.Value : held, trade.Count(want));
    }

    [Fact]
    public void What_is_missing_can_be_bought_where_one_stands()
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        var order = trade.Board.Orders[0];
        var want = order.Requirements[0];
        // Leaves the order short of its first good alone: that one goes to 0, the others to
        // exactly what is wanted.
        foreach (var lacking in order.Requirements) trade.Set(lacking.Type, lacking.SubType, lacking == want ? 0 : lacking.Value);
        Assert.False(trade.Get<IMerchantManager>().CompleteOrder(market, order, trade.Anywhere));
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        trade.Choose(order);
        trade.Whole.Tap("CompleteButton");
        trade.Whole.Seconds(1);
        var gems = trade.Gems;
        trade.Whole.Tap("BuyMissingItemsButton");
        trade.Whole.Seconds(1);
        trade.Whole.AgreeToSpendGems();
        // The count of 0 shows that the bought goods went straight into the order; had they only
        // been bought, the store would now hold the wanted amount.
        trade.Whole.Seconds(1);
        // The deed follows at once.
        Assert.Equal((0, true, false), (trade.Count(want), trade.Gems < gems, trade.Board.Orders.Contains(order)));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void What_gems_cant_buy_is_named_before_they_are_spent()
    {
        using var trade = new TradeGame();
        var goods = trade.Get<ResourceItemManager>().GetAllResourceItemInfos();
        // The comparison with 0 binds tighter than ==, so this picks the first good whose having a
        // gem price matches isForSale. Either way 70 of it are asked for.
        ExchangeData Lacking(bool isForSale) =>
            new(ExchangeType.ResourceItem, goods.First(info => info.GemValue > 0 == isForSale).Type, 70);
        List<ExchangeData> price = [Lacking(true), Lacking(false)];
        var offers = trade.Get<IMissingItemsPopUpWrapper>();
        // One good without a gem price is enough to make the answer false for the whole list.
        Assert.Equal((true, false), (offers.CanBuyRest([price[0]]), offers.CanBuyRest(price)));

        var isDone = false;
        offers.Show(new("merchantmissingitems.popup.info", price, LogConstants.MERCHANT_BUY_MISSING_INGREDIENTS, () => isDone = true));
        trade.Whole.Seconds(1);
        var popup = trade.Get<PopupManager>().GetActivePopup<BuyMissingItemsPopup>()!;
        var name = trade.Get<LocalizationManager>().GetLocalizedString(trade.Get<InventoryInfoProvider>().GetNameTranslationKey(price[1]));
        Assert.Contains(name, popup.InfoText.Text, StringComparison.Ordinal);
        Assert.Equal("A part of it", popup.Frame().Title.Text);
        popup.BuyMissingItems();
        // Both goods are wanted 70 times. The one for sale is filled up to 70, the other stays at
        // the 60 held from the start, so the price is still not met and the callback must not run.
        Assert.Equal((70, 60, false), (trade.Count(price[0]), trade.Count(price[1]), isDone));
    }

    [Fact]
    public void Whoever_delivers_anything_during_a_race_gets_points_for_it()
    {
        // Takes the turn after the one found at Begin: if that is number 4, the race is number 5.
        var race = LiveCalendar.Ours.TurnAt(LiveRows.TradeRace, IslandTime.Begin).Number + 1;
        using var trade = new TradeGame(configure: options =>
        {
            options.WantsCompany = true;
            // Later counts from IslandTime.Begin, hence the subtraction. The 3600 on top put the
            // clock inside the race and not on its very edge.
            options.Later = LiveCalendar.Ours.Turn(LiveRows.TradeRace, race).Start + 3600 - IslandTime.Begin;
            options.Settings["TournamentEnabled"] = "true";
        });
        var (market, tavern) = (trade.Building(TradeGame.Market), trade.Building(TradeGame.Tavern));
        var contests = trade.Get<TournamentManager>();
        trade.Building(TradeGame.Port);
        trade.Whole.RunUntil(() => contests.IsTournamentActive(EventType.TradeRace));
        trade.Get<ITavernManager>().CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        var order = trade.Board.Orders.First(trade.Get<IMerchantManager>().IsReadyToComplete);
        // The deliveries run one after the other, each measured against the score just before it,
        // so none can hide behind the points of another.
        foreach (var deliver in (Func<bool>[])
        [
            () => trade.Get<IMerchantManager>().CompleteOrder(market, order, trade.Anywhere),
            () => trade.Get<ICargoPortManager>().CompleteOrder(
                trade.Berths, trade.Berths.Slots[0], trade.Berths.Slots[0].Orders[0], trade.Anywhere),
            () => trade.Get<ITavernManager>().CookFood(tavern, 0, null, trade.Anywhere),
        ])
        {
            var points = contests.GetScore(EventType.TradeRace);
            Assert.True(deliver());
            trade.Whole.Seconds(10);
            Assert.True(contests.GetScore(EventType.TradeRace) > points);
        }

        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>As designers want it.</summary>
    [Theory]
    [InlineData(0, true, false)]
    [InlineData(1, false, true)]
    [InlineData(2, true, true)]
    [InlineData(2, false, false)]
    public void After_a_delivery_the_market_stays_open_for_those_who_can_be_served(int setting, bool hasMore, bool staysOpen)
    {
        // Setting 0 closes the market even if others could be served, 1 keeps it open even if
        // nobody can, and 2 goes by whether somebody can.
        using var trade = new TradeGame(content => content.SetRemoteValue("merchant_popup_show_hide", setting));
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        // A full bar would bring the chest, which closes the market too and would hide what the
        // setting does.
        trade.Board.OrderTarget = 100_000;
        trade.Whole.Tap("CompleteButton");
        var wants = trade.Board.Orders.SelectMany(order => order.Requirements).ToList();
        // Emptied after the tap, since without goods the delivery itself would fail, but before
        // the seconds in which the window closes or stays.
        if (!hasMore) wants.ForEach(want => trade.Set(want.Type, want.SubType, 0));
        trade.Whole.Seconds(3);
        Assert.Equal((1, staysOpen), (trade.Board.TotalCompletedCount, trade.Get<PopupManager>().IsOpen<MerchantPopup>()));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Nobody_at_the_market_waits_for_goods_that_a_new_version_no_longer_has()
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        var places = trade.Get<IMerchantManager>().GetMaxOrderCount();
        trade.Board.Orders[0].Requirements[0] = new(ExchangeType.ResourceItem, 999_999, 1);
        trade.Get<IMerchantManager>().GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType); // saves
        trade.Whole.CloseFor(60);
        trade.Building(TradeGame.Market);
        Assert.DoesNotContain(trade.Board.Orders, order => order.Requirements[0].SubType == 999_999);
        // Orders with a SortOrder above 0 hold a place. Their number shows that the customer with
        // the impossible wish was replaced and not merely dropped.
        Assert.Equal(places, trade.Board.Orders.Count(order => order.SortOrder > 0));
        Assert.Empty(trade.Whole.Errors);
    }
}
