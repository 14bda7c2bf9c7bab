using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using static BrindleCove.Game.Tests.Story.Cutscenes.SceneGame;

namespace BrindleCove.Game.Tests.Story.Cutscenes;

public class SceneSkipTests
{
    /// <summary>What is skipped by mistake is lost.</summary>
    [Fact]
    public void Escape_goes_on_by_one_line_and_skip_wants_two_clicks()
    {
        using var game = SceneGame.Start();
        var (player, lines) = (game.Get<CutscenePlayer>(), 0);
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(() => lines++);
        SmallStory.Queue(game, "plain");
        game.RunUntil(() => game.IsShown("NextSpeech") && lines == 1);
        game.Seconds(2);
        Assert.True(game.IsShown("SkipCutsceneButton"));
        game.Tap("SkipCutsceneButton");
        game.Tap("SkipCutsceneButton"); // a double click, out of habit
        game.Seconds(1);
        Assert.True(player.IsPlaying() && !player.IsSkipping());
        game.Seconds(4); // they have thought better of it
        game.Tap("SkipCutsceneButton");
        game.Press(Key.Escape);
        game.Seconds(0.6f);
        Assert.False(player.IsSkipping());
        game.Tap("SkipCutsceneButton");
        Assert.True(player.IsSkipping() || !player.IsPlaying());
    }

    [Fact]
    public void Who_began_to_skip_one_scene_is_asked_again_in_the_next()
    {
        using var game = SceneGame.Start();
        var (scenes, player) = (game.Get<CutsceneManager>(), game.Get<CutscenePlayer>());
        var skip = Scenes.First<CutsceneSkipButton>()!.Button;
        string[] music = ["PlayMusic"];
        scenes.PlayCutscene(SmallStory.Scene(music, ["Wait", "Duration", "6"])).Then(() =>
            scenes.PlayCutscene(SmallStory.Scene(music, ["Wait", "Duration", "9"])));
        game.Seconds(5.5f);
        skip.Clicked.Invoke();
        game.Seconds(2);
        Assert.True(game.IsShown("SkipCutsceneButton"));
        skip.Clicked.Invoke();
        Assert.True(player.IsPlaying() && !player.IsSkipping());
    }

    /// <summary>It begins while the first one is still being skipped.</summary>
    [Fact]
    public void Who_has_skipped_one_scene_can_skip_the_next_one_that_follows_at_once()
    {
        using var game = SceneGame.Start();
        var scenes = game.Get<CutsceneManager>();
        string[][] commands = [["PlayMusic"], ["Wait", "Duration", "50"]];
        var isNextOn = false;
        scenes.PlayCutscene(SmallStory.Scene(commands)).Then(() =>
        {
            isNextOn = true;
            scenes.PlayCutscene(SmallStory.Scene(commands));
        });
        game.Seconds(2);
        game.Tap("SkipCutsceneButton");
        game.Seconds(0.6f);
        game.Tap("SkipCutsceneButton");
        game.RunUntil(() => isNextOn && game.IsShown("SkipCutsceneButton"), maxSeconds: 1);
        game.Tap("SkipCutsceneButton");
        game.Loop.Clock.Skip(3); // its people take long to load, and nobody has read the question yet
        game.Frames(2);
        Assert.Equal("Sure?", Scenes.First<CutsceneSkipButton>()!.Button.Face().Label.Text);
    }

