using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class PassingByTests
{
    /// <summary>They would else glide on, and end their work with their walk.</summary>
    [Fact]
    public void Whoever_just_passes_the_place_of_their_work_stops_there()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 9, 3), energy: 25, people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        var isThere = false;
        Send(new(3, 3), () => isThere = true);
        game.Loop.RunUntil(() => isThere);

        Send(new(8, 3), null);
        var (before, step) = (0f, 0f);
        game.Loop.RunUntil(() =>
        {
            (before, step) = (arlen.Transform.Position.X, arlen.Transform.Position.X - before);
            return before + step >= 8; // the next frame takes him to the cell beside the tree
        });
        Assert.Equal(new(7, 3), arlen.GetModel().CellPosition);
        game.Removals.TryRemoveMapItem(game.ItemAt(9, 3)!, false, true);
        game.Loop.RunUntil(() => game.Get<ClearingQueue>().GetItemsAtWork().Count > 0);
        Assert.False(arlen.MoveController.IsMoving());

        void Send(Vector2I cell, Action? onComplete) => game.Get<ICharacterMoveManager>()
            .MoveCharacter(arlen, cell, teleport: false, isUserMove: false, run: false, closeBubble: true, onComplete);
    }
}
