/*
 * Plays a whole game and checks which offers come up unasked, what they cost and how often they
 * return. Tire drains the player's energy, which brings the gift card; TapPresent takes it, and
 * the energy counted afterwards shows whether it paid once. Answer closes ordinary popups and
 * counts them, while TakeCards deals with the present cards. Cooldowns outlast a run, so the tests
 * reach the next day with CloseFor, and Kill breaks a run off to see what the next start restores.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using static BrindleCove.Game.Tests.Bank.OfferGame;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Presents open by themselves, and nothing that has a price does.</summary>
public class BroughtPresentTests
{
    /// <summary>
    /// Two rules on the package data itself, checked without opening a window: special and event
    /// offers have a ShowLifeTime of 0, and whatever is in the pop and complementary categories is
    /// free.
    /// </summary>
    [Fact]
    public void Only_presents_open_by_themselves()
    {
        using var game = OfferGame.Start();
        var payments = game.Get<IPaymentManager>();
        Assert.All(payments.GetPackages(SpecialOfferChoice.SpecialOffers)
            .Concat(payments.GetPackages(SpecialOfferChoice.EventOffers)), package => Assert.Equal(0, package.Attributes.ShowLifeTime));
        Assert.All(payments.GetPackages(PopOfferManager.Category)
            .Concat(payments.GetPackages(ComplementaryOfferManager.IapCategoryComplementaryOffer)), package => Assert.True(package.IsFree));
    }

    /// <summary>A month of visits, with everything due and the player always tired. Whatever opens by itself wants nothing.</summary>
    [Fact]
    public void A_month_brings_presents_and_no_window_asks_for_gems()
    {
        using var game = OfferGame.Start();
        var (presents, windows) = (new List<string>(), 0);
        // A day closes the greetings, runs out of energy and then runs short of a resource. The
        // greetings add to the count; the two later answers may meet one window at most and are
        // not added.
        for (var day = 0; day < 30; day++)
        {
            windows += Answer(game);
            Tire(game);
            Assert.InRange(Answer(game), 0, 1);
            TakeCards(game, presents);
            // Asks for 10 more than the player holds, so the stock falls short whatever earlier
            // days have brought.
            game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, 30, game.Count(30) + 10)], "Mill");
            game.Seconds(1);
            Assert.InRange(Answer(game), 0, 1); // never two in a row
            TakeCards(game, presents);
            game.CloseFor(Day + 60);
        }
        Assert.Contains(OfferTemplates.GiftCard, presents);
        Assert.Contains(OfferTemplates.HelpingHand, presents);
        Assert.InRange(windows, 1, 15); // each thing introduces itself once, and what was earned comes
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The close button leads to a question and Escape leads back to the card, so one wrong tap
    /// doesn't lose the present.
    /// </summary>
    [Fact]
    public void Tobo_shares_his_sandwich_once_a_day_and_it_is_asked_before_it_is_left()
    {
        using var game = OfferGame.Start();
        Tire(game);
        Assert.True(game.IsShown(OfferTemplates.GiftCard));
        game.TapPresent(OfferTemplates.GiftCard, "CloseButton");
        game.Seconds(1);
        Assert.True(game.IsShown(ConfirmationPopupData.PopupName));
        game.Press(Key.Escape); // back to it
        game.Seconds(1);
        Assert.True(game.IsShown(OfferTemplates.GiftCard));
        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(3);
        Assert.Equal((false, false), (game.IsShown(OfferTemplates.GiftCard), game.Get<PopupManager>().IsAnyPopupOpen()));
        // Tire had left 0, so 15 is exactly one present.
        Assert.Equal(15, game.Count(ExchangeType.Score, ScoreType.Energy));
        Tire(game);
        Assert.False(game.IsShown(OfferTemplates.GiftCard));
        // The extra 60 puts the next start safely past the end of a cooldown of one day.
        game.CloseFor(Day + 60);
        game.AnswerGreetings();
        Tire(game);
        Assert.True(game.IsShown(OfferTemplates.GiftCard));
        Assert.Empty(game.Errors);
    }

    /// <summary>The next day makes the player tired again before they had a moment for it.</summary>
    [Fact]
    public void A_present_that_waits_to_be_answered_is_not_brought_twice()
    {
        using var game = OfferGame.Start();
        Tire(game);
        var presents = game.Get<PopOfferManager>();
        // Without cooldowns nothing but the waiting card itself can hold back a second one. If two
        // came, a card would remain after the tap, or the energy would be 30 instead of 15.
        foreach (var package in presents.GetAllPopOffers())
            game.Get<TimerManager>().DeleteTimer(presents.GetEnergyPackageCooldownIdentifier(package));
        Tire(game);
        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(5);
        Assert.False(game.IsShown(OfferTemplates.GiftCard));
        Assert.Equal(15, game.Count(ExchangeType.Score, ScoreType.Energy));
        Tire(game);
        Assert.True(game.IsShown(OfferTemplates.GiftCard)); // the one that waited was yesterday's
        Assert.Empty(game.Errors);
    }

    /// <summary>Without a connection, the second start knows nothing that is sold.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_present_that_was_left_open_comes_again_even_if_the_shop_opens_after_the_island(bool isOnline)
    {
        // The list of packages that comes with the game is made empty, so an offline start can't
        // find the present there.
        using var game = OfferGame.Start(content =>
            content.Add("resources", new() { ["OfflineStart/Packages_google_Development"] = "[]" }));
        Tire(game);
        game.Get<DataManager>().SyncData(false);
        game.Seconds(1);
        if (!isOnline)
        {
            // Takes away the backend and the cached list too. The flush makes sure the next start
            // doesn't find the cache again.
            game.IsOnline = false;
            Preferences.Delete("LocalPackageCache");
            Preferences.Flush();
        }

        game.Kill();
        game.Seconds(2);
        // Online, the card is back within two seconds. Offline its package is unknown, so it has
        // to wait until the connection returns below.
        Assert.Equal(isOnline, game.IsShown(OfferTemplates.GiftCard));
        game.IsOnline = true;
        game.RunUntil(() => game.IsShown(OfferTemplates.GiftCard), 120);
        game.Seconds(1);
        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(3);
        Assert.Equal(15, game.Count(ExchangeType.Score, ScoreType.Energy));
    }

    /// <summary>Closes what opens by itself, and tells how many windows that were.</summary>
    private static int Answer(TestGame game)
    {
        // Ends after a run of seconds without an open popup. A popup sets quiet to 0 and the loop
        // raises it to 1, so three more quiet seconds end it. A popup that is already closing
        // counts as quiet, and one that keeps its name over several rounds is counted once.
        var (popups, windows, last) = (game.Get<PopupManager>(), 0, "");
        for (var quiet = 0; quiet < 4; quiet++)
        {
            game.Seconds(1);
            if (popups.CurrentPopup.Alive() is not { IsClosing: false } popup) continue;
            quiet = 0;
            var name = popup.Object.Name;
            if (name != last) windows++;
            last = name;
            // Blue faces that are hidden, or that belong to something outside this popup, don't
            // matter.
            Assert.DoesNotContain(Scenes.All<ButtonFace>(), face => face is { Color: ButtonColor.Blue } && face.Object.ActiveInHierarchy
                && IsIn(face, popup));
            game.Press(popup.AcceptButton.IsAlive() ? Key.Enter : Key.Escape);
        }
        return windows;
    }

    /// <summary>
    /// Adds a card's name on each day it is met, so the list may hold the same name many times.
    /// </summary>
    private static void TakeCards(TestGame game, List<string> seen)
    {
        foreach (var card in (string[])[OfferTemplates.GiftCard, OfferTemplates.HelpingHand])
        {
            if (!game.IsShown(card)) continue;
            seen.Add(card);
            game.TapPresent(card);
            game.Seconds(2);
        }
    }

    /// <summary>
    /// Climbs from the part to the root; a part on the same transform as the whole counts as
    /// inside.
    /// </summary>
    private static bool IsIn(Component part, Component whole)
    {
        for (var place = part.Transform; place != null; place = place.Parent) if (place == whole.Transform) return true;
        return false;
    }

    private static void Tire(TestGame game)
    {
        // Goes through 1 first, so that the step to 0 is a real drop even if the energy was
        // already used up.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        game.Seconds(1);
    }
}
