/*
 * Opens the windows of a season and checks what they show, where they show it and what their
 * buttons hand out. Tests clear away the title or greeting windows, set points or earn them by
 * clearing, open a window and read it back through the PopupManager. Input goes through the
 * finger, the keys or a button's OnSubmit, and the waits in between give animations time to run or
 * catch them halfway. Local functions such as Look and OpenTrackAtEnd reopen a window in a known
 * state, because a window from before a restart or a change of points can't be relied on.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Presents.Popup;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using static BrindleCove.Game.Tests.Live.SeasonGame;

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
        // The step before the last is the last free one. The prize is the sum of points for the
        // whole way, while the target below is what the last free step asks for by itself.
        var (last, prize) = (season.LastStage - 1, season.GetCumulativeTarget(season.LastStage));
        var (end, target) = (season.GetCumulativeTarget(last), season.Stages[last].Target);

        // One point short, the step before is still the one reached and the bar counts towards the
        // next. With a target of 10 it would read 9/10.
        AssertShown(Look(end - 1), last - 1, last, $"{target - 1}/{target}");
        // These are the edges at which something could change: the last free gift, then just
        // before, at and after the grand prize. Without the pass all four must look the same, with
        // a full bar and no numbers.
        foreach (var points in (int[])[end, prize - 1, prize, prize + 1])
        {
            var window = Look(points);
            AssertShown(window, last, last, "");
            Assert.Equal(1, window.ScoreBar.ScoreSlider.Value);
        }

        // The pass comes only after the points have gone beyond the prize, so the same score as in
        // the last round must now show the last step and its button.
        manager.ActivateGoldPassTicket();
        var withPass = Look(prize + 1);
        AssertShown(withPass, season.LastStage, season.LastStage, "");
        Assert.True(withPass.Track.GrandPrize.ClaimButton.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);

        // Points are set while no window is open, so the window meets them when it opens. Ten
        // seconds let the bar and the way come to rest before they are read.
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

        // The list is filled by the signal and must be subscribed before the tap. Comparing it
        // whole also proves that one tap sends just one signal.
        var asked = new List<(int, bool)>();
        game.Get<SignalBus>().Subscribe<GoldPassRewardItemClickedSignal>(signal => asked.Add((signal.Order, signal.IsGoldPassJar)));
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(gift.Rect()));
        game.Seconds(1);
        Assert.Equal([(3, false)], asked);
        Assert.True(track.DisableBalloon.IsShowing);
        // The lower edge of the balloon has to meet the upper edge of the picture, within one
        // unit.
        Assert.Equal(UIUtils.GetWorldRect(gift.Gift.Icon.RectTransform).YMax, UIUtils.GetWorldRect(track.DisableBalloon.Rect()).Y, 1f);
    }

    /// <summary>The first click moves the gift to the middle.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(14)] // the grand prize comes under the pointer, whose button sells the pass
    public void A_double_click_names_the_gift_that_was_clicked(int firstStep)
    {
        using var game = SeasonGame.Start();
        var track = OpenTrack(game);
        track.List.JumpTo(firstStep);
        game.Seconds(1);
        // The step asked for lies five after the first one shown, so the rows test steps 5 and 19.
        var (view, step) = (UIUtils.GetWorldRect(track.List.Viewport), firstStep + 5);
        var gift = ((GoldPassStageView)track.List.CellOf(step)!).GoldPassFreeRewardView;
        var place = UIUtils.GetWorldRect(gift.Rect());
        // A gift beyond the right edge of the view couldn't be hit, and the test would then prove
        // nothing.
        Assert.True(place.XMax <= view.XMax);
        var clicked = place.Center - new Vector2(0, place.Height / 4);
        game.Loop.Finger.Tap(clicked);
        game.Seconds(0.2f);
        // The second tap goes to the same place 0.2 seconds later, though the way has begun to
        // move and something else may lie there. It must neither open the offer nor name another
        // gift.
        game.Loop.Finger.Tap(clicked);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(GoldPassOfferPopup)));
        Assert.True(track.DisableBalloon.IsShowing);
        // The cell is looked up again because the list has moved since, and the step may be shown
        // by another view or at another place.
        var named = ((GoldPassStageView)track.List.CellOf(step)!).GoldPassFreeRewardView.Gift.Icon.RectTransform;
        Assert.Equal(UIUtils.GetWorldRect(named).Center.X, UIUtils.GetWorldRect(track.DisableBalloon.Rect()).Center.X, 1f);
    }

    /// <summary>A part of the arrow lies over the card that sells the pass.</summary>
    [Fact]
    public void Whoever_clicks_back_to_the_first_step_once_too_often_is_offered_nothing()
    {
        using var game = SeasonGame.Start();
        var track = OpenTrack(game);
        track.List.JumpTo(8);
        game.Seconds(1);
        // The place of the arrow is measured once, so a later click still goes there even if the
        // arrow has gone by then.
        var arrow = UIUtils.GetWorldRect(track.Arrows.PreviousButton.Rect());
        for (var click = 0; click < 3; click++)
        {
            // The tap lands left of the middle, by 0.4 of the arrow's height. The offer is checked
            // after each click, since one that opened and was clicked away again would be missed
            // at the end.
            game.Loop.Finger.Tap(arrow.Center - new Vector2(0.4f * arrow.Height, 0));
            game.Seconds(0.6f);
            Assert.False(game.IsShown(nameof(GoldPassOfferPopup)));
        }

        Assert.Equal(0, track.List.NormalizedPosition.X, 0.01f);
    }

    [Fact]
    public void The_help_of_the_season_names_all_that_moves_it_on()
    {
        using var game = SeasonGame.Start();
        game.Get<PopupManager>().Show<GoldPassInfoPopup>();
        game.Seconds(1);
        // Labels are searched in all scenes and kept only if they lie under the help window, so
        // the same words elsewhere can't satisfy the test.
        var said = Scenes.All<Label>().Where(line => line.Object.GetAbove<GoldPassInfoPopup>() != null).Select(line => line.Text).ToList();
        Assert.Contains(said, line => line.Contains("25 energy", StringComparison.Ordinal));
        Assert.Contains(said, line => line.Contains("wish", StringComparison.Ordinal));
        Assert.Contains(said, line => line.Contains("40 gems", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>Spring lasts for three seasons.</summary>
    [Theory]
    [InlineData(1, "Left from last season")]
    [InlineData(3, "Spring tide is over")]
    public void Only_a_name_that_is_gone_is_said_to_be_over(int changes, string title)
    {
        using var game = SeasonGame.Start();
        // Runs one time less than the changes asked for, because the last change follows below
        // once the season is marked as seen. With 1 it doesn't run at all, with 3 it runs twice.
        for (var change = 1; change < changes; change++) GoToNextSeason(game);
        CloseWindows(game);
        Season(game).UpdateLastShownStage(); // they have looked at it
        GoToNextSeason(game);
        // The daily gift may stand in front and would hold back the news that the season is over.
        game.Get<PopupManager>().Hide<DailyGiftPopup>();
        game.RunUntil(() => game.IsShown(nameof(GoldPassFinishPopup)));
        Assert.Equal(title, game.Get<PopupManager>().GetActivePopup<GoldPassFinishPopup>()!.TitleText.Object.Get<Label>()!.Text);
    }

    [Fact]
    public void Whoever_opens_a_new_season_hears_first_that_the_old_one_is_over()
    {
        using var game = SeasonGame.Start();
        game.TapTitleAway();
        Clear(game, 200);
        // Without this mark the end of the season would pass in silence, and nothing would be
        // waiting in the queue below.
        Season(game).UpdateLastShownStage(); // they have looked at it
        GoToNextSeason(game);
        game.Seconds(1);
        game.Press(Key.Escape); // they have just been greeted with something else
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.True(game.Get<PopupManager>().IsInQueue<GoldPassFinishPopup>());
        game.Loop.Finger.BeforePress = null; // before it comes by itself
        game.TapInDock<GoldPassArea>();
        game.RunUntil(() => game.IsShown(nameof(GoldPassFinishPopup)));
        // The tap asked for the season, but the news of the old one goes first. Closing that news
        // must then open the season without a second tap.
        Assert.False(game.IsShown(nameof(GoldPassPopup)));
        game.Seconds(2);
        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown(nameof(GoldPassPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_button_tells_of_a_gift_but_doesnt_call_and_a_step_can_be_skipped_for_gems()
    {
        using var game = SeasonGame.Start();
        game.TapTitleAway();
        var energy = game.Count(ExchangeType.Score, ScoreType.Energy);
        game.TapInDock<GoldPassArea>();
        game.RunUntil(() => game.IsShown(nameof(GoldPassPopup)));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        // The window was closed without taking the gift. The button says so in words, while its
        // number of gifts stays 0.
        Assert.Equal(("a gift for you", 0), (game.Get<GoldPassArea>().Look!.Text, game.Get<GoldPassArea>().Look!.Gifts));
        game.TapInDock<GoldPassArea>();
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(3);
        // The gift brings 20 energy, and one more is allowed for what may come by itself during
        // the waits.
        Assert.InRange(game.Count(ExchangeType.Score, ScoreType.Energy), energy + 20, energy + 21);
        Assert.False(game.IsShown("TakeButton"));

        var gems = Gems(game);
        // With the question switched off, the single submit below pays at once. It has to be set
        // before the button is used.
        game.Get<PopupManager>().Show<GoldPassSkipTierPopup>()!.SkipTierButton.AsksFirst = false;
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<GoldPassSkipTierPopup>()!.SkipTierButton.OnSubmit();
        game.Seconds(6);
        Assert.Equal((gems - 10, 1), (Gems(game), Season(game).GetStage()));
        // The skipped step has a gift of its own, so the button that vanished with the first gift
        // is back.
        Assert.True(game.IsShown("TakeButton"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Steps_that_are_skipped_one_after_the_other_all_become_stars()
    {
        using var game = SeasonGame.Start();
        game.TapTitleAway();
        Season(game).ShowEventPopup();
        game.RunUntil(() => game.IsShown(nameof(GoldPassPopup)));
        game.Seconds(2);
        for (var i = 0; i < 2; i++)
        {
            Season(game).SkipTier();
            // The next skip comes after 0.3 seconds, while the window may still be busy with the
            // first. Neither step may lose its star by that.
            game.Seconds(0.3f);
        }

        game.Seconds(5);
        var way = game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!.Track.List;
        Assert.All([1, 2], step => Assert.True(((GoldPassStageView)way.CellOf(step)!).Number.Star.Object.ActiveSelf));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void New_points_are_added_to_those_that_the_player_has_seen()
    {
        using var game = SeasonGame.Start();
        game.TapTitleAway();
        var target = Season(game).CurrentGoldPassEventData!.GetTargetForStage(0);
        // This first look makes target - 2 the points that the player has seen. The window is
        // hidden again, and its bar isn't needed.
        Look(target - 2);
        var (shown, bar) = (target - 2, Look(target - 1));
        // The bar may climb from the seen points but not start over from nothing. With a target of
        // 10 it must not fall below 8/10 in any of 240 frames, and the cast keeps that division
        // from rounding to 0.
        for (var frame = 0; frame < 240; frame++)
        {
            game.Frames(1);
            Assert.True(bar.Value >= shown / (float)target, $"{bar.Value} of {target} after {frame} frames");
        }

        Assert.Equal($"{target - 1}/{target}", bar.Text.Text);
        Assert.Empty(game.Errors);

        GoalBar Look(int points)
        {
            game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
            game.Get<GoldPassScoreController>().SetScore(points);
            Season(game).ShowEventPopup();
            // Only a few frames pass, so the caller still sees the bar move and not just its end.
            game.Frames(8);
            var window = game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!;
            // Only the look at target - 2 is closed again; the one at target - 1 stays open so
            // that its bar can be watched.
            if (points < target - 1) game.Get<PopupManager>().Hide(window);
            return window.ScoreBar.ScoreSlider;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // in front of the open chest
    public void The_grand_prize_is_given_once(bool isKilled)
    {
        const int basket = 4520; // nothing else brings any
        const int prize = 3;
        // Adds the baskets to the pass gifts of the last step in each season entry, so their count
        // tells how often the grand prize was given.
        using var game = SeasonGame.Start(content => content.ChangeTable("GoldPassEvents", table =>
        {
            foreach (var season in table["GoldPassEventData"]!.AsArray())
                season!["Stages"]!.AsArray()[^1]!["GoldPassRewards"]!.AsArray()
                    .Add(JsonNode.Parse($$"""{ "t": {{ExchangeType.ResourceItem}}, "st": {{basket}}, "v": {{prize}} }"""));
        }));
        var track = OpenTrackAtEnd();
        track.GrandPrize.ClaimButton.OnSubmit();
        // The second submit follows at once and must not bring a second prize.
        track.GrandPrize.ClaimButton.OnSubmit();
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        game.Seconds(2);
        // Either the game is saved and killed while the prize is still on show, or the player
        // closes it with a key. The prize must be there in both cases.
        if (isKilled) game.SaveAndKill();
        else game.Press(Key.Enter);
        game.Seconds(4);
        Assert.Equal(prize, game.Count(basket));
        // The old track belonged to the killed game, so the window is opened anew. The prize must
        // be marked as taken there too, even though pass and points are set again.
        if (isKilled) track = OpenTrackAtEnd();
        Assert.Equal((true, false), (track.GrandPrize.ClaimedTickIcon.Object.ActiveSelf, track.GrandPrize.ClaimButton.Object.ActiveSelf));
        GoToNextSeason(game);
        CloseWindows(game);
        // The change of season hands over gifts that were left, and the claimed prize mustn't be
        // among them.
        Assert.Equal(prize, game.Count(basket));
        Assert.Empty(game.Errors);

        GoldPassPopupScrollView OpenTrackAtEnd()
        {
            CloseWindows(game);
            var season = Season(game).CurrentGoldPassEventData!;
            Season(game).ActivateGoldPassTicket();
            game.Get<GoldPassScoreController>().SetScore(season.GetCumulativeTarget(season.LastStage));
            Season(game).ShowEventPopup();
            game.Seconds(10);
            return game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!.Track;
        }
    }

    [Fact]
    public void Who_wants_no_offers_reads_nothing_of_the_pass_in_the_help_and_the_rest_fills_its_window()
    {
        var heights = new List<float>();
        foreach (var wantsOffers in (bool[])[true, false])
        {
            // The game is disposed at the end of each round, so the two help windows never exist
            // side by side.
            using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 12, wantsOffers));
            var help = game.Get<PopupManager>().Show<GoldPassInfoPopup>()!;
            game.Seconds(1);
            Assert.All(help.LinesOfPass, line => Assert.Equal(wantsOffers, line.Object.ActiveInHierarchy));
            var window = UIUtils.GetWorldRect(help.Frame().Panel.RectTransform);
            heights.Add(window.Height);
            // The line about points and the button must lie wholly within the height of the frame,
            // with their lower and upper edges, also after the frame has shrunk.
            foreach (var part in (RectTransform[])[help.PointsLine.Rect(), help.CloseButton.RectTransform])
            {
                Assert.InRange(UIUtils.GetWorldRect(part).Y, window.Y, window.YMax);
                Assert.InRange(UIUtils.GetWorldRect(part).YMax, window.Y, window.YMax);
            }

            help.CloseButton.OnSubmit();
            game.Seconds(1);
            Assert.False(game.IsShown(nameof(GoldPassInfoPopup)));
        }

        // The first height is with offers and the second without. Hidden lines that still took up
        // space would leave both equal.
        Assert.True(heights[1] < heights[0]);
    }

    /// <summary>The way opens where the player has got to, and gifts may wait far behind.</summary>
    [Fact]
    public void The_enter_key_takes_one_gift_after_the_other_and_at_last_the_grand_prize()
    {
        using var game = SeasonGame.Start();
        CloseWindows(game);
        var season = Season(game).CurrentGoldPassEventData!;
        Season(game).ActivateGoldPassTicket();
        game.Get<GoldPassScoreController>().SetScore(season.GetCumulativeTarget(season.LastStage));
        Season(game).ShowEventPopup();
        // The key is pressed before the window has built its gifts, and this must neither raise an
        // error nor spoil the presses that follow.
        game.Press(Key.Enter); // before anything lies there
        game.Seconds(10);
        var gifts = game.Get<GoldPassGifts>();
        // The limit of 100 ends the loop if a press takes nothing, and the check after it then
        // fails instead of the test running forever.
        for (var press = 0; press < 100 && gifts.CanClaimAnyReward(); press++)
        {
            game.Press(Key.Enter);
            game.Seconds(0.6f);
        }

        Assert.False(gifts.CanClaimAnyReward());
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The reached step is read from the way and the next one from the bar. They differ by one
    /// while a step is under way and are equal where the way ends, and then the points are an empty
    /// text.
    /// </summary>
    private static void AssertShown(GoldPassPopup window, int reached, int next, string points) => Assert.Equal(
        (reached, $"{next}", points),
        (window.Track.ShownStage, window.ScoreBar.StageNumber.NumberText.Text, window.ScoreBar.ScoreSlider.Text.Text));

    [Fact]
    public void Steps_that_are_reached_meanwhile_are_seen_in_the_open_season()
    {
        using var game = SeasonGame.Start();
        CloseWindows(game);
        game.Get<PopupManager>().Show<GoldPassPopup>();
        game.Seconds(3);
        var way = game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!.Track;
        var before = way.ShownStage;
        // The energy is spent while the window stays open, so the way has to follow without being
        // opened again.
        Clear(game, 600);
        game.Seconds(15);
        // Makes sure that steps were really gained. Otherwise the comparison below would hold even
        // for a window that never moves.
        Assert.True(Season(game).GetStage() > before);
        Assert.Equal(Season(game).GetStage(), way.ShownStage);
        Assert.Empty(game.Errors);
    }
}
