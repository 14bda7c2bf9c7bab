/*
 * Checks what a gem button does between a click and the payment: whether it asks first, what it
 * shows and when it stays hidden. NewButton makes the button, Init gives it a price, a callback
 * and a reason, and a submit either runs the callback or opens a question with a gem button of its
 * own, whose submit runs it. The tests count calls of that callback as payments. Those that look
 * into the question let a second pass before they fetch it from the popup manager.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Tests.Economy;

public sealed class GemButtonTests
{
    /// <summary>
    /// Only the first row meets all three conditions for a question: it is wanted, the price isn't
    /// zero and the gems cover it. In the second, 2 gems don't cover 3, yet the callback runs at
    /// once; "pays" therefore means that the callback was called, not that gems were taken.
    /// </summary>
    [Theory]
    [InlineData(true, 10, 3, "asks")]
    [InlineData(true, 2, 3, "pays")] // whoever sells leads to the bank
    [InlineData(true, 10, 0, "pays")]
    [InlineData(false, 10, 3, "pays")]
    public void The_player_is_asked_before_gems_are_spent_if_they_want_that(bool wantsQuestion, int gems, int price, string answer)
    {
        using var game = new EconomyGame().Start();
        game.Get<GemButtonManager>().GemConfirmationEnabled = wantsQuestion;
        game.Set(ExchangeType.Score, ScoreType.Gem, gems);
        var (button, paid) = (NewButton(game.Get<PopupManager>()), 0);
        button.Init(price, () => paid++, GemSpendReasonType.TimeSkip);
        button.OnSubmit();
        // The popup is looked at before the counter, so "asks" would win even if the callback had
        // run as well. The check for 0 payments below rules that out.
        Assert.Equal(answer, game.Popup is GemSpendConfirmationPopupData ? "asks" : paid == 1 ? "pays" : "nothing");
        if (answer != "asks") return;

        game.Game.Seconds(1);
        var question = game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        Assert.Equal((0, price), (paid, question.GemButton.Price));
        game.Game.Press(Key.Enter);
        Assert.False(question.IsClosing); // whoever closes windows with that key hasn't agreed to anything
        // The second submit hits a question that has been answered already and mustn't raise the
        // count to 2.
        question.GemButton.OnSubmit();
        question.GemButton.OnSubmit();
        Assert.Equal(1, paid);
    }

    [Theory]
    [InlineData(GemSpendReasonType.TimeSkip, false)]
    [InlineData(GemSpendReasonType.BuyInsufficientResources, false)]
    [InlineData(GemSpendReasonType.BuyEnergy, false)]
    [InlineData(GemSpendReasonType.BuyProductionSlot, true)]
    [InlineData(GemSpendReasonType.BuyDecorationItem, true)]
    [InlineData(GemSpendReasonType.BuyDynamite, true)]
    public void Who_wants_no_offers_can_still_buy_what_is_no_shortcut(GemSpendReasonType reason, bool isSold)
    {
        using var game = new EconomyGame().Start();
        game.Get<GemOffers>().AreOn = false;
        var button = NewButton(game.Get<PopupManager>());
        // Show(true) is only a wish: with the offers off, the reason given here decides whether
        // the button becomes active. Nothing is submitted, so there is no callback.
        button.Init(1, null, reason);
        button.Show(true);
        Assert.Equal(isSold, button.Object.ActiveSelf);
    }

    /// <summary>Whoever looks for the way out finds it, wherever they click.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_question_that_is_left_costs_nothing(bool isBeside)
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        // The gems are counted before the click, so that the end of the test can compare against
        // what the game started with instead of a fixed number.
        var (button, paid, gems) = (NewButton(game.Get<PopupManager>()), 0, game.Count(ExchangeType.Score, ScoreType.Gem));
        button.Init(1, () => paid++, GemSpendReasonType.TimeSkip);
        button.OnSubmit();
        game.Seconds(1);
        var question = game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        // One case taps on a spot beside the question, the other submits its close button. Both
        // have to end alike: the window gone, no callback run and the gems as they were.
        if (isBeside) game.Loop.Finger.Tap(new(20, 300));
        else question.CloseButton.OnSubmit();
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(GemSpendConfirmationPopup)));
        Assert.Equal((0, gems), (paid, game.Count(ExchangeType.Score, ScoreType.Gem)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_double_click_pays_once()
    {
        using var game = new EconomyGame().Start();
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        game.Set(ExchangeType.Score, ScoreType.Gem, 10);
        var (button, packs) = (NewButton(game.Get<PopupManager>()), 0);
        button.Init(3, () => packs++, GemSpendReasonType.BuySlotToken);
        // Each pair holds the wait before a click and the total bought after it. The first click
        // pays, the one 0.3 seconds later is swallowed and leaves the total at 1, and the one a
        // second after that pays again. A block that lasted much longer would lose honest
        // purchases, a shorter one would let double clicks through.
        foreach (var (secondsBefore, bought) in new[] { (0, 1), (0.3f, 1), (1, 2) })
        {
            game.Game.Seconds(secondsBefore);
            button.OnPointerClick(new());
            Assert.Equal(bought, packs);
        }
    }

    [Fact]
    public void The_question_says_how_much_of_what_is_bought()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var button = NewButton(game.Get<PopupManager>());
        button.Goods = [new(ExchangeType.Score, ScoreType.Energy, 7)];
        button.Init(1, null, GemSpendReasonType.BuyInsufficientResources);
        button.OnSubmit();
        game.Seconds(1);
        var question = game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        // A no-break space stands between number and sign, so a plain blank in the text would fail
        // here.
        Assert.Contains("7\u00a0×", question.DescriptionText.Text, StringComparison.Ordinal);

        button.Goods = [new(ExchangeType.Score, ScoreType.Energy, 5)]; // the rest has just come in
        // The question stays open and isn't fetched again: a Refresh of the button that opened it
        // has to carry the new amount over, even though the price is still 1.
        button.Refresh(1);
        Assert.Contains("5\u00a0×", question.DescriptionText.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_question_that_was_answered_keeps_its_price_while_it_leaves()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var button = NewButton(game.Get<PopupManager>());
        button.Goods = [new(ExchangeType.Score, ScoreType.Energy, 7)];
        button.Init(1, SellOut, GemSpendReasonType.BuyInsufficientResources);
        button.OnSubmit();
        game.Seconds(1);
        var question = game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        // Noted before the answer, because the submit runs SellOut, which empties the goods and
        // takes the button from 1 to 0. That change has to stop at the button; the question is
        // closing by then and keeps the text and price that the player agreed to.
        var asked = (question.DescriptionText.Text, question.GemButton.Price);
        question.GemButton.OnSubmit();
        Assert.Equal((0, true), (button.Price, question.IsClosing));
        Assert.Equal(asked, (question.DescriptionText.Text, question.GemButton.Price));

        void SellOut()
        {
            button.Goods = [];
            button.Refresh(0);
        }
    }

    [Fact]
    public void The_old_price_stands_beside_one_that_has_fallen()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        const string Buff = "DecreaseGemRequirement";
        game.Get<IBuffManager>().AddBuff(Buff, new(), 0.25f);
        var button = NewButton(game.Get<PopupManager>());
        // A quarter off 5 leaves 3.75, which becomes 4. A quarter off 2 leaves 1.5, which becomes
        // 2 again, so nothing has fallen and the area with the old price must stay hidden, just as
        // it does for 0.
        foreach (var (price, reduced) in new[] { (5, 4), (2, 2), (0, 0) }) // gems can't be split
        {
            button.Refresh(price);
            Assert.Equal((reduced, reduced < price), (button.Price, button.DiscountArea!.ActiveSelf));
        }

        game.Get<IBuffManager>().RemoveBuff(Buff, new(), 0.25f);
        // Buffs are given as shares, so 25 would take off 25 times the price: 5 - 125 = -120. The
        // price has to stop at 0. The buff of 0.25 is removed first, with the same values it was
        // added with, so that only this one counts.
        game.Get<IBuffManager>().AddBuff(Buff, new(), 25); // somebody has meant 25 %
        button.Refresh(5);
        Assert.Equal(0, button.Price); // at least it pays nothing
    }

    [Fact]
    public void A_price_in_sight_follows_a_discount_that_begins_or_ends()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        const string Buff = "DecreaseGemRequirement";
        var button = NewButton(game.Get<PopupManager>());
        button.Init(8, null, GemSpendReasonType.BuyDynamite);
        game.Seconds(1);
        game.Get<IBuffManager>().AddBuff(Buff, new(), 0.25f);
        // 8 less a quarter is 6. Neither a Refresh nor any time lies between the buff and this
        // check, so the button has to react to the buff by itself, in its number as well as in its
        // label.
        Assert.Equal((6, "6"), (button.Price, button.PriceTag.Text));
        game.Get<IBuffManager>().RemoveBuff(Buff, new(), 0.25f);
        Assert.Equal((8, "8"), (button.Price, button.PriceTag.Text));
    }

    [Fact]
    public void What_is_free_moves_and_greys_with_its_button()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var button = NewButton(game.Get<PopupManager>());
        var (face, price) = (button.Face(), new List<(Color, Vector2)>());
        var free = new List<(Color, Vector2)>();
        button.Refresh(0);
        Note();
        button.OnPointerDown(new());
        Note();
        button.OnPointerUp(new());
        button.Interactable = false;
        Note();
        // Equal lists show that the word for free goes along with the price through rest, press
        // and disabling. A button that changed nothing would pass that too, hence the demand for
        // three different entries.
        Assert.Equal(price, free);
        Assert.Equal(3, free.Distinct().Count());

        // Adds one entry to both lists, so that entries with the same index belong to the same
        // state of the button.
        void Note()
        {
            price.Add((face.Label.Outline.Color, face.Content.AnchoredPosition));
            free.Add((face.Free!.Outline.Color, face.Free.Rect().AnchoredPosition));
        }
    }

    /// <summary>
    /// Needs a started game, as the button is built and created inside the default container of the
    /// popups. It comes back without a price; Init or Refresh is up to the caller.
    /// </summary>
    private static GemButton NewButton(PopupManager popups)
    {
        var parent = popups.DefaultContainer!;
        return new Template<GemButton>("Buy", b => b.GemButton<GemButton>(parent)).Create(parent);
    }
}
