/*
 * Checks that inventory changes close to each other are gathered into one delayed signal, which
 * tells the first old and the last current value.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Economy;

public sealed class InventoryTests
{
    [Fact]
    public void Changes_in_quick_succession_are_told_as_one_per_item()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 100);
        // Lets the news of the first 100 coins go out before anybody listens.
        game.Game.Seconds(3);
        var told = new List<(int Old, int Current, bool HasWood, bool HasBread)>();
        game.Signals.Subscribe<DelayedInventoryUpdatedSignal>(signal => told.Add((
            signal.GetOldValue(ExchangeType.Score, ScoreType.Coin), signal.GetCurrentValue(ExchangeType.Score, ScoreType.Coin),
            signal.HasItem(ExchangeType.ResourceItem, EconomyGame.Wood), signal.HasSubType(EconomyGame.Bread))));

        foreach (var coins in new[] { 150, 170, 160 })
        {
            game.Set(ExchangeType.Score, ScoreType.Coin, coins);
            game.Game.Seconds(0.5f);
        }
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 2);
        game.Game.Seconds(0.5f);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Bread, 1);
        game.Game.Seconds(2);

        // The first signal spans coins and wood and skips 150 and 170. Bread comes too late for it
        // and gets its own, in which the untouched coins read 0.
        Assert.Equal([(100, 160, true, false), (0, 0, false, true)], told);
    }
}
