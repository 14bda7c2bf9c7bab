/*
 * Starts a game on the home island with a given number of tokens, clears away the greetings and
 * opens the cave for the tests that play there.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cave.Popup;

namespace BrindleCove.Game.Tests.Live;

/// <summary>Visits to the cave that answers.</summary>
internal static class CaveGame
{
    public const int Vault = 4730;

    public static TestGame Start(int tokens = 0)
    {
        var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        Dismiss(game);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, tokens);
        return game;
    }

    /// <summary>Whatever greets the player.</summary>
    public static void Dismiss(TestGame game)
    {
        // Ten tries at most, so a window that ignores Escape can't hang the test. It isn't
        // reported here either.
        for (var i = 0; i < 10 && game.Get<PopupManager>().IsAnyPopupOpen(); i++)
        {
            game.Press(Key.Escape);
            game.Seconds(1);
        }
    }

    public static void Open(TestGame game)
    {
        // An open cave is kept, so Open can be called again at any time.
        if (!game.IsShown(nameof(SlotPopup))) game.Get<PopupManager>().Show(new SlotPopupData(null));
        game.Seconds(1);
    }

    public static int Tokens(TestGame game) => game.Count(ExchangeType.Score, ScoreType.SlotToken);
}
