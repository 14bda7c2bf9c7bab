/*
 * Checks when a neighbour offers missing goods, how offers are scored, and that accepting one
 * closes the gap exactly. Requests go to IComplementaryOfferManager with the total amount needed,
 * not the difference, either directly or by leaving a restoration window. The game then needs some
 * seconds before the helping hand shows, and TapPresent accepts it. OfferGame.Start gives a game
 * in which neighbours already help, while a plain TestGame.Start does not.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Payments;
using static BrindleCove.Game.Tests.Bank.OfferGame;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Neighbours help whoever lacks a little.</summary>
public class HelpingHandTests
{
    /// <summary>They need 10 wood, and the best help is what closes the gap.</summary>
    [Theory]
    [InlineData(4, 6, 100)]
    [InlineData(4, 3, 92.5)]
    [InlineData(4, 20, 86)]
    [InlineData(10, 6, 0)] // they have enough
    public void Help_is_the_better_the_closer_it_comes(int held, int wood, float score)
    {
        using var game = OfferGame.Start();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 30, held);
        var needed = new Dictionary<ExchangeTypeTuple, int> { [new(ExchangeType.ResourceItem, 30)] = 10 };
        var handler = game.Get<ComplementaryOfferHandler>();
        // Held 4 of 10, the gap is 6, and exactly 6 scores 100. Three too few cost 7.5, which is
        // 2.5 each, while 20 is 14 too many and costs 14, one each. Falling short thus weighs more
        // than bringing too much.
        Assert.Equal(
            score, handler.GetMatchingScore(new(ExchangeType.ResourceItem, 30, wood), PackageItemOperationType.Add, needed), 0.01f);
        // Good 10 is not among the needed ones, so it gets the same negative score whatever its
        // amount.
        Assert.Equal(
            -7.5f, handler.GetMatchingScore(new(ExchangeType.ResourceItem, 10, wood), PackageItemOperationType.Add, needed), 0.01f);
    }

    [Fact]
    public void Nobody_helps_whom_nobody_knows_yet()
    {
        using var game = TestGame.Start();
        game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, 30, 30)], "Mill");
        game.Seconds(1);
        Assert.False(game.IsShown(OfferTemplates.HelpingHand));
    }

    [Fact]
    public void A_neighbour_closes_the_gap_once_a_day()
    {
        using var game = OfferGame.Start();
        // Holding 18 of the 30 asked for, the player must get exactly 12.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 30, 18);
        var helpers = game.Get<IComplementaryOfferManager>();
        helpers.RequestOffer([new(ExchangeType.ResourceItem, 30, 30)], "Mill");
        game.Seconds(1);
        game.TapPresent(OfferTemplates.HelpingHand);
        game.Seconds(2);
        Assert.Equal(30, game.Count(30));
        // Another good on the same day: the limit applies to help as a whole, not to each good.
        helpers.RequestOffer([new(ExchangeType.ResourceItem, 10, 8)], "Mill");
        game.Seconds(1);
        Assert.False(game.IsShown(OfferTemplates.HelpingHand));
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody brings clay to whoever has just asked where it lies: they are shown that.</summary>
    [Theory]
    [InlineData("leaves the ruin", true)]
    [InlineData("asks for the way", false)]
    [InlineData("asks for it where the rest is sold", false)]
    [InlineData("leaves the game", false)]
    public void A_neighbour_helps_whoever_leaves_a_ruin_and_not_whoever_asks_for_the_way(string deed, bool isHelped)
    {
        using var game = OfferGame.Start();
        const int Clay = 20;
        const string Kitchen = "TavernBuilding_BaseTavern_1_1";
        // Too little for the kitchen, so its row of clay offers a hint and leaving could bring
        // help.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Clay, 4);
        game.Get<PopupManager>().Show(new RestorationPopupData(game.Reveal(Kitchen)));
        game.Seconds(1);
        if (deed == "asks for the way")
            Scenes.All<PartialProgressRequiredItem>().Single(row => row.GetExchangeData().SubType == Clay).OnHintClick();
        else if (deed == "asks for it where the rest is sold")
        {
            // With goods missing, this opens the window that sells the rest, and the hint is
            // pressed there.
            Scenes.First<RestorationPopup>()!.RestoreButtonClick();
            game.Seconds(1);
            Scenes.First<MissingItemUIElement>()!.OnHintClick();
        }
        else if (deed == "leaves the game")
        {
            game.CloseFor(60);
            game.TapTitleAway();
        }
        else game.Press(Key.Escape);
        // Long enough for help to turn up, so that its absence in the other cases means something.
        game.Seconds(15);
        Assert.Equal(isHelped, game.IsShown(OfferTemplates.HelpingHand));
        Assert.False(game.IsShown(nameof(RestorationPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Wood, stone, fibre, clay and a plank: for each there is somebody who has some over, and they come again when they have rested.
    /// </summary>
    [Theory]
    [InlineData(30, 12)]
    [InlineData(10, 8)]
    [InlineData(1100, 10)]
    [InlineData(20, 6)]
    [InlineData(60, 1)]
    public void Everybody_helps_with_what_they_have(int good, int amount)
    {
        using var game = OfferGame.Start();
        for (var visit = 0; visit < 2; visit++)
        {
            var held = game.Count(good);
            // Asks for what is held plus the amount, so the gap is the same on both visits
            // although the first has raised the stock.
            game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, good, held + amount)], "Mill");
            game.Seconds(1);
            game.TapPresent(OfferTemplates.HelpingHand);
            game.Seconds(2);
            Assert.Equal(held + amount, game.Count(good));
            // A minute over three days, by which time the helper has rested.
            game.CloseFor((3 * Day) + 60);
            game.AnswerGreetings();
        }
        Assert.Empty(game.Errors);
    }
}
