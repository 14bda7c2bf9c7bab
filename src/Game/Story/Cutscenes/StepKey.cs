/*
 * Gives the strings by which a cutscene command's parameters are looked up, as constants without
 * logic. RunningCommand reads Duration this way, as an optional number of seconds that counts as 0
 * when absent, and adds it to its 60 seconds of patience: with a Duration of 90, a command that
 * should end by itself is given up after 150 at normal speed.
 */
namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>By which the commands of a scene name what they are told. <see cref="CommandWords"/> says which of them knows which.</summary>
public static class StepKey
{
    /// <summary>
    /// Whoever writes a parameter and whoever reads it meet only in the string. A constant can be
    /// renamed freely, but a changed value no longer finds what was stored under the old one.
    /// </summary>
    public const string CellX = "CellX";
    public const string CellY = "CellY";
    public const string TargetCellX = "TargetCellX";
    public const string TargetCellY = "TargetCellY";
    public const string TargetZoom = "TargetZoom";

    /// <summary>Where a scene begins to look, and from how far.</summary>
    public const string CameraX = "CameraPosition.X";
    /// <summary>
    /// As with X, the key has a dot that the constant's name lacks, so nameof would not yield it.
    /// </summary>
    public const string CameraY = "CameraPosition.Y";
    public const string CameraZoom = "CameraZoom";
    public const string SetCameraImmediately = "SetCameraImmediately";
    public const string KeepsView = "KeepsView";

    public const string Character = "Character";
    public const string OtherCharacter = "OtherCharacter";
    public const string Facing = "Facing";
    public const string Animation = "Animation";
    public const string IsRun = "IsRun";

    public const string DialogueName = "DialogueName";
    public const string SpeechBubbleName = "SpeechBubbleName";
    public const string PuzzleName = "PuzzleName";
    public const string Choice = "Choice";
    public const string TranslationKey = "TranslationKey";
    public const string CrossedOut = "CrossedOut";
    public const string Picture = "Picture";

    public const string MapIndex = "MapIndex";
    public const string MapItemDefinitionId = "MapItemDefinitionId";
    public const string CustomStateKey = "CustomStateKey";
    public const string CustomStateValue = "CustomStateValue";
    public const string IsForScene = "IsForScene";
    public const string EnableSave = "EnableSave";

    /// <summary>Seconds.</summary>
    public const string Duration = "Duration";
    public const string Darkness = "Darkness";
    public const string Strength = "Strength";
    public const string Count = "Count";
    public const string Stay = "Stay";
    public const string Tune = "Tune";
    public const string IsSudden = "IsSudden";
}
