/*
 * Gets a game ready for tests that play on an island: it starts there, puts the title away and
 * sets the energy to 500. A running game can then be sent to another island with a call that
 * returns only once the journey is over.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Scene;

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

    public static void SailTo(this TestGame game, string island)
    {
        game.Get<IExpeditionManager>().StartChangeExpedition(island);
        // The new map can be active while the journey is still under way, so both must hold before
        // a test touches the map. The wait is limited to 60 seconds of the game.
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == island
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 60);
    }
}
