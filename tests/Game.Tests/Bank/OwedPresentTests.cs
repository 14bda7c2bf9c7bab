using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Popup;

namespace BrindleCove.Game.Tests.Bank;

public class OwedPresentTests
{
    /// <summary>Whoever's game ends in front of a present finds it again, once, and nobody has to take it.</summary>
    [Theory]
    [InlineData(OfferTemplates.Gift, true)]
    [InlineData(OfferTemplates.Gift, false)]
    [InlineData(OfferTemplates.HelpingHand, true)]
    public void A_present_waits_until_it_is_taken_or_left(string present, bool takes)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        if (present == OfferTemplates.Gift) game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        else game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, 30, game.Count(30) + 12)], "Mill");
        game.RunUntil(() => game.IsShown(present), 20);
        game.Seconds(30); // until the save is written
        game.Kill();
        game.RunUntil(() => game.IsShown(present), 30);
        game.Seconds(1); // they have to see it first
        var wood = game.Count(30);
        if (takes) game.Press(Key.Enter);
        else
        {
            game.Press(Key.Escape);
            game.Seconds(1);
            game.Get<PopupManager>().GetActivePopup<ConfirmationPopup>()!.RedButton.OnSubmit();
        }
        game.RunUntil(() => !game.IsShown(present), 20);
        if (present == OfferTemplates.HelpingHand) Assert.Equal(wood + 12, game.Count(30));
        game.Seconds(30);
        game.Kill();
        game.Seconds(15);
        Assert.False(game.IsShown(present));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_present_that_a_journey_has_closed_comes_again()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        game.RunUntil(() => game.IsShown(OfferTemplates.Gift), 20);
        game.Seconds(1);
        game.Get<PopupManager>().HideActivePopups();
        game.RunUntil(() => !game.IsShown(OfferTemplates.Gift), 5);
        game.RunUntil(() => game.IsShown(OfferTemplates.Gift), 60);
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(60);
        Assert.False(game.IsShown(OfferTemplates.Gift));
        Assert.Empty(game.Errors);
    }
}
