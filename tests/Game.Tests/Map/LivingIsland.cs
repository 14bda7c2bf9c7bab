using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Map;

/// <summary>An island as players meet it, with the strength to clear much of it.</summary>
internal static class LivingIsland
{
    public static TestGame Start(string island)
    {
        var game = TestGame.Start(options => options.Island = island);
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        return game;
    }
}
