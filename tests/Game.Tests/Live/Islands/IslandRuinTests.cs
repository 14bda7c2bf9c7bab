/*
 * Checks that goods already handed to a ruin on an island aren't lost when the island leaves. Its
 * one theory hands over goods from home and goods of the island, lets the island's time run out
 * with the game closed or open, and then compares the stocks.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Model;
using static BrindleCove.Game.Tests.Live.Islands.IslandVisit;

namespace BrindleCove.Game.Tests.Live.Islands;

public sealed class IslandRuinTests
{
    private const int Plank = 30;
    private const int CoinsForNose = 3;

    /// <summary>Planks come from home, carrot noses grow only there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_lies_in_a_ruin_comes_home_when_its_island_leaves(bool isClosed)
    {
        using var game = IslandVisit.Start(island: 1);
        var snowman = game.Get<IMapPlacementDataManager>().GetMapDataModel("Event_SnowglobeIsle")!
            .MapItemDefinitionsByDefinitionId.Values.Single(item => item.ItemSubType == "BigSnowman");
        var ruins = game.Get<IRestorationManager>();
        ruins.AddMapItemRestorationModelIfNotExists(snowman);
        foreach (var (goods, amount) in new[] { (Plank, 10), (CarrotNose, 4) })
        {
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, goods, amount);
            // Handing in takes the whole stock, so the count of zero below shows that the goods
            // now lie in the ruin alone.
            ruins.PartialGiveIngredients(snowman, new(ExchangeType.ResourceItem, goods, 0));
            Assert.Equal(0, game.Count(goods));
        }

        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        var left = Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now();
        // Closed, the game meets the end only at its next start, 1800 after it. Open, it has to
        // notice it while running.
        if (isClosed) game.CloseFor(left + 1800);
        else game.Loop.Clock.Skip(left);
        game.RunUntil(() => Events(game).GetInitialEvent()?.Id != 1, 90);
        // The ten planks come back as planks. The four noses are gone and paid for: 4 * 3 = 12
        // coins.
        Assert.Equal((10, 0, coins + (4 * CoinsForNose)),
            (game.Count(Plank), game.Count(CarrotNose), game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.Empty(game.Errors);
    }
}
