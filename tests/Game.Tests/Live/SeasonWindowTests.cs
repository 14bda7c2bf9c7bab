using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;

namespace BrindleCove.Game.Tests.Live;

public class SeasonWindowTests
{
    /// <summary>Behind it lies only the grand prize, which belongs to the pass.</summary>
    [Fact]
    public void Without_the_pass_the_way_ends_at_the_last_free_gift_and_whoever_gets_it_later_has_come_further()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        game.TapTitleAway();
        var manager = game.Get<GoldPassManager>();
        var season = manager.CurrentGoldPassEventData!;
        var (last, prize) = (season.LastStage - 1, season.GetCumulativeTarget(season.LastStage));
        var (end, target) = (season.GetCumulativeTarget(last), season.Stages[last].Target);

        AssertShown(Look(end - 1), last - 1, last, $"{target - 1}/{target}");
        foreach (var points in (int[])[end, prize - 1, prize, prize + 1])
        {
            var window = Look(points);
            AssertShown(window, last, last, "");
            Assert.Equal(1, window.ScoreBar.ScoreSlider.Value);
        }

        manager.ActivateGoldPassTicket();
        var withPass = Look(prize + 1);
        AssertShown(withPass, season.LastStage, season.LastStage, "");
        Assert.True(withPass.Track.GrandPrize.ClaimButton.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);

        GoldPassPopup Look(int points)
        {
            var popups = game.Get<PopupManager>();
            if (popups.GetActivePopup<GoldPassPopup>() is { } before) popups.Hide(before);
            game.RunUntil(() => !popups.IsAnyPopupOpen());
            game.Get<GoldPassScoreController>().SetScore(points);
            manager.ShowEventPopup();
            game.Seconds(10);
            return popups.GetActivePopup<GoldPassPopup>()!;
        }
    }

    [Fact]
    public void A_gift_that_is_not_ready_is_named_over_its_picture()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        game.TapTitleAway();
        game.Get<GoldPassManager>().ShowEventPopup();
        game.Seconds(3);
        var track = game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!.Track;
        var gift = ((GoldPassStageView)track.List.CellOf(3)!).GoldPassFreeRewardView;

        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(gift.Rect()));
        game.Seconds(1);
        Assert.True(track.Remark.IsShowing);
        Assert.Equal(UIUtils.GetWorldRect(gift.Gift.Icon.RectTransform).YMax, UIUtils.GetWorldRect(track.Remark.Rect()).Y, 1f);
    }

    private static void AssertShown(GoldPassPopup window, int reached, int next, string points) => Assert.Equal(
        (reached, $"{next}", points),
        (window.Track.ShownStage, window.ScoreBar.NextStage.Number.Text, window.ScoreBar.ScoreSlider.Text.Text));
}
