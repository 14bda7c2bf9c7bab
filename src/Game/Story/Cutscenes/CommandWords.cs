namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>
/// What each command can be told, for those who write scenes and those who check them. A misspelt word would be passed over.
/// </summary>
public static class CommandWords
{
    private static readonly string[] Somebody = ["Character"];
    private static readonly string[] Cell = ["TargetCellX", "TargetCellY"];
    private static readonly string[] Island = ["MapIndex"];
    private static readonly string[] Place = [.. Somebody, "CellX", "CellY", "Facing"];

    public static readonly IReadOnlyDictionary<string, Words> Of = new Dictionary<string, Words>(StringComparer.Ordinal)
    {
        ["Start"] = new([], "CameraPosition.X", "CameraPosition.Y", "CameraZoom", "SetCameraImmediately", "KeepsView"),
        ["End"] = new([]),
        ["Wait"] = new([], "Duration"),
        ["Dialogue"] = new(["DialogueName"]),
        ["CutsceneChoice"] = new(["Choice"]),
        ["SkippableJigsawPuzzle"] = new(["PuzzleName"]),
        ["SpeechBubble"] = new(["SpeechBubbleName", .. Somebody], "Duration"),
        ["PositionSpeechBubble"] = new(["SpeechBubbleName", "CellX", "CellY"], "Duration"),
        ["CutsceneFade"] = new([], "TranslationKey", "Character", "Duration", "Darkness"),
        ["CutsceneFadeIn"] = new([], "TranslationKey", "Character"),
        ["CutsceneFadeOut"] = new([]),
        ["ActivateMap"] = new(Island),
        // As for "Start": whoever closes the game there begins there
        ["ChangeMap"] = new(Island, "CameraPosition.X", "CameraPosition.Y", "CameraZoom"),
        ["SetMapItemCustomState"] = new(["MapItemDefinitionId", "CustomStateKey", "CustomStateValue"], "IsForScene"),
        ["Nightfall"] = new([], "Darkness", "Duration"),
        ["LiftFog"] = new([], "Duration"),
        ["SendBoats"] = new(["CellX", "CellY", .. Cell], "Count", "Duration", "Stay"),
        ["TurnLamp"] = new([], "Duration"),
        ["ShowPage"] = new([], "TranslationKey", "CrossedOut"),
        ["ShowThing"] = new([], "Picture"),
        ["LastWords"] = new(["TranslationKey"]),
        ["StopSkipping"] = new([]),
        ["PlayMusic"] = new(["Tune"], "IsSudden"),
        ["SaveState"] = new(["EnableSave"]),
        ["MoveCamera"] = new(Cell, "Duration"),
        ["SetCameraPosition"] = new(Cell),
        ["ZoomCamera"] = new([], "TargetZoom"),
        ["SetCameraZoom"] = new([], "TargetZoom"),
        ["MoveAndZoomCamera"] = new(Cell, "TargetZoom", "Duration"),
        ["SetCameraPositionAndZoom"] = new(Cell, "TargetZoom"),
        ["ShakeCamera"] = new([], "Duration", "Strength"),
        ["StartCameraFollow"] = new(Somebody),
        ["StopCameraFollow"] = new(Somebody),
        ["ShowCharacter"] = new(Place),
        ["MoveCharacter"] = new(Place, "IsRun"),
        ["HideCharacter"] = new(Somebody),
        ["StopCharacterAnimation"] = new(Somebody),
        ["RotateCharacter"] = new([.. Somebody, "Facing"]),
        ["LookAtCharacter"] = new([.. Somebody, "OtherCharacter"]),
        ["PlayCharacterAnimation"] = new([.. Somebody, "Animation"]),
    };

    private static readonly Dictionary<string, WordKind> Kinds = new(StringComparer.Ordinal)
    {
        ["CameraPosition.X"] = WordKind.Whole,
        ["CameraPosition.Y"] = WordKind.Whole,
        ["CellX"] = WordKind.Whole,
        ["CellY"] = WordKind.Whole,
        ["TargetCellX"] = WordKind.Whole,
        ["TargetCellY"] = WordKind.Whole,
        ["Count"] = WordKind.Whole,
        ["CrossedOut"] = WordKind.Whole,
        ["CameraZoom"] = WordKind.Decimal,
        ["TargetZoom"] = WordKind.Decimal,
        ["Duration"] = WordKind.Decimal,
        ["Darkness"] = WordKind.Decimal,
        ["Strength"] = WordKind.Decimal,
        ["SetCameraImmediately"] = WordKind.YesNo,
        ["KeepsView"] = WordKind.YesNo,
        ["IsForScene"] = WordKind.YesNo,
        ["IsRun"] = WordKind.YesNo,
        ["IsSudden"] = WordKind.YesNo,
        ["Stay"] = WordKind.YesNo,
        ["EnableSave"] = WordKind.YesNo,
    };

    /// <summary>What the game reads there. It stumbles over anything else.</summary>
    public static WordKind KindOf(string word) => Kinds.GetValueOrDefault(word);

    public sealed record Words(IReadOnlyList<string> Needed, params IReadOnlyList<string> Possible)
    {
        /// <summary>The most important ones first.</summary>
        public IReadOnlyList<string> All => [.. Needed, .. Possible];
    }
}

public enum WordKind
{
    Text,
    Whole,
    Decimal,
    YesNo,
}
