/*
 * Drives the port window with simulated clicks and checks when its two bubbles open and close: the
 * box for loading a barrel and the one that tells what a ship may bring. Every test starts its own
 * game and sets up the port before it touches the berths. It then shows the popup and lets a
 * second pass before looking the window up. Clicks go to world positions, so whatever lies on top
 * there receives them, and game time must run on before the effect is checked.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>The little boxes in the port's window.</summary>
public sealed class PortBubbleTests
{
    [Fact]
    public void A_button_beside_the_box_of_a_barrel_needs_one_click()
    {
        using var trade = new TradeGame();
        var port = trade.Building(TradeGame.Port);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(20);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!;
        Tap(window.GetVehicles()[0].GetOrderItems()[0].Item);
        Assert.True(window.LoadItemsBubbleBubble.Object.ActiveSelf);
        // One click has two effects here: it closes the box and buys the second ship. If the box
        // swallowed the click, the second value below would be false.
        Tap(window.GetVehicles()[1].BlueprintBuyButton);
        Assert.Equal((false, true), (window.LoadItemsBubbleBubble.Object.ActiveSelf, trade.Berths.Slots[1].IsVehiclePurchased));
        Assert.Empty(trade.Whole.Errors);

        // Clicks the middle of the part, then waits a second, so that two calls in a row never
        // count as a double click.
        void Tap(Component button)
        {
            trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
            trade.Whole.Seconds(1);
        }
    }

    /// <summary>She brings her barrels along, and they are set down anew at the quay.</summary>
    [Fact]
    public void Another_click_on_a_barrel_closes_its_box_though_the_ship_has_arrived_meanwhile()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!;
        var ship = window.GetVehicles()[0];
        ship.BlueprintBuyButton.OnSubmit();
        trade.Whole.Seconds(0.5f);
        // Measured half a second after the purchase, while she is still sailing in. Both clicks
        // use this spot, so it must lie on the barrel before and after her arrival.
        var barrel = UIUtils.GetWorldRectCenter(ship.GetOrderItems()[0].Item.Rect());
        trade.Whole.Loop.Finger.Tap(barrel);
        trade.Whole.Seconds(0.5f);
        Assert.Equal((true, true), (ship.IsSailing, window.LoadItemsBubbleBubble.Object.ActiveSelf));
        trade.Whole.Seconds(2);
        trade.Whole.Loop.Finger.Tap(barrel);
        trade.Whole.Seconds(1);
        Assert.Equal((false, false), (ship.IsSailing, window.LoadItemsBubbleBubble.Object.ActiveSelf));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Whoever_asks_what_a_ship_may_bring_goes_back_to_the_port()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        Assert.True(trade.Get<ICargoPortManager>().BuyNewVehicle(trade.Berths, trade.Berths.Slots[0]));
        trade.Whole.Seconds(20);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(trade.Building(TradeGame.Port)));
        trade.Whole.Seconds(1);
        var bubble = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!.CargoPortInfoBubble;
        // Each way of closing gets a full round. The second round also proves that the bubble can
        // be opened again after the first.
        foreach (var close in (Action[])[() => trade.Whole.Press(Key.Escape), () => trade.Whole.Loop.Finger.Tap(new(20, 20))])
        {
            trade.Whole.Tap("InfoButton");
            trade.Whole.Seconds(1);
            // Being active is not enough: the alpha of 1 shows that the bubble is fully visible.
            Assert.Equal((true, 1f), (bubble.Object.ActiveInHierarchy, bubble.CanvasGroup.Alpha));
            Assert.NotEqual("", bubble.TimeText.Text);
            Assert.Contains(bubble.Items, find => find.Object.ActiveSelf && find.Sprite != null);
            close();
            trade.Whole.Seconds(1);
            // Escape and the click outside may close the bubble alone; the port's window behind it
            // has to stay.
            Assert.Equal((false, true), (bubble.Object.ActiveSelf, trade.Whole.IsShown(nameof(CargoPortPopup))));
        }

        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void What_a_ship_may_bring_stands_beside_her_time_and_goes_with_another_click()
    {
        using var trade = new TradeGame();
        var port = trade.Building(TradeGame.Port);
        var (ports, berth) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, berth));
        foreach (var barrel in berth.Orders.ToList()) ports.CompleteOrder(trade.Berths, berth, barrel, trade.Anywhere);
        trade.Whole.Seconds(12);
        trade.Get<PopupManager>().Show(new CargoPortPopupData(port));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!;
        var info = trade.Whole.PlaceOf("InfoButton");
        Click();
        Assert.True(window.CargoPortInfoBubble.Object.ActiveSelf);
        var (bubble, time) = (window.CargoPortInfoBubble.Root, window.GetVehicles()[0].WaitingShipState);
        // Without this check, a hidden time would make the test for overlapping below worthless.
        Assert.True(time.Object.ActiveInHierarchy);
        Assert.False(UIUtils.GetWorldRect(bubble).Overlaps(UIUtils.GetWorldRect(time)));
        Click();
        Assert.False(window.CargoPortInfoBubble.Object.ActiveSelf);

        void Click()
        {
            trade.Whole.Loop.Finger.Tap(info);
            trade.Whole.Seconds(1);
        }
    }
}
