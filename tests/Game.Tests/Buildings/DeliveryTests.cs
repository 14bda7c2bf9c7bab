/*
 * Plays the market, the port and the tavern to check that orders, barrels and dishes are paid for
 * once and that windows and map show the truth about them. Nearly every test starts its own
 * TradeGame, fetches a building through it, acts through a manager or by taps and keys, and
 * compares stock, coins or gems with what was noted before. Time has to be let pass for windows
 * and movements. After the game is closed or killed, managers and models are fetched anew, since
 * those from before belong to the game that ended. Helpers at the end find the ship and other
 * parts on the map.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.OnMap;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.OnMap;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>Every order is paid for exactly once, whatever happens meanwhile.</summary>
public sealed class DeliveryTests
{
    /// <summary>Frames until everything is on the disk.</summary>
    private const int LongEnough = 1200;
    private const int Egg = 140;
    private const int Wheat = 80;
    /// <summary>
    /// The quest that BeginStoryOfEggs sets back to its beginning.
    /// </summary>
    private const int EggsForPella = 928;

    [Fact]
    public void Two_taps_lead_from_the_market_to_a_delivered_order_and_more_of_them_deliver_no_other()
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        trade.LookAt(market);
        // The orders are copied, because the board changes its own list when one is served.
        var (served, orders, coins) = (trade.Board.TotalCompletedCount, trade.Board.Orders.ToList(), trade.Coins);
        trade.Whole.Tap(market.Id!);
        trade.Whole.Seconds(1);
        // The place is noted once. All four taps hit the same spot, whatever the window shows
        // there by then.
        var button = trade.Whole.PlaceOf("CompleteButton");
        for (var i = 0; i < 4; i++) trade.Whole.Loop.Finger.Tap(button);

        Assert.Equal(served + 1, trade.Board.TotalCompletedCount);
        // Exactly one of the noted orders may be missing, which also tells whose price and goods
        // to reckon with.
        var order = Assert.Single(orders.Except(trade.Board.Orders));
        var next = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.OrderDetailItem.Stall.Person.Transform;
        trade.Whole.RunUntil(() => next.LocalScale.Y != 1); // he steps up with a hop
        // After the hop the figure must be back at its full height, not left at some size in
        // between.
        trade.Whole.Seconds(5);
        Assert.Equal(1, next.LocalScale.Y);
        // One contribution and one deduction, although the button was tapped four times.
        Assert.Equal(coins + order.GetOrderItemProgressContribution(), trade.Coins);
        Assert.Equal(TradeGame.Stock - order.Requirements[0].Value, trade.Count(order.Requirements[0]));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>A film covers the last of them.</summary>
    [Fact]
    public void No_order_counts_as_ready_that_cannot_be_seen()
    {
        using var trade = new TradeGame();
        var (market, manager) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // The film has to be there, as it takes one of the places that the last line leaves out.
        Assert.True(manager.IsAdReadyToWatch());
        var seen = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems()
            .Count(note => manager.IsReadyToComplete(note.GetOrderModel()));
        // What the manager reports must equal what is counted on the notes, and both must fill
        // every place but the one of the film. With four places that would be three.
        Assert.Equal((seen, seen), (manager.GetReadyOrderCount(market.MapIndex, market.Id!), manager.GetMaxOrderCount() - 1));
    }

    /// <summary>A new level brings another place, and somebody steps up when the player looks there.</summary>
    [Fact]
    public void Nobody_counts_as_ready_who_still_waits_for_a_place()
    {
        using var trade = new TradeGame(level: 3);
        var (market, manager) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        // Noted at level 3. Level 4 adds a place, so the second number grows by one, while the
        // first must not count the customer who has yet to step up.
        var (ready, places) = (manager.GetReadyOrderCount(market.MapIndex, market.Id!), manager.GetMaxOrderCount());
        trade.Get<LevelManager>().SetLevel(4);
        Assert.Equal((ready, places + 1), (manager.GetReadyOrderCount(market.MapIndex, market.Id!), manager.GetMaxOrderCount()));
    }

    [Fact]
    public void No_arrow_goes_because_something_was_harvested()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        var (calling, arrows) = (Calling(), Scenes.All<WorldArrowComponent>(inactive: true).ToList());
        Assert.Contains(TradeGame.Market, calling);
        // One piece more in store is what a harvest amounts to here: nothing that was ready before
        // ceases to be so.
        trade.Set(ExchangeType.ResourceItem, Wheat, TradeGame.Stock + 1);
        trade.Whole.Seconds(2);
        Assert.Equal(calling, Calling());
        // The same list of callers is not enough, since an arrow could have been removed and made
        // again. Those from before must themselves have survived.
        Assert.All(arrows, arrow => Assert.True(arrow.IsAlive())); // another one would begin its dance anew

        // Sorted by Id, so that two lists can be compared whatever the order of the items on the
        // map.
        List<string> Calling() =>
        [
            .. trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
                .Where(trade.Get<IStationaryGuideManager>().HasStationaryGuide).Select(item => item.Definition.Id!).Order(),
        ];
    }

    [Fact]
    public void No_arrow_stays_when_its_island_is_left()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var (island, arrows) = (trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController, trade.Get<IStationaryGuideManager>());
        // The list is made before the island is cleared, so that the very same items can be asked
        // about afterwards.
        var calling = island.GetAllMapItems().FindAll(arrows.HasStationaryGuide);
        Assert.Contains(TradeGame.Coop, calling.Select(item => item.Definition.Id));
        island.Clear();
        Assert.DoesNotContain(calling, arrows.HasStationaryGuide);
    }

    [Fact]
    public void One_tap_leaves_the_market_while_its_chest_tells_of_itself()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var market = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        // Opened, closed and opened again. The panel is left open on purpose, because the close
        // button has to work at the first tap in spite of it.
        foreach (var isOpen in (bool[])[true, false, true])
        {
            Tap(market.ChestInfoButton);
            Assert.Equal(isOpen, market.ChestPanel.IsOpen);
        }

        Tap(market.Frame().CloseButton);
        Assert.False(trade.Get<PopupManager>().IsOpen<MerchantPopup>());

        void Tap(Component button)
        {
            // A real tap at the middle of the button, so anything lying over it would catch the
            // tap and fail the test.
            trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
            trade.Whole.Seconds(0.5f);
        }
    }

    /// <summary>The stall of the film hides the button of the customer who was chosen before.</summary>
    [Fact]
    public void The_enter_key_delivers_only_what_the_player_sees()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(2);
        // The stall now shows the film, and the Enter key must find no order to deliver.
        Scenes.All<MerchantAdItem>().Single().SetSelection(true);
        Assert.Equal(0, ServedByKey());
        trade.Choose(trade.Board.Orders[0]);
        Assert.Equal(1, ServedByKey());

        // Gives the total since the start, not what this key press added: 0 with the film, then 1
        // once a customer is chosen.
        int ServedByKey()
        {
            trade.Whole.Press(Key.Enter);
            trade.Whole.Seconds(1);
            return trade.Board.TotalCompletedCount;
        }
    }

    /// <summary>An event that ends may take the player away.</summary>
    [Fact]
    public void Who_is_led_away_before_the_chest_opens_has_what_is_in_it()
    {
        using var trade = new TradeGame();
        var windows = trade.Get<PopupManager>();
        windows.Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var gems = trade.Gems;
        // The three gems are held back until the chest has been shown, which is why the count is
        // still the old one after the sequence has begun.
        var chest = trade.Get<ExchangeManagerWrapper>().HandleConditionalExchange([new(ExchangeType.Score, ScoreType.Gem, 3)], 0);
        windows.GetActivePopup<MerchantPopup>()!.StartChestRewardSequence(new(chest, () => { }));
        Assert.Equal(gems, trade.Gems);
        // Hiding the windows breaks off the sequence, and the gems must be paid out at that
        // moment, as no time passes before the count.
        windows.HideActivePopups();
        Assert.Equal(gems + 3, trade.Gems);
    }

    [Fact]
    public void No_chest_opens_behind_whoever_is_led_away()
    {
        using var trade = new TradeGame();
        var (market, windows) = (trade.Building(TradeGame.Market), trade.Get<PopupManager>());
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // One short of the target, so that the next order fills the bar and earns the chest.
        trade.Board.OrderProgress = trade.Board.OrderTarget - 1;
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.Seconds(0.25f); // the bar has nearly reached it
        windows.HideActivePopups();
        // Time enough for a chest that was still to come. None may open once the market has been
        // hidden.
        trade.Whole.Seconds(1);
        Assert.False(windows.IsAnyPopupOpen());
    }

    /// <summary>The chest closes the market. Other customers may be waiting there, unless the player has gone elsewhere meanwhile.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_taken_what_was_in_the_chest_is_back_at_the_market(bool comesElsewhere)
    {
        using var trade = new TradeGame();
        var (market, windows) = (trade.Building(TradeGame.Market), trade.Get<PopupManager>());
        trade.Whole.RunUntil(() => trade.Get<QuietMoment>().IsCalm, maxSeconds: 30);
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // Kept so that the end of this very window can be awaited. Asking whether any market is
        // open could not tell it from the one that comes after it.
        var first = windows.GetActivePopup<MerchantPopup>();
        trade.Board.OrderProgress = trade.Board.OrderTarget - 1;
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.RunUntil(() => windows.IsOpen<AnimatedRewardPopup>(), maxSeconds: 5);
        trade.Whole.Seconds(2);
        // Waits behind the chest and takes the place that the market would otherwise come back to.
        if (comesElsewhere) windows.Queue(new ExpeditionPopupData());
        trade.Whole.Press(Key.Escape);
        trade.Whole.RunUntil(() => !first.IsAlive(), maxSeconds: 5);
        trade.Whole.Seconds(3);
        Assert.Equal(!comesElsewhere, windows.IsOpen<MerchantPopup>());
        // One window in both cases: the market again, or the chart that was queued, but not both
        // on top of each other.
        Assert.Equal(1, windows.GetPopupCount());
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Pella_herself_asks_for_the_eggs_that_the_story_wants_for_her()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        // The pattern matches a list with exactly one requirement, so an order that wants eggs and
        // something else is not taken for hers.
        var order = trade.Board.Orders.First(order => order.Requirements is [{ SubType: Egg }]);
        Assert.Equal("Pella", trade.Get<CharacterInfoManager>()
            .GetInfo(trade.Get<IMerchantManager>().GetAvatar(order.CharacterName)!.CharacterId).TemplateName);
    }

    [Fact]
    public void Neither_a_film_nor_others_who_want_eggs_keep_Pella_from_the_board()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        // The copy is needed because deleting changes the list that is being searched.
        foreach (var old in trade.Board.Orders.Where(order => order.OnlyGoods == Egg).ToList()) trade.Board.DeleteOrder(old);
        // Same character and same goods as the order of the story, but of another type. If the
        // story took this one for hers, the Normal order looked for below would be missing.
        trade.Board.AddOrder(new("eggs for Dot", "1", MerchantOrderType.EnergyRewarded)
        {
            Requirements = [new(ExchangeType.ResourceItem, Egg, 3)],
        });
        BeginStoryOfEggs(trade);
        Assert.True(merchants.IsAdReadyToWatch());
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        Assert.Contains(trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems().Select(note => note.GetOrderModel()),
            order => order is { OrderType: MerchantOrderType.Normal, CharacterName: "1", OnlyGoods: Egg });
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>
    /// Makes the quest of the eggs begin again: it is taken out of the finished ones and all that
    /// it requires is put in. Both must be done before CheckNewQuests, which goes by these sets.
    /// The casts are there because the sets are changed from outside.
    /// </summary>
    private static void BeginStoryOfEggs(TradeGame trade)
    {
        var story = trade.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).Remove(EggsForPella);
        ((ISet<int>)story.GetFinishedQuestsIds()).UnionWith(story.GetStoryQuestInfo(EggsForPella)!.RequiredQuestIds);
        story.CheckNewQuests();
    }

    /// <summary>
    /// Until there are hens, the board is for those who want wheat. Pella comes when the story speaks of her eggs, and needs no free place.
    /// </summary>
    [Fact]
    public void Nobody_wants_what_the_player_cannot_have_yet()
    {
        using var trade = new TradeGame();
        trade.Get<LevelManager>().SetLevel(2);
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        Assert.Equal([Wheat, Wheat], Wanted());
        // A new customer takes the place of the served one, and that one too must ask for wheat.
        Assert.True(merchants.CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        Assert.Equal([Wheat, Wheat], Wanted());

        trade.Building(TradeGame.Coop);
        // Set again after the coop has been fetched, so that what follows is judged at level 2
        // like the part before.
        trade.Get<LevelManager>().SetLevel(2);
        merchants.CheckInitial(market);
        Assert.Equal([Wheat, Wheat], Wanted());

        var story = trade.Get<IStoryQuestManager>();
        BeginStoryOfEggs(trade);
        // Orders for eggs alone are removed first. One that is found afterwards must therefore
        // have come because of the story.
        foreach (var old in trade.Board.Orders.Where(order => order.Requirements is [{ SubType: Egg }]).ToList()) trade.Board.DeleteOrder(old);
        merchants.CheckInitial(market);
        Assert.Contains(Egg, Wanted()); // she comes again, though she was served before
        trade.Set(ExchangeType.ResourceItem, Wheat, 20);
        // There is wheat in both rounds, so other orders could be served. The task must still be
        // ready with 20 eggs and not with none.
        foreach (var eggs in (int[])[0, 20]) // wheat is for somebody else
        {
            trade.Set(ExchangeType.ResourceItem, Egg, eggs);
            Assert.Equal(eggs > 0, story.IsAnyTaskReady(story.GetStoryQuestModel(EggsForPella)!));
        }

        var others = trade.Board.Orders.First(order => order.Requirements[0].SubType != Egg);
        // The first half serves somebody who wants no eggs, and the quest must stay open. It ends
        // only with her own order, further down.
        Assert.True(Serve(others) && story.IsActive(EggsForPella)); // nobody else can eat her eggs
        trade.Whole.Seconds(10);
        merchants.CheckInitial(market);
        Assert.True(Serve(trade.Board.Orders.First(order => order.Requirements is [{ SubType: Egg }])));
        Assert.True(story.IsFinished(EggsForPella));

        // Fills the store with 20 of whatever the order wants before serving it, so a refusal
        // can't come from missing goods.
        bool Serve(MerchantOrderModel order)
        {
            foreach (var wanted in order.Requirements) trade.Set(wanted.Type, wanted.SubType, 20);
            return merchants.CompleteOrder(market, order, trade.Anywhere);
        }

        // Looks at the first two orders only and lists their requirements one after another. Two
        // entries of wheat thus also mean that each of them wants a single kind of goods.
        IEnumerable<int> Wanted() => trade.Board.Orders.Take(2).SelectMany(order => order.Requirements).Select(item => item.SubType);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(30)]
    [InlineData(LongEnough)]
    public void A_customer_is_served_wholly_or_not_at_all_when_the_game_is_killed(int framesLater)
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        while (!trade.Get<ICutscenePlayQueue>().IsIdle) // rewards of the story come after its scenes
        {
            trade.Whole.Press(Key.Escape);
            trade.Whole.Seconds(1);
        }

        // What has happened so far must be saved, or a kill could also take back the start of the
        // test and spoil the numbers noted next.
        trade.Whole.Seconds(20); // until all of this is on the disk
        var order = trade.Board.Orders.First(trade.Get<IMerchantManager>().IsReadyToComplete);
        var (coins, goods) = (trade.Coins, trade.Count(order.Requirements[0]));
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, order, trade.Anywhere));
        // The same order once more is refused even before anything was saved.
        Assert.False(trade.Get<IMerchantManager>().CompleteOrder(market, order, trade.Anywhere));
        trade.Whole.Frames(framesLater);
        trade.Whole.Kill();

        // Compared by OrderId, because after the kill the board has been loaded again and holds
        // other objects.
        var isServed = !trade.Board.Orders.Any(shown => shown.OrderId == order.OrderId);
        // After a few frames both outcomes are allowed. After LongEnough frames the order must
        // have been saved.
        Assert.True(isServed || framesLater < LongEnough);
        // Goods and coins have to follow the same outcome. If 3 pieces were wanted and 60 were
        // there, 57 go with the coins and 60 without them; any other pair means that half of the
        // deed was saved.
        Assert.Equal(isServed ? goods - order.Requirements[0].Value : goods, trade.Count(order.Requirements[0]));
        Assert.Equal(isServed ? coins + order.GetOrderItemProgressContribution() : coins, trade.Coins);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(30)]
    [InlineData(LongEnough)]
    public void A_barrel_is_loaded_wholly_or_not_at_all_when_the_game_is_killed(int framesLater)
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        // The bought ship must be on the disk first, or a kill could take her away together with
        // the barrel that is asked about.
        trade.Whole.Seconds(20);
        var barrel = trade.Berths.Slots[0].Orders[0];
        // The stock is noted after the purchase and before loading, so the barrel alone can change
        // it.
        var (want, held) = (barrel.Requirements[0], trade.Count(barrel.Requirements[0]));
        Assert.True(trade.Get<ICargoPortManager>().CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere));
        trade.Whole.Frames(framesLater);
        trade.Whole.Kill();
        var isLoaded = trade.Berths.Slots[0].Orders[0].OrderState == CargoOrderState.Completed;
        // Early on the barrel may be either full or untouched. With LongEnough frames only a full
        // one is accepted.
        Assert.True(isLoaded || framesLater < LongEnough);
        Assert.Equal(isLoaded ? held - want.Value : held, trade.Count(want));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(30)]
    [InlineData(LongEnough)]
    public void A_guest_is_served_wholly_or_not_at_all_when_the_game_is_killed(int framesLater)
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        trade.Whole.Seconds(20);
        // The first part of the recipe stands for the whole dish. It is noted before cooking,
        // because the slot may hold another order afterwards.
        var want = taverns.GetTavernModel(building.MapIndex, building.Id!)!.Slots[0].Recipe[0];
        var held = trade.Count(want);
        Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
        trade.Whole.Frames(framesLater);
        trade.Whole.Kill();
        // Read from a manager fetched after the kill, so it is the saved count that decides which
        // stock is expected.
        var isServed = trade.Get<ITavernManager>().GetTavernModel(building.MapIndex, building.Id!)!.TotalCompleteCount == 1;
        Assert.True(isServed || framesLater < LongEnough);
        Assert.Equal(isServed ? held - want.Value : held, trade.Count(want));
    }

    [Fact]
    public void What_is_missing_can_be_bought_where_one_stands()
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        var order = trade.Board.Orders[0];
        var want = order.Requirements[0];
        // Everything is there in exactly the wanted number but the first, of which there is none.
        // So that is what has to be bought.
        foreach (var lacking in order.Requirements) trade.Set(lacking.Type, lacking.SubType, lacking == want ? 0 : lacking.Value);
        // The refusal must come first, since it is the reason for the window that offers the
        // missing goods.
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
        trade.Whole.Seconds(1);
        // The deed follows at once.
        Assert.Equal((0, true, false), (trade.Count(want), trade.Gems < gems, trade.Board.Orders.Contains(order)));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The next customer may step up to the stall while the player still thinks about the price.</summary>
    [Fact]
    public void What_is_bought_for_one_customer_goes_to_no_other()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var (gone, order) = (trade.Board.Orders[1], trade.Board.Orders[2]);
        foreach (var want in order.Requirements) trade.Set(want.Type, want.SubType, 0);
        // Leaves a place that waits for somebody new. It is filled further down, while the window
        // with the price is open.
        merchants.DeleteOrder(gone);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        trade.Choose(order);
        trade.Whole.Tap("CompleteButton");
        trade.Whole.Seconds(1);
        // Ends the wait at no cost, so that somebody new steps up before the player has agreed to
        // the price.
        merchants.SkipTimeWithGem(trade.Board, gone, 0);
        trade.Whole.Seconds(1);
        // Taken after the newcomer has arrived, so that they too are among those who must not be
        // served.
        var others = trade.Board.Orders.Where(other => other != order).ToList();
        trade.Get<PopupManager>().GetActivePopup<BuyMissingItemsPopup>()!.BuyMissingItems();
        // The chosen order is gone, and of the others none is missing.
        Assert.Equal((false, 0), (trade.Board.Orders.Contains(order), others.Except(trade.Board.Orders).Count()));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>A click that is meant for one customer must not serve another.</summary>
    [Fact]
    public void Whoever_comes_to_the_market_lets_the_player_end_with_the_chosen_customer()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var (gone, chosen) = (trade.Board.Orders[1], trade.Board.Orders[2]);
        merchants.DeleteOrder(gone);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        // The note of the chosen customer is looked up by its order, since its place among the
        // notes depends on who else is there.
        var note = window.GetOrderItems().Single(item => item.GetOrderModel() == chosen).SelectButton.Transform.Position;
        trade.Whole.Loop.Finger.Tap(new(note.X, note.Y));
        // The newcomer arrives straight after the tap, without any time between them.
        merchants.SkipTimeWithGem(trade.Board, gone, 0);
        trade.Whole.Seconds(0.5f);
        // Shortly after the tap the chosen customer must still be at the stall, so that a quick
        // second tap serves nobody else.
        Assert.Same(chosen, window.OrderDetailItem.Order);
        trade.Whole.Seconds(3);
        // The choice does not hold for ever: three seconds later the stall shows whoever hangs
        // first.
        Assert.Same(window.GetOrderItems()[0].GetOrderModel(), window.OrderDetailItem.Order);
    }

    /// <summary>Even if somebody new hangs in the place of one who was served.</summary>
    [Fact]
    public void The_market_opens_again_with_the_customer_who_was_chosen_last()
    {
        using var trade = new TradeGame();
        var (market, windows) = (trade.Building(TradeGame.Market), trade.Get<PopupManager>());
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // Somebody new comes for the one served here, so the notes are not the same as when the
        // window was first opened.
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.Seconds(3);
        var chosen = trade.Board.Orders[2];
        trade.Choose(chosen);
        // With nothing in store no order is ready, so the market can't come back to the chosen
        // customer merely because they could be served.
        foreach (var want in trade.Board.Orders.SelectMany(order => order.Requirements)) trade.Set(want.Type, want.SubType, 0);
        windows.Hide<MerchantPopup>();
        trade.Whole.Seconds(1);
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        Assert.Same(chosen, windows.GetActivePopup<MerchantPopup>()!.OrderDetailItem.Order);
    }

    [Fact]
    public void Whoever_buys_for_a_barrel_is_asked_once_and_sees_what_they_get()
    {
        using var trade = new TradeGame();
        var port = trade.Building(TradeGame.Port);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(20);
        // Noted before the stock is emptied. What the question offers has to be one of these in
        // kind and number.
        var wants = trade.Berths.Slots[0].Orders.ConvertAll(barrel => barrel.Requirements[0]);
        foreach (var want in wants) trade.Set(want.Type, want.SubType, 0);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        // Takes the first barrel whose goods have a price in gems, as one without would offer
        // nothing to buy.
        Scenes.All<CargoPortOrderItem>().First(barrel => IsForSale(barrel.GetOrderModel().Requirements[0])).Item.OnSubmit();
        trade.Whole.Seconds(1);
        trade.Whole.TapIn("LoadBubble", "BuyButton");
        trade.Whole.Seconds(1);
        var question = trade.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        // The player is asked about a single kind of goods, that of the barrel which was tapped.
        var bought = Assert.Single(((GemSpendConfirmationPopupData)question.Data).Goods);
        Assert.Contains(wants, want => IsForSale(want) && (want.SubType, want.Value) == (bought.SubType, bought.Value));

        // Goods whose missing amount costs no gems count as not for sale.
        bool IsForSale(ExchangeData want) => trade.Get<ICargoPortManager>().GetMissingRequirementGemAmount(want) > 0;
    }

    [Fact]
    public void A_button_beside_the_box_of_a_barrel_needs_one_click()
    {
        using var trade = new TradeGame();
        var port = trade.Building(TradeGame.Port);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(20);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!;
        // Opens the box beside the barrel, which the next tap has to get past.
        Tap(window.GetVehicles()[0].GetOrderItems()[0].Item);
        Assert.True(window.LoadItemsBubbleBubble.Object.ActiveSelf);
        Tap(window.GetVehicles()[1].BlueprintBuyButton);
        // One tap has done both: the box is closed and the second ship is bought. Had the box
        // swallowed the tap, the ship would still be for sale.
        Assert.Equal((false, true), (window.LoadItemsBubbleBubble.Object.ActiveSelf, trade.Berths.Slots[1].IsVehiclePurchased));
        Assert.Empty(trade.Whole.Errors);

        void Tap(Component button)
        {
            trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
            trade.Whole.Seconds(1);
        }
    }

    [Fact]
    public void What_gems_cant_buy_is_named_before_they_are_spent()
    {
        using var trade = new TradeGame();
        var goods = trade.Get<ResourceItemManager>().GetAllResourceItemInfos();
        // The comparison with 0 comes before the one with isForSale, so true finds the first goods
        // with a price in gems and false the first without.
        ExchangeData Lacking(bool isForSale) =>
            new(ExchangeType.ResourceItem, goods.First(info => info.GemValue > 0 == isForSale).Type, 70);
        List<ExchangeData> price = [Lacking(true), Lacking(false)];
        var offers = trade.Get<IMissingItemsPopUpWrapper>();
        // The first alone can be bought. Together with goods that gems can't buy, the rest can't
        // be had in full.
        Assert.Equal((true, false), (offers.CanBuyRest([price[0]]), offers.CanBuyRest(price)));

        var isDone = false;
        offers.Show(new("merchantmissingitems.popup.info", price, LogConstants.MERCHANT_BUY_MISSING_INGREDIENTS, () => isDone = true));
        trade.Whole.Seconds(1);
        var popup = trade.Get<PopupManager>().GetActivePopup<BuyMissingItemsPopup>()!;
        var name = trade.Get<LocalizationManager>().GetLocalizedString(trade.Get<InventoryInfoProvider>().GetNameTranslationKey(price[1]));
        // The text must name the goods that will still be missing afterwards, before anything is
        // paid.
        Assert.Contains(name, popup.InfoText.Text, StringComparison.Ordinal);
        Assert.Equal("A part of it", popup.Frame().Title.Text);
        popup.BuyMissingItems();
        // 70 of each are wanted. The first is filled up to 70, the second stays at the 60 that
        // were there, and so the deed that was to follow is not done.
        Assert.Equal((70, 60, false), (trade.Count(price[0]), trade.Count(price[1]), isDone));
    }

    [Fact]
    public void A_ship_comes_back_once_while_nobody_plays_and_its_barrels_are_opened_once()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        var ports = trade.Get<ICargoPortManager>();
        Assert.True(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        // The ship is paid for once. A second purchase for the same berth is refused.
        Assert.False(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        // Loops over a copy, because loading the last barrel sends the ship off and may change the
        // list meanwhile.
        foreach (var barrel in trade.Berths.Slots[0].Orders.ToList())
        {
            var held = trade.Count(barrel.Requirements[0]);
            Assert.True(ports.CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere));
            Assert.False(ports.CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere));
            Assert.Equal(held - barrel.Requirements[0].Value, trade.Count(barrel.Requirements[0]));
        }

        // Her state changes with the last barrel, long before she is out of sight on the map. The
        // next lines follow the picture, still shown after 3 seconds and gone after 13.
        Assert.Equal(CargoVehicleState.Gone, trade.Berths.Slots[0].State);
        trade.Whole.Seconds(3);
        Assert.True(ShipOnMap(trade).Hull.Enabled); // she is still in sight, though the storage has changed
        trade.Whole.Seconds(10);
        Assert.False(ShipOnMap(trade).Hull.Enabled);
        // One minute is too short for the voyage, but together with the hour after it she is back.
        trade.Whole.CloseFor(60);
        Assert.Equal(CargoVehicleState.Gone, trade.Berths.Slots[0].State);
        trade.Whole.CloseFor(3600);
        trade.Whole.Seconds(1);
        Assert.Equal(CargoVehicleState.ReadyToCollect, trade.Berths.Slots[0].State);

        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        trade.Whole.Seconds(1);
        // The game was closed twice since the first was fetched, so the rewards have to be claimed
        // from the present manager.
        ports = trade.Get<ICargoPortManager>();
        foreach (var barrel in trade.Berths.Slots[0].Orders.ToList())
        {
            var find = barrel.Rewards[0];
            var held = trade.Count(find);
            ports.ClaimReward(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere);
            // Claimed twice in a row, but the count below may grow by a single reward.
            ports.ClaimReward(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere);
            Assert.Equal(held + find.Value, trade.Count(find));
            Assert.False(trade.Get<IHudController>().IsHudAreaHidden(HudAreaType.Level)); // what was learned flies there
        }

        // Once the last reward is taken the ship is ready for loading again, with barrels of which
        // none has been emptied yet.
        Assert.Equal(CargoVehicleState.Filling, trade.Berths.Slots[0].State);
        Assert.All(trade.Berths.Slots[0].Orders, barrel => Assert.NotEqual(CargoOrderState.RewardClaimed, barrel.OrderState));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Gems_are_taken_out_of_a_barrel_on_deck_too()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        var (ports, berth) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, berth));
        // A barrel that wants nothing and holds only gems, put first so that it is also the first
        // on deck.
        berth.Orders.Insert(0, new("Gems", [], [new(ExchangeType.Score, ScoreType.Gem, 3)]));
        foreach (var barrel in berth.Orders.ToList()) ports.CompleteOrder(trade.Berths, berth, barrel, trade.Anywhere);
        // The voyage is cut short, and the 12 seconds after it let the ship come into sight with
        // her barrels.
        Assert.True(ports.SkipTimeWithGem(trade.Berths, berth, price: 1));
        trade.Whole.Seconds(12);
        var (gems, other) = (ShipOnMap(trade).Barrels[0], ShipOnMap(trade).Barrels[1]);
        // Closed barrels share a picture. When the first has been emptied its picture must differ
        // from that of its neighbour, which is still full, although what was in it were gems and
        // no goods.
        Assert.Same(other.Sprite, gems.Sprite);
        ports.ClaimReward(trade.Berths, berth, berth.Orders[0], trade.Anywhere);
        trade.Whole.Seconds(3);
        Assert.NotSame(other.Sprite, gems.Sprite);
    }

    [Fact]
    public void The_notes_make_room_when_the_board_gets_another_place()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.Get<LevelManager>().SetLevel(9);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // The level rises while the window is open, so the notes that already hang there have to
        // move together.
        trade.Get<LevelManager>().SetLevel(10);
        trade.Whole.Seconds(1);
        Assert.True(merchants.CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.Seconds(2);
        var notes = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems();
        Assert.Equal(4, notes.Count); // and a film
        // Notes that kept their old size beside a new one would give two sizes here.
        Assert.Single(notes.Select(note => note.Ground.Rect().Rect.Size).Distinct());
    }

    [Fact]
    public void A_tap_on_a_ship_opens_the_port_while_she_lies_there()
    {
        using var trade = new TradeGame();
        trade.LookAt(trade.Building(TradeGame.Port));
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(12);
        var ship = ShipOnMap(trade);
        // Brings the ship into the picture, so that the place worked out next lies on the screen.
        trade.Get<ICameraController>().MoveAndNormalizedZoom(ship.Transform.Position, 0.1f, 0.2f, null);
        trade.Whole.Seconds(0.5f);
        // From the middle of the outline, which is given in the hull's own space, to the world and
        // from there to the screen. Tapping the middle of the sprite's rectangle could miss her
        // shape.
        var sail = Camera.Main!.WorldToScreen(ship.Hull.Transform.ToWorld(new(ship.Outline.Center.X, ship.Outline.Center.Y, 0)));
        trade.Whole.Loop.Finger.Tap(sail);
        trade.Whole.Seconds(1);
        Assert.True(trade.Whole.IsShown("CargoPortPopup"));

        trade.Whole.Press(Key.Escape);
        trade.Whole.Seconds(1);
        // Loading all barrels sends her away. The same spot is tapped straight after that, and no
        // window may open though the tap would have hit her before.
        foreach (var barrel in trade.Berths.Slots[0].Orders.ToList())
            trade.Get<ICargoPortManager>().CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere);
        trade.Whole.Loop.Finger.Tap(sail);
        trade.Whole.Seconds(1);
        Assert.False(trade.Whole.IsShown("CargoPortPopup"));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void A_kitchen_closes_after_its_last_gift_and_opens_again()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        // The last goods along the track of rewards. They come with the last pot, just when the
        // kitchen closes, and are the ones most easily lost.
        var gift = tavern.RewardTrackMilestones.SelectMany(milestone => milestone.Rewards)
            .Last(reward => reward.Type == ExchangeType.ResourceItem);
        var held = trade.Count(gift);
        Assert.True(OnMap<TavernItemBehaviour>(trade).Smoke.IsPlaying);
        for (var pots = 0; tavern.State == TavernState.Opened; pots++)
        {
            // Makes the test fail instead of running on for ever if the kitchen stays open. Ten
            // pots, 0 to 9, are allowed.
            Assert.True(pots < 10);
            Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
            // While one dish is on the fire the next is refused. The 4 seconds after it let the
            // cook finish.
            Assert.False(taverns.CookFood(building, 0, null, trade.Anywhere));
            trade.Whole.Seconds(4);
        }

        Assert.Equal(10, tavern.TotalCompleteCount);
        Assert.False(OnMap<TavernItemBehaviour>(trade).Smoke.IsPlaying);
        Assert.False(taverns.CookFood(building, 1, null, trade.Anywhere));
        // A minute more than the kitchen stays closed, so the new start finds the time already
        // over.
        trade.Whole.CloseFor(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!) + 60);
        trade.Whole.Seconds(1);
        tavern = trade.Get<ITavernManager>().GetTavernModel(building.MapIndex, building.Id!)!;
        // Open again as from the beginning, with an empty track and three orders.
        Assert.Equal((TavernState.Opened, 0, 3), (tavern.State, tavern.RewardTrackProgress, tavern.Slots.Count));
        // The gift was paid once, neither lost when the kitchen closed nor given again at the new
        // start.
        Assert.Equal(held + gift.Value, trade.Count(gift));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void A_card_that_still_jumps_when_the_next_one_is_served_comes_to_rest()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new TavernPopupData(trade.Building(TradeGame.Tavern)));
        trade.Whole.Seconds(2);
        var area = Scenes.First<TavernOrdersArea>()!;
        var served = area.GetOrders()[0];
        var (first, last) = (TavernOrdersArea.GetAnchoredPosOfOrderItem(0), TavernOrdersArea.GetAnchoredPosOfOrderItem(2));
        // The jump turns and stretches the card. Half a second later it is still under way, as the
        // check after it makes sure.
        served.Jump(last);
        trade.Whole.Seconds(0.5f);
        Assert.NotEqual((Vector3.One, Vector3.Zero), (served.Transform.LocalScale, served.Transform.LocalEulerAngles));
        // The slide breaks into the jump. It has to bring the card not only to its place but also
        // back to its size and angle, which the jump no longer does.
        served.Slide(first);
        trade.Whole.Seconds(2);
        Assert.Equal((first, Vector3.One, Vector3.Zero),
            (served.Rect().AnchoredPosition, served.Transform.LocalScale, served.Transform.LocalEulerAngles));
    }

    [Fact]
    public void A_kitchen_that_has_lost_its_timers_opens_and_closes_all_the_same()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        Enter();
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
        // The first loss comes while a dish is cooking. The loop after it shows that the kitchen
        // takes orders again at once.
        LoseTimers();
        for (var pots = 0; tavern.State == TavernState.Opened && pots < 10; pots++)
        {
            Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
            trade.Whole.Seconds(4);
        }

        // The second loss comes after the kitchen has been cooked to its end. Without a timer it
        // could never reopen by itself, so entering has to open it with an empty track.
        LoseTimers();
        Assert.Equal((TavernState.Opened, 0), (tavern.State, tavern.RewardTrackProgress));
        Assert.Empty(trade.Whole.Errors);

        void Enter() => taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        // Deletes the whole group of timers of this map and enters again, as a player would. The
        // kitchen must then have time left to stay open.
        void LoseTimers()
        {
            trade.Get<TimerManager>().DeleteGroup("TavernManager-Map-" + building.MapIndex);
            Enter();
            Assert.True(taverns.GetTavernRemainingUpTime(building.MapIndex, building.Id!) > 0);
        }
    }

    /// <summary>The player has long left it, so that nobody owns its timers.</summary>
    [Fact]
    public void A_kitchen_on_an_island_that_comes_again_is_open_as_long_as_a_new_one()
    {
        const string island = "Elsewhere";
        const string kitchen = "Kitchen";
        using var trade = new TradeGame();
        var (taverns, timers) = (trade.Get<ITavernManager>(), trade.Get<TimerManager>());
        var type = trade.Building(TradeGame.Tavern).ItemSubType;
        // A kitchen on a map that is not the active one. Island and name are made up, but the type
        // is a real one, so that it gets proper times.
        taverns.CheckInitial(island, kitchen, type);
        var time = taverns.GetTavernRemainingUpTime(island, kitchen);
        // From here on the group of timers belongs to nobody, and removing the island has to deal
        // with it all the same.
        timers.UnbindGroup("TavernManager-Map-" + island);
        trade.Whole.Seconds(60);

        Assert.True(((IDynamicMapData)taverns).RemoveMapData(island));
        taverns.CheckInitial(island, kitchen, type);
        // A timer left over from the first visit would show about 60 seconds less than a new one.
        // One second of difference is allowed.
        Assert.Equal(time, taverns.GetTavernRemainingUpTime(island, kitchen), 1f);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>A new version may have taken the other barrels off her.</summary>
    [Fact]
    public void No_ship_sails_for_gems_alone()
    {
        using var trade = new TradeGame();
        var (port, ports) = (trade.Building(TradeGame.Port), trade.Get<ICargoPortManager>());
        var slot = trade.Berths.Slots[0];
        Assert.True(ports.BuyNewVehicle(trade.Berths, slot));
        slot.Orders.Clear();
        // A full barrel that asks for nothing. With it alone aboard every barrel counts as loaded,
        // and the ship could sail at once.
        slot.Orders.Add(new("Gems", [], [new(ExchangeType.Score, ScoreType.Gem, 5)]) { OrderState = CargoOrderState.Completed });
        ports.CheckInitial(port);
        Assert.Equal(CargoVehicleState.Filling, slot.State);
        // She must have been given at least one barrel that wants something, or the player could
        // never send her off by loading.
        Assert.Contains(slot.Orders, barrel => barrel.Requirements.Count > 0);
    }

    /// <summary>A new version asks for a higher level. The player sees the closed port at each start.</summary>
    [Fact]
    public void A_port_is_closed_and_made_up_for_once()
    {
        using var trade = new TradeGame();
        var (port, ports) = (trade.Building(TradeGame.Port), trade.Get<ICargoPortManager>());
        Assert.True(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        // The port and its first berth are put far above the player's level, by changing the
        // loaded info itself.
        var info = trade.Get<IBuildingInfoManager>().GetCargoPortBuildingInfo(port.ItemSubType);
        (info.UnlockLevel, info.SlotInfos[0].Level) = (999, 999);
        var log = RecordingLogger.Add(isMain: false);
        // Twice, like two starts of the game with the port still closed. The second has nothing
        // left to make up for.
        for (var start = 0; start < 2; start++) ports.CheckInitial(port);
        Assert.Empty(trade.Berths.Slots[0].Orders);
        // Fails on a second payout as well as on none.
        Assert.Single(log.Records, record => record.Kind == LogTypes.Action && record.Id == LogConstants.BUILDING_LVL_CHANGE_PAYOUT);
    }

    [Fact]
    public void A_ship_tells_her_price_again_once_the_coins_are_there()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        // The first ship has been bought already, so the price in question is that of the second
        // one, in the berth with index 1.
        trade.Set(ExchangeType.Score, ScoreType.Coin, 0);
        trade.Whole.Seconds(1);
        var offer = Scenes.All<CargoPortVehicleItem>().Single(row => row.SlotModel == trade.Berths.Slots[1]).BlueprintBuyButton.Face();
        Assert.Equal(ButtonColor.Grey, offer.Color);
        trade.Set(ExchangeType.Score, ScoreType.Coin, 600);
        // No time passes after the coins are set, so the button has to follow the change itself.
        // 600 is just enough, which makes it the smallest sum that may turn it green.
        Assert.Equal((ButtonColor.Green, "600"), (offer.Color, offer.Label.Text));
    }

    [Fact]
    public void Who_grows_may_buy_the_next_ship_at_once()
    {
        using var trade = new TradeGame();
        var port = trade.Building(TradeGame.Port);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        var slot = trade.Berths.Slots[0];
        // Locked by hand, to have a berth that waits for a level.
        slot.State = CargoVehicleState.LevelLocked;
        // Only the signal is sent. The port has to react to it without being opened again, and the
        // row in the open window must show it as well.
        trade.Get<SignalBus>().Fire(new LevelChangedSignal(24, 25));
        Assert.Equal(CargoVehicleState.BuyEnabled, slot.State);
        Assert.Contains(Scenes.All<CargoPortVehicleItem>(), row => row.SlotModel == slot && row.BuyShipState.Object.ActiveSelf);
    }

    [Fact]
    public void A_dish_without_apples_is_farther_than_one_without_carrots()
    {
        const int carrot = 100, apple = 2010;
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var orders = taverns.GetTavernModel(building.MapIndex, building.Id!)!.Slots;
        // Leaves two orders to compare. There must be at least two, or the range to remove would
        // be invalid.
        orders.RemoveRange(2, orders.Count - 2);
        // The first order gets the apple and the second the carrot. Each wants a single piece and
        // there is none in store, so they differ in nothing but how long the goods take.
        foreach (var (order, goods) in orders.Zip([apple, carrot]))
        {
            order.SetRecipe([new(ExchangeType.ResourceItem, goods, 1)]);
            trade.Set(ExchangeType.ResourceItem, goods, 0);
        }

        Assert.Same(orders[1], trade.Get<PotsAhead>().FindNearest()); // trees take longer than beds
    }

    /// <summary>Others may sit there, but they want the same.</summary>
    [Fact]
    public void What_was_ordered_in_the_tavern_survives_a_restart()
    {
        using var trade = new TradeGame();
        var building = trade.Building(TradeGame.Tavern);
        // Noted as text before the restart, because the slots are other objects afterwards.
        var ordered = Look();
        // Nobody can be served
        foreach (var info in trade.Get<ResourceItemManager>().GetAllResourceItemInfos()) trade.Set(ExchangeType.ResourceItem, info.Type, 0);
        trade.Whole.CloseFor(1);
        Assert.Equal(ordered, Look());

        // Lists the food, what goes in and what comes of it for each slot. The guests are left
        // out, since they may change.
        string Look()
        {
            trade.Get<PopupManager>().Show(new TavernPopupData(building));
            trade.Whole.Seconds(1);
            var slots = trade.Get<ITavernManager>().GetTavernModel(building.MapIndex, building.Id!)!.Slots;
            return string.Join("; ",
                slots.Select(slot =>
                $"{slot.FoodType}: {string.Join(", ", slot.Recipe.Concat(slot.Rewards).Select(part => $"{part.Type}-{part.SubType} x{part.Value}"))}"));
        }
    }

    [Fact]
    public void The_kitchen_shows_the_order_that_it_cooks()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        trade.Get<PopupManager>().Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        var view = trade.Get<PopupManager>().GetActivePopup<TavernPopup>()!.OpenStateView;
        // Cooks until the kitchen closes, at most ten pots. Results are not checked, as here only
        // the state at the end matters.
        for (var pots = 0; tavern.State == TavernState.Opened && pots < 10; pots++)
        {
            taverns.CookFood(building, 0, null, trade.Anywhere);
            trade.Whole.Seconds(4);
        }

        // The game is left but not ended, so the window stays open and the same model can be asked
        // when the time is over.
        trade.Whole.Minimize(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!) + 60);
        trade.Whole.Seconds(1);
        Assert.Equal(TavernState.Opened, tavern.State);
        // The food of the order that is selected in the list. The name beside it must belong to
        // the same order, and not to one from before the kitchen closed.
        var food = trade.Get<IBuildingInfoManager>().Table<TavernFoodInfoCollection>()
            .Find(view.OrdersArea.CurrentSelectedOrderItem!.SlotModel.FoodType)!;
        Assert.Equal(trade.Get<LocalizationManager>().GetLocalizedString(food.TranslationKey), view.OrderInfoView.OrderName.Text);
    }

    /// <summary>The lesson gives it away.</summary>
    [Fact]
    public void The_kitchen_opens_for_nothing_only_once()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        trade.Get<PopupManager>().Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        var view = trade.Get<PopupManager>().GetActivePopup<TavernPopup>()!.ClosedStateView;
        CookAll();
        // The first time the kitchen may be opened for nothing, so the price must be 0 and
        // pressing the button open it at once.
        view.SetFreeGemAmount();
        Assert.Equal(0, view.DownTimeSkipButton.Price);
        view.OnDownTimeSkipButtonPressed();
        Assert.Equal(TavernState.Opened, tavern.State);

        CookAll();
        // The second time the same button must ask for gems, although the free opening was used in
        // this very window.
        Assert.True(view.DownTimeSkipButton.Price > 0);
        Assert.True(view.Chef.Object.ActiveInHierarchy);

        // Cooks until the kitchen closes and then confirms the gifts with the Enter key until the
        // closed view is in sight. Both loops end after ten rounds, and the last check tells
        // whether the view was really reached.
        void CookAll()
        {
            for (var pots = 0; tavern.State == TavernState.Opened && pots < 10; pots++)
            {
                taverns.CookFood(building, 0, null, trade.Anywhere);
                trade.Whole.Seconds(4);
            }

            for (var gifts = 0; !view.Object.ActiveInHierarchy && gifts < 10; gifts++)
            {
                trade.Whole.Press(Key.Enter);
                trade.Whole.Seconds(2);
            }

            Assert.True(view.Object.ActiveInHierarchy);
        }
    }

    /// <summary>
    /// The ship of the first berth, the one the tests above buy and load.
    /// </summary>
    private static CargoPortVehicle ShipOnMap(TradeGame trade) => OnMap<CargoPortBuildingItemBehaviour>(trade).Slots[0];

    /// <summary>
    /// Searches the parts of every item on the active map for one of the given type. Single throws
    /// if there is none or more than one, so this suits only buildings that the map has once.
    /// </summary>
    private static T OnMap<T>(TradeGame trade) =>
        trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().SelectMany(item => item.Behavivours).OfType<T>()
            .Single();
}
