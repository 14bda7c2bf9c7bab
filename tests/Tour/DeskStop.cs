using BrindleCove.Game.Common.Features;
using BrindleCove.Support;
using BrindleCove.Tools.Cheats;
using BrindleCove.Tools.Designer.StoryScenes;

namespace BrindleCove.Tour;

/// <summary>The designers' desk for the scenes of the story.</summary>
public sealed class DeskStop : ITourStop
{
    public int Order => 901;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Picture, options.Island) = (Album.Size, "Base");
            options.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Scenes };
        });
        game.Seconds(2);
        album.Add(game, "desk-scene");
        foreach (var scene in (string[])["cs_992_post", "cs_3105_post"])
        {
            game.Get<SceneDraft>().Take(game.Get<SceneTables>().Find(scene)!);
            Scenes.First<CutsceneEditorUI>()!.ShowSteps();
            game.Seconds(1);
            album.Add(game, "desk-" + scene);
        }

        game.Tap("NewSceneButton");
        game.Seconds(1);
        album.Add(game, "desk-new-scene");
        foreach (var command in (string[])["ShowCharacter", "MoveCharacter", "SpeechBubble", "MoveAndZoomCamera", "Dialogue", "Wait"])
            Add(game, command);
        game.Tap("Step6"); // the camera moves while somebody speaks
        game.Seconds(1);
        game.Tap("MoveStepButton");
        game.Seconds(1);
        album.Add(game, "desk-branches");
        Add(game, "SetCameraPositionAndZoom");
        game.Tap("MoveStepButton");
        game.Seconds(1);
        album.Add(game, "desk-more-branches");
        game.Tap("RemoveStepButton");
        game.Frames(2);
        foreach (var unfinished in (string[])["Step3", "Step4", "Step5", "Step7"])
        {
            game.Tap(unfinished);
            game.Frames(2);
            game.Tap("RemoveStepButton");
            game.Frames(2);
        }

        game.Tap("PlaySceneButton");
        game.Seconds(1.5f);
        album.Add(game, "desk-plays");
        game.RunUntil(() => Scenes.First<CutsceneEditorUI>()!.CanvasGroup.Alpha == 1, 30);
        game.Seconds(1);
        album.Add(game, "desk-played");
    }

    private static void Add(TestGame game, string command)
    {
        var list = Scenes.First<SceneStepFields>()!.NewCommand;
        list.Value = list.Options.IndexOf(command);
        game.Frames(2);
    }
}
