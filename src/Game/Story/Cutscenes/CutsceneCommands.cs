using BrindleCove.Game.Story.Cutscenes.Commands.Camera;
using BrindleCove.Game.Story.Cutscenes.Commands.Characters;
using BrindleCove.Game.Story.Cutscenes.Commands.Flow;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Everything that a scene can tell the game to do. A class bears the name of its command, with "Executor" behind.</summary>
public static class CutsceneCommands
{
    public const string Start = "Start";

    /// <summary>Ends the scene. Nobody carries it out.</summary>
    public const string End = "End";

    /// <summary>Of those that stand side by side the player takes one. The others are never over.</summary>
    public const string Choice = "CutsceneChoice";

    /// <summary>Covers the view until the next <see cref="FadeOut"/>. Without one the player sees no more of the scene.</summary>
    public const string FadeIn = "CutsceneFadeIn";
    public const string FadeOut = "CutsceneFadeOut";

    public const string ShowCharacter = "ShowCharacter";
    public const string ActivateMap = "ActivateMap";
    public const string ChangeMap = "ChangeMap";
    public const string ShowPage = "ShowPage";
    public const string SetMapItemCustomState = "SetMapItemCustomState";
    public const string PlayMusic = "PlayMusic";

    private const string Suffix = "Executor";

    private static readonly Dictionary<string, Type> Executors = new[]
    {
        typeof(MoveCameraExecutor), typeof(ZoomCameraExecutor), typeof(MoveAndZoomCameraExecutor), typeof(SetCameraPositionExecutor),
        typeof(SetCameraZoomExecutor), typeof(SetCameraPositionAndZoomExecutor), typeof(ShakeCameraExecutor),
        typeof(StartCameraFollowExecutor), typeof(StopCameraFollowExecutor),
        typeof(ShowCharacterExecutor), typeof(HideCharacterExecutor), typeof(MoveCharacterExecutor), typeof(RotateCharacterExecutor),
        typeof(LookAtCharacterExecutor), typeof(PlayCharacterAnimationExecutor), typeof(StopCharacterAnimationExecutor),
        typeof(StartExecutor), typeof(WaitExecutor), typeof(DialogueExecutor), typeof(SpeechBubbleExecutor),
        typeof(PositionSpeechBubbleExecutor), typeof(CutsceneChoiceExecutor), typeof(CutsceneFadeExecutor), typeof(CutsceneFadeInExecutor),
        typeof(CutsceneFadeOutExecutor), typeof(SkippableJigsawPuzzleExecutor), typeof(SaveStateExecutor),
        typeof(SetMapItemCustomStateExecutor), typeof(ActivateMapExecutor), typeof(ChangeMapExecutor), typeof(NightfallExecutor),
        typeof(SendBoatsExecutor), typeof(TurnLampExecutor), typeof(ShowPageExecutor), typeof(ShowThingExecutor),
        typeof(PlayMusicExecutor), typeof(LastWordsExecutor), typeof(StopSkippingExecutor), typeof(LiftFogExecutor),
    }.ToDictionary(type => type.Name[..^Suffix.Length], StringComparer.Ordinal);

    /// <summary>With these alone there is nothing to listen to or to look at but the island as it is.</summary>
    private static readonly HashSet<string> Silent = new(StringComparer.Ordinal)
    {
        Start, End, "Wait", "SaveState", "StopSkipping", ActivateMap, "StopCharacterAnimation", "TurnLamp", SetMapItemCustomState,
    };

    /// <exception cref="ArgumentException">Nobody can carry it out, as with <see cref="End"/>.</exception>
    public static Type ExecutorOf(string commandName) => Executors.GetValueOrDefault(commandName)
        ?? throw new ArgumentException("Cutscene command executor not found for " + commandName);

    public static bool IsSilent(string commandName) => Silent.Contains(commandName);

    /// <summary>It is about somebody on the island: where they stand or look, or what they do.</summary>
    public static bool MovesSomebody(string commandName) =>
        Executors.GetValueOrDefault(commandName)?.Namespace == typeof(ShowCharacterExecutor).Namespace;

    /// <summary>The player sees it in any case. What nobody can carry out is passed over.</summary>
    public static bool IsNonSkippable(string commandName) =>
        Executors.GetValueOrDefault(commandName)?.IsAssignableTo(typeof(INonSkippableCommandExecutor)) ?? false;
}
