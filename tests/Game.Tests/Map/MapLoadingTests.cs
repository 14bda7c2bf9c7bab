using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tests.Map;

public class MapLoadingTests
{
    [Fact]
    public void A_map_stands_with_its_trees_and_the_beds_of_home()
    {
        using var game = new IslandGame([new SmallIsland("Base").With(MapItemType.Tree, "Pine", 3, 4)]);

        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));

        Assert.Equal("Tree_Pine_1_3-4", game.ItemAt(3, 4)!.Definition.Id);
        Assert.Equal("Farmbed", game.ItemAt(11, 82)!.Definition.ItemSubType);
        Assert.Empty(game.Loop.Errors);
    }
}
