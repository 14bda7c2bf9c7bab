/*
 * Checks what becomes of buildings in use when the player's level no longer suffices for them. The
 * first test raises the level that the hens' house asks for and starts the game several times, to
 * see that hens and eggs are made up for once. The second puts a port, a tavern and a cabin to
 * use, closes them with a low level and opens them again with a high one. A level has to be set
 * before the game is closed, since the next start is what must deal with it, and managers are
 * fetched again after it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start;
using BrindleCove.Game.Tests.Buildings.Farming;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>A new version may ask for a higher level than the player has.</summary>
public sealed class ClosedBuildingTests
{
    [Fact]
    public void Whoever_finds_their_hens_gone_has_their_price_back_and_the_eggs()
    {
        // The house asks for level 10, and level 9 is set further down, so it is closed at the
        // next start.
        using var game = AnimalGame.NewGame(change: content => content.ChangeTable("AnimalBuildings", table =>
            table["AnimalBuildings"]!.AsArray().First(house => (string?)house!["Type"] == "Poultry")!["UnlockLevel"] = 10));
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        var (house, animals) = (AnimalGame.House(game), game.Get<IAnimalBuildingManager>());
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        for (var i = 0; i < 3; i++) Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
        // One batch is under way when the house closes, and one ProductAmount of eggs is what the
        // player must get for it.
        Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[0]));
        var eggs = game.Whole.Count(hen.Product);
        game.Get<LevelManager>().SetLevel(9);
        // The house is found closed at each of three starts, but may be made up for at the first
        // alone.
        for (var start = 0; start < 3; start++)
        {
            game.Whole.CloseFor(10);
            game.Whole.Seconds(1);
        }

        // Exactly the coins from before the three purchases: less would mean a hen without
        // compensation, more that one was paid for twice.
        Assert.Equal((1000, eggs + hen.ProductAmount), (game.Coins, game.Whole.Count(hen.Product)));
        Assert.All(AnimalGame.States(game), state => Assert.Equal(AnimalState.Empty, state));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void What_was_in_use_when_it_closed_for_its_level_opens_again_with_it()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var (ports, taverns, furnaces) = (trade.Get<ICargoPortManager>(), trade.Get<ITavernManager>(), trade.Get<IFurnaceManager>());
        var (tavern, cabin) = (trade.Building(TradeGame.Tavern), Find("FishingCabin").Definition);
        trade.Building(TradeGame.Port);
        // From here to the check of the prize timer each building gets something that closing
        // could lose: loaded barrels, a dish that was cooked, and a running timer.
        Assert.True(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        foreach (var barrel in trade.Berths.Slots[0].Orders.ToList())
            Assert.True(ports.CompleteOrder(trade.Berths, trade.Berths.Slots[0], barrel, trade.Anywhere));
        taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        Assert.True(taverns.CookFood(tavern, 0, null, trade.Anywhere));
        furnaces.CheckInitial(cabin);
        furnaces.AddProgress(cabin, 1000);
        Assert.True(furnaces.IsPrizeTimerExist(cabin.MapIndex, cabin.Id!));

        Reopen(level: 1);
        Assert.Empty(trade.Berths.Slots[0].Orders);
        Assert.False(trade.Get<IFurnaceManager>().IsPrizeTimerExist(cabin.MapIndex, cabin.Id!));
        // In the order of the list in OpenAll: the closed cabin opens no window at all, while
        // tavern and port tell that they are yet to be unlocked.
        Assert.Equal([null, "FeatureUnlockPopup", "FeatureUnlockPopup"], OpenAll());
        Reopen(OpenIsland.HighLevel);
        Assert.Equal(["ZoomedFurnacePopup", "TavernPopup", "CargoPortPopup"], OpenAll());
        Assert.NotEmpty(trade.Berths.Slots[0].Orders);
        Assert.Empty(trade.Whole.Errors);

        // Searches the active map at every call, because the items from before a restart are no
        // longer those on the map.
        MapItem Find(string kind) => trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == kind)!;

        void Reopen(int level)
        {
            trade.Get<LevelManager>().SetLevel(level);
            trade.Whole.CloseFor(10);
            // Each round gives a window time to appear and then confirms it with the Enter key, so
            // that none is left in the way of the clicks that follow.
            for (var gifts = 0; gifts < 4; gifts++) // for what was in them
            {
                trade.Whole.Seconds(1.5f);
                trade.Whole.Press(Key.Enter);
            }
        }

        // Clicks the buildings one after another and gives the type name of the uppermost window
        // for each, or null if none opened. Open windows are hidden before each click, so that the
        // last one can't be taken for the answer.
        List<string?> OpenAll() => new List<string> { "FishingCabin", "BaseTavern", "PortBuilding" }.ConvertAll(kind =>
        {
            trade.Get<PopupManager>().HideActivePopups();
            trade.Whole.Seconds(1);
            foreach (var part in Find(kind).Behavivours.OfType<BuildingMapItemBehaviour>())
                if (part.CheckClickRequirements()) part.MapItemOnClickHandler();
            trade.Whole.Seconds(1);
            return trade.Get<PopupManager>().Uppermost?.GetType().Name;
        });
    }
}
