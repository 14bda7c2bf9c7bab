/*
 * Draws small islands and checks the pixels, once against the picture named small-island and once
 * for whether anything is painted far outside the island.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map;

public class MapPictureTests
{
    [Fact]
    public void Items_stand_on_their_cells_with_their_shadows_below_everything()
    {
        var island = new SmallIsland("Tutorial", 0);
        // The trees alternate between rows 22 and 21, and their sorting values fall from 0 to -5,
        // so neighbours overlap in a known order. The mill at -50 and the chest at 10 lie outside
        // that range.
        for (var i = 0; i < 6; i++) island.With(MapItemType.Tree, "Pine", 6 + i, 22 - (i % 2), tree => tree.BaseSortingValue = -i);
        island.With(MapItemType.ProductionBuilding, "Sawmill", 8, 24, mill => mill.BaseSortingValue = -50, 4, 4)
            .With(MapItemType.Chest, "Flotsam-chest", 6, 20, chest => chest.BaseSortingValue = 10);
        using var game = new IslandGame([new SmallIsland("Base"), island], picture: new(640, 360));
        game.Run(game.Get<MapLoadManager>().LoadMap("Tutorial"));
        game.LookAt(9, 22, zoom: 4);
        game.Loop.Frames(20);

        game.Loop.Picture("small-island");
    }

    /// <summary>Some windows are as wide as two screens.</summary>
    [Theory]
    [InlineData(-60, 60)]
    [InlineData(80, -80)]
    public void The_sea_goes_on_beside_what_is_painted_of_an_island(int x, int y)
    {
        using var game = new IslandGame([new SmallIsland("Base"), new SmallIsland("TreasureIsland", 2)], picture: new(64, 36));
        game.Run(game.Get<MapLoadManager>().LoadMap("TreasureIsland"));
        game.LookAt(x, y, zoom: 4);
        game.Loop.Frames(20);
        using var picture = game.Loop.Draw();
        // A view of bare background would have one single colour.
        Assert.True(picture.Pixels.Distinct().Count() > 1);
    }
}
