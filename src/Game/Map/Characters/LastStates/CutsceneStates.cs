using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Commands;

namespace BrindleCove.Game.Map.Characters.LastStates;

/// <summary>Reads from a command of a scene where it leaves somebody.</summary>
internal static class CutsceneStates
{
    public static bool HasName(CutsceneCommandInfo command) => command.Parameters.HasParam(StepKey.Character);
    public static string NameIn(CutsceneCommandInfo command) => command.Parameters.GetParam(StepKey.Character);

    /// <summary>Without a place they leave the map.</summary>
    public static bool IsPlaced(CutsceneCommandInfo command) => command.Parameters.HasParam(StepKey.CellX);

    public static CharacterLastState Read(CutsceneCommandInfo command) =>
        new(NameIn(command), command.Parameters.GetCell(), command.Parameters.GetFacing().ToRotation());
}
