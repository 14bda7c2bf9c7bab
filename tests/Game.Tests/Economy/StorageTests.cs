using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>The storage holds 75; planks and bread take room, wood doesn't.</summary>
public sealed class StorageTests
{
    private const int Reason = 210140;

    private static readonly ExchangeSource Farm = new(ExchangeSourceTypes.FARM, ExchangeSourceSubTypes.COLLECT_PRODUCT);
    private static readonly ExchangeSource Gift = new(0, 0);

    [Theory]
    [InlineData(74, EconomyGame.Bread, true, true)]
    [InlineData(75, EconomyGame.Bread, true, false)]
    [InlineData(80, EconomyGame.Bread, true, false)]
    [InlineData(80, EconomyGame.Wood, true, true)]
    [InlineData(80, EconomyGame.Bread, false, true)]
    public void A_claim_passes_until_the_storage_is_full(int stored, int item, bool isFarm, bool passes)
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, stored - 20);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Bread, 20);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 500);
        var refusals = 0;
        game.Signals.Subscribe<InventoryCapacitySurpassForbiddenSignal>(() => refusals++);

        var checker = game.Get<InventoryCapacityCheckerManager>();
        Assert.Equal(passes, checker.CanCommit(new ExchangeData(ExchangeType.ResourceItem, item, 10), isFarm ? Farm : Gift, notifyFails: true));
        Assert.Equal(passes ? 0 : 1, refusals);
    }

    [Fact]
    public void An_upgrade_is_paid_in_parts_and_only_once()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 60);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        var planks = new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0);
        game.Get<IInventoryCapacityController>().PartialGiveIngredients(null, planks);
        Assert.Equal(0, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        game.Close().Start();

        var capacity = game.Get<IInventoryCapacityController>();
        var payments = game.Get<PartialProgressManager>();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 5);
        Assert.False(payments.TryGiveRemainingRequirements(capacity.GetPartialProgressModel(null)!, Reason));
        Assert.Equal((60, 5), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks)));

        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 8);
        Assert.True(payments.TryGiveRemainingRequirements(capacity.GetPartialProgressModel(null)!, Reason));
        game.Get<InventoryUpgradeController>().UpgradeInventory();
        capacity.RefreshPartialProgress();
        Assert.Equal((10, 2, 100), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks), capacity.Capacity));
        Assert.False(game.Get<InventoryUpgradeController>().CanUpgradeInventory());
    }

    [Fact]
    public void When_something_else_is_asked_for_the_parts_come_back()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        game.Get<IInventoryCapacityController>().PartialGiveIngredients(null, new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0));
        game.Close();

        game.With("InventoryStageInfos", """{"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[{"t":3,"st":1012,"v":3}]}]}""").Start();
        var model = game.Get<IInventoryCapacityController>().GetPartialProgressModel(null)!;
        Assert.Equal(4, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        Assert.Equal(3, model.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));
    }
}
