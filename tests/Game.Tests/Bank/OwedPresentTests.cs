/*
 * Follows a present from the moment it is offered until the player takes or leaves it. Tire brings
 * the gift card by emptying the energy, and AskForWood brings the helping hand by asking for more
 * wood than there is. The tests then end the game, open other windows, start a lesson, change the
 * language or change the need, and look at the present again. A present can be hidden and still be
 * held, so they check Body for what is in sight and IsShown or GetActivePopup for what is there.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Tests.Tutorial;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tests.Bank;

public class OwedPresentTests
{
    /// <summary>
    /// These are ids of resource items and not amounts. They go with ExchangeType.ResourceItem or
    /// into Count.
    /// </summary>
    private const int Wood = 30, Stone = 10;

    /// <summary>Whoever's game ends beside a present finds it again, once, and nobody has to take it.</summary>
    [Theory]
    [InlineData(OfferTemplates.GiftCard, true)]
    [InlineData(OfferTemplates.GiftCard, false)]
    [InlineData(OfferTemplates.HelpingHand, true)]
    public void A_present_waits_until_it_is_taken_or_left(string present, bool takes)
    {
        using var game = Start();
        if (present == OfferTemplates.GiftCard) Tire(game);
        else AskForWood(game);
        game.RunUntil(() => game.IsShown(present), 20);
        game.Seconds(30); // until the save is written
        game.Kill();
        game.TapTitleAway();
        // Nothing asks for the present again after Kill, so it can only come from the save.
        game.RunUntil(() => game.IsShown(present), 30);
        // Counted after the restart and just before the present is taken, so the difference is
        // what the present brings.
        var wood = game.Count(Wood);
        if (takes) game.TapPresent(present);
        else
        {
            game.TapPresent(present, "CloseButton");
            game.Seconds(1);
            // The close button only asks. The red button gives the present up, and the green one
            // keeps it.
            game.Get<PopupManager>().GetActivePopup<ConfirmationPopup>()!.RedButton.OnSubmit();
        }
        game.RunUntil(() => !game.IsShown(present), 20);
        // The 12 is what AskForWood says is missing. The helping hand is only tried with taking,
        // so no case for leaving it is needed here.
        if (present == OfferTemplates.HelpingHand) Assert.Equal(wood + 12, game.Count(Wood));
        // The answer needs time to be saved as well, or the present would come back after this
        // second Kill.
        game.Seconds(30);
        game.Kill();
        game.Seconds(15);
        Assert.False(game.IsShown(present));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_present_stays_in_sight_when_the_player_keeps_it()
    {
        using var game = Start();
        Tire(game);
        game.TapPresent(OfferTemplates.GiftCard, "CloseButton");
        game.Seconds(1);
        var popups = game.Get<PopupManager>();
        // Fetched before the question is answered, so the loop watches the same card from the
        // first frame on.
        var card = popups.GetActivePopup(OfferTemplates.GiftCard)!;
        popups.GetActivePopup<ConfirmationPopup>()!.GreenButton.OnSubmit();
        // Looks after every single frame, because a card that vanished for just one of them would
        // be missed by a longer wait.
        for (var frame = 0; frame < 30; frame++)
        {
            game.Frames(1);
            Assert.True(card.Body.Object.ActiveInHierarchy);
        }

        // The card is still there, but a present doesn't count as an open popup.
        Assert.False(popups.IsAnyPopupOpen());
    }

    /// <summary>No window, no key and no journey answers it, and the second present takes the place of the first.</summary>
    [Fact]
    public void Whoever_plays_on_beside_a_present_still_has_it_and_the_next_one_comes_after_it()
    {
        using var game = Start();
        Tire(game);
        AskForWood(game);
        game.Seconds(2);
        // Both were asked for, and only the first is shown. The second has to wait until the first
        // is answered.
        Assert.Equal((true, false), (game.IsShown(OfferTemplates.GiftCard), game.IsShown(OfferTemplates.HelpingHand)));
        var (popups, card) = (game.Get<PopupManager>(), game.Get<PopupManager>().GetActivePopup(OfferTemplates.GiftCard)!);
        // The present in sight isn't an open popup, and the one that waits isn't in the popup
        // queue, so neither holds up other windows.
        Assert.Equal((false, true), (popups.IsAnyPopupOpen(), popups.IsQueueEmpty()));

        popups.Show(new SettingsPopupData());
        game.Seconds(1);
        // Another window hides the card without ending it, and the card comes back once that
        // window is gone.
        Assert.False(card.Body.Object.ActiveInHierarchy);
        popups.HideActivePopups();
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Press(Key.Escape); // they may want to quit
        game.Seconds(1);
        // Puts away whatever window the keys have opened, so that the card could be seen again.
        // Had a key taken or left the present, it would stay away.
        popups.HideActivePopups();
        game.Seconds(1);
        Assert.True(card.Body.Object.ActiveInHierarchy);

        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(2);
        Assert.Equal((false, true), (game.IsShown(OfferTemplates.GiftCard), game.IsShown(OfferTemplates.HelpingHand)));
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever gives lessons speaks at the lower edge, too.</summary>
    [Fact]
    public void A_present_makes_room_for_a_lesson()
    {
        const int Harvest = 12;
        using var game = HomeLesson.StartAt(FarmGame.Bed(1));
        // The present comes first, so the lesson has to push aside a card that is already in
        // sight.
        AskForWood(game);
        game.Seconds(2);
        var (card, lessons) = (game.Get<PopupManager>().GetActivePopup(OfferTemplates.HelpingHand)!, game.Get<ITutorialManager>());
        Assert.True(card.Body.Object.ActiveInHierarchy);
        game.Reopen(Harvest);
        game.RunUntil(lessons.IsAnyTutorialActive, 60);
        game.Seconds(1);
        Assert.True(game.Get<TutorialHandController>().IsShown);
        Assert.False(card.Body.Object.ActiveInHierarchy);
        // With the lesson stopped, the card must return by itself, as nobody asks for the present
        // again.
        game.Get<TutorialManager>().LockInterrupt();
        game.Seconds(1);
        Assert.True(card.Body.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_present_that_waits_learns_a_new_language()
    {
        using var game = Start();
        AskForWood(game);
        game.Seconds(2);
        var card = game.Get<PopupManager>().GetActivePopup(OfferTemplates.HelpingHand)!;
        // The old title is kept as text, because the same card is read again later and must have
        // changed without being reopened.
        var title = card.Frame().Title.Text;
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        Assert.NotEqual(title, card.Frame().Title.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>The player may find the wood themselves, or hand over a part of it, before they take the present.</summary>
    [Fact]
    public void Help_shows_what_it_is_good_for_now()
    {
        using var game = Start();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, 6);
        game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, Wood, 10)], "Mill");
        game.Seconds(2);
        var help = (ComplementaryOfferPopup)game.Get<PopupManager>().GetActivePopup(OfferTemplates.HelpingHand)!;
        // The present brings 12, as the last count shows, but the second text stops at the need: 6
        // and 12 would be 18, and it reads 10/10.
        Assert.Equal(("6/10", "10/10"), (Plain(help.Before), Plain(help.After)));
        // The same name, "Mill", ties the new need to the earlier request. No time passes before
        // the next check, so the texts must follow these calls at once.
        game.Get<IComplementaryOfferManager>().NoteNeeds([new(ExchangeType.ResourceItem, Wood, 4)], "Mill");
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, 0);
        Assert.Equal(("0/4", "4/4"), (Plain(help.Before), Plain(help.After)));
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, 5);
        // With 5 wood for a need of 4 nothing is missing, so the remark takes the place of the
        // numbers.
        Assert.Equal((false, true), (help.NeedArea.ActiveSelf, help.Remark.Object.ActiveSelf));
        game.TapPresent(OfferTemplates.HelpingHand);
        game.Seconds(2);
        // The present keeps its size although the need has shrunk: 5 and 12 make 17.
        Assert.Equal(17, game.Count(Wood));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Help_that_waits_behind_another_shows_what_it_is_good_for_now()
    {
        using var game = Start();
        var helpers = game.Get<ComplementaryOfferManager>();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, 6);
        helpers.RequestOffer([new(ExchangeType.ResourceItem, Wood, 10)], "Mill");
        // The first request starts a cooldown. Its timer is removed so that the second request,
        // made right after, isn't turned down.
        game.Get<TimerManager>().DeleteTimer(helpers.GetBaseCooldownIdentifier());
        // Asks for 8 more than there is, so stone is missing whatever the save holds.
        helpers.RequestOffer([new(ExchangeType.ResourceItem, Stone, game.Count(Stone) + 8)], "Forge");
        game.Seconds(2);
        helpers.NoteNeeds([new(ExchangeType.ResourceItem, Wood, 8)], "Mill");
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, 5);
        var help = (ComplementaryOfferPopup)game.Get<PopupManager>().GetActivePopup(OfferTemplates.HelpingHand)!;
        // These are the numbers of the wood for "Mill": 5 in stock, and a need lowered from 10 to
        // 8. The request for stone must not have kept them from being brought up to date.
        Assert.Equal(("5/8", "8/8"), (Plain(help.Before), Plain(help.After)));
        Assert.Empty(game.Errors);
    }

    private static TestGame Start()
    {
        var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        return game;
    }

    private static void Tire(TestGame game) => game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);

    /// <summary>
    /// The need is set 12 above the stock, so exactly 12 are missing with any save. With 5 wood it
    /// asks for 17.
    /// </summary>
    private static void AskForWood(TestGame game) =>
        game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, Wood, game.Count(Wood) + 12)], "Mill");

    /// <summary>
    /// Takes out the markup, so that a text such as "&lt;b&gt;6&lt;/b&gt;/10" can be compared as
    /// "6/10".
    /// </summary>
    private static string Plain(Label label) => System.Text.RegularExpressions.Regex.Replace(label.Text, "<[^>]*>", "");
}
