using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>A new version may ask for a higher level than the player has.</summary>
public sealed class ClosedBuildingTests
{
    [Fact]
    public void What_was_in_use_when_it_closed_for_its_level_opens_again_with_it()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var (ports, taverns, furnaces) = (trade.Get<ICargoPortManager>(), trade.Get<ITavernManager>(), trade.Get<IFurnaceManager>());
        var (tavern, cabin) = (trade.Building(TradeGame.Tavern), Find("FishingCabin").Definition);
        trade.Building(TradeGame.Port);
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
        Assert.Equal([null, "FeatureUnlockPopup", "FeatureUnlockPopup"], OpenAll());
        Reopen(OpenIsland.HighLevel);
        Assert.Equal(["ZoomedFurnacePopup", "TavernPopup", "CargoPortPopup"], OpenAll());
        Assert.NotEmpty(trade.Berths.Slots[0].Orders);
        Assert.Empty(trade.Whole.Errors);

        MapItem Find(string kind) => trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == kind)!;

        void Reopen(int level)
        {
            trade.Get<LevelManager>().SetLevel(level);
            trade.Whole.CloseFor(10);
            for (var gifts = 0; gifts < 4; gifts++) // for what was in them
            {
                trade.Whole.Seconds(1.5f);
                trade.Whole.Press(Key.Enter);
            }
        }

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
