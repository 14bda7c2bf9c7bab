/*
 * Drags a scroll thumb with a simulated finger in a headless game and checks that the list and the
 * thumb arrive at matching places.
 */
namespace BrindleCove.Framework.Tests.Ui.Kit;

public sealed class ScrollThumbTests
{
    [Theory]
    [InlineData(4, false)]
    [InlineData(16, true)]
    public void A_thumb_shows_where_a_long_list_is_and_takes_it_along(int rows, bool isLong)
    {
        ScrollThumb thumb = null!;
        using var framework = new StartedFramework(scene: b =>
        {
            var view = b.ScrollList(b.New<Canvas>("Desk"), 300, 400, spacing: 0).At(Align.MiddleCenter);
            for (var row = 0; row < rows; row++) b.Group(view.Content).Sized(300, 100);
            thumb = b.ScrollThumb(view);
        }).UntilReady();
        framework.Game.Frames(2);
        // The rows are 100 high in a view of 400: four just fit and the image stays off, sixteen
        // make 1600 and turn it on.
        Assert.Equal(isLong, thumb.Object.Get<Image>()!.Enabled);
        if (!isLong) return;

        Assert.Equal(100, thumb.Rect().Rect.Height, 0.1f); // a quarter of the list is seen
        // Turns the bar's own lengths into those the finger moves in.
        var unit = thumb.Bar.WorldMatrix.M11;
        var grip = UiPlaces.MiddleOf(thumb) + new Vector2(0, 20 * unit);
        framework.Game.Finger.Press(grip);
        foreach (var (way, place) in new[] { (150, 0.5f), (900, 0), (75, 0.75f) })
        {
            framework.Game.Finger.MoveTo(grip - new Vector2(0, way * unit));
            framework.Game.Frames(1);
            Assert.Equal(place, thumb.View.NormalizedPosition.Y, 0.01f);
            // The thumb can travel 400 - 100 = 300, so 150 gives 0.5. 900 overshoots and stops at
            // 0, and 75, measured from the first grip again, gives 0.75.
            Assert.Equal(-300 * (1 - place), thumb.Rect().AnchoredPosition.Y, 2f);
        }

        framework.Game.Finger.Release();
        Assert.Empty(framework.Game.Errors);
    }
}
