/*
 * Covers calling off orders in a workshop on the home map: the wheat comes back, the queue closes
 * up and the building on the map follows. Two tests work through the open window and its crosses,
 * while the last one calls the production manager directly and looks at the map item. Feed costs 3
 * wheat and takes 60 seconds, which is where the expected counts and plans come from.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>At home the player may think better of what they have begun.</summary>
public sealed class CalledOffOrderTests
{
    [Fact]
    public void An_order_that_is_called_off_leaves_its_place()
    {
        using var mill = new WorkshopGame(MapTypeHelper.BaseMapIndex);
        mill.Give(Wheat, 9);
        mill.Begin(Feed, Feed, Feed);
        mill.Open();
        var cross = mill.Game.PlaceOf("CancelOrder");
        // Both taps go to the place measured beforehand. The second one must not call off another
        // order that has moved up under the finger.
        mill.Game.Loop.Finger.Tap(cross);
        mill.Game.Loop.Finger.Tap(cross); // a double click, out of habit
        mill.Seconds(0.1f);
        // Three orders used up all 9 wheat, and one of them gives back 3. The order at work goes
        // on from 59 seconds instead of starting again.
        Assert.Equal((3, "160 59, 160 119"), (mill.Count(Wheat), mill.Plan));

        mill.Game.Tap("CancelOrder");
        mill.Seconds(0.1f);
        // Only the order that is already at work is left, and the window offers no cross for it.
        Assert.False(mill.Game.IsShown("CancelOrder"));
        Assert.Equal((6, "160 59"), (mill.Count(Wheat), mill.Plan));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)] // not all places fit
    public void The_cross_of_an_order_is_whole_also_at_the_end_of_the_row(int width, int height)
    {
        using var mill = new WorkshopGame(MapTypeHelper.BaseMapIndex);
        mill.Game.Loop.Window.Resize(new(width, height));
        for (var step = 0; step < 3; step++) mill.Upgrades.UpgradeTheBuilding(mill.Building);
        mill.Give(Wheat, 30);
        while (mill.Production.FindEmptySlot(mill.Building) != null) mill.Begin(Feed);
        mill.Open();
        var area = Scenes.First<ProductionPopup>()!.SlotArea;
        // Scrolls to the far end, where the last order's cross could be cut off by the edge of the
        // view.
        area.View.NormalizedPosition = Vector2.One;
        mill.Seconds(0.1f);
        var cross = UIUtils.GetWorldRect(area.GetSlotItems()[^1].DeleteOrderButton!.RectTransform);
        var view = UIUtils.GetWorldRect(area.View.Viewport);
        Assert.True(cross.XMax <= view.XMax && cross.YMax <= view.YMax, $"{cross} in {view}");
    }

    [Fact]
    public void A_mill_whose_only_order_is_called_off_goes_to_sleep()
    {
        using var mill = new WorkshopGame(MapTypeHelper.BaseMapIndex);
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        mill.Seconds(1);
        var workshop = mill.Game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.Find(mill.Building)!;
        var sleep = workshop.Behavivours.OfType<ProductionSleepItemBehaviour>().Single();
        Assert.Equal((false, 1), (sleep.SleepObject.ActiveSelf, Scenes.All<GoodsCall>().Count()));
        // Called directly, since the window shows no cross for an order at work.
        mill.Production.RefreshCanceledOrder(mill.Building, mill.Slot(Feed));
        mill.Seconds(1);
        // Without orders the sleep object must be shown and the call for goods gone; one second
        // earlier it was the other way round.
        Assert.Equal((true, 0), (sleep.SleepObject.ActiveSelf, Scenes.All<GoodsCall>().Count()));
    }
}
