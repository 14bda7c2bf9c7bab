/*
 * Opens the production window at the Watermill, moves on with the arrows, and checks where they
 * lead, which workshop then gets the work, what the camera shows after closing and what becomes of
 * a remark. MendMills comes first in each test and makes the Watermill and the Sawmill usable, so
 * the arrows go round between these two. An arrow doesn't open a new window but gives the open one
 * another building.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>The arrows beside a workshop's name.</summary>
public sealed class NextWorkshopTests
{
    [Theory]
    [InlineData("NextWorkshop")]
    [InlineData("PreviousWorkshop")]
    public void Arrows_lead_round_all_workshops_but_ruins(string arrow)
    {
        const int Plank = 2070;
        using var trade = new TradeGame();
        var (mill, sawmill) = MendMills(trade);
        var (popups, items) = (trade.Get<PopupManager>(), trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController);
        popups.Show(new ProductionPopupData(items.Find(mill)!));
        trade.Whole.Seconds(1);
        // Fetched once and kept, as the arrows must change this same window.
        var popup = popups.GetActivePopup<ProductionPopup>()!;
        // With two workshops both arrows give the same order, and the third step shows that the
        // round goes on past its start.
        foreach (var next in (string[])["Sawmill", "Watermill", "Sawmill"])
        {
            trade.Whole.Tap(arrow);
            trade.Whole.Seconds(1);
            // The info and the map item must change together, or the window would show one
            // workshop and give its work to the other.
            Assert.Equal((next, next), (popup.BuildingInfo.Type, popup.MapItem.Definition.ItemSubType));
        }

        trade.Whole.Tap($"Recipe_{Plank}");
        trade.Whole.Tap($"Recipe_{Plank}");
        trade.Whole.Seconds(1);
        // The third arrow left the window at the Sawmill, so the plank must lie in a slot there,
        // while the Watermill, where the window was opened, has nothing to do.
        var work = trade.Get<IProductionManager>();
        Assert.Contains(work.GetSlots(sawmill), slot => slot.ResourceItemType == Plank);
        Assert.DoesNotContain(work.GetSlots(mill), slot => slot.IsOccupied);
        Assert.Empty(trade.Whole.Errors);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)] // round to the first one again
    public void Whoever_closes_the_window_stays_where_the_arrows_have_led(int steps, bool comesBack)
    {
        using var trade = new TradeGame();
        var (mill, sawmill) = MendMills(trade);
        var (camera, items) = (trade.Get<ICameraController>(), trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController);
        camera.SetPositionAndZoom(mill.Rect.Position, 0.5f);
        trade.Whole.Seconds(1);
        // The player's own view before any window is open; closing is measured against it.
        var before = camera.OwnView;
        trade.Get<PopupManager>().Show(new ProductionPopupData(items.Find(mill)!));
        trade.Whole.Seconds(1);
        for (var step = 0; step < steps; step++)
        {
            trade.Whole.Tap("NextWorkshop");
            trade.Whole.Seconds(1);
        }

        trade.Whole.Press(Key.Escape);
        trade.Whole.Seconds(1);
        Assert.Equal(before.Zoom, camera.OwnView.Zoom, 0.01f);
        // One step ends at the Sawmill, so the camera must have moved by at least 0.1. Two steps
        // end at the Watermill again, so it must be back. The zoom returns in both cases.
        Assert.Equal(comesBack, Vector3.Distance(before.Place, camera.OwnView.Place) < 0.1f);
        // The workshop shown last must lie within the screen, whichever of the two it is.
        var place = trade.Whole.PlaceOnMap((comesBack ? mill : sawmill).Id!);
        Assert.True(place.X > 0 && place.Y > 0 && place.X < Screen.Size.X && place.Y < Screen.Size.Y, $"{place}");
    }

    [Fact]
    public void What_is_said_of_a_full_workshop_does_not_go_along_to_the_next()
    {
        const int Feed = 160;
        using var trade = new TradeGame(wantsGemOffers: false);
        var (mill, _) = MendMills(trade);
        var (work, remark) = (trade.Get<IProductionManager>(), trade.Get<TooltipComponent>());
        var workshop = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.Find(mill)!;
        trade.Get<PopupManager>().Show(new ProductionPopupData(workshop));
        trade.Whole.Seconds(1);
        var recipes = trade.Get<IBuildingInfoManager>().GetProductionBuildingInfo(mill.ItemSubType).Recipes;
        var feed = recipes.Single(recipe => recipe.Product == Feed);
        // Fills the workshop until the manager refuses. That must be for want of a place and not
        // of ingredients, which the wording of the remark confirms below.
        while (work.TryStartProduction(mill, feed, out _)) { }
        trade.Whole.Loop.Finger.Drag(
            trade.Whole.PlaceOf($"Recipe_{Feed}"), Camera.Main!.WorldToScreen(workshop.GetRectCenterWorldPosition()));
        trade.Whole.Seconds(0.5f);
        Assert.Equal((true, "All places are taken."), (remark.IsShowing, remark.Text.Text.TrimEnd()));
        trade.Whole.Tap("NextWorkshop");
        // Checked without any wait: the remark belongs to the Watermill and has to vanish with the
        // tap itself.
        Assert.False(remark.IsShowing);
    }

    /// <summary>A new version may ask for a higher level than the player has. The island doesn't open it either, then.</summary>
    [Theory]
    [InlineData(19, false)]
    [InlineData(20, true)]
    public void No_arrow_leads_to_a_workshop_that_waits_for_a_level(int level, bool leadsThere)
    {
        // The Sawmill asks for level 20, so 19 is one too low and 20 is just enough.
        using var trade = new TradeGame(level: level, change: content => content.ChangeTable("ProductionBuildings", table =>
            table["ProductionBuildings"]!.AsArray().Single(workshop => (string?)workshop!["Type"] == "Sawmill")!["UnlockLevel"] = 20));
        // The Sawmill is mended in both cases, so only its level can keep the arrow away.
        var (mill, _) = MendMills(trade);
        trade.Get<PopupManager>().Show(new ProductionPopupData(trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.Find(mill)!));
        trade.Whole.Seconds(1);
        // At level 19 no other workshop is left to go to, so the arrow itself must be missing. The
        // check of the window shows that the arrow isn't missing merely because nothing opened.
        Assert.Equal((true, leadsThere), (trade.Whole.IsShown(nameof(ProductionPopup)), trade.Whole.IsShown("NextWorkshop")));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>
    /// Mends the stairs and the bridge before the two mills, and returns the mills' definitions, by
    /// which the tests find their map items, slots and places.
    /// </summary>
    private static (MapItemDefinition Mill, MapItemDefinition Sawmill) MendMills(TradeGame trade)
    {
        foreach (var way in (string[])["RestorableBuilding_StoneStairs_1_1", "RestorableBuilding_Bridge_1_1"]) trade.Building(way);
        return (trade.Building("ProductionBuilding_Watermill_1_1"), trade.Building("ProductionBuilding_Sawmill_1_1"));
    }
}
