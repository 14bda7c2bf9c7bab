using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;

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

    public static void Turn(this CharacterController character, CharacterFacing facing)
    {
        character.GetModel().TargetRotation = facing.ToRotation();
        character.View.Refresh();
    }
}
