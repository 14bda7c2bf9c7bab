/*
 * Checks how items under the fog are shown, once by comparing drawn pictures and once by reading
 * the layer of each item's renderer. For the pictures, Look starts a game with a changed map and
 * cuts out the place of one house. The other test clears an island in rounds and compares state
 * and layer after each. Both change the notes on the map's cells before the game starts.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support.Pictures;
using SkiaSharp;

namespace BrindleCove.Game.Tests.Map;

public sealed class GlimpseTests
{
    private const int Side = 90;
    private const int Step = 10;
    private const string NoQuest = "999999";

    [Fact]
    public void What_comes_next_shines_through_the_fog_unless_the_story_hides_it()
    {
        using var shown = Look(_ => { });
        using var hidden = Look(HideHouse);
        // The lower bound is the point: the pictures must differ by a share of at least 0.01, so a
        // mark that hides nothing fails here.
        Assert.InRange(KnownPicture.ShareOff(shown, hidden, Step), 0.01f, 1);
    }

    /// <summary>Else it would hide whoever stands in front of it.</summary>
    [Fact]
    public void What_is_seen_from_afar_stands_above_the_fog_only_as_long_as_it_is_a_mere_shape()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("BramsDen", content => content.ChangeMap("BramsDen", ShowAllFromAfar)));
        game.TapTitleAway();
        var (placements, clouds) = (game.Get<IMapPlacementDataManager>(), game.Get<ICloudManager>());
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        // Each round clears what stands open, so the fog draws back and other items change their
        // state in the next one.
        for (var round = 0; round < 5; round++)
        {
            // ToList settles the selection before the loop starts to take items out of the
            // controller.
            foreach (var item in items.GetAllMapItems().Where(IsInTheWay).ToList())
            {
                // This goes around the usual clearing, so the item has to leave the scene, the
                // map's data and the lookup one by one.
                item.Object.SetActive(false);
                placements.RemoveMapItem(item.Definition);
                items.RemoveMapItemFromLookupDictionary(item.Definition);
            }

            // The cells are worked out first, without waiting for navigation, and only then shown
            // by the refresh.
            clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false);
            clouds.RefreshComponents();
            var seen = items.GetAllMapItems().Where(item => item.Renderers.Count > 0).ToList();
            // Without a foggy item the check below would say nothing about shapes.
            Assert.Contains(seen, item => item.ViewState == MapItemViewState.Foggy);
            // Holds both ways: a foggy item must be on the cloud layer, and one in another state
            // must not be.
            Assert.All(seen, item =>
                Assert.Equal(item.ViewState == MapItemViewState.Foggy, item.Renderers[0].SortingLayer == MapLayers.Cloud));
        }
    }

    private static bool IsInTheWay(MapItem item) =>
        item.ViewState == MapItemViewState.Normal && item.Definition.ItemType.IsBasicMapItem();

    private static void ShowAllFromAfar(MapDefinitions island)
    {
        foreach (var item in island.MapItemDefinitions)
        {
            // A cell that has notes keeps them and gets one more; only a cell without any gets a
            // new entry.
            var remark = island.MetaDefinitionItems.Find(cell => cell.CellPosition == item.Rect.Position);
            if (remark == null) island.MetaDefinitionItems.Add(remark = new() { CellPosition = item.Rect.Position });
            remark.MetaList.Add(new(MetaType.VisibleUnderCloud) { Data = ["Tall"] });
        }
    }

    private static void HideHouse(MapDefinitions island)
    {
        var remark = new MetaDefinitionItem { CellPosition = HouseOf(island) };
        remark.MetaList.Add(new(MetaType.QuestVisibility) { Data = [NoQuest] });
        island.MetaDefinitionItems.Add(remark);
    }

    /// <summary>The fog over the market stall, which lies too deep in it to exist.</summary>
    private static SKBitmap Look(Action<MapDefinitions> change)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Picture, options.Content) = ("Base", (1280, 720), content => content.ChangeMap("Base", change)));
        game.TapTitleAway();
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var house = HouseOf(map.MapDefinitions);
        // The house must not be there as an item, so that the picture shows the glimpse of it and
        // not the house itself.
        Assert.Null(map.MapItemsController.GetMapItemAtCell(house));
        game.Get<ICameraController>().SetPositionAndZoom(house, 0);
        game.Frames(2);
        var place = game.Get<ICameraController>().GetCamera().WorldToScreen(new(house.X, 0, house.Y));
        using var picture = game.Loop.Draw();
        var part = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(part);
        // Moves the picture so that the house's place lands at the middle of the lower edge. The
        // place's Y counts from the bottom: at (640, 300) in a picture 720 high the shift is
        // (-595, -330), which brings column 640 to 45 and row 420 to 90.
        canvas.DrawBitmap(picture, (Side / 2f) - place.X, Side - picture.Height + place.Y, SKSamplingOptions.Default);
        return part;
    }

    private static Vector2I HouseOf(MapDefinitions island) =>
        island.MapItemDefinitions.First(item => item.ItemType == MapItemType.MerchantBuilding).Rect.Position;
}
