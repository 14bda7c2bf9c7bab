using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Characters.LastStates;

/// <summary>Reads from a command of a scene where it leaves somebody.</summary>
internal static class CutsceneStates
{
    private const string Character = "Character";
    private const string CellX = "CellX";
    private const string CellY = "CellY";
    private const string Facing = "Facing";

    public static bool HasName(CutsceneCommandInfo command) => command.Parameters.HasParam(Character);
    public static string NameIn(CutsceneCommandInfo command) => command.Parameters.GetParam(Character);

    /// <summary>Without a place they leave the map.</summary>
    public static bool IsPlaced(CutsceneCommandInfo command) => command.Parameters.HasParam(CellX);

    public static CharacterLastState Read(CutsceneCommandInfo command)
    {
        var parameters = command.Parameters;
        Enum.TryParse<CharacterFacing>(parameters.GetOptionalParam(Facing, ""), out var facing);
        return new(NameIn(command), new(parameters.GetIntParam(CellX), parameters.GetIntParam(CellY)), facing.ToRotation());
    }
}
