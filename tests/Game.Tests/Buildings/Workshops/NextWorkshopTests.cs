using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>The arrows beside a workshop's name.</summary>
public sealed class NextWorkshopTests
{
    [Theory]
    [InlineData("NextWorkshop")]
    [InlineData("PreviousWorkshop")]
    public void Arrows_lead_round_all_workshops_but_ruins(string arrow)
    {
        const int Plank = 2070;
        using var trade = new TradeGame();
        var (mill, sawmill) = (trade.Building("ProductionBuilding_Watermill_1_1"), trade.Building("ProductionBuilding_Sawmill_1_1"));
        var (popups, items) = (trade.Get<PopupManager>(), trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController);
        popups.Show(new ProductionPopupData(items.Find(mill)!));
        trade.Whole.Seconds(1);
        var popup = popups.GetActivePopup<ProductionPopup>()!;
        foreach (var next in (string[])["Sawmill", "Watermill", "Sawmill"])
        {
            trade.Whole.Tap(arrow);
            trade.Whole.Seconds(1);
            Assert.Equal((next, next), (popup.BuildingInfo.Type, popup.MapItem.Definition.ItemSubType));
        }

        trade.Whole.Tap($"Recipe_{Plank}");
        trade.Whole.Tap($"Recipe_{Plank}");
        trade.Whole.Seconds(1);
        var work = trade.Get<IProductionManager>();
        Assert.Contains(work.GetSlots(sawmill), slot => slot.ResourceItemType == Plank);
        Assert.DoesNotContain(work.GetSlots(mill), slot => slot.IsOccupied);
        Assert.Empty(trade.Whole.Errors);
    }
}
