/*
 * Starts a game at level 20 on the island Base with gem offers wanted, 500 gems in hand and no
 * question before gems are spent, then lets three seconds pass before a test gets it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>A player at home to whom everything is offered.</summary>
internal static class OfferGame
{
    public const int Day = 86400;

    public static TestGame Start(Action<TestContent>? change = null)
    {
        var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content, options.WantsGemOffers) = ("Base", 20, change, true));
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        game.Seconds(3);
        return game;
    }
}
