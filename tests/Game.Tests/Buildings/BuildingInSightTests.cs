/*
 * Checks that windows leave in sight what they are about, and that the player gets the earlier
 * view back. One test opens two windows in turn about the well and follows its place while the
 * screen changes shape. Another buys tree beds and holds the place of each against the camera's
 * picture and the window. The last leaves the game while a window is open. The latter two note the
 * view before the window opens and compare it afterwards, so the camera needs a second to settle
 * first.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class BuildingInSightTests
{
    [Fact]
    public void Ruins_and_wells_stand_beside_their_windows_on_screens_of_any_shape()
    {
        using var trade = new TradeGame();
        var game = trade.Whole;
        AssertInSight(well => new RestorationPopupData(well));
        trade.Building(TradeGame.Well);
        AssertInSight(well => new BoostClaimablePopupData(well));
        Assert.Empty(game.Errors);

        // Runs once for each window. It looks the item up by its cell again each time, so the
        // second round gets whatever stands there by then.
        void AssertInSight(Func<MapItem, PopupData> about)
        {
            game.Loop.Window.Resize(new(1024, 768));
            var well = trade.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId[TradeGame.Well];
            var popup = trade.Get<PopupManager>().Show(about(
                trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(well.Rect.Position)!))!;
            // The first shape comes again at the end, so that the way back from the narrow screen
            // is tried too.
            foreach (var size in (Vector2I[])[new(1024, 768), new(1920, 1080), new(720, 1000), new(1024, 768)])
            {
                game.Loop.Window.Resize(size);
                game.Seconds(1);
                var (window, place) = (UIUtils.GetWorldRect(popup.Frame().Window), game.PlaceOnMap(TradeGame.Well));
                // At a width of 1024 this is 102.4, so with a window that begins at X 500 the
                // building must lie left of 397.6, or as far beyond the YMax of the window.
                var room = 0.1f * Screen.Size.X; // for half of the building
                Assert.True(place.X + room < window.X || place.Y - room > window.YMax, $"{place} lies behind {window} of {popup}");
            }
            trade.Get<PopupManager>().Hide(popup);
            game.Seconds(1);
        }
    }

    [Fact]
    public void Whoever_builds_tree_beds_sees_them_all_and_then_what_they_saw_before()
    {
        const int LastQuest = 2064;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(LastQuest);
        new Beachcomber(game).ListenToStory();
        game.Loop.Window.Resize(new(1024, 768));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1000);
        var (camera, items) = (game.Get<ICameraController>(), game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController);
        var post = game.ItemOf(MapItemType.TreeFarmPost);
        camera.SetPositionAndZoom(post.Definition.Rect.Position, 0); // as near as can be
        game.Seconds(1);
        var before = camera.NoteView();
        var window = game.Get<PopupManager>().Show<TreeFarmPostInfoPopup>(new TreeFarmPostInfoPopupData(post))!;
        game.Seconds(1);
        for (var built = 0; built < 4; built++)
        {
            window.Item.PurchaseButton.OnSubmit();
            game.Seconds(1);
        }

        var beds = items.GetAllMapItems().FindAll(item => item.Definition.ItemType.IsTreeFarmBed());
        // Four were bought above, so one bed must have stood there before.
        Assert.Equal(5, beds.Count);
        // Both checks are needed: a bed can be within the camera's picture and still be covered by
        // the window.
        Assert.All(beds, bed =>
        {
            var middle = bed.GetRectCenterWorldPosition();
            var place = camera.GetCamera().WorldToScreen(middle);
            Assert.True(camera.GetCamera().Shows(middle), $"{place} of {Screen.Size}");
            Assert.False(UIUtils.GetWorldRect(window.Rect()).Contains(place), $"{place} lies behind the window");
        });

        game.Press(Key.Escape);
        game.Seconds(1);
        var after = camera.NoteView();
        Assert.InRange(Vector3.Distance(before.Place, after.Place), 0, 0.1f);
        Assert.Equal(before.Zoom, after.Zoom, 0.01f);
        Assert.Empty(game.Errors);
    }
    [Theory]
    [InlineData(MapItemType.ProductionBuilding)]
    [InlineData(MapItemType.AnimalBuilding)]
    public void Whoever_leaves_the_game_at_a_window_comes_back_to_what_they_saw_before(MapItemType kind)
    {
        using var trade = new TradeGame();
        var game = trade.Whole;
        trade.MendAll();
        var building = game.ItemOf(kind).Definition;
        // Beside the building and at another zoom than its window chooses, so that opening the
        // window has to move the camera.
        game.Get<ICameraController>().SetPositionAndZoom(building.Rect.Position + new Vector2I(3, 3), 0.7f);
        game.Seconds(1);
        var before = game.Get<ICameraController>().OwnView;
        game.Tap(building.Id!);
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsAnyPopupOpen());
        // Without this difference in zoom the last comparison would hold even if nothing were ever
        // restored.
        Assert.NotEqual(before.Zoom, game.Get<ICameraController>().CameraZoomController.GetNormalizedZoom(), 0.1f);

        // The window is still open here, so its own closing can't bring the view back. The
        // controller is fetched again afterwards.
        game.CloseFor(10);
        Assert.Equal(before, game.Get<ICameraController>().OwnView);
        Assert.Empty(game.Errors);
    }
}
