using BrindleCove.Framework.Data;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Tests.Story.Cutscenes;

/// <summary>Plays small scenes of its own in the whole game.</summary>
internal static class SceneGame
{
    /// <summary>Seconds.</summary>
    private const int LongestOpening = 120;

    public static readonly string[] Talk = ["Dialogue", "DialogueName", "small"];
    public static readonly string[] Pause = ["Wait", "Duration", "1"];

    /// <summary>What can go wrong in a scene, by the name under which it is played.</summary>
    public static readonly Dictionary<string, string[][]> SmallScenes = new()
    {
        ["plain"] = [Pause, Talk, Pause],
        ["moment"] = [Pause],
        ["nobody there"] =
            [["MoveCharacter", "Character", "Bram", "CellX", "8", "CellY", "24"], ["HideCharacter", "Character", "Bram"], Pause],
        ["unknown guest"] = [["ShowCharacter", "Character", "Nobody", "CellX", "8", "CellY", "24", "Facing", "Left"], Pause],
        ["missing animation"] = [["PlayCharacterAnimation", "Character", "Maren", "Animation", "Moonwalk"], Pause],
        ["unknown dialogue"] = [["Dialogue", "DialogueName", "never written"], Pause],
        ["unknown command"] = [["Somersault"], Pause],
        ["unreadable number"] = [["Wait", "Duration", "soon"], Pause],
        ["covered screen"] = [["CutsceneFadeIn", "TranslationKey", "small.later"]],
        ["saving off"] = [["SaveState", "EnableSave", "false"], Pause],
        ["shaken camera"] = [["ShakeCamera"], ["ZoomCamera", "TargetZoom", "0.2"], ["MoveCamera", "TargetCellX", "9", "TargetCellY", "24"]],
        ["bubble"] = [["SpeechBubble", "SpeechBubbleName", SmallStory.Bubble, "Character", "Maren", "Duration", "1"]],
        ["night"] =
            [["Nightfall"], ["SendBoats", "CellX", "0", "CellY", "20", "TargetCellX", "4", "TargetCellY", "20", "Count", "7"], Pause],
        ["page that nobody puts away"] = [["ShowPage", "TranslationKey", "story.keepers"],
            ["ShowPage", "TranslationKey", "story.keepers", "CrossedOut", "2"], Talk],
        ["walk"] = [["ShowCharacter", "Character", "Arlen", "CellX", "8", "CellY", "24", "Facing", "Right"],
            ["MoveCharacter", "Character", "Arlen", "CellX", "12", "CellY", "24", "Facing", "Right"]],
        ["unknown puzzle"] = [["SkippableJigsawPuzzle", "PuzzleName", "none"], Pause],
    };

    public static TestGame Start(string? island = null)
    {
        var game = TestGame.Start(options =>
        {
            options.Island = island;
            options.Content = content => SmallStory.AddTo(content, SmallScenes.Select(scene => SmallStory.Scene(scene.Key, scene.Value)));
        });
        PassOpening(game);
        return game;
    }

    /// <summary>The title card and the first scene of the story.</summary>
    private static void PassOpening(TestGame game)
    {
        var seconds = 0;
        for (var quiet = 0; quiet < 3; quiet++)
        {
            game.Seconds(1);
            Assert.True(++seconds < LongestOpening, $"It never ends: {string.Join(", ", LocksIn(game))}");
            if (LocksIn(game).Count > 0) quiet = 0;
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
            else game.Loop.Finger.Tap(new(3, 3));
        }
    }

    public static void Play(TestGame game, params string[][] commands)
    {
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(commands)).Then(() => isOver = true);
        game.RunUntil(() => isOver);
    }

    public static List<string> LocksIn(TestGame game)
    {
        var map = game.Get<MainMapInteractionManager>();
        var camera = game.Get<CameraController>();
        var areas = Scenes.All<HudAreaBaseComponent>();
        List<string> locks =
        [
            .. map.GetAllMapItemInteractionsLockBin().Locks, .. map.GetOtherInteractionsLockBin().Locks,
            .. camera.CameraPositionController.UpdateLockBin.Locks, .. camera.CameraZoomController.UpdateLockBin.Locks,
            .. game.Get<CutscenePlayer>().SkipLockBin.Locks,
            .. areas.SelectMany(area => area.HideLockBin.Locks.Concat(area.InteractableLockBin.Locks))
                .Where(name => name is not (HudAreaBaseComponent.NotYet or ClanArea.InBell or ClanArea.NoCompany
                    or nameof(FirstIslandCounters))),
        ];
        if (game.Get<DataManager>().ForceDisableLocalSync.IsLocked()) locks.Add("saving");
        if (game.IsShown("Cover")) locks.Add("the covered screen");
        return locks;
    }

    public static void Skip(TestGame game)
    {
        if (game.Get<CutscenePlayer>().CanSkip()) game.Get<CutscenePlayer>().Skip();
    }
}