    /// <summary>The choice that was passed over still waits there, but not for the player.</summary>
    [Fact]
    public void What_follows_a_choice_can_be_skipped_and_leaves_the_other_one_out()
    {
        using var game = SceneGame.Start();
        var scene = SmallStory.Scene(["CutsceneChoice", "Choice", "oak"], ["CutsceneChoice", "Choice", "pine"],
            ["Wait", "Duration", "5"], ["Wait", "Duration", "6"]);
        var (start, oak, pine, wait, other, end) =
            (scene.Data[0], scene.Data[1], scene.Data[2], scene.Data[3], scene.Data[4], scene.Data[5]);
        (start.NextCommands, pine.Requirements) = ([oak.Id, pine.Id], [start.Id]);
        (oak.NextCommands, wait.Requirements, wait.NextCommands, end.Requirements) = ([wait.Id], [oak.Id], [end.Id], [wait.Id]);
        (pine.NextCommands, other.Requirements, other.NextCommands) = ([other.Id], [pine.Id], []);
        var (isOver, begun) = (false, new List<int>());
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorStartedSignal>(signal => begun.Add(signal.CutsceneCommandInfo.Id));
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        game.Seconds(1);
        var player = game.Get<CutscenePlayer>();
        Assert.False(player.CanSkip());
        game.Tap("Choice_oak");
        Assert.Equal((true, false), (player.CanSkip(), isOver));
        player.Skip();
        game.Seconds(0.5f);
        Assert.True(isOver);
        Assert.DoesNotContain(other.Id, begun);
    }

