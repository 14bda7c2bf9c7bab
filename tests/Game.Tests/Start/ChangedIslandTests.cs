/*
 * Checks that nothing is lost when a new version takes away a stand, a ruin or a workshop that
 * holds something of the player's. Each test puts something into such an item, removes the item
 * from the content of the next start with TakeAway, and closes and reopens the game. The goods
 * must then be in the store, and be there just once. Managers are fetched again after a restart,
 * since the old ones belong to the run before.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Voyages;

namespace BrindleCove.Game.Tests.Start;

/// <summary>A new version has changed the island on which the player lives. What is theirs stays theirs.</summary>
public sealed class ChangedIslandTests
{
    private const string Home = "Base";

    [Fact]
    public void What_stood_on_a_stand_that_is_gone_lies_in_the_store()
    {
        using var game = Start(out var next);
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, DecorationGame.PearTub, 1);
        var decorations = game.Get<IDecorationManager>();
        decorations.GetSlotModel(DecorationGame.Plinth);
        decorations.PlaceDecorationItemToSlot(
            DecorationGame.Plinth, decorations.GetDecorationItemModelByType(DecorationGame.PearTub)!.DecorationItemDefinitionId, false);
        // The only tub now stands on the plinth, so the one found in the store later can only have
        // come from there.
        Assert.Equal(0, decorations.GetUnPlacedItemCount(DecorationGame.PearTub));

        TakeAway(next, DecorationGame.Plinth);
        game.CloseFor(60);
        Assert.Equal(1, game.Get<IDecorationManager>().GetUnPlacedItemCount(DecorationGame.PearTub));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_was_handed_over_for_a_ruin_that_is_gone_comes_back_once()
    {
        using var game = Start(out var next);
        var restorations = game.Get<IRestorationManager>();
        // Needs a ruin that still lacks something and asks for goods. A ruin without requirements
        // gives null, which the comparison with true sorts out.
        var ruin = Items(game).Values.First(item => item.ItemType == MapItemType.RestorableBuilding && !restorations.IsWhole(item)
            && restorations.GetRestorationRequirement(item)?.Exists(part => part.Type == ExchangeType.ResourceItem) == true);
        var part = restorations.GetRestorationRequirement(ruin)!.First(part => part.Type == ExchangeType.ResourceItem);
        // Exactly what the ruin asks for, so the count falls to zero when it is handed over and
        // the full amount can be recognised afterwards.
        game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value);
        restorations.AddMapItemRestorationModelIfNotExists(ruin);
        restorations.PartialGiveIngredients(ruin, part);
        Assert.Equal(0, game.Count(part.SubType));

        TakeAway(next, ruin.Id!);
        // The first start gives the goods back. The second would give them again if the game
        // didn't remember that it had.
        for (var start = 0; start < 2; start++) game.CloseFor(60);
        Assert.Equal(part.Value, game.Count(part.SubType));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_was_in_a_workshop_that_is_gone_is_handed_over_once()
    {
        TestContent next = null!;
        // The callback sets next while the game is being started, so it is filled before TakeAway
        // uses it.
        using var trade = new TradeGame(content => next = content);
        var workshop = trade.Building(Items(trade.Whole).Values.First(item => item.ItemType == MapItemType.ProductionBuilding).Id!);
        var workshops = trade.Get<IProductionManager>();
        workshops.InitializeProductionModel(workshop);
        var recipe = trade.Get<IBuildingInfoManager>().GetProductionBuildingInfo(workshop.ItemSubType).Recipes[0];
        // A part that is also the product would mix up the two counts at the end, so it is left
        // out.
        var part = workshops.GetProductionModel(workshop)!.PartialProgressModel!.GivenExchanges
            .First(given => given.Type == ExchangeType.ResourceItem && given.SubType != recipe.Product);
        part.Value = 1;
        // The workshop now holds two things: a production under way and one part already given for
        // another.
        Assert.True(workshops.TryStartProduction(workshop, recipe, out _));
        // Counted after the start of the production, so that what it used up doesn't disturb the
        // sums.
        var (held, parts) = (trade.Whole.Count(recipe.Product), trade.Count(part));

        TakeAway(next, workshop.Id!);
        // A day passes each time. Two starts must still bring only one lot of the product and one
        // part.
        for (var start = 0; start < 2; start++) trade.Whole.CloseFor(86_400);
        Assert.Equal((held + recipe.ProductAmount, parts + 1), (trade.Whole.Count(recipe.Product), trade.Count(part)));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <param name="next">The content of the next start.</param>
    private static TestGame Start(out TestContent next)
    {
        // A lambda can't write to an out parameter, so the content goes through a local first.
        TestContent own = null!;
        var game = TestGame.Start(options => (options.Island, options.Content) = (Home, content => (own = content).LiftFog(Home)));
        next = own;
        return game;
    }

    private static Dictionary<string, MapItemDefinition> Items(TestGame game) =>
        game.Get<IMapPlacementDataManager>().GetMapDataModel(Home)!.MapItemDefinitionsByDefinitionId;

    /// <summary>
    /// The count of one makes sure that the item was there and that no other shares its ID.
    /// Otherwise a test could pass with nothing taken away.
    /// </summary>
    private static void TakeAway(TestContent next, string id) =>
        next.ChangeMap(Home, map => Assert.Equal(1, map.MapItemDefinitions.RemoveAll(item => item.Id == id)));
}
