using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map;

public class MapPictureTests
{
    [Fact]
    public void Items_stand_on_their_cells_with_their_shadows_below_everything()
    {
        var island = new SmallIsland("Tutorial", 0);
        for (var i = 0; i < 6; i++) island.With(MapItemType.Tree, "Pine", 6 + i, 22 - (i % 2), tree => tree.BaseSortingValue = -i);
        island.With(MapItemType.ProductionBuilding, "Sawmill", 8, 24, mill => mill.BaseSortingValue = -50, 4, 4)
            .With(MapItemType.Chest, "Flotsam-chest", 6, 20, chest => chest.BaseSortingValue = 10);
        using var game = new IslandGame([new SmallIsland("Base"), island], picture: new(640, 360));
        game.Run(game.Get<MapLoadManager>().LoadMap("Tutorial"));
        game.LookAt(9, 22, zoom: 4);
        game.Loop.Frames(20);

        game.Loop.Picture("small-island");
    }
}
