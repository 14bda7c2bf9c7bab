using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Tests.Hud;

/// <summary>What the counters say of what has just come.</summary>
public sealed class ArrivalTests
{
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(0.12f, true, false)]
    [InlineData(0.97f, true, false)]
    [InlineData(1, true, true)]
    public void The_way_to_the_next_level_is_seen_between_the_star_and_the_face(float share, bool hasBegun, bool isDone)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var area = game.Get<ExperienceArea>();
        area.ExperienceSlider(share);
        game.Frames(2);
        var gone = UIUtils.GetWorldRect(area.Object.GetBelow<RectMask>()!.Rect()).XMax;
        var (star, face) = (UIUtils.GetWorldRect(area.TweenTarget), UIUtils.GetWorldRect(area.Object.GetBelow<OwnFaceButton>()!.Rect()));
        Assert.Equal((hasBegun, isDone), (gone > star.XMax, gone >= face.X));
    }
}
