/*
 * Checks the port's rules mainly in the stored berths, through ICargoPortManager and without
 * opening the window. Some tests change the game's tables, either before the start or through
 * TestContent kept for later; such a later change takes effect once CloseFor has closed and
 * reopened the game. The port has to be set up before its berths are used. Afterwards berths are
 * read again through trade.Berths, as the ones held from before may be out of date.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.OnMap;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Start;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Map;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>When ships are sold, sail and come back, and what they bring.</summary>
public sealed class ShipTests
{
    /// <summary>
    /// The product whose recipe one test locks behind level 999, so that it exists but cannot be
    /// made.
    /// </summary>
    private const int Honey = 2030;

    [Fact]
    public void A_ship_is_sold_to_those_who_have_the_level_and_the_coins()
    {
        using var trade = new TradeGame(level: 20);
        trade.Building(TradeGame.Port);
        var (ports, berths, coins) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots, trade.Coins);
        Assert.False(ports.BuyNewVehicle(trade.Berths, berths[2])); // from level 22 on
        // A refused purchase changes neither the berth nor the coins.
        Assert.Equal((CargoVehicleState.LevelLocked, coins), (berths[2].State, trade.Coins));

        var price = ports.GetCargoVehiclePrice(trade.Berths, berths[1]);
        // One coin less than the price is refused and kept; the exact price is enough and leaves
        // 0.
        trade.Set(ExchangeType.Score, ScoreType.Coin, price - 1);
        Assert.False(ports.BuyNewVehicle(trade.Berths, berths[1]));
        Assert.Equal((CargoVehicleState.BuyEnabled, price - 1), (berths[1].State, trade.Coins));
        trade.Set(ExchangeType.Score, ScoreType.Coin, price);
        Assert.True(ports.BuyNewVehicle(trade.Berths, berths[1]));
        Assert.Equal((CargoVehicleState.Filling, 0), (berths[1].State, trade.Coins));
    }

    [Fact]
    public void Gems_call_back_only_a_ship_at_sea_and_those_on_board_are_given_once()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        var (ports, ship) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, ship));
        // Put in by hand at index 0: it asks for nothing and holds 3 gems, so the sums below are
        // known.
        ship.Orders.Insert(0, new("Gems", [], [new(ExchangeType.Score, ScoreType.Gem, 3)]));
        var gems = trade.Gems;
        // While she is still being filled there is no voyage to shorten, so the call fails and
        // takes no gem.
        Assert.False(ports.SkipTimeWithGem(trade.Berths, ship, price: 1));
        Assert.Equal((CargoVehicleState.Filling, gems), (ship.State, trade.Gems));

        foreach (var barrel in ship.Orders.ToList()) ports.CompleteOrder(trade.Berths, ship, barrel, trade.Anywhere);
        trade.Whole.Seconds(5); // rewards fly
        // Loading the gem barrel pays nothing out yet, even after time for rewards to fly.
        Assert.Equal((CargoVehicleState.Gone, gems), (ship.State, trade.Gems));
        Assert.True(ports.SkipTimeWithGem(trade.Berths, ship, price: 1));
        ports.ClaimReward(trade.Berths, ship, ship.Orders[0], trade.Anywhere);
        // One gem was paid for the return and three came out of the barrel: 20 would become 22.
        Assert.Equal(gems - 1 + 3, trade.Gems);
    }

    [Fact]
    public void A_ship_comes_back_while_the_player_is_on_another_island()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        var (ports, ship) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, ship));
        foreach (var barrel in ship.Orders.ToList()) ports.CompleteOrder(trade.Berths, ship, barrel, trade.Anywhere);
        trade.Whole.SailTo("TreasureIsland");
        Assert.Equal(CargoVehicleState.Gone, ship.State);
        // Her remaining time plus five seconds passes while the game is minimized, with the player
        // still on the other island. She must be back without anybody visiting the port.
        trade.Whole.Minimize(ports.GetRemainingTime(trade.Berths, ship) + 5);
        trade.Whole.Seconds(2);
        Assert.Equal(CargoVehicleState.ReadyToCollect, trade.Berths.Slots[0].State);
    }

    /// <summary>The lesson speaks of them.</summary>
    [Fact]
    public void The_first_ship_brings_lamp_and_pick_even_if_the_mine_is_mended_meanwhile()
    {
        using var trade = new TradeGame(content => content.ChangeTable("CargoPortBuildings", table =>
        {
            // Makes lamp and pick as improbable as can be beside the other rewards. If they are on
            // board nevertheless, a fixed rule put them there and not the draw.
            foreach (var item in table["CargoPortBuildings"]!.AsArray()
                .SelectMany(port => port!["OrderRewardPoolsByLevelGroups"]!.AsArray())
                    .SelectMany(group => group!["OrderRewardPoolsByLevel"]!.AsArray())
                        .SelectMany(pool => pool!["RewardItems"]!.AsArray()))
                item!["Probability"] = (int)item["RewardItem"]!["st"]! is GoodsIds.Lamp or GoodsIds.Pick ? 1 : 100_000;
        }));
        trade.Building(TradeGame.Port);
        var ship = trade.Berths.Slots[0];
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, ship));
        // Mended only after the purchase, as this may draw the rewards of open barrels again.
        trade.Building(trade.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId.Values
            .Single(item => item.ItemType == MapItemType.MineBuilding).Id!);
        // Exactly two barrels, the lamp first and then the pick.
        Assert.Equal([GoodsIds.Lamp, GoodsIds.Pick], ship.Orders.Select(barrel => barrel.Rewards[0].SubType));
    }

    /// <summary>A new version may no longer have what a barrel in the save asks for, or only at a higher level.</summary>
    [Theory]
    [InlineData(999_999)]
    [InlineData(Honey)]
    public void No_ship_waits_for_goods_that_the_player_cannot_have(int goods)
    {
        // Honey stays in the tables, but its recipe now needs level 999. The other case, 999,999,
        // stands for goods that are not there at all. Single makes the test fail if the table
        // doesn't hold exactly one such recipe.
        using var trade = new TradeGame(content => content.ChangeTable("AnimalBuildings", table =>
            table["AnimalBuildings"]!.AsArray().SelectMany(house => house!["Recipes"]!.AsArray())
                .Single(animal => (int)animal!["Product"]! == Honey)!["UnlockLevel"] = 999));
        trade.Building(TradeGame.Port);
        var (ports, ship) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, ship));
        // Copied before the impossible barrel joins, so the loop below completes only the ones she
        // came with.
        var barrels = ship.Orders.ToList();
        ship.Orders.Add(new("Gone", [new(ExchangeType.ResourceItem, goods, 1)], []));
        foreach (var barrel in barrels) Assert.True(ports.CompleteOrder(trade.Berths, ship, barrel, trade.Anywhere));
        // The added barrel is still open and keeps her at the quay. Only the next start finds that
        // nobody can fill it, and with the others loaded she sails.
        Assert.Equal(CargoVehicleState.Filling, ship.State);
        trade.Whole.CloseFor(60);
        Assert.Equal(CargoVehicleState.Gone, trade.Berths.Slots[0].State);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>A new version asks for a higher level. The player sees the closed port at each start, until they have that level.</summary>
    [Fact]
    public void A_port_is_closed_and_made_up_for_once_and_calls_when_it_opens_again()
    {
        using var trade = new TradeGame();
        var (port, ports) = (trade.Building(TradeGame.Port), trade.Get<ICargoPortManager>());
        Assert.True(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        // The limits are changed directly in this object. At 999 both the port and its first berth
        // are out of the player's reach.
        var info = trade.Get<IBuildingInfoManager>().GetCargoPortBuildingInfo(port.ItemSubType);
        (info.UnlockLevel, info.SlotInfos[0].Level) = (999, 999);
        var barrel = trade.Berths.Slots[0].Orders[0];
        var (asked, promised) = (barrel.Requirements[0], barrel.Rewards[0]);
        var held = (trade.Count(asked), trade.Count(promised));
        var log = RecordingLogger.Add(isMain: false);
        // Two calls stand for two starts of the game. The second finds no orders left and may not
        // pay again.
        for (var start = 0; start < 2; start++) ports.CheckInitial(port);
        Assert.Empty(trade.Berths.Slots[0].Orders);
        // The player gets both the goods asked for and the reward promised, though the barrel was
        // never loaded. With 4 held and 2 asked for, the count must be 6; 8 would mean two
        // payments.
        Assert.Equal((held.Item1 + asked.Value, held.Item2 + promised.Value), (trade.Count(asked), trade.Count(promised)));
        Assert.Single(log.Records, record => record.Kind == LogTypes.Action && record.Id == LogConstants.BUILDING_LVL_CHANGE_PAYOUT);

        (info.UnlockLevel, info.SlotInfos[0].Level) = (OpenIsland.HighLevel, OpenIsland.HighLevel);
        // The limits are now at this level, so the signal alone must open the port, fill the first
        // berth and set up the guide to it.
        trade.Get<SignalBus>().Fire(new LevelChangedSignal(OpenIsland.HighLevel - 1, OpenIsland.HighLevel));
        trade.Whole.Seconds(1);
        Assert.NotEmpty(trade.Berths.Slots[0].Orders);
        Assert.True(trade.Get<IStationaryGuideManager>().HasStationaryGuide(trade.OnMap<CargoPortBuildingItemBehaviour>().MapItem));
    }

    [Fact]
    public void A_port_grows_for_those_who_have_it_already()
    {
        // Set when TradeGame hands over its content. It is kept so that the tables can be changed
        // while the game is already under way.
        TestContent next = null!;
        using var trade = new TradeGame(content => next = content);
        trade.Building(TradeGame.Port);
        Assert.Equal(3, trade.Berths.Slots.Count);
        // Berth number 3 is the fourth, as they count from 0. Level 1 and the low price leave no
        // other reason to refuse the purchase.
        ChangeBerths(next, berths => berths.Add(JsonNode.Parse("""{"SlotId":3,"Level":1,"Price":100,"VehicleType":"Cutter"}""")));
        trade.Whole.CloseFor(60);
        Assert.Equal(4, trade.Berths.Slots.Count);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[3]));
    }

    [Fact]
    public void A_port_with_fewer_berths_keeps_the_ships_that_were_bought()
    {
        TestContent next = null!;
        using var trade = new TradeGame(content => next = content);
        trade.Building(TradeGame.Port);
        var ship = trade.Berths.Slots[1];
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, ship));
        foreach (var barrel in ship.Orders.ToList())
            trade.Get<ICargoPortManager>().CompleteOrder(trade.Berths, ship, barrel, trade.Anywhere);
        Assert.Equal(CargoVehicleState.Gone, ship.State);

        // Leaves only the first berth in the tables, so the bought one at index 1 is no longer
        // listed there.
        ChangeBerths(next, berths =>
        {
            while (berths.Count > 1) berths.RemoveAt(1);
        });
        // A whole day, so that the voyage of the ship at sea ends while the game is closed.
        trade.Whole.CloseFor(86_400);
        // Berth 1 stays because its ship was bought; berth 2, never bought, goes.
        Assert.Equal([0, 1], trade.Berths.Slots.Select(slot => slot.SlotId));
        Assert.Equal(CargoVehicleState.ReadyToCollect, trade.Berths.Slots[1].State);
        Assert.True(trade.Get<ICargoPortManager>().IsAnySlotClaimable(MapTypeHelper.BaseMapIndex, TradeGame.Port));
    }

    /// <summary>
    /// Edits the berths of the first port in the table. A running game notices nothing of it until
    /// CloseFor.
    /// </summary>
    private static void ChangeBerths(TestContent next, Action<JsonArray> change) =>
        next.ChangeTable("CargoPortBuildings", table => change(table["CargoPortBuildings"]![0]!["SlotInfos"]!.AsArray()));
}