    [Fact]
    public void A_click_that_comes_too_late_for_skip_opens_nothing()
    {
        using var game = SceneGame.Start();
        game.Loop.Finger.BeforePress = null; // they are in a hurry
        var place = game.Get<SettingsArea>().Button.Transform.Position;
        SmallStory.Queue(game, "plain");
        game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying());
        game.Seconds(0.5f);
        Skip(game);
        while (game.Get<CutscenePlayQueue>().IsPlaying()) game.Loop.Finger.Tap(new(place.X, place.Y));
        game.Loop.Finger.Tap(new(place.X, place.Y));
        game.Seconds(5);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        game.Loop.Finger.Tap(new(place.X, place.Y));
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<SettingsPopup>());
    }

    /// <summary>From the arrival to a while after the scene, and the title goes, too.</summary>
    [Fact]
    public void Whoever_is_quick_to_skip_a_scene_is_never_asked_whether_to_leave()
    {
        using var game = SceneGame.Start("GardensOfGold");
        var (player, hasPlayed) = (game.Get<CutscenePlayer>(), false);
        game.Get<CutscenePlayQueue>().EnqueueCutsceneByMap(new("plain", [], IsPreCutscene: true), "BramsDen");
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        game.RunUntil(
            () =>
            {
                game.Press(Key.Escape);
                Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
                hasPlayed |= player.IsPlaying();
                return hasPlayed && !player.IsPlaying();
            },
            maxSeconds: 30);
        game.Press(Key.Escape);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void Who_skips_while_the_ground_shakes_is_led_to_what_comes_next()
    {
        using var game = SceneGame.Start();
        var (camera, goal) = (game.Get<ICameraController>().CameraPositionController, new Vector2I(12, 24));
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["ShakeCamera"])).Then(() => camera.MoveToCell(goal, 0.5f, null));
        game.Seconds(0.5f);
        game.Get<CutscenePlayer>().Skip();
        game.Seconds(1);
        Assert.Equal(goal, camera.GetCellPosition());
    }

    [Fact]
    public void The_second_remark_of_a_skipped_scene_waits_for_no_reader()
    {
        using var game = SceneGame.Start();
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(SmallScenes["bubble"])).Then(() => isOver = true);
        game.Seconds(1);
        game.Get<CutscenePlayer>().Skip();
        game.Seconds(1.5f);
        Assert.True(isOver);
    }

    [Fact]
    public void Who_walks_in_a_scene_that_is_skipped_stands_where_they_were_going()
    {
        using var game = SceneGame.Start();
        var player = game.Get<CutscenePlayer>();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(SmallScenes["walk"]));
        game.RunUntil(() => player.GetPlayingCutsceneCommands() is [{ CommandName: "MoveCharacter" }]);
        game.Seconds(0.2f);
        player.Skip();
        game.Seconds(1);
        Assert.Equal(new Vector2I(12, 24), game.Get<ICharacterManager>().GetCharacterController("Arlen")!.GetModel().CellPosition);
    }

    [Fact]
    public void Skipping_stops_before_what_must_be_seen()
    {
        using var game = SceneGame.Start();
        var player = game.Get<CutscenePlayer>();
        var (isOver, tune) = (false, "");
        game.Get<SignalBus>().Subscribe<OtherTuneSignal>(signal => tune = signal.Tune);
        game.Get<CutsceneManager>()
            .PlayCutscene(SmallStory.Scene(["Wait", "Duration", "50"], Talk, ["PlayMusic", "Tune", "night"],
                ["CutsceneFade", "TranslationKey", "small.later"], ["Wait", "Duration", "50"]))
            .Then(() => isOver = true);
        game.Seconds(1);
        player.Skip();
        Assert.Equal("night", tune); // what follows is seen to the music that belongs to it
        Assert.Equal("CutsceneFade", Assert.Single(player.GetPlayingCutsceneCommands()).CommandName);
        Assert.False(player.CanSkip());
        game.RunUntil(() => player.GetPlayingCutsceneCommands()[0].CommandName == "Wait");
        Assert.False(isOver);
        player.Skip();
        Assert.True(isOver);
        Assert.Null(tune); // the island has its own again
    }

    [Fact]
    public void Who_skips_the_moment_when_the_fog_lifts_has_a_clear_sky_for_good()
    {
        using var game = SceneGame.Start("BramsDen");
        var (player, isOver) = (game.Get<CutscenePlayer>(), false);
        Assert.False(game.Get<ICloudManager>().IsLifted);
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Wait", "Duration", "50"], ["LiftFog"], Pause))
            .Then(() => isOver = true);
        game.Seconds(1);
        player.Skip();
        game.RunUntil(() => isOver, maxSeconds: 2);
        Assert.True(game.Get<ICloudManager>().IsLifted);
        game.CloseFor(60);
        Assert.True(game.Get<ICloudManager>().IsLifted);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever covers the view beside the last command goes with the scene.</summary>
    [Fact]
    public void A_scene_that_ends_while_it_covers_the_screen_opens_it()
    {
        using var game = SceneGame.Start();
        string[][] covers =
        [
            ["CutsceneFade", "TranslationKey", "small.later", "Duration", "9"], ["CutsceneFadeIn", "TranslationKey", "small.later"],
            ["CutsceneFadeOut"], ["LastWords", "TranslationKey", "small.later"],
        ];
        foreach (var cover in covers)
        {
            var scene = SmallStory.Scene(cover, ["Wait", "Duration", "0.3"]);
            var (start, beside, wait, end) = (scene.Data[0], scene.Data[1], scene.Data[2], scene.Data[3]);
            (start.NextCommands, beside.NextCommands, wait.Requirements) = ([beside.Id, wait.Id], [], [start.Id]);
            var isOver = false;
            game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
            game.RunUntil(() => isOver, maxSeconds: 1);
            game.Seconds(2);
            Assert.True(LocksIn(game).Count == 0, $"\"{cover[0]}\" leaves {string.Join(", ", LocksIn(game))}");
            Assert.False(Scenes.First<LastWords>(inactive: true)!.Canvas.ActiveSelf);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>The map stays locked until then.</summary>
    [Fact]
    public void A_command_that_never_ends_keeps_its_scene_for_a_minute()
    {
        using var game = SceneGame.Start();
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["CutsceneFadeIn", "TranslationKey", "small.later"], Pause))
            .Then(() => isOver = true);
        game.Seconds(0.3f);
        game.Get<CutsceneFadeComponent>().Reset(); // nobody hears any more that it has closed
        game.Seconds(50);
        Assert.False(isOver);
        game.RunUntil(() => isOver, maxSeconds: 15);
        game.Seconds(1);
        Assert.Empty(LocksIn(game));
    }
}
