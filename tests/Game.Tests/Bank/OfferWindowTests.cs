/*
 * Opens the windows of offers with packages made up for each case, and checks what stands in them
 * and when they open, close or give way to others. Present builds a plain package that a test
 * alters using a with expression. Some tests hand an Offer straight to ActivateSpecialOffer and
 * show it in a MultipleOfferPopupData. Others put packages into the PackageCatalogue, let the
 * SpecialOfferManager take them over with UpdatePackages, and only then activate them by id or
 * request the next one; that order matters, as the manager is asked by id for what it took over.
 * Edge serves the test that compares places on the screen.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Tests.Bank;

public class OfferWindowTests
{
    /// <summary>
    /// Four pieces of one reward, for packages whose contents don't matter to the test.
    /// </summary>
    private static readonly PackageItem Shells = new("3", "1200", 4, 1, PackageItemOperationType.Add);

    [Theory]
    [InlineData(OfferTemplates.Basket, null)]
    [InlineData(OfferTemplates.Small, null)]
    [InlineData(OfferTemplates.Small, "present")] // the first one large, the others below
    public void Five_things_have_room_in_a_window(string window, string? picture)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        var offer = new Offer(new Package
        {
            Id = 1,
            AppReferenceId = "five",
            Items = [.. Enumerable.Range(0, 5).Select(_ => Shells)],
            IsInGame = true,
            IsFree = true,
            Attributes = new() { Title = "Five", PopupName = window, OfferSpecialSprite = picture },
        });
        game.Get<SpecialOfferManager>().ActivateSpecialOffer(offer);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([offer]));
        game.Seconds(1);

        var frame = Scenes.First<SpecialOfferPopup>()!.Frame().Window;
        var things = Scenes.All<RewardUIElement>().Select(thing => (RectTransform)thing.Transform).ToList();
        // The count comes first, because the check on the edges below would also pass if some of
        // the five things were missing.
        Assert.Equal(5, things.Count);
        Assert.All(things, thing =>
        {
            // Each rect counts from its own origin, so both sides are turned into world
            // coordinates before they are compared. Only left and right are checked, not top and
            // bottom.
            Assert.True(Edge(thing, thing.Rect.X) > Edge(frame, frame.Rect.X));
            Assert.True(Edge(thing, thing.Rect.XMax) < Edge(frame, frame.Rect.XMax));
        });
    }

    /// <summary>It stands on the beach, and the rest lies below it.</summary>
    [Fact]
    public void An_offer_with_a_decoration_shows_it_and_brings_it()
    {
        const int Windmill = 2022;
        using var game = OfferGame.Start();
        var offer = new Offer(Present(1, "windmill", SpecialOfferChoice.EventOffers) with
        {
            Items = [new("3", "30", 6, 1, PackageItemOperationType.Add), new("6", $"{Windmill}", 1, 2, PackageItemOperationType.Add),
                new("2", "2", 5, 3, PackageItemOperationType.Add)],
            Attributes = new() { Title = "Windmill", PopupName = OfferTemplates.Decoration },
        });
        // The item above is written with a bare "6". This ties it to the constant, so that a
        // changed number fails here and not somewhere in the layout.
        Assert.Equal($"{ExchangeType.DecorationItem}", offer.Package.Items[1].Type);
        game.Get<SpecialOfferManager>().ActivateSpecialOffer(offer);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([offer]));
        game.Seconds(1);
        var staging = Scenes.First<DecoStagingOfferRewardsUILayout>()!;
        Assert.NotNull(staging.Decoration.Sprite);
        // The decoration takes the stage, and the rest goes to the slots. The five gems stand
        // before the six pieces of type 3, although the package lists them the other way round.
        Assert.Equal(["x5", "x6"], staging.OtherRewardSlots.Select(slot => slot.Text.Text));
        Assert.False(staging.DecorationReward.Root.Object.ActiveSelf); // it gives no energy
        // Present makes the package free, so the tap brings the goods without any question about
        // payment.
        game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
        game.Seconds(1);
        Assert.Equal(1, game.Count(ExchangeType.DecorationItem, Windmill));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A special sprite goes before the icon: with "plank" and "gift" given, the plank is seen.
    /// Without one the icon's name is used.
    /// </summary>
    [Theory]
    [InlineData(null, "basket-garden", "basket-garden")] // a piece of the interface
    [InlineData("plank", "gift", "plank")] // an icon
    public void A_package_looks_the_same_in_the_shop_as_in_its_offer(string? special, string icon, string seen)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var place = new SceneObject("Place", game.Get<PopupManager>().Transform).Add<Image>().RectTransform;
        PackagePictures.Fill(place, new Package { Items = [Shells], Attributes = new() { Icon = icon, OfferSpecialSprite = special } });
        // Fill puts the sprite on a child named Picture and not on the place itself. Single fails
        // as well if there are two of them.
        var picture = place.Children.Single(part => part.Object.Name == "Picture").Object.Get<Image>()!;
        Assert.Equal(seen, picture.Sprite!.Name);
    }

    /// <summary>Its package has named the wrong window.</summary>
    [Theory]
    [InlineData("CloseButton")]
    [InlineData("BuyButton")]
    public void A_present_in_the_window_of_a_sale_keeps_nobody_there(string button)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Seconds(3);
        var present = game.Get<PopOfferManager>().GetPopOffer("gift_sandwich")!;
        // The template's name is both the window asked for and the name under which the popup is
        // shown, so the taps and the last check use it too.
        game.Get<PopupManager>().Show(new OfferPopupData(OfferTemplates.Basket, present));
        game.Seconds(1);
        game.TapIn(OfferTemplates.Basket, button);
        game.Seconds(1);
        Assert.False(game.IsShown(OfferTemplates.Basket));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_the_player_may_buy_no_more_makes_way_for_other_offers()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        game.Seconds(3);
        var (offers, once) = (game.Get<SpecialOfferManager>(), Present(1, "once", SpecialOfferChoice.EventOffers) with { BuyLimit = 1 });
        game.Get<PackageCatalogue>().UpdatePackages([once, Present(2, "often", SpecialOfferChoice.SpecialOffers)]);
        offers.UpdatePackages();
        Assert.Equal("once", offers.RequestNewSpecialOffer()?.RefId);
        // The package is free and no time passes before the next request, so the purchase must
        // count against the limit of 1 at once. The request then passes over "once" and gives
        // "often".
        game.Get<IPaymentManager>().BuyPackage(once);
        Assert.Equal("often", offers.RequestNewSpecialOffer()?.RefId);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_an_offer_gives_away_flies_to_the_player_while_its_window_goes()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        game.Seconds(3);
        var offer = new Offer(Present(1, "gift", SpecialOfferChoice.EventOffers) with
        {
            Attributes = new() { Title = "Gift", PopupName = OfferTemplates.Basket },
        });
        game.Get<SpecialOfferManager>().ActivateSpecialOffer(offer);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([offer]));
        game.Seconds(1);
        game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
        // The tween lives only for a moment. RunUntil stops as soon as there is one, where a look
        // after a fixed wait could come too late.
        game.RunUntil(() => Scenes.First<UIRewardTween>() != null, maxSeconds: 1);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(MultipleOfferPopup)));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(20, "20% less")]
    [InlineData(0, null)]
    public void An_offer_says_how_much_less_it_costs(int discount, string? expected)
    {
        using var game = OfferGame.Start();
        var offer = new Offer(Present(1, "sale", SpecialOfferChoice.EventOffers) with
        {
            Attributes = new() { Title = "Sale", PopupName = OfferTemplates.Basket, Discount = discount },
        });
        game.Get<SpecialOfferManager>().ActivateSpecialOffer(offer);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([offer]));
        game.Seconds(1);
        var window = Scenes.First<SpecialOfferPopup>()!;
        // The text counts only while its badge can be seen. A hidden badge gives null, whatever
        // text is still behind it, and that is what a discount of 0 expects.
        Assert.Equal(expected, window.OffBadge!.ActiveInHierarchy ? window.OffText!.Text : null);
    }

    /// <summary>Its title would look out half covered behind the other one, and its tabs would stand round nothing.</summary>
    [Fact]
    public void An_offer_is_out_of_sight_with_its_tabs_while_it_is_asked_whether_to_spend_gems()
    {
        using var game = OfferGame.Start();
        // OfferGame.Start has turned this question off, and without it the purchase below would go
        // through with nothing in front of the offer.
        game.Get<GemButtonManager>().GemConfirmationEnabled = true;
        // It takes two offers for tabs to be worth showing, and a price in gems for the question
        // to be asked. Four gems are well within the 500 that the player has.
        var two = Enumerable.Range(1, 2).Select(id => new Offer(Present(id, $"sale_{id}", SpecialOfferChoice.EventOffers) with
        {
            IsFree = false,
            InGamePrice = new($"{ExchangeType.Score}", $"{ScoreType.Gem}", 4),
            Attributes = new() { Title = $"Sale {id}", PopupName = OfferTemplates.Small },
        })).ToList();
        foreach (var offer in two) game.Get<SpecialOfferManager>().ActivateSpecialOffer(offer);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData(two));
        game.Seconds(1);
        game.Tap("Next");
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<MultipleOfferPopup>()!;
        // The parts are fetched after the turn to the second offer, so the title is the one that
        // is on show. The same two objects are then followed through all three checks.
        Component[] parts = [Scenes.First<SpecialOfferPopup>()!.Frame().Title, window.TabRoot];
        Assert.All(parts, part => Assert.Equal(1, AlphaOf(part)));
        game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(GemSpendConfirmationPopup)));
        Assert.All(parts, part => Assert.Equal(0, AlphaOf(part)));
        game.Press(Key.Escape);
        game.Seconds(1);
        // Escape declines the question, and both parts must be back in full, not just the window
        // in front.
        Assert.All(parts, part => Assert.Equal(1, AlphaOf(part)));
        Assert.Empty(game.Errors);

        // Multiplies the alpha of all canvas groups from the part up to the root, where a place
        // without a group counts as 1. Groups of 1 and 0.5 give 0.5, and a single 0 anywhere above
        // hides the part.
        static float AlphaOf(Component part)
        {
            var alpha = 1f;
            for (var place = part.Transform; place != null; place = place.Parent) alpha *= place.Object.Get<CanvasGroup>()?.Alpha ?? 1;
            return alpha;
        }
    }

    /// <summary>The icons below an offer lead to the others.</summary>
    [Fact]
    public void A_click_on_another_offers_icon_leads_there_and_one_beside_the_window_closes_it()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        var three = Enumerable.Range(1, 3).Select(id => new Offer(Present(id, $"gift_{id}", SpecialOfferChoice.EventOffers) with
        {
            Items = [new("2", "2", 5, 1, PackageItemOperationType.Add), new("2", "3", 5, 2, PackageItemOperationType.Add)],
            Attributes = new() { Title = $"Gift {id}", PopupName = OfferTemplates.Small },
        })).ToList();
        foreach (var offer in three) offers.ActivateSpecialOffer(offer);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData(three));
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<MultipleOfferPopup>()!;
        // Goes to the third offer, back to the first, and then clicks the first while it is
        // already in front, which must change nothing. Tabs count from 0 and titles from 1, so tab
        // 2 leads to "Gift 3".
        foreach (var chosen in new[] { 2, 0, 0 })
        {
            var tab = window.TabRoot.Children[chosen].Object.GetBelow<Button>()!;
            game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((RectTransform)tab.Transform));
            game.Seconds(1);
            Assert.Equal($"Gift {chosen + 1}", Scenes.First<SpecialOfferPopup>()!.Frame().Title.Text);
        }
        game.Loop.Finger.Tap(new(30, 300));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_old_save_that_has_lost_the_clock_of_an_offer_gets_it_back()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        // EndTime 0 replaces the far end that Present sets, so that only LifeTime limits the
        // offer.
        game.Get<PackageCatalogue>().UpdatePackages(
            [Present(1, "hour", SpecialOfferChoice.SpecialOffers) with { LifeTime = 3600, EndTime = 0 }]);
        offers.UpdatePackages();
        offers.IgnoreRequirementsAndActivateOffer("hour", show: false);
        game.Seconds(60);
        LoseClock();
        // After 60 of 3600 seconds about 3540 must be left, with some room for the time that the
        // steps take. A clock that simply started anew would show 3600 and fail.
        Assert.InRange(offers.GetActiveOfferSecondsLeft("hour"), 3530, 3541);
        // Now more than 3660 seconds have passed since the activation. The offer must end instead
        // of getting a new clock.
        game.Loop.Clock.Skip(3600);
        LoseClock();
        Assert.False(offers.IsOfferActive("hour"));
        Assert.Empty(game.Errors);

        // Deletes the timer under the manager's own key and then has the packages read again,
        // which is where the missing clock must be noticed: within its hour the offer gets the
        // rest of its time, after it the offer ends.
        void LoseClock()
        {
            game.Get<TimerManager>().DeleteTimer(new("SpecialOfferManager", "LifeTime*hour"));
            offers.UpdatePackages(); // as at each start
        }
    }

    [Theory]
    [InlineData(3600, false)]
    [InlineData(0, true)] // it has no clock
    public void An_offer_lasts_as_long_as_it_says(int seconds, bool staysForDays)
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        game.Get<PackageCatalogue>().UpdatePackages(
        [
            Present(1, "hour", SpecialOfferChoice.SpecialOffers) with
            {
                LifeTime = seconds,
                EndTime = 0,
                RawAttributes = $$"""{"Title":"1","PopupName":"{{OfferTemplates.Small}}","IsOneTime":true}""",
            },
        ]);
        offers.UpdatePackages();
        offers.IgnoreRequirementsAndActivateOffer("hour", show: false);
        // No time has passed since the activation, so the whole life time is left. Without a clock
        // the rest reads 0, and the offer doesn't count as limited in time.
        Assert.Equal((seconds, seconds > 0), (offers.GetActiveOfferSecondsLeft("hour"), offers.IsAnyTimeLimitedOfferActive()));
        // Skip jumps over two days at once, and the two seconds after it let the game run on and
        // notice what has ended.
        game.Loop.Clock.Skip(2 * OfferGame.Day);
        game.Seconds(2);
        Assert.Equal(staysForDays, offers.IsOfferActive("hour"));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Without a clock on the first offer another basket may join it. With an hour on its clock a
    /// second basket is refused and the request gives null, while an offer of an event still comes.
    /// </summary>
    [Theory]
    [InlineData(0, SpecialOfferChoice.SpecialOffers, true)]
    [InlineData(3600, SpecialOfferChoice.SpecialOffers, false)]
    [InlineData(3600, SpecialOfferChoice.EventOffers, true)]
    public void Beside_an_offer_with_a_clock_only_one_of_an_event_comes(int seconds, string next, bool comes)
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        game.Get<PackageCatalogue>().UpdatePackages(
            [Present(1, "first", SpecialOfferChoice.SpecialOffers) with { LifeTime = seconds, EndTime = 0 }, Present(2, "next", next)]);
        offers.UpdatePackages();
        offers.IgnoreRequirementsAndActivateOffer("first", show: false);
        Assert.Equal(comes ? "next" : null, offers.RequestNewSpecialOffer()?.RefId);
        Assert.Equal(comes, offers.IsOfferActive("next"));
    }

    [Fact]
    public void What_was_left_lying_lets_others_come_first()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        game.Get<PackageCatalogue>().UpdatePackages(
        [
            Present(1, "once", SpecialOfferChoice.SpecialOffers) with
            {
                Priority = 9,
                RawAttributes = $$"""{"Title":"1","PopupName":"{{OfferTemplates.Small}}","IsOneTime":true}""",
            },
            Present(2, "best", SpecialOfferChoice.SpecialOffers) with { Priority = 5 },
            Present(3, "other", SpecialOfferChoice.SpecialOffers),
        ]);
        offers.UpdatePackages();
        // "once" leads with priority 9 and doesn't return after it is rejected, being one-time.
        // "best" follows with 5, but after its own rejection "other" goes ahead in spite of its
        // lower priority. When both have been left once, "best" is next again.
        foreach (var next in (string[])["once", "best", "other", "best"])
        {
            Assert.Equal(next, offers.RequestNewSpecialOffer()?.RefId);
            offers.DeactivateOffer(next, reject: true);
            game.Seconds(2);
        }
    }

    [Fact]
    public void An_offer_that_has_come_follows_the_catalogue()
    {
        using var game = OfferGame.Start();
        // The time is taken once, so that both ends below are counted from the same moment.
        var (offers, now) = (game.Get<SpecialOfferManager>(), Timestamp.GetServerTimeInSeconds());
        var lunch = Present(1, "lunch", SpecialOfferChoice.EventOffers) with { EndTime = now + OfferGame.Day };
        Sell(lunch);
        offers.IgnoreRequirementsAndActivateOffer("lunch", show: false);
        Sell(lunch with { EndTime = now + (2 * OfferGame.Day) });
        // The end has moved from one day to two while the offer was active. More than a day left
        // shows that it has taken over the new end.
        Assert.InRange(offers.GetActiveOfferSecondsLeft("lunch"), OfferGame.Day + 1, 2 * OfferGame.Day);
        // The new requirement asks for a level above 99, and the player is at 20. The offer goes
        // although it was activated without regard to requirements.
        Sell(lunch with { Requirements = [new(null, PackageRequirementOperationType.GreaterThan, "99", "Level")] });
        Assert.False(offers.IsOfferActive("lunch"));

        // The two calls belong together: the first changes the catalogue, the second makes the
        // manager compare its active offers with it.
        void Sell(Package package)
        {
            game.Get<PackageCatalogue>().UpdatePackages([package]);
            offers.UpdatePackages();
        }
    }

    /// <summary>The least important makes room, also in a window that is open.</summary>
    [Fact]
    public void Of_four_offers_of_events_three_stay()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        game.Get<PackageCatalogue>().UpdatePackages([.. Enumerable.Range(1, 4).Select(id =>
            Present(id, $"event_{id}", SpecialOfferChoice.EventOffers) with
            {
                Priority = id == 2 ? 0 : 5,
                RawAttributes = $$"""{"Title":"{{id}}","PopupName":"{{OfferTemplates.Small}}","IsHudOffer":true}""",
            })]);
        offers.UpdatePackages();
        for (var id = 1; id <= 3; id++) offers.IgnoreRequirementsAndActivateOffer($"event_{id}", show: false);
        Assert.Equal(3, offers.GetActiveHudSpecialOffers().Count);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData(offers.GetActiveHudSpecialOffers()));
        game.Seconds(1);
        // This would be the fourth. Event 2 has priority 0 against 5 for the others, so it goes,
        // and not event 1, which has been there longest.
        offers.IgnoreRequirementsAndActivateOffer("event_4", show: false);
        game.Seconds(1);
        Assert.Equal(["event_4", "event_3", "event_1"], offers.GetActiveHudSpecialOffers().Select(offer => offer.RefId));
        // The open window was given events 1 to 3. It loses event 2 but doesn't take in event 4,
        // which leaves two tabs.
        Assert.Equal(2, game.Get<PopupManager>().GetActivePopup<MultipleOfferPopup>()!.TabRoot.Children.Count);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_offer_opens_by_itself_only_while_nobody_knows_its_window()
    {
        using var game = OfferGame.Start();
        var (offers, popups) = (game.Get<SpecialOfferManager>(), game.Get<PopupManager>());
        game.Get<PackageCatalogue>().UpdatePackages([.. Enumerable.Range(1, 2).Select(id =>
            Present(id, $"offer_{id}", SpecialOfferChoice.SpecialOffers) with
            {
                RawAttributes = $$"""{"Title":"{{id}}","PopupName":"{{OfferTemplates.Small}}","IsHudOffer":true,"ShowLifeTime":5000}""",
            })]);
        offers.UpdatePackages();
        for (var id = 1; id <= 2; id++)
        {
            offers.IgnoreRequirementsAndActivateOffer($"offer_{id}", show: false);
            // While offers are switched off nothing may queue, and the vain attempt must not count
            // as an introduction, since the same offer is tried again right after with the switch
            // on.
            game.Get<GemOffers>().AreOn = false;
            offers.TryShowAllActiveOffer();
            Assert.False(popups.IsInQueue<MultipleOfferPopup>());
            game.Get<GemOffers>().AreOn = true;
            offers.TryShowAllActiveOffer();
            // Only the first offer brings up the window. By the second round the player has seen
            // it, so nothing queues.
            Assert.Equal(id == 1, popups.IsInQueue<MultipleOfferPopup>());
            if (id == 2) continue;
            // Opens the waiting window and closes it again with Escape, so that the second round
            // starts with the window known and the queue empty.
            popups.ShowNextUnasked();
            game.RunUntil(() => popups.IsOpen<MultipleOfferPopup>());
            game.Seconds(1);
            game.Press(Key.Escape);
            game.Seconds(1);
        }
        var known = offers.GetSpecialOffersModel().SpecialOfferHistory;
        Assert.Equal((1, 0), (known["offer_1"].ShowCount, known["offer_2"].ShowCount)); // only what was seen counts
        Assert.Empty(game.Errors);
    }

    /// <summary>The window would open empty, and all later offers would count as introduced.</summary>
    [Fact]
    public void An_offer_that_stands_only_in_the_bank_opens_no_window_by_itself()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        game.Get<PackageCatalogue>().UpdatePackages([Present(1, "offer", SpecialOfferChoice.SpecialOffers) with
        {
            RawAttributes = $$"""{"Title":"1","PopupName":"{{OfferTemplates.Small}}","ShowInBank":true,"ShowLifeTime":5000}""",
        }]);
        offers.UpdatePackages();
        offers.IgnoreRequirementsAndActivateOffer("offer", show: false);
        offers.TryShowAllActiveOffer();
        Assert.False(game.Get<PopupManager>().IsInQueue<MultipleOfferPopup>());
        // The bank lists the offer, so it is active, and the queue isn't empty merely because the
        // activation failed.
        Assert.Equal("offer", Assert.Single(offers.GetActiveBankSpecialOffers()).AppReferenceId);
    }

    /// <summary>Its window waits until the player rests, which may take long.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offer_that_nobody_wants_any_more_or_that_has_gone_does_not_introduce_itself(bool isSwitchedOff)
    {
        using var game = OfferGame.Start();
        var (offers, popups) = (game.Get<SpecialOfferManager>(), game.Get<PopupManager>());
        game.Get<PackageCatalogue>().UpdatePackages([Present(1, "offer", SpecialOfferChoice.EventOffers) with
        {
            RawAttributes = $$"""{"Title":"1","PopupName":"{{OfferTemplates.Small}}","IsHudOffer":true,"ShowLifeTime":5000}""",
        }]);
        offers.UpdatePackages();
        offers.IgnoreRequirementsAndActivateOffer("offer", show: false);
        offers.TryShowAllActiveOffer();
        // The window has to be waiting first, or the last check would pass with nothing to take
        // away.
        Assert.True(popups.IsInQueue<MultipleOfferPopup>());
        if (isSwitchedOff) game.Get<GemOffers>().AreOn = false;
        else offers.TryDeactivateActiveHudEventOffer();
        // No time is given in between, so either way the window must be out of the queue at once.
        Assert.False(popups.IsInQueue<MultipleOfferPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Builds a free package without requirements or a life time. It names all four test groups and
    /// ends at the largest int, so that neither group, price nor date keeps it away unless a test
    /// says so. It has no attributes either, so a test that opens a window adds at least a title
    /// and the window's name.
    /// </summary>
    private static Package Present(int id, string name, string category) => new()
    {
        Id = id,
        AppReferenceId = name,
        Category = category,
        TestGroups = ["A", "B", "C", "D"],
        Items = [Shells],
        IsInGame = true,
        IsFree = true,
        EndTime = int.MaxValue,
    };

    /// <summary>
    /// Turns an x within the part's own rect into one in the world, so that parts with different
    /// parents can be compared.
    /// </summary>
    private static float Edge(RectTransform part, float x) => part.ToWorld(new(x, 0, 0)).X;
}
