/*
 * Checks the speech bubbles of people on the map: a click brings an answer, the paper stays on the
 * screen and uncovered, its tail stays on it, and it doesn't count as readable behind rising
 * numbers. The bubbles come from OnCharacterClick or, with a remark made by NewRemark, from
 * SpeechBubbleCanvasHandler. Each test first taps the title away. Where the place on the screen
 * matters, ShowTobo moves the camera and not the character.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.Game.Tests.Story;

public sealed class ClickedPeopleTests
{
    [Fact]
    public void Whoever_is_clicked_answers_though_somebody_else_is_speaking()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Seconds(1);
        var first = Click("Tobo");
        // A different text proves that the second click was answered, and that the first bubble
        // didn't just stay.
        Assert.NotEqual(first, Click("Arlen"));

        string Click(string character)
        {
            game.Get<ICharacterClickListener>().OnCharacterClick(character);
            game.Seconds(1);
            return Assert.Single(Scenes.All<BaseSpeechBubbleUI>()).Text.Text; // never two at a time
        }
    }

    /// <summary>As shares of the screen, from the lower left corner.</summary>
    [Theory]
    [InlineData(0.5f, 0.95f)] // their words would stand above the picture
    [InlineData(0.3f, 0.75f)] // or under the quests
    [InlineData(0.93f, 0.4f)] // or under the buttons
    public void Whoever_is_clicked_can_be_read_wherever_they_stand(float x, float y)
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Seconds(1);
        ShowTobo(game, x, y);
        game.Frames(3);

        game.Get<ICharacterClickListener>().OnCharacterClick("Tobo");
        game.Seconds(1);
        var bubble = Scenes.First<BaseSpeechBubbleUI>()!;
        var paper = UIUtils.GetWorldRect(bubble.Paper.RectTransform);
        Assert.True(bubble.Object.ActiveInHierarchy);
        Assert.True(paper is { X: >= 0, Y: >= 0 } && paper.XMax <= Screen.Size.X && paper.YMax <= Screen.Size.Y, $"{paper}");
        // Four points near the corners and the middle; a vector made of one number has it for both
        // axes. Null means that no UI catches a click there, neither something in front nor the
        // paper itself.
        foreach (var corner in (Vector2[])[new(0.1f, 0.1f), new(0.9f, 0.1f), new(0.5f), new(0.1f, 0.9f), new(0.9f)])
            Assert.Null(EventSystem.TopUiAt(paper.Position + (paper.Size * corner)));

        // Y grows upwards, so a paper whose upper edge is lower than the speaker's point hangs
        // below it.
        var isBelowHead = paper.YMax < game.Get<CameraController>().GetCamera().WorldToScreen(bubble.Position).Y;
        // At 0.95 of the height there is no room above the head, so the paper has to go below and
        // still show its tail. For the lower places either side will do.
        if (y > 0.9f) Assert.Equal((true, true), (isBelowHead, bubble.Anchor.Enabled));
        // The tail points up, by half a turn, when the paper hangs below. A hidden one has no
        // direction to check.
        if (bubble.Anchor.Enabled) Assert.Equal(isBelowHead ? 180 : 0, bubble.Anchor.Transform.LocalEulerAngles.Z, 0.1f);
    }

    [Fact]
    public void A_remark_may_be_one_picture()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Get<SpeechBubbleCanvasHandler>().ShowIdleCharacterSpeechBubble(NewRemark("<sprite=3>"), speechIndex: 0, isAskedFor: true);
        var bubble = Scenes.First<BaseSpeechBubbleUI>()!;
        // The tag stays in the text, its number is the index into Sprites, and a bubble with a
        // picture alone has no tail.
        Assert.Equal(("<sprite=3>", false), (bubble.Text.Text, bubble.Anchor.Object.ActiveSelf));
        Assert.Same(Pictures.Ui("emotion-joy"), bubble.Text.Sprites![3]);
    }

    /// <summary>The paper makes way for the quests, and whoever speaks stands where it ends.</summary>
    [Fact]
    public void The_tail_of_a_bubble_never_hangs_off_its_paper()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Seconds(1);
        game.Get<SpeechBubbleCanvasHandler>().ShowIdleCharacterSpeechBubble(NewRemark(), speechIndex: 0, isAskedFor: true);
        // Starting at the highest value makes the test fail if the tail is never shown, as the
        // range below is then missed.
        var (bubble, least) = (Scenes.First<BaseSpeechBubbleUI>()!, float.MaxValue);
        // About 25 small steps from 0.35 to 0.25 of the width, so the speaker passes bit by bit
        // under the place of the quests.
        for (var x = 0.35f; x > 0.25f; x -= 0.004f)
        {
            ShowTobo(game, x, 0.75f);
            game.Frames(2);
            // What is left between the tail and the nearer end of the paper: with a width of 400
            // and a tail 140 from the middle, 200 - 140 = 60.
            var toEnd = (bubble.Paper.RectTransform.Rect.Width / 2) - MathF.Abs(bubble.Anchor.RectTransform.AnchoredPosition.X);
            if (bubble.Anchor.Enabled) least = MathF.Min(least, toEnd);
        }

        // Below 40 the tail would hang off. Above 100 it would never have come near the end, and
        // the test would have tried nothing.
        Assert.InRange(least, 40, 100);
    }

    [Fact]
    public void Nobody_mutters_behind_numbers_that_rise()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Seconds(1);
        var (view, handler) = (game.Get<CameraController>(), game.Get<SpeechBubbleCanvasHandler>());
        view.CameraPositionController.SetPosition(game.Get<ICharacterManager>().GetCharacterController("Tobo")!.Transform.Position);
        game.Frames(3);
        var remark = NewRemark();
        handler.ShowIdleCharacterSpeechBubble(remark, speechIndex: 0, isAskedFor: false);
        game.Seconds(0.5f);
        // Has to be readable first, or the check below would also be met by a bubble that never
        // was.
        Assert.True(handler.IsReadable(remark));

        var paper = UIUtils.GetWorldRect(Scenes.First<BaseSpeechBubbleUI>()!.Paper.RectTransform);
        // The numbers start at the middle of the paper, so they cover the words at first.
        game.Get<ITweenManager>().CreateRewardTweenToTarget<QuestFinishRewardTween>(
            new Vector3(paper.Center, 0), new(new(ExchangeType.Score, ScoreType.Coin, 10)) { IsInPassing = true }, maxTweenCount: 5);
        game.Seconds(0.5f);
        Assert.False(handler.IsReadable(remark));
        game.Seconds(2);
        Assert.True(handler.IsReadable(remark));
    }

    private static IdleSpeechBubbleInfo NewRemark(string text = "told.title") =>
        new() { IdleSpeechBubbleName = "test", CharacterName = "Tobo", SpeechItems = [new(60, text)] };

    /// <summary>His head, in shares of the screen.</summary>
    private static void ShowTobo(TestGame game, float x, float y)
    {
        var (tobo, view) = (game.Get<ICharacterManager>().GetCharacterController("Tobo")!, game.Get<CameraController>());
        var (head, camera) = (view.GetCamera().WorldToScreen(tobo.GetBubbleAnchor()), view.GetCamera());
        // The point of the screen that has to become its middle for the head to land at x and y.
        // On 1280 by 720 with the head at (700, 300), shares of 0.3 and 0.75 give (700 + 256, 300
        // - 180) = (956, 120). The head then lies 256 left of the middle and 180 above it, at
        // (384, 540).
        var middle = new Vector2(head.X, head.Y) - (Screen.Size * new Vector2(x - 0.5f, y - 0.5f));
        view.CameraPositionController.SetPosition(camera.OnGround(middle));
    }
}
