/*
 * Taps, drags and pinches at the villager Tobo and checks whether a speech bubble appears. Start
 * brings up a game in which he stands still, and FindTobo gives the pixel to touch, moving the
 * camera to him each time. Gestures that must not count are followed by a plain tap that must, so
 * a test cannot pass merely because he never answers.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>People answer a click, but only one that was meant for them: some things they say only once.</summary>
public sealed class AskedPeopleTests
{
    /// <summary>Nobody reads while the island moves.</summary>
    [Fact]
    public void Whoever_drags_or_zooms_the_island_by_somebody_has_not_asked_them()
    {
        using var game = Start();
        var (finger, window) = (game.Loop.Finger, game.Loop.Window);
        finger.Drag(FindTobo(game), FindTobo(game) + new Vector2(200, 0));
        game.Frames(30);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());

        var place = FindTobo(game);
        finger.Press(place);
        // The finger ends where it began, so comparing press and release would take this for a
        // click. The way between them has to count.
        finger.SlideTo(place + new Vector2(200, 0), 0.4f);
        finger.SlideTo(place, 0.4f); // they have seen what lies there
        finger.Release();
        game.Frames(30);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());

        // The first finger never moves. What makes this no click is the second one, which comes
        // down before the first leaves and stays longer.
        finger.Press(FindTobo(game));
        var second = new Vector2(200, 200);
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Began, second));
        game.Frames(5);
        finger.Release(); // the thumb leaves first
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Ended, second));
        game.Frames(30);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());

        finger.Tap(FindTobo(game));
        game.Frames(30);
        Assert.NotNull(Scenes.First<BaseSpeechBubbleUI>());
    }

    [Fact]
    public void One_click_too_many_after_a_talk_asks_nobody()
    {
        using var game = Start(options => options.Content = SmallStory.AddTo);
        var (finger, place, isOver) = (game.Loop.Finger, FindTobo(game), false);
        game.Get<SignalBus>().Subscribe<DialogueFinishedSignal>(() => isOver = true);
        game.Get<DialogueManager>().StartDialog("small");
        game.RunUntil(() => game.IsShown("NextSpeech"));
        game.Seconds(2);
        // Taps through the talk until its signal comes, looking after each frame so that the loop
        // ends right when the talk does.
        while (!isOver)
        {
            finger.Tap(place);
            for (var frames = 0; frames < 50 && !isOver; frames++) game.Frames(1);
        }

        finger.BeforePress = null; // in their haste they wait for nothing
        finger.Tap(place + new Vector2(0, Screen.Size.Y * 0.03f)); // and no hand is quite still
        game.Frames(30);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
        // After this pause the same tap must be answered again, so the deafness after a talk is
        // short.
        game.Seconds(2.5f);
        finger.Tap(place);
        game.Frames(30);
        Assert.NotNull(Scenes.First<BaseSpeechBubbleUI>());
    }

    private static TestGame Start(Action<TestGameOptions>? more = null)
    {
        var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            more?.Invoke(options);
        }).KeepStill();
        game.TapTitleAway();
        game.Seconds(1);
        // A walk under way would carry him off between finding his place and touching it.
        Tobo(game).MoveController.StopMoveSequence();
        return game;
    }

    private static CharacterController Tobo(TestGame game) => game.Get<ICharacterManager>().GetCharacterController("Tobo")!;

    private static Vector2 FindTobo(TestGame game)
    {
        var (tobo, camera) = (Tobo(game), game.Get<CameraController>());
        camera.SetPositionAndZoom(tobo.GetModel().CellPosition, 0.1f);
        game.Frames(3);
        // Halfway between his feet and the anchor of his bubble, which lies on his body at any
        // zoom.
        return (camera.GetCamera().WorldToScreen(tobo.Transform.Position) + camera.GetCamera().WorldToScreen(tobo.GetBubbleAnchor())) / 2;
    }
}
