using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;
using BrindleCove.Tools.Cheats;
using BrindleCove.Tools.Designer.Island;
using BrindleCove.Tools.Designer.Layers.Painting;

namespace BrindleCove.Tour;

/// <summary>Islands as their designers see them, also those that no player can sail to now.</summary>
public sealed class DesignStop : ITourStop
{
    /// <summary>Makers have large screens, and the stop presses places on one.</summary>
    private static readonly (int Width, int Height) Size = (1920, 1080);

    public int Order => 910;

    public void Visit(Album album)
    {
        foreach (var island in (string[])["TreasureIsland"])
        {
            using var game = Open(DesignerTool.Design, island);
            album.Add(game, "design-" + island);
            game.Tap("LayersButton");
            foreach (var layer in (string[])["Frames", "Zones", "Fog groups", "Energy", "Scenes", "Numbers", "Order of drawing"])
            {
                game.Tap("Layer" + layer);
                game.Seconds(1);
                album.Add(game, "design-layer-" + layer.ToLowerInvariant().Replace(' ', '-'));
            }

            game.Tap("LayersButton");
            ShowPainting(album, game);
            for (var i = 0; i < 6; i++) ClearAround(game);
            game.Seconds(2);
            album.Add(game, $"design-{island}-cleared");
            game.Tap("ShowResourceReport");
            game.Seconds(1);
            album.Add(game, $"design-{island}-report");
        }

        using var scenes = Open(DesignerTool.Islands, "Base");
        album.Add(scenes, "scenes-choose");
        scenes.Drag(new Vector2(960, 300), new Vector2(960, 900));
        scenes.Seconds(1);
        album.Add(scenes, "scenes-choose-more");
        scenes.Tap("IslandEvent_KiteHill");
        scenes.Seconds(5);
        album.Add(scenes, "scenes-event");
    }

    private static void ShowPainting(Album album, TestGame game)
    {
        game.Tap("BrushButton");
        game.Tap("TileBush-Fern");
        game.Drag(new Vector2(700, 500), new Vector2(900, 500));
        game.Seconds(1);
        album.Add(game, "design-painting");
        Scenes.First<BrushBoard>()!.Forget();
        game.Tap("BrushButton");
        game.Tap("CloudToggleButton");
        game.Seconds(1);
        album.Add(game, "design-under-fog");
        game.Tap("CloudToggleButton");
        game.Tap("AllVisibleToggleButton");
        game.Seconds(2);
        album.Add(game, "design-all-visible");
        game.Tap("AllVisibleToggleButton");
        game.Seconds(1);
    }

    private static TestGame Open(string tool, string island)
    {
        var game = TestGame.Start(start =>
        {
            (start.Picture, start.IsStaff, start.Island) = (Size, true, "Base");
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = tool, ToolIsland = island };
        });
        game.Seconds(3);
        return game;
    }

    private static void ClearAround(TestGame game)
    {
        var walk = game.Get<DesignerWalk>();
        foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType.IsBasicMapItem())) walk.Touch(item);
        game.Seconds(1);
    }
}
