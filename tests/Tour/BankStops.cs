/*
 * Takes pictures of the bank, of energy and of films that pay, in three stops that each start a
 * game of their own. The bank's stop is one long chain: each step closes its window before the
 * next opens, and what it sets, such as a failing store, lack of offers or no network, stays for
 * the steps after it. Bank and Buy serve that stop alone.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Payments.Store;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What a newcomer sees of gems and energy.</summary>
public sealed class NewcomerStop : ITourStop
{
    public int Order => 349;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (Album.Size, "Base", 1));
        game.TapTitleAway();
        game.Seconds(3);
        album.Add(game, "newcomer");
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1.5f);
        album.Add(game, "newcomer-energy");
    }
}

/// <summary>The bank, and every end that a purchase can have.</summary>
public sealed class BankStop : ITourStop
{
    public int Order => 350;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.WantsGemOffers) = (Album.Size, "Base", true));
        game.TapTitleAway();
        game.TapIn("GemArea", "Touch");
        game.Seconds(1.5f);
        album.Add(game, "bank");
        // Scrolls to the far end, where the bundles are.
        Bank(game).GemCoinArea.ScrollRect.NormalizedPosition = new(1, 1);
        game.Seconds(0.5f);
        album.Add(game, "bank-bundles");
        // Only this purchase hands over the album, so the store's own window is pictured once.
        Buy(game, "BuyButton", album);
        album.Add(game, "bought");
        game.Press(Key.Enter);
        game.Seconds(1);
        Buy(game, "CancelButton");
        album.Add(game, "cancelled");
        game.Press(Key.Enter);
        game.Seconds(1);
        // From here on the store declines, so the same "BuyButton" that succeeded above now ends
        // in a failure. It has to be set after the purchase that goes well.
        game.Get<ToyStore>().PurchaseFailure = PurchaseFailureReason.PaymentDeclined;
        Buy(game, "BuyButton");
        album.Add(game, "failed");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<TiredPlayer>().Advise(BankPopupShowSource.MapItemRemoveEnergy);
        game.Seconds(1);
        album.Add(game, "tired");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(0.5f);
        album.Add(game, "bank-energy");
        Scenes.All<BankPopupEnergyItem>().First().PurchaseItem();
        // Short enough to catch the energy still on its way.
        game.Seconds(0.7f);
        album.Add(game, "energy-flies");
        game.Press(Key.Escape);
        game.Seconds(1);
        // Switched off while the bank is closed; it is then opened anew for the pictures without
        // offers.
        game.Get<GemOffers>().AreOn = false; // as for most players
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        Bank(game).SetTab(ScoreType.Energy);
        game.Seconds(1);
        album.Add(game, "bank-energy-usual");
        game.IsOnline = false;
        // Gives the game time to notice that the network is gone before the gems are shown again.
        game.Seconds(25);
        Bank(game).SetTab(ScoreType.Gem);
        game.Seconds(1);
        album.Add(game, "bank-offline");
    }

    /// <summary>
    /// The bank must be open: without it this gives null, and the caller fails.
    /// </summary>
    private static BankPopup Bank(TestGame game) => game.Get<PopupManager>().GetActivePopup<BankPopup>()!;

    /// <summary>
    /// Buys the first item on offer and gives the store's window the named answer. The message that
    /// follows stays open, so the caller can take its picture and must close it.
    /// </summary>
    private static void Buy(TestGame game, string answer, Album? album = null)
    {
        Bank(game).GemCoinArea.GetBankItems()[0].OnBuyButtonClick();
        game.Seconds(1);
        album?.Add(game, "toy-store");
        game.TapIn(nameof(ToyStorePopup), answer);
        game.Seconds(1.5f);
    }
}

/// <summary>A film at the edge of the screen, and what Pella has to say.</summary>
public sealed class FilmStop : ITourStop
{
    public int Order => 360;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        // The offer of a film comes only after a while, so the game runs for 80 seconds first.
        game.Seconds(80);
        album.Add(game, "film-offer");
        game.OpenDock();
        album.Add(game, "film-in-dock");
        game.TapIn(nameof(RewardedAdHudButtonWrapper), "round-shop");
        game.Seconds(1);
        album.Add(game, "film");
        game.Press(Key.Enter);
        game.Seconds(1.5f);
        album.Add(game, "film-pays");
    }
}
