using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Tests.Map;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>The way that a hint shows through what has to be cleared.</summary>
public sealed class RevealPathTests
{
    private const int Side = 9;
    private const int Hedge = 4;

    /// <summary>A hedge begins at the edge of the island, where the way leads. Each of its trees may be cut to a swan.</summary>
    [Theory]
    [InlineData(3, true)] // three cells up and three down again
    [InlineData(4, false)] // nobody goes so far for a swan
    [InlineData(Side, false)] // there is no way round
    public void The_way_goes_round_ornaments_unless_that_is_far(int trees, bool goesRound)
    {
        var island = new SmallIsland("Base").Square(Side);
        for (var y = 0; y < trees; y++) island.With(MapItemType.Tree, "Pine", Hedge, y);
        using var game = new IslandGame(
            [island],
            content: content => content.Add("collections", new()
            {
                ["MapItems"] = """{"MapItemInfos":[{"Type":50,"SubType":"Pine","EnergyRequirement":10,"Ornaments":["pine-2"]}]}""",
            }),
            bind: container =>
            {
                container.BindSelf<Ornaments>().AsObject().Single();
                container.BindSelf<RevealPathSearcher>().AsObject().Single();
            });
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));

        var start = new HashSet<Vector2I> { new(1, 0) };
        var way = game.Get<RevealPathSearcher>().FindPath("Base", start, new(0, 0, Side, Side), new(7, 0)).Path;

        Assert.Equal(goesRound ? new Vector2I(Hedge, trees) : new Vector2I(Hedge, 0), Assert.Single(way, cell => cell.X == Hedge));
        Assert.Empty(game.Loop.Errors);
    }
}
