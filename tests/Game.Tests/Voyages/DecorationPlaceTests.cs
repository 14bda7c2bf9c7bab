using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>What grows or idles around a place for decorations.</summary>
public sealed class DecorationPlaceTests
{
    [Fact]
    public void A_bed_full_of_clover_hides_no_plinth()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1000);
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        var plinth = items.GetMapItemAtCell(new(92, 92))!;
        Assert.True(plinth.Definition.ItemType.IsDecorationSlot());
        Assert.True(game.Get<FarmPlacement>().Buy(game.Get<IBuildingInfoManager>().GetFarmPostInfo("Flower"), new(90, 91)));
        Assert.True(plinth.Definition.BaseSortingValue > items.GetMapItemAtCell(new(91, 92))!.Definition.BaseSortingValue);
    }
}
