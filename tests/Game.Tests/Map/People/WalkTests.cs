using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map.People;

public class WalkTests
{
    [Fact]
    public void Somebody_walks_to_a_cell_and_looks_at_the_player()
    {
        using var game = new PeopleOnIsland(new SmallIsland("Base"));
        var maren = game.Spawn("Maren", 1, 1);
        var hasArrived = false;

        game.Moves.MoveSomeoneToCell(new(4, 1), () => hasArrived = true);
        game.Loop.RunUntil(() => hasArrived);

        Assert.Equal(new Vector2I(4, 1), maren.GetModel().CellPosition);
        Assert.Equal(new Vector3(4.5f, 0, 1.5f), maren.Transform.Position);
        Assert.InRange(maren.GetModel().TargetRotation, 180, 205);
        Assert.Empty(game.Loop.Errors);
    }
}
