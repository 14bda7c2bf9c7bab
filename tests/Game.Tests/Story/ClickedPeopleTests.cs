using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Story.Bubbles;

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
        Assert.NotEqual(first, Click("Arlen"));

        string Click(string character)
        {
            game.Get<ICharacterClickListener>().OnCharacterClick(character);
            game.Seconds(1);
            return Assert.Single(Scenes.All<SpeechBubbleUI>()).Text.Text; // never two at a time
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
        var (tobo, view) = (game.Get<ICharacterManager>().GetCharacterController("Tobo")!, game.Get<CameraController>());
        var (head, camera) = (view.GetCamera().WorldToScreen(tobo.GetBubbleAnchor()), view.GetCamera());
        var middle = new Vector2(head.X, head.Y) - (Screen.Size * new Vector2(x - 0.5f, y - 0.5f));
        view.CameraPositionController.SetPosition(camera.OnGround(middle));
        game.Frames(3);

        game.Get<ICharacterClickListener>().OnCharacterClick("Tobo");
        game.Seconds(1);
        var bubble = Scenes.First<SpeechBubbleUI>()!;
        var paper = UIUtils.GetWorldRect(bubble.Paper.RectTransform);
        Assert.True(bubble.Object.ActiveInHierarchy);
        Assert.True(paper is { X: >= 0, Y: >= 0 } && paper.XMax <= Screen.Size.X && paper.YMax <= Screen.Size.Y, $"{paper}");
        foreach (var corner in (Vector2[])[new(0.1f, 0.1f), new(0.9f, 0.1f), new(0.5f), new(0.1f, 0.9f), new(0.9f)])
            Assert.Null(EventSystem.TopUiAt(paper.Position + (paper.Size * corner)));
    }
}
