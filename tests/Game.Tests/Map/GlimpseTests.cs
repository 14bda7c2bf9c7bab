using BrindleCove.Game.Map.Cameras;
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
        Assert.InRange(KnownPicture.ShareOff(shown, hidden, Step), 0.01f, 1);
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
        Assert.Null(map.MapItemsController.GetMapItemAtCell(house));
        game.Get<ICameraController>().SetPositionAndZoom(house, 0);
        game.Frames(2);
        var place = game.Get<ICameraController>().GetCamera().WorldToScreen(new(house.X, 0, house.Y));
        using var picture = game.Loop.Draw();
        var part = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(part);
        canvas.DrawBitmap(picture, (Side / 2f) - place.X, Side - picture.Height + place.Y, SKSamplingOptions.Default);
        return part;
    }

    private static Vector2I HouseOf(MapDefinitions island) =>
        island.MapItemDefinitions.First(item => item.ItemType == MapItemType.MerchantBuilding).Rect.Position;
}
