/*
 * Lets the player run out of energy and follows where the game leads them. Most tests fire
 * MapItemEnergyInsufficientSignal themselves and look for the RestPopup that answers it, whose
 * rows and shop button lead on to power-ups or the bank. The last two open the bank's energy shelf
 * directly and look at what can be had there without gems. Each test starts a game of its own, so
 * they share nothing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Tests.Bank;

public class OutOfEnergyTests
{
    /// <summary>They read what goes on without it.</summary>
    [Fact]
    public void Who_runs_out_of_energy_on_the_first_evening_is_not_sent_to_the_shop()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 1));
        game.TapTitleAway();
        game.Seconds(2);
        // The signal alone brings the window, as the energy isn't touched here.
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<BankPopup>());
        // The window must be there, or this line throws. Only its way to the shop is hidden.
        Assert.False(Scenes.First<RestPopup>()!.ShopButton.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    /// <summary>Somebody of the party has come to a tree, and the energy has gone meanwhile.</summary>
    [Fact]
    public void Whoever_is_busy_in_a_window_hears_nothing_of_work_that_came_too_late()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // This window has to be open before the signal comes, since that is what keeps RestPopup
        // away.
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Seconds(1);
        Assert.Null(Scenes.First<RestPopup>());
    }

    [Fact]
    public void Who_runs_out_of_energy_is_told_what_they_have()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        // The row is found below by the digit 2 in its text, so this number and the search must be
        // changed together.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 2);
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<BankPopup>());

        var dynamite = Scenes.First<RestPopup>()!.Rows.First(row => row.Text.GetText().Contains('2', StringComparison.Ordinal));
        dynamite.Button.OnSubmit();
        game.RunUntil(() => game.IsShown("PowerUpPopup"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_runs_out_of_energy_finds_the_way_to_more_and_then_back()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        // From zero, the energy after the purchase is exactly the value of the pack.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Seconds(1);
        Scenes.First<RestPopup>()!.ShopButton.OnSubmit();
        game.Seconds(1);

        // The smallest pack is one that the gems are enough for, and the largest, tried
        // afterwards, is not.
        var pack = Scenes.All<BankPopupEnergyItem>().MinBy(item => item.Value)!;
        pack.PurchaseItem();
        game.Seconds(4);
        // The 30 is the number of gems this game starts with. A changed start or price that leaves
        // too few for the small pack, or enough for the large one, breaks the test.
        Assert.Equal((pack.Value, 30 - pack.PurchaseButton.Price),
            (game.Count(ExchangeType.Score, ScoreType.Energy), game.Count(ExchangeType.Score, ScoreType.Gem)));

        Scenes.All<BankPopupEnergyItem>().MaxBy(item => item.Value)!.PurchaseItem(); // too dear: the gems are shown
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.Object.ActiveInHierarchy);
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Press(Key.Enter); // somebody has shared his sandwich meanwhile
        game.Seconds(2);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Levels 7 and 8 lie on both sides of the point where the film appears. The friends are still
    /// missing at 8 and are there at 15.
    /// </summary>
    [Theory]
    [InlineData(7, false, false)]
    [InlineData(8, true, false)]
    [InlineData(15, true, true)]
    public void Energy_for_nothing_is_there_once_it_can_be_had(int level, bool hasFilm, bool hasFriends)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.WantsGemOffers, options.WantsCompany) = ("Base", level, true, true));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        // First gives null when the scene has no such item, so each half of the pair tells whether
        // that offer is on the shelf.
        Assert.Equal((hasFilm, hasFriends), (Scenes.First<BankPopupAdItem>() != null, Scenes.First<BankFriends>() != null));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_next_film_can_be_watched_as_soon_as_its_time_has_come()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 8, true));
        game.Seconds(2);
        // Must come before the bank opens: it starts the waiting time, so that the film is first
        // shown as not ready.
        game.Get<IAdActivationManager>().InitCustomTimeRegister(AdKeys.ENERGY_BUY_POPUP_AD);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        var film = Scenes.First<BankPopupAdItem>()!;
        Assert.Equal((false, true), (film.WatchButton.Object.ActiveSelf, film.NotReadyButton.Object.ActiveSelf));
        film.NotReadyButton.OnSubmit();
        // The tooltip may be broken into lines, so line breaks are turned into spaces before the
        // comparison. Only the beginning is compared, because the time left follows it.
        Assert.StartsWith("Pella has more to say in ", game.Get<TooltipComponent>().Text.Text.ReplaceLineEndings(" "),
            StringComparison.Ordinal);
        // Switching the item off and on could stop its countdown. The label is read after that, so
        // a later change proves that it still runs.
        film.Object.SetActive(false); // another shelf is in front
        game.Seconds(1);
        film.Object.SetActive(true);
        var wait = film.NotReadyButton.Face().Label.Text;
        game.Loop.Clock.Skip(3600);
        game.Seconds(2);
        Assert.NotEqual(wait, film.NotReadyButton.Face().Label.Text);
        // The first skip only has to change the label. After the second, 7200 in all, the two
        // buttons must have changed places without the bank being opened again.
        game.Loop.Clock.Skip(3600);
        game.Seconds(2);
        Assert.Equal((true, false), (film.WatchButton.Object.ActiveSelf, film.NotReadyButton.Object.ActiveSelf));
    }
}
