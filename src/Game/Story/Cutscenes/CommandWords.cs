/*
 * Tells for each scene command which words it needs and which it may have, and for each word what
 * kind of value is read from it. Of answers the first question by the command's name, KindOf the
 * second by the word. Both compare names exactly, so upper and lower case matter. The tables are
 * written by hand beside the executors that read the words: whoever changes what a command reads
 * has to change its entry here as well.
 */
namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>
/// What each command can be told, for those who write scenes and those who check them. A misspelt word would be passed over.
/// </summary>
public static class CommandWords
{
    /// <summary>
    /// Groups of words that several commands share. Static fields are set in the order they are
    /// written, so these must stand above Of, and Somebody above Place; otherwise a group would
    /// still be null when it is spread into a list.
    /// </summary>
    private static readonly string[] Somebody = [StepKey.Character];
    private static readonly string[] Cell = [StepKey.TargetCellX, StepKey.TargetCellY];
    private static readonly string[] Island = [StepKey.MapIndex];
    /// <summary>
    /// Comes out as Character, CellX, CellY, Facing, in that order.
    /// </summary>
    private static readonly string[] Place = [.. Somebody, StepKey.CellX, StepKey.CellY, StepKey.Facing];

    /// <summary>
    /// Asking the indexer for a command that isn't listed throws, so use TryGetValue for names that
    /// come from content. Needed is a rule for those who write and check scenes, not one that the
    /// executors enforce: MoveCamera without its target cell isn't refused, it reads 0 for both
    /// coordinates.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Words> Of = new Dictionary<string, Words>(StringComparer.Ordinal)
    {
        [CutsceneCommands.Start] = new(
            [], StepKey.CameraX, StepKey.CameraY, StepKey.CameraZoom, StepKey.SetCameraImmediately, StepKey.KeepsView),
        [CutsceneCommands.End] = new([]),
        ["Wait"] = new([], StepKey.Duration),
        ["Dialogue"] = new([StepKey.DialogueName]),
        [CutsceneCommands.Choice] = new([StepKey.Choice]),
        ["SkippableJigsawPuzzle"] = new([StepKey.PuzzleName]),
        ["SpeechBubble"] = new([StepKey.SpeechBubbleName, .. Somebody], StepKey.Duration),
        ["PositionSpeechBubble"] = new([StepKey.SpeechBubbleName, StepKey.CellX, StepKey.CellY], StepKey.Duration),
        ["CutsceneFade"] = new([], StepKey.TranslationKey, StepKey.Character, StepKey.Duration, StepKey.Darkness),
        [CutsceneCommands.FadeIn] = new([], StepKey.TranslationKey, StepKey.Character),
        [CutsceneCommands.FadeOut] = new([]),
        [CutsceneCommands.ActivateMap] = new(Island),
        // As for the start: whoever closes the game there begins there
        [CutsceneCommands.ChangeMap] = new([.. Island, StepKey.CameraX, StepKey.CameraY], StepKey.CameraZoom),
        [CutsceneCommands.SetMapItemCustomState] = new(
            [StepKey.MapItemDefinitionId, StepKey.CustomStateKey, StepKey.CustomStateValue], StepKey.IsForScene),
        ["Nightfall"] = new([], StepKey.Darkness, StepKey.Duration),
        ["LiftFog"] = new([], StepKey.Duration),
        ["SendBoats"] = new([StepKey.CellX, StepKey.CellY, .. Cell], StepKey.Count, StepKey.Duration, StepKey.Stay),
        ["TurnLamp"] = new([], StepKey.Duration),
        [CutsceneCommands.ShowPage] = new([], StepKey.TranslationKey, StepKey.CrossedOut),
        ["ShowThing"] = new([], StepKey.Picture),
        ["LastWords"] = new([StepKey.TranslationKey]),
        ["StopSkipping"] = new([]),
        [CutsceneCommands.PlayMusic] = new([StepKey.Tune], StepKey.IsSudden),
        ["SaveState"] = new([StepKey.EnableSave]),
        ["MoveCamera"] = new(Cell, StepKey.Duration),
        ["SetCameraPosition"] = new(Cell),
        ["ZoomCamera"] = new([], StepKey.TargetZoom),
        ["SetCameraZoom"] = new([], StepKey.TargetZoom),
        ["MoveAndZoomCamera"] = new(Cell, StepKey.TargetZoom, StepKey.Duration),
        ["SetCameraPositionAndZoom"] = new(Cell, StepKey.TargetZoom),
        ["ShakeCamera"] = new([], StepKey.Duration, StepKey.Strength),
        ["StartCameraFollow"] = new(Somebody),
        ["StopCameraFollow"] = new(Somebody),
        [CutsceneCommands.ShowCharacter] = new(Place, StepKey.Animation),
        ["MoveCharacter"] = new(Place, StepKey.IsRun),
        ["HideCharacter"] = new(Somebody),
        ["StopCharacterAnimation"] = new(Somebody),
        ["RotateCharacter"] = new([.. Somebody, StepKey.Facing]),
        ["LookAtCharacter"] = new([.. Somebody, StepKey.OtherCharacter]),
        ["PlayCharacterAnimation"] = new([.. Somebody, StepKey.Animation]),
    };

    /// <summary>
    /// Only words that are not plain text stand here. A new word for a number or a yes or no has to
    /// be added, or it will pass as text.
    /// </summary>
    private static readonly Dictionary<string, WordKind> Kinds = new(StringComparer.Ordinal)
    {
        [StepKey.CameraX] = WordKind.Whole,
        [StepKey.CameraY] = WordKind.Whole,
        [StepKey.CellX] = WordKind.Whole,
        [StepKey.CellY] = WordKind.Whole,
        [StepKey.TargetCellX] = WordKind.Whole,
        [StepKey.TargetCellY] = WordKind.Whole,
        [StepKey.Count] = WordKind.Whole,
        [StepKey.CrossedOut] = WordKind.Whole,
        [StepKey.CameraZoom] = WordKind.Decimal,
        [StepKey.TargetZoom] = WordKind.Decimal,
        [StepKey.Duration] = WordKind.Decimal,
        [StepKey.Darkness] = WordKind.Decimal,
        [StepKey.Strength] = WordKind.Decimal,
        [StepKey.SetCameraImmediately] = WordKind.YesNo,
        [StepKey.KeepsView] = WordKind.YesNo,
        [StepKey.IsForScene] = WordKind.YesNo,
        [StepKey.IsRun] = WordKind.YesNo,
        [StepKey.IsSudden] = WordKind.YesNo,
        [StepKey.Stay] = WordKind.YesNo,
        [StepKey.EnableSave] = WordKind.YesNo,
    };

    /// <summary>What the game reads there. It stumbles over anything else.</summary>
    public static WordKind KindOf(string word) => Kinds.GetValueOrDefault(word);

    /// <summary>
    /// Needed may be empty, and so may Possible. All builds a new list each time it is read, with
    /// the needed words in front: SpeechBubble gives SpeechBubbleName, Character, Duration.
    /// </summary>
    public sealed record Words(IReadOnlyList<string> Needed, params IReadOnlyList<string> Possible)
    {
        /// <summary>The most important ones first.</summary>
        public IReadOnlyList<string> All => [.. Needed, .. Possible];
    }
}

/// <summary>
/// Text has to stay first: its value is 0, the default that KindOf returns for a word without an
/// entry, such as Facing.
/// </summary>
public enum WordKind
{
    Text,
    Whole,
    Decimal,
    YesNo,
}
