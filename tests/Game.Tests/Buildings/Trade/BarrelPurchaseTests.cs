/*
 * Covers paying gems for what a barrel at the cargo port lacks. AskAboutBarrel buys the first
 * ship, takes the wanted goods out of stock, taps through to the gem question and returns the
 * requirement it is about. Both tests go on from that open question, agree to it and compare the
 * gems with those counted before.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>Gems for what a barrel lacks.</summary>
public sealed class BarrelPurchaseTests
{
    [Fact]
    public void Whoever_buys_for_a_barrel_is_asked_once_and_sees_what_they_get()
    {
        using var trade = new TradeGame();
        var want = AskAboutBarrel(trade);
        var question = trade.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        var bought = Assert.Single(((GemSpendConfirmationPopupData)question.Data).Goods);
        Assert.Equal((want.SubType, want.Value), (bought.SubType, bought.Value));
        // Read before agreeing, because afterwards the gems are spent and the barrel is filled.
        var (gems, price) = (trade.Gems, trade.Get<ICargoPortManager>().GetMissingRequirementGemAmount(bought));
        trade.Whole.AgreeToSpendGems();
        trade.Whole.Seconds(1);
        Assert.Equal((gems - price, 0), (trade.Gems, trade.Count(bought))); // what was bought lies in the barrel
        Assert.Single(trade.Berths.Slots[0].Orders, barrel => barrel.OrderState == CargoOrderState.Completed);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>Somebody on the island still brings some of it in.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void What_comes_in_while_the_player_is_asked_isnt_paid_for(int missing)
    {
        using var trade = new TradeGame();
        var want = AskAboutBarrel(trade);
        trade.Set(want.Type, want.SubType, want.Value - missing);
        // Asked for after the stock has changed, so it is the price of what is still missing: of a
        // want of 5, one piece in the first case and none in the second.
        var (gems, price) = (trade.Gems, trade.Get<ICargoPortManager>().GetMissingRequirementGemAmount(want));
        trade.Whole.Seconds(1);
        trade.Whole.AgreeToSpendGems();
        trade.Whole.Seconds(1);
        Assert.Equal((gems - price, false), (trade.Gems, trade.Whole.IsShown(nameof(GemSpendConfirmationPopup))));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The player has nothing for the first ship, and wants to buy what goes into one of her barrels.</summary>
    private static ExchangeData AskAboutBarrel(TradeGame trade)
    {
        var (port, ports) = (trade.Building(TradeGame.Port), trade.Get<ICargoPortManager>());
        Assert.True(ports.BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(20);
        var wants = trade.Berths.Slots[0].Orders.ConvertAll(barrel => barrel.Requirements[0]);
        // Emptied before the popup opens, so that the barrels lack the whole of their first
        // requirement.
        foreach (var want in wants) trade.Set(want.Type, want.SubType, 0);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(2);
        // Only a requirement with a price above 0 can lead to the gem question. First throws if
        // there is none, which ends the test here and not at a later tap.
        var forSale = wants.First(want => ports.GetMissingRequirementGemAmount(want) > 0);
        Scenes.All<CargoPortOrderItem>().First(barrel => barrel.GetOrderModel().Requirements[0] == forSale).Item.OnSubmit();
        trade.Whole.Seconds(1);
        trade.Whole.TapIn("LoadBubble", "BuyButton");
        trade.Whole.Seconds(1);
        return forSale;
    }
}
