/*
 * Fills the storage with 75 planks, then asks the capacity checker for seven pairs of building and
 * action whether one more bread would be let in, and expects a no to all of them.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Tests.Economy;

public sealed class FullStorageTests
{
    [Fact]
    public void Every_building_keeps_its_goods_while_the_storage_is_full()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 75);
        ExchangeSource[] buildings =
        [
            new(ExchangeSourceTypes.FARM, ExchangeSourceSubTypes.COLLECT_PRODUCT),
            new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.COLLECT_PRODUCT),
            new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.BUY_RECIPE),
            new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_PRODUCT),
            new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_THEN_START_PRODUCTION),
            new(ExchangeSourceTypes.MINE, ExchangeSourceSubTypes.COLLECT_MINE),
            new(ExchangeSourceTypes.TREEFARM, ExchangeSourceSubTypes.COLLECT_PRODUCT),
        ];
        var checker = game.Get<InventoryCapacityCheckerManager>();
        // One source that gets a yes is enough to fail the test. Bread is asked for while planks
        // take up the room, so a refusal has to count what is stored of other goods as well.
        Assert.DoesNotContain(buildings, source =>
            checker.CanCommit(new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Bread, 1), source, notifyFails: false));
    }
}
