/*
 * Checks the market as a player meets it: taps and keys, notes and stall, the counters that
 * rewards fly to, the chest, and the arrows over the map, with one test on the tavern's cards.
 * Most tests start a TradeGame, open a MerchantPopup, let simulated seconds pass so that
 * animations can run, and then look at both the window and the board behind it. Two start a
 * TestGame at a point of the story instead. Time matters throughout: many checks hold only before
 * or after a certain animation, so the waits between the steps are part of what is tested.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Buildings.Trade;

public sealed class MarketTests
{
    [Fact]
    public void Two_taps_lead_from_the_market_to_a_delivered_order_and_more_of_them_deliver_no_other()
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        // The tap below aims at the market on the map, so it has to be in view first.
        trade.LookAt(market);
        var (served, orders, coins) = (trade.Board.TotalCompletedCount, trade.Board.Orders.ToList(), trade.Coins);
        trade.Whole.Tap(market.Id!);
        trade.Whole.Seconds(1);
        // The place is taken once, so all four taps land on the same spot, whatever the window
        // shows there after the first.
        var button = trade.Whole.PlaceOf("CompleteButton");
        for (var i = 0; i < 4; i++) trade.Whole.Loop.Finger.Tap(button);

        Assert.Equal(served + 1, trade.Board.TotalCompletedCount);
        // Except starts from the earlier orders, so a newcomer doesn't count. Exactly one of those
        // who were there may be missing.
        var order = Assert.Single(orders.Except(trade.Board.Orders));
        var next = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.OrderDetailItem.Stall.Person.Transform;
        // Seeing the scale leave 1 proves that the hop began. Without this wait the check for 1
        // below would also pass if nobody had hopped at all.
        trade.Whole.RunUntil(() => next.LocalScale.Y != 1); // he steps up with a hop
        trade.Whole.Seconds(5);
        Assert.Equal(1, next.LocalScale.Y);
        Assert.Equal(coins + order.GetOrderItemProgressContribution(), trade.Coins);
        Assert.Equal(TradeGame.Stock - order.Requirements[0].Value, trade.Count(order.Requirements[0]));
        Assert.Empty(trade.Whole.Errors);
    }

    [Theory]
    [InlineData(ScoreType.Coin)]
    [InlineData(ScoreType.Energy)]
    public void What_a_customer_pays_flies_to_its_counter_which_stays_in_its_place(int score)
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var (hud, order) = (trade.Get<HudController>(), trade.Board.Orders[0]);
        // With a single reward of 5 it is clear which counter has to come forward. The order is
        // chosen only afterwards, so that the stall shows the changed reward.
        order.Rewards.Clear();
        order.Rewards.Add(new(ExchangeType.Score, score, 5));
        trade.Choose(order);
        var counter = hud.FindTaker(order.Rewards[0])!;
        trade.Whole.Tap("CompleteButton");
        var place = counter.Transform.Position;
        var title = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.Frame().Title;
        // The counter's right edge has to end more than 100 to the left of the middle of the
        // title, so that it doesn't cover it.
        Assert.True(UIUtils.GetWorldRect(counter.Rect()).XMax < UIUtils.GetWorldRectCenter(title.RectTransform).X - 100);
        trade.Whole.Seconds(0.7f);
        // While the reward is flying the counter hangs in the layer in front of the windows. Its
        // position must equal the one noted just after the tap, as a change of parent could shift
        // it.
        Assert.Equal((true, hud.InFrontOfPopupsLayer, place), (counter.IsShown(), counter.Transform.Parent, counter.Transform.Position));
        trade.Whole.Seconds(3);
        // Once the reward has arrived, the counter has to be back under the HUD, or it would go on
        // lying over windows.
        Assert.Equal(hud.Transform, counter.Transform.Parent);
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
        // The count below relies on this: only while a film is ready does it hide a customer.
        Assert.True(manager.IsAdReadyToWatch());
        var seen = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems()
            .Count(note => manager.IsReadyToComplete(note.GetOrderModel()));
        // With 5 places the film leaves 4 notes in sight. The manager must count 4 as well, not
        // the fifth customer whom nobody can see.
        Assert.Equal((seen, seen), (manager.GetReadyOrderCount(market.MapIndex, market.Id!), manager.GetMaxOrderCount() - 1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // they got it elsewhere
    public void The_chest_stays_shut_for_whoever_has_found_what_they_looked_for(bool atTree)
    {
        const int Wood = 30;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2022);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        MapItem? tree = null;
        // Subscribed before the hint is asked for, because the signal is the only thing that fills
        // tree, and one fired earlier would be missed.
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => tree = signal.Guide.GetFocusedMapItem());
        // One more than is held, so that something is really being looked for.
        game.Get<ITaskHintHelper>().ShowResourceItem(Wood, wanted: game.Count(Wood) + 1);
        // Two ways to end the search: touching the tree that the guide points at, or a store that
        // reaches the wanted number without it.
        if (atTree) game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(tree!));
        else game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, game.Count(Wood) + 1);
        game.Seconds(1);
        game.Get<PopupManager>().Show(new MerchantPopupData(game.ItemOf(MapItemType.MerchantBuilding).Definition));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.ChestPanel.IsOpen);
    }

    /// <summary>Neither a chest without a time, nor the story's customer where a film hangs before the only place.</summary>
    [Fact]
    public void Nothing_keeps_a_small_market_from_opening()
    {
        using var game = TestGame.Start(options =>
        {
            options.IsStaff = true;
            options.Content = content =>
            {
                // A chest that lasts 0 seconds, and a limit of 1 with no step, so that a higher
                // level can't add places either.
                content.SetConfiguration("Merchant.Reward.DurationInSeconds", "0");
                content.SetConfiguration("Merchant.MaxOrderCount.Step", "0");
                content.SetConfiguration("Merchant.MaxOrderCount.Limit", "1");
            };
        });
        game.JumpTo(EggOrders.ForPella);
        var market = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.Id == TradeGame.Market)!;
        game.Get<PopupManager>().Show(new MerchantPopupData(market.Definition));
        game.Seconds(1);
        // The 1 is checked along with the window, since the test would mean nothing if the
        // settings had not taken hold.
        Assert.Equal((true, 1), (game.IsShown(nameof(MerchantPopup)), game.Get<IMerchantManager>().GetMaxOrderCount()));
        Assert.Empty(game.Errors);
    }

    /// <summary>A new level brings another place, and somebody steps up when the player looks there.</summary>
    [Fact]
    public void Nobody_counts_as_ready_who_still_waits_for_a_place()
    {
        using var trade = new TradeGame(level: 3);
        var (market, manager) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var (ready, places) = (manager.GetReadyOrderCount(market.MapIndex, market.Id!), manager.GetMaxOrderCount());
        trade.Get<LevelManager>().SetLevel(4);
        // From level 3 to 4 the places grow by one while the ready customers stay the same,
        // because nobody has opened the market to let the new one step up.
        Assert.Equal((ready, places + 1), (manager.GetReadyOrderCount(market.MapIndex, market.Id!), manager.GetMaxOrderCount()));
    }

    [Fact]
    public void No_arrow_goes_because_something_was_harvested()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        // Arrows that are switched off are collected too. The same objects are looked at again
        // below, so an arrow that was destroyed and replaced is noticed even though the ids still
        // match.
        var (calling, arrows) = (Calling(), Scenes.All<WorldArrowComponent>(inactive: true).ToList());
        // Makes sure that there is an arrow to lose; two empty lists would be equal as well.
        Assert.Contains(TradeGame.Market, calling);
        // One more than the stock, as after a harvest. It changes the amount without making
        // anybody newly ready or unready.
        trade.Set(ExchangeType.ResourceItem, TradeGame.Wheat, TradeGame.Stock + 1);
        trade.Whole.Seconds(2);
        Assert.Equal(calling, Calling());
        Assert.All(arrows, arrow => Assert.True(arrow.IsAlive())); // another one would begin its dance anew

        // Runs once before the harvest and once after. Sorting the ids makes the two lists
        // comparable whatever order the map keeps its items in.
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
        // FindAll makes a list of its own, so the items can still be asked about after the island
        // has been cleared.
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
        var (market, remark) = (trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!, trade.Get<TooltipComponent>());
        // The remark is up when the chest is first tapped, and that tap must both open the panel
        // and send the remark away.
        remark.Say("Something is missing.");
        trade.Whole.Seconds(0.5f);
        // The same button opens, shuts and opens the panel. It ends open on purpose: the close
        // button must then leave the market with one tap, not merely shut the panel.
        foreach (var isOpen in (bool[])[true, false, true])
        {
            Tap(market.ChestInfoButton);
            Assert.Equal((isOpen, false), (market.ChestPanel.IsOpen, remark.IsShowing)); // it would lie over what the chest holds
        }

        Tap(market.Frame().CloseButton);
        Assert.False(trade.Get<PopupManager>().IsOpen<MerchantPopup>());

        // Goes through the finger at the middle of the button instead of calling the button, and
        // waits for the panel or the window to finish moving.
        void Tap(Component button)
        {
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
        Scenes.All<MerchantAdItem>().Single().SetSelection(true);
        // The film is selected, so Enter must not serve the customer whose button is hidden behind
        // it.
        Assert.Equal(0, ServedByKey());
        trade.Choose(trade.Board.Orders[0]);
        Assert.Equal(1, ServedByKey());

        // Returns the total served since the start of the game, not the number for this press. The
        // 0 and then 1 above therefore mean that only the second press delivered.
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
        // Prepares the 3 gems without paying them out yet, as the unchanged number of gems below
        // confirms.
        var chest = trade.Get<ExchangeManagerWrapper>().HandleConditionalExchange([new(ExchangeType.Score, ScoreType.Gem, 3)], 0);
        windows.GetActivePopup<MerchantPopup>()!.StartChestRewardSequence(new(chest, () => { }));
        Assert.Equal(gems, trade.Gems);
        // No time passes between this and the next check, so closing the window has to hand over
        // the gems itself and can't leave that to an animation that will no longer run.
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
        // One below the target, so the pay of whichever order comes next fills the bar.
        trade.Board.OrderProgress = trade.Board.OrderTarget - 1;
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.Seconds(0.25f); // the bar has nearly reached it
        // Leaves in the short time when the bar is still running and the chest has not come yet.
        // The second that follows is long enough for a leftover step to show itself.
        windows.HideActivePopups();
        trade.Whole.Seconds(1);
        Assert.False(windows.IsAnyPopupOpen());
    }

    /// <summary>The chest closes the market. Other customers may wait there, unless the player has gone elsewhere meanwhile.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_taken_what_was_in_the_chest_is_back_at_the_market(bool comesElsewhere)
    {
        using var trade = new TradeGame();
        var (market, windows) = (trade.Building(TradeGame.Market), trade.Get<PopupManager>());
        // At the end just one window may be open, so the game has to be calm before the market is
        // shown.
        trade.Whole.RunUntil(() => trade.Get<QuietMoment>().IsCalm, maxSeconds: 30);
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // Kept so that its end can be awaited. The market that comes back is another window, and
        // IsOpen alone could not tell the two apart.
        var first = windows.GetActivePopup<MerchantPopup>();
        trade.Board.OrderProgress = trade.Board.OrderTarget - 1;
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.RunUntil(() => windows.IsOpen<AnimatedRewardPopup>(), maxSeconds: 5);
        trade.Whole.Seconds(2);
        // Queued while the chest is still open, so it is already in line when the chest closes.
        if (comesElsewhere) windows.Queue(new ExpeditionPopupData());
        trade.Whole.Press(Key.Escape);
        // Only when the first window is gone does an open market below mean that it has come back.
        trade.Whole.RunUntil(() => !first.IsAlive(), maxSeconds: 5);
        trade.Whole.Seconds(1);
        if (!comesElsewhere)
        {
            Assert.True(windows.IsOpen<MerchantPopup>());
            Assert.NotEmpty(Scenes.All<UIRewardTween>()); // what was in the chest, on its way to a counter that one sees
            var storage = trade.Get<InventoryArea>();
            // The gifts fly while the market is open again, so their counter must be shown in
            // front of it.
            Assert.Equal((true, trade.Get<HudController>().InFrontOfPopupsLayer), (storage.IsShown(), storage.Transform.Parent));
        }

        trade.Whole.Seconds(2);
        Assert.Equal(!comesElsewhere, windows.IsOpen<MerchantPopup>());
        // One window in both cases: the market, or the one that was queued in its stead. Two would
        // mean that the market came back although the player had gone elsewhere.
        Assert.Equal(1, windows.GetPopupCount());
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The next customer may step up to the stall while the player still thinks about the price.</summary>
    [Fact]
    public void What_is_bought_for_one_customer_goes_to_no_other()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var (gone, order) = (trade.Board.Orders[1], trade.Board.Orders[2]);
        // With nothing in store for this order, the button below leads to the offer of missing
        // goods and not to a delivery.
        foreach (var want in order.Requirements) trade.Set(want.Type, want.SubType, 0);
        merchants.DeleteOrder(gone);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        trade.Choose(order);
        trade.Whole.Tap("CompleteButton");
        trade.Whole.Seconds(1);
        // Fills the empty place for 0 gems while the offer is still open, which is the moment when
        // the stall could change to somebody else.
        merchants.SkipTimeWithGem(trade.Board, gone, 0);
        trade.Whole.Seconds(1);
        // Noted after the newcomer has come, so he is among those who must not be served by the
        // purchase.
        var others = trade.Board.Orders.Where(other => other != order).ToList();
        trade.Get<PopupManager>().GetActivePopup<BuyMissingItemsPopup>()!.BuyMissingItems();
        // The order that was paid for has to be gone, and none of the others. Had the goods gone
        // to the newcomer, this would give true and 1.
        Assert.Equal((false, 0), (trade.Board.Orders.Contains(order), others.Except(trade.Board.Orders).Count()));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>A click that is meant for one customer must not serve another, however long the player has read.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // with a new level all notes are hung up anew
    public void Whoever_comes_to_the_market_leaves_the_player_the_chosen_customer(bool isLevelNew)
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.Get<LevelManager>().SetLevel(9);
        var (gone, chosen) = (trade.Board.Orders[1], trade.Board.Orders[2]);
        merchants.DeleteOrder(gone);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        trade.Choose(chosen);
        if (isLevelNew) trade.Get<LevelManager>().SetLevel(10);
        trade.Whole.Seconds(3);
        // Somebody steps into the place that was emptied before the window opened. The waits on
        // both sides let the notes settle, so that a late change of the choice would be seen.
        merchants.SkipTimeWithGem(trade.Board, gone, 0);
        trade.Whole.Seconds(3);
        Assert.Same(chosen, window.OrderDetailItem.Order);
        // Stall and notes are checked separately, as one could follow the newcomer while the other
        // stays. Single also fails if two notes are marked or none is.
        Assert.Same(chosen, Assert.Single(window.GetOrderItems(), IsMarked).GetOrderModel());

        // A note shows that it is chosen by the picture of its ground, so the picture is what gets
        // compared.
        static bool IsMarked(MerchantOrderItem note) => note.Ground.Sprite == Pictures.Ui("card-chosen");
    }

    /// <summary>Even if somebody new hangs in the place of one who was served.</summary>
    [Fact]
    public void The_market_opens_again_with_the_customer_who_was_chosen_last()
    {
        using var trade = new TradeGame();
        var (market, windows) = (trade.Building(TradeGame.Market), trade.Get<PopupManager>());
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // Serving the first customer brings somebody new into his place, so the orders are no
        // longer simply those the window began with.
        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.Seconds(3);
        var chosen = trade.Board.Orders[2];
        trade.Choose(chosen);
        // Without goods nobody is ready, so readiness can't be what brings the chosen customer up
        // again.
        foreach (var want in trade.Board.Orders.SelectMany(order => order.Requirements)) trade.Set(want.Type, want.SubType, 0);
        windows.Hide<MerchantPopup>();
        trade.Whole.Seconds(1);
        windows.Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        Assert.Same(chosen, windows.GetActivePopup<MerchantPopup>()!.OrderDetailItem.Order);
    }

    [Fact]
    public void The_notes_make_room_when_the_board_gets_another_place()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.Get<LevelManager>().SetLevel(9);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // Raised while the window is open, so that the notes already hanging have to make room for
        // one more.
        trade.Get<LevelManager>().SetLevel(10);
        trade.Whole.Seconds(1);
        // Serving somebody brings a note that is hung up after the change. Its size is then
        // compared with those from before.
        Assert.True(merchants.CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        trade.Whole.Seconds(2);
        var notes = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems();
        Assert.Equal(4, notes.Count); // and a film
        // All sizes must fall together into one. An old note that kept its width from four places
        // would add a second.
        Assert.Single(notes.Select(note => note.Ground.Rect().Rect.Size).Distinct());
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
        TavernOrderItemAnimator.Jump(served, last);
        // Stops halfway through the jump. The check that follows makes sure that the card is
        // really stretched or turned, or else the end would prove nothing.
        trade.Whole.Seconds(0.5f);
        Assert.NotEqual((Vector3.One, Vector3.Zero), (served.Transform.LocalScale, served.Transform.LocalEulerAngles));
        TavernOrderItemAnimator.Move(served, first);
        trade.Whole.Seconds(2);
        // Place, scale and turn are all compared, since a jump that was cut short could leave the
        // card at the right place but askew.
        Assert.Equal((first, Vector3.One, Vector3.Zero),
            (served.Rect().AnchoredPosition, served.Transform.LocalScale, served.Transform.LocalEulerAngles));
    }
}
