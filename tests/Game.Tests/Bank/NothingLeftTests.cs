/*
 * Puts a window with nothing to offer in the popup queue, with the settings behind it, and expects
 * the empty one to go by itself. Each Kind is empty in its own way, such as a package without
 * items or a question whose source is no longer active.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Chain.Popup;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Windows may wait long for their turn. What they were to offer is gone by then.</summary>
public sealed class NothingLeftTests
{
    public enum Kind { Offers, EmptyOffer, Gangway, Question, MissingGoods }

    [Theory]
    [InlineData(Kind.Offers)]
    [InlineData(Kind.EmptyOffer)]
    [InlineData(Kind.Gangway)]
    [InlineData(Kind.Question)]
    [InlineData(Kind.MissingGoods)]
    public void A_window_that_has_nothing_left_to_offer_goes_and_the_next_one_comes(Kind kind)
    {
        using var game = OfferGame.Start();
        var (popups, seen) = (game.Get<PopupManager>(), 0);
        var offer = new Offer(new Package { Id = 1, AppReferenceId = "empty", IsInGame = true, IsFree = true });
        BasePopupData window = kind switch
        {
            Kind.Offers => new MultipleOfferPopupData([offer]),
            Kind.EmptyOffer => new OfferPopupData(OfferTemplates.Gift, offer),
            Kind.Gangway => new PopupData(nameof(ChainOfferPopup)),
            Kind.Question => new GemSpendConfirmationPopupData { Price = 1, IsSourceActive = () => false },
            _ => new BuyMissingItemsPopupData("", [new(ExchangeType.Score, ScoreType.Gem, 1)], 0, null),
        };
        // Counts the windows that have gone. By the time the settings are open it must be exactly
        // one, the empty window.
        game.Get<SignalBus>().Subscribe<PopupHideEndedSignal>(() => seen++);
        popups.Queue(window);
        popups.Queue(new SettingsPopupData());
        game.RunUntil(() => popups.IsOpen<SettingsPopup>(), 20);
        game.Seconds(1);
        Assert.Equal(1, seen);
        game.Press(Key.Escape);
        game.Seconds(2);
        // After the settings close nothing may remain open, and the hud must be visible again with
        // an alpha of 1.
        Assert.Equal((false, 1), (popups.IsAnyPopupOpen(), game.Get<HudVeil>().Layer.Alpha));
    }
}
