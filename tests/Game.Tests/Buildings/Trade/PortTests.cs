/*
 * Follows ships through the port's manager, its window and the map. A bought berth is Filling;
 * completing its last order makes it Gone; time or gems make it ReadyToCollect; and claiming its
 * last reward starts the next Filling. The tests set up the port first, then call the manager
 * directly or click in the window, and let game time pass where sailing, popups or the camera need
 * it. CloseFor stands for time without a player, after which managers and berths are fetched
 * again. ShipOnMap gives the map's view of the first berth, which may lag behind the stored state.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.OnMap;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings.Trade;

public sealed class PortTests
{
    [Fact]
    public void A_ship_comes_back_once_while_nobody_plays_and_its_barrels_are_opened_once()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        var ports = trade.Get<ICargoPortManager>();
        Assert.True(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        // The berth is no longer for sale, so a second purchase is refused.
        Assert.False(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        foreach (var barrel in trade.Berths.Slots[0].Orders.ToList())
        {
            // Counted anew for each barrel, since two barrels may ask for the same goods. With 10
            // held and 3 asked for, 7 must remain, though the order is completed twice; 4 would
            // mean that it was paid twice.
            var held = trade.Count(barrel.Requirements[0]);
            Assert.True(ports.CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere));
            Assert.False(ports.CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere));
            Assert.Equal(held - barrel.Requirements[0].Value, trade.Count(barrel.Requirements[0]));
        }

        // Nobody sends her off: completing the last order does it at once.
        Assert.Equal(CargoVehicleState.Gone, trade.Berths.Slots[0].State);
        trade.Whole.Seconds(3);
        Assert.True(ShipOnMap(trade).Hull.Enabled); // she is still in sight, though the storage has changed
        trade.Whole.Seconds(10);
        Assert.False(ShipOnMap(trade).Hull.Enabled);
        trade.Get<ICameraController>().SetPositionAndZoom(new Vector2I(-2, 76), 1); // the shore by the landing
        trade.Whole.Frames(1);
        var (hull, outline) = (ShipOnMap(trade).Hull.Transform, ShipOnMap(trade).Outline);
        // The centre plus half the size is the outline's corner with the highest coordinates:
        // centre 1 and width 4 give x = 3. Once this corner has a negative screen x, it is past
        // the left edge of the picture, and she may vanish unnoticed.
        var stern = Camera.Main!.WorldToScreen(hull.ToWorld(outline.Center + (outline.Size / 2)));
        Assert.True(stern.X < 0, $"Seen from afar, she vanishes at {stern}");
        // The voyage goes on while the game is closed. One minute is too short for it, another
        // hour is enough.
        trade.Whole.CloseFor(60);
        Assert.Equal(CargoVehicleState.Gone, trade.Berths.Slots[0].State);
        trade.Whole.CloseFor(3600);
        trade.Whole.Seconds(1);
        Assert.Equal(CargoVehicleState.ReadyToCollect, trade.Berths.Slots[0].State);
        Assert.True(trade.Get<ICargoPortManager>().IsAnySlotClaimable("Base", TradeGame.Port));

        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        trade.Whole.Seconds(1);
        // The game was closed in between, so the manager is fetched again rather than used from
        // before.
        ports = trade.Get<ICargoPortManager>();
        foreach (var barrel in trade.Berths.Slots[0].Orders.ToList())
        {
            var find = barrel.Rewards[0];
            var held = trade.Count(find);
            ports.ClaimReward(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere);
            // The second claim must add nothing: 5 held and 2 brought make 7, not 9.
            ports.ClaimReward(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere);
            Assert.Equal(held + find.Value, trade.Count(find));
            var hud = trade.Get<HudController>();
            Assert.Equal(hud.InFrontOfPopupsLayer, hud.FindTaker(find)!.Transform.Parent); // what she has brought flies there
        }

        // The last claim starts the next round by itself, with a cargo in which no barrel counts
        // as opened yet.
        Assert.Equal(CargoVehicleState.Filling, trade.Berths.Slots[0].State);
        Assert.All(trade.Berths.Slots[0].Orders, barrel => Assert.NotEqual(CargoOrderState.RewardClaimed, barrel.OrderState));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>They lead to the ships whoever needs a tool.</summary>
    [Fact]
    public void A_ship_that_was_at_the_quay_before_the_mine_was_mended_can_bring_tools_for_it()
    {
        int[] tools = [1670, 1680];
        using var trade = new TradeGame(content => content.ChangeTable("CargoPortBuildings", table =>
        {
            // Makes the two tools vastly more probable than any other reward in every pool. If
            // they are missing from a cargo, that is then due to a rule and not to chance.
            foreach (var item in table["CargoPortBuildings"]!.AsArray()
                .SelectMany(port => port!["OrderRewardPoolsByLevelGroups"]!.AsArray())
                    .SelectMany(group => group!["OrderRewardPoolsByLevel"]!.AsArray())
                        .SelectMany(pool => pool!["RewardItems"]!.AsArray()))
                item!["Probability"] = tools.Contains((int)item["RewardItem"]!["st"]!) ? 100_000 : 1;
        }));
        trade.Building(TradeGame.Port);
        var (ports, ship) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, ship));
        // One whole voyage is played first, because the first cargo has a rule of its own:
        // ShipTests expects lamp and pick in it whatever the odds.
        foreach (var barrel in ship.Orders.ToList()) Assert.True(ports.CompleteOrder(trade.Berths, ship, barrel, trade.Anywhere));
        Assert.True(ports.SkipTimeWithGem(trade.Berths, ship, price: 1));
        foreach (var barrel in ship.Orders.ToList()) ports.ClaimReward(trade.Berths, ship, barrel, trade.Anywhere);
        Assert.False(BringsTool(ship.Orders[0]));
        // This barrel is loaded before the mine is there, the one at index 0 stays open. The two
        // are compared below.
        var loaded = ship.Orders[1];
        Assert.True(ports.CompleteOrder(trade.Berths, ship, loaded, trade.Anywhere));

        trade.Building(trade.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId.Values
            .Single(item => item.ItemType == MapItemType.MineBuilding).Id!);
        // Mending the mine changes the reward of the open barrel only. What was promised for the
        // loaded one stays.
        Assert.Equal((true, false), (BringsTool(ship.Orders[0]), BringsTool(loaded)));
        Assert.Empty(trade.Whole.Errors);

        bool BringsTool(CargoVehicleOrderModel barrel) => barrel.Rewards.Exists(find => tools.Contains(find.SubType));
    }

    [Fact]
    public void A_ship_that_is_loaded_before_she_has_come_in_is_seen_off()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        trade.Whole.Seconds(1);
        var (quay, berth) = (trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!.GetVehicles()[0], trade.Berths.Slots[0]);
        quay.BlueprintBuyButton.OnSubmit();
        trade.Whole.Loop.Seconds(1);
        // All her barrels are loaded one second after the purchase, while she is still sailing in.
        foreach (var barrel in berth.Orders.ToList())
            Assert.True(trade.Get<ICargoPortManager>().CompleteOrder(trade.Berths, berth, barrel, trade.Anywhere));
        trade.Whole.Loop.Seconds(1);
        // Two seconds after the purchase she is still arriving, so the row may not show the
        // waiting state yet, although her berth has been loaded. A second later the arrival is
        // over and the waiting state takes its place.
        Assert.Equal((true, false), (quay.IsSailing, quay.WaitingShipState.Object.ActiveSelf));
        trade.Whole.Loop.Seconds(1);
        Assert.Equal((false, true), (quay.IsSailing, quay.WaitingShipState.Object.ActiveSelf));
    }

    [Fact]
    public void A_double_click_on_the_last_gift_of_a_ship_leaves_her_next_cargo_alone()
    {
        using var trade = new TradeGame();
        var port = trade.Building(TradeGame.Port);
        var (ports, berth) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, berth));
        foreach (var barrel in berth.Orders.ToList()) ports.CompleteOrder(trade.Berths, berth, barrel, trade.Anywhere);
        Assert.True(ports.SkipTimeWithGem(trade.Berths, berth, price: 1));
        trade.Whole.Seconds(12);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        // Leaves just the reward at index 0, so that the first click below claims the last one and
        // brings the next cargo.
        foreach (var barrel in berth.Orders.Skip(1).ToList()) ports.ClaimReward(trade.Berths, berth, barrel, trade.Anywhere);
        var window = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!;
        // Measured once: after the claim, a barrel of the next cargo lies at the same spot, where
        // the second click would open its box.
        var place = UIUtils.GetWorldRectCenter(window.GetVehicles()[0].GetRewardItems()[0].Item.Rect());
        for (var clicks = 0; clicks < 2; clicks++) trade.Whole.Loop.Finger.Tap(place);
        Assert.Equal((CargoVehicleState.Filling, false), (berth.State, window.LoadItemsBubbleBubble.Object.ActiveSelf));
        // After a second the same click counts again and opens the box. Only the quick second
        // click is ignored.
        trade.Whole.Seconds(1);
        trade.Whole.Loop.Finger.Tap(place);
        Assert.True(window.LoadItemsBubbleBubble.Object.ActiveSelf);
    }

    [Fact]
    public void A_double_click_in_the_port_opens_no_barrel_that_comes_to_light_there()
    {
        // Raises the lowest number of orders to four. With fewer barrels, the spots clicked below
        // could be bare, and the test would prove nothing.
        using var trade = new TradeGame(content => content.SetConfiguration("CargoPort.OrderCount.Min", "4"));
        trade.MendAll();
        var port = trade.Building(TradeGame.Port);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(20);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!;
        // The first click buys the ship, and the button gives way to her barrels. The second falls
        // on the same spot and must not open a box there.
        DoubleClick(window.GetVehicles()[1].BlueprintBuyButton, new(0.15f, 0.5f));
        Assert.Equal((true, false), (trade.Berths.Slots[1].IsVehiclePurchased, window.LoadItemsBubbleBubble.Object.ActiveSelf));

        trade.Whole.Seconds(3);
        var barrel = window.GetVehicles()[1].GetOrderItems()[0];
        trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(barrel.Item.Rect()));
        trade.Whole.Seconds(1);
        // The first click loads the barrel and closes the box; the second hits what the box had
        // covered.
        DoubleClick(window.LoadItemsBubbleBubble.LoadButton, new(0.3f, 0.9f));
        Assert.Equal(
            (CargoOrderState.Completed, false), (barrel.GetOrderModel().OrderState, window.LoadItemsBubbleBubble.Object.ActiveSelf));
        // Follows the double click without a pause, but on a barrel of the other ship.
        trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(window.GetVehicles()[0].GetOrderItems()[0].Item.Rect()));
        Assert.True(window.LoadItemsBubbleBubble.Object.ActiveSelf); // elsewhere a quick click is meant
        Assert.Empty(trade.Whole.Errors);

        // Clicks twice without a pause at a spot given as fractions of the button's area. With x
        // from 100, a width of 200 and 0.15, both clicks land at x = 130.
        void DoubleClick(Component button, Vector2 where)
        {
            var area = UIUtils.GetWorldRect(button.Rect());
            for (var clicks = 0; clicks < 2; clicks++) trade.Whole.Loop.Finger.Tap(area.Position + (area.Size * where));
        }
    }

    /// <summary>Ships bring it later than the mine, and until then nobody is sent to the port for it.</summary>
    [Theory]
    [InlineData(16, false)]
    [InlineData(23, true)]
    public void The_way_to_an_ember_stone_leads_to_the_port_once_ships_bring_it(int level, bool isBrought)
    {
        const int EmberStone = 4740;
        using var trade = new TradeGame(level: level);
        var port = trade.Building(TradeGame.Port);
        // The port stands in both cases, so the level alone decides whether the search offers it:
        // not yet at 16, but at 23.
        Assert.Equal(isBrought, trade.Get<ResourceItemSearcher>().FindMapItem(EmberStone).OpenItems.Contains(port));
    }

    [Fact]
    public void Gems_are_taken_out_of_a_barrel_on_deck_too()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        var (ports, berth) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, berth));
        // A barrel that asks for nothing and holds 3 gems is put in by hand, so that its place,
        // index 0, is known on the map too.
        berth.Orders.Insert(0, new("Gems", [], [new(ExchangeType.Score, ScoreType.Gem, 3)]));
        foreach (var barrel in berth.Orders.ToList()) ports.CompleteOrder(trade.Berths, berth, barrel, trade.Anywhere);
        Assert.True(ports.SkipTimeWithGem(trade.Berths, berth, price: 1));
        trade.Whole.Seconds(12);
        var (gems, other) = (ShipOnMap(trade).Barrels[0], ShipOnMap(trade).Barrels[1]);
        // Until it is claimed, the gem barrel looks like its neighbour. Afterwards its sprite must
        // differ, while the neighbour, still unclaimed, serves as the measure.
        Assert.Same(other.Sprite, gems.Sprite);
        ports.ClaimReward(trade.Berths, berth, berth.Orders[0], trade.Anywhere);
        trade.Whole.Seconds(3);
        Assert.NotSame(other.Sprite, gems.Sprite);
    }

    [Fact]
    public void A_tap_on_a_ship_opens_the_port_while_she_lies_there()
    {
        using var trade = new TradeGame();
        trade.LookAt(trade.Building(TradeGame.Port));
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(12);
        var ship = ShipOnMap(trade);
        trade.Get<ICameraController>().MoveAndNormalizedZoom(ship.Transform.Position, 0.1f, 0.2f, null);
        trade.Whole.Seconds(0.5f);
        // A guide leads to the port while the ship is clicked, so the click has to work with its
        // arrow on the screen.
        trade.Get<IGuideManager>().AddMapItemGuide(trade.OnMap<CargoPortBuildingItemBehaviour>().MapItem);
        trade.Whole.Seconds(2);
        Assert.True(trade.Whole.IsShown("ArrowButton"));
        // The middle of her outline, taken from the hull's own space to the world and then to the
        // screen. It is kept for the second click, so the camera may not move in between.
        var sail = Camera.Main!.WorldToScreen(ship.Hull.Transform.ToWorld(new(ship.Outline.Center.X, ship.Outline.Center.Y, 0)));
        trade.Whole.Loop.Finger.Tap(sail);
        trade.Whole.Seconds(1);
        Assert.True(trade.Whole.IsShown("CargoPortPopup"));

        trade.Whole.Press(Key.Escape);
        trade.Whole.Seconds(1);
        Assert.False(trade.Get<IGuideManager>().IsAnyGuideActive()); // who was led there has arrived
        foreach (var barrel in trade.Berths.Slots[0].Orders.ToList())
            trade.Get<ICargoPortManager>().CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere);
        // Comes right after the last barrel was loaded, when she has hardly left her place. Her
        // state decides that the click does nothing, not her being out of sight.
        trade.Whole.Loop.Finger.Tap(sail);
        trade.Whole.Seconds(1);
        Assert.False(trade.Whole.IsShown("CargoPortPopup"));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void The_barrels_of_a_ship_that_passes_behind_another_one_are_hidden_with_her()
    {
        using var trade = new TradeGame(configure: options => options.Picture = (640, 360));
        trade.Whole.Loop.PaintOnlyPictures();
        trade.LookAt(trade.Building(TradeGame.Port));
        var ports = trade.Get<ICargoPortManager>();
        // Every berth gets a ship, so that the first one has others to pass behind when she
        // leaves.
        foreach (var berth in trade.Berths.Slots) Assert.True(ports.BuyNewVehicle(trade.Berths, berth));
        trade.Whole.Seconds(12);
        foreach (var order in trade.Berths.Slots[0].Orders.ToList())
            ports.CompleteOrder(trade.Berths, trade.Berths.Slots[0], order, trade.Anywhere);
        // Picks the moment at which the first ship is behind another one. If the speed or course
        // of ships changes, this number has to be found again.
        trade.Whole.Seconds(2.6f);
        var ship = ShipOnMap(trade);
        // If her barrels were switched off already, the two pictures would be alike for the wrong
        // reason.
        Assert.True(ship.Barrels[0].Enabled);
        var place = Camera.Main!.WorldToScreen(ship.Barrels[0].Bounds.Center);
        var seen = Look();
        // Compares the same pixel with and without her barrels. If they were painted over the ship
        // in front, taking them away would change its colour.
        foreach (var barrel in ship.Barrels) barrel.Enabled = false;
        Assert.Equal(Look(), seen, tolerance: 10); // the sails rock a little

        float Look()
        {
            using var picture = trade.Whole.Loop.Draw();
            // Screen y grows upwards, while rows of the picture are counted from the top: y = 100
            // at a height of 360 is row 260.
            return picture.GetPixel((int)place.X, picture.Height - (int)place.Y).Red;
        }
    }

    /// <summary>A new version may have taken the other barrels off her.</summary>
    [Fact]
    public void No_ship_sails_for_gems_alone()
    {
        using var trade = new TradeGame();
        var (port, ports) = (trade.Building(TradeGame.Port), trade.Get<ICargoPortManager>());
        var slot = trade.Berths.Slots[0];
        Assert.True(ports.BuyNewVehicle(trade.Berths, slot));
        // Makes up a ship whose only barrel is completed and holds gems. With no order left open
        // she could sail at once, so CheckInitial has to give her barrels that ask for something.
        slot.Orders.Clear();
        slot.Orders.Add(new("Gems", [], [new(ExchangeType.Score, ScoreType.Gem, 5)]) { OrderState = CargoOrderState.Completed });
        ports.CheckInitial(port);
        Assert.Equal(CargoVehicleState.Filling, slot.State);
        Assert.Contains(slot.Orders, barrel => barrel.Requirements.Count > 0);
    }

    [Fact]
    public void A_ship_tells_her_price_also_to_whoever_is_short_of_coins()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Set(ExchangeType.Score, ScoreType.Coin, 0);
        trade.Whole.Seconds(1);
        var row = Scenes.All<CargoPortVehicleItem>().Single(row => row.SlotModel == trade.Berths.Slots[1]);
        var (name, offer) = (row.BlueprintText, row.BlueprintBuyButton.Face());
        Assert.Equal(ButtonColor.Grey, offer.Color);
        trade.Set(ExchangeType.Score, ScoreType.Coin, 510);
        // With 510 of 600 coins the button names the 90 that are missing, so the price moves into
        // the title. With exactly 600 it returns to the button, and no time needs to pass for
        // either change.
        Assert.Equal(("A new ship: 600", "90 coins short"), (name.GetText(), offer.Label.Text));
        trade.Set(ExchangeType.Score, ScoreType.Coin, 600);
        Assert.Equal((ButtonColor.Green, "A new ship", "600"), (offer.Color, name.GetText(), offer.Label.Text));
    }

    [Fact]
    public void Who_grows_may_buy_the_next_ship_at_once()
    {
        using var trade = new TradeGame();
        var port = trade.Building(TradeGame.Port);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        var slot = trade.Berths.Slots[0];
        // Locked by hand, so that the signal below has something to unlock. Both the berth and its
        // row in the open window must follow at once, as no time passes before the checks.
        slot.State = CargoVehicleState.LevelLocked;
        trade.Get<SignalBus>().Fire(new LevelChangedSignal(24, 25));
        Assert.Equal(CargoVehicleState.BuyEnabled, slot.State);
        Assert.Contains(Scenes.All<CargoPortVehicleItem>(), row => row.SlotModel == slot && row.BuyShipState.Object.ActiveSelf);
    }

    [Fact]
    public void Mist_lies_over_each_ship_that_must_wait_for_another_one()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        trade.Whole.Seconds(1);
        var mist = Assert.Single(Scenes.All<QuayMist>(), mist => mist.Object.ActiveInHierarchy);
        var ships = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!.GetVehicles().Select(quay => quay.Ship).ToList();
        // A ship counts as covered if the mist's area contains her middle and the mist is painted
        // after her. The first ship can be bought already and stays clear; the other two wait.
        Assert.Equal([false, true, true], ships.Select(ship =>
            UIUtils.GetWorldRect(mist.RectTransform).Contains(UIUtils.GetWorldRectCenter(ship.RectTransform))
            && string.CompareOrdinal(Layer(mist.Transform), Layer(ship.Transform)) > 0));

        // Joins the sibling indices from the root down, so that comparing texts gives the order of
        // painting. The four digits matter: "0002" sorts before "0010", whereas "2" would sort
        // after "10".
        static string Layer(Transform part) => part.Parent == null ? "" : $"{Layer(part.Parent)} {part.SiblingIndex:D4}";
    }

    [Fact]
    public void What_is_heard_in_the_port_is_ready_as_long_as_it_is_open()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        trade.Whole.Seconds(1);
        Assert.True(IsReady());
        trade.Get<PopupManager>().HideActivePopups();
        trade.Whole.Seconds(1);
        Assert.False(IsReady());

        // Asks for the sound anew at each call, so the same check sees it loaded while the window
        // is open and released after it has closed.
        bool IsReady() => trade.Get<SoundManager>().GetSoundAsset("barrelFill")!.IsAudioClipLoaded();
    }

    /// <summary>
    /// Knows the first berth only, the same one as trade.Berths.Slots[0]. It is looked up at each
    /// call.
    /// </summary>
    private static CargoPortVehicle ShipOnMap(TradeGame trade) => trade.OnMap<CargoPortBuildingItemBehaviour>().Slots[0];
}
