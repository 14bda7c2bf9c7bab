using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

/// <summary>Puts people where a scene wants them.</summary>
internal static class Staging
{
    /// <summary>At once, in the middle of the cell.</summary>
    public static void Place(this CharacterController character, Vector2I cell, CharacterFacing facing)
    {
        character.Transform.Position = CellPlaces.CenterOf(cell);
        character.GetModel().CellPosition = cell;
        character.Turn(facing);
    }

    /// <summary>On their own feet, as far as they get.</summary>
    public static void Lead(
        this ICharacterMoveManager moves, CharacterController character, Vector2I cell, CharacterFacing facing, bool isRun,
        Action onComplete)
    {
        character.MoveController.StopMoveSequence(); // they may only be passing the cell on an earlier walk
        moves.MoveCharacter(character, cell, teleport: false, isUserMove: false, isRun, closeBubble: true, () =>
        {
            character.Turn(facing);
            onComplete();
        });
    }

    public static void Turn(this CharacterController character, CharacterFacing facing)
    {
        character.GetModel().TargetRotation = facing.ToRotation();
        character.View.Refresh();
    }
}
