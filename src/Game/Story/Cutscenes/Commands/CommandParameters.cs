using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands;

/// <summary>Reads what several commands have in common.</summary>
internal static class CommandParameters
{
    public static Vector2I GetCell(this CutsceneCommandParameters parameters, string x = StepKey.CellX, string y = StepKey.CellY) =>
        new(parameters.GetOptionalIntParam(x, 0), parameters.GetOptionalIntParam(y, 0));

    public static Vector2I GetTargetCell(this CutsceneCommandParameters parameters) =>
        parameters.GetCell(StepKey.TargetCellX, StepKey.TargetCellY);

    /// <summary>0 is the nearest view, 1 the farthest.</summary>
    public static float GetTargetZoom(this CutsceneCommandParameters parameters) =>
        parameters.GetOptionalFloatParam(StepKey.TargetZoom, 0.5f);

    /// <summary>Where a scene begins to look, and from how far.</summary>
    public static Vector2I GetCameraCell(this CutsceneCommandParameters parameters) => parameters.GetCell(StepKey.CameraX, StepKey.CameraY);
    public static float GetCameraZoom(this CutsceneCommandParameters parameters) =>
        parameters.GetOptionalFloatParam(StepKey.CameraZoom, 0.5f);
    public static bool KeepsView(this CutsceneCommandParameters parameters) => parameters.GetOptionalBoolParam(StepKey.KeepsView, false);

    public static string GetCharacter(this CutsceneCommandParameters parameters) => parameters.GetOptionalParam(StepKey.Character, "");

    /// <summary>Left and down if nothing is said; right and down if that can't be read.</summary>
    public static CharacterFacing GetFacing(this CutsceneCommandParameters parameters) =>
        Enum.TryParse<CharacterFacing>(parameters.GetOptionalParam(StepKey.Facing, nameof(CharacterFacing.LeftDown)), out var facing)
            ? facing
            : CharacterFacing.RightDown;
}
