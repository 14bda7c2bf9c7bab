/*
 * Checks reward rows whose gifts can be opened for a look: the row must hold still while a gift is
 * open and scroll again afterwards, and the gift must return to its ring. The tests use three
 * places: the milestone popup of the merge feature, the reward bar of a map event and the tavern's
 * bar. For the map event, a shared helper lengthens the reward track and hands out the bar, and a
 * second helper measures how far a gift lies from its ring.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cascades.Progress;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Tests.Buildings;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>Gifts that stand in a row, and into which the player looks before they are theirs.</summary>
public sealed class PeekedGiftTests
{
    private const int Rare = 1210;

    [Fact]
    public void Quick_clicks_at_a_gift_leave_a_row_that_can_still_be_scrolled()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<IMergeLaunchManager>().StartMerge();
        // The popup reads the progress of this feature, so the test waits until that exists before
        // it opens the window.
        game.RunUntil(() => game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature("Merge") != null);
        game.Seconds(3);
        game.Get<PopupManager>().Show(new MilestoneRewardsPopupData("Merge", "merge.help.title", Pictures.Ui("reward-chest-closed")));
        game.Seconds(1);
        var row = game.Get<PopupManager>().GetActivePopup<MilestoneRewardsPopup>()!.RewardItems;
        var gift = row.Content.Children[1].Object.GetBelow<PeekableRewardContainerItem>()!;
        var place = new Vector2(gift.Transform.Position.X, gift.Transform.Position.Y);
        game.Loop.Finger.Tap(place);
        game.Loop.Finger.Tap(place); // a double click opens it, too
        game.Seconds(1);
        Assert.True(gift.IsOpen);
        // The gift is open here, so three changes leave it closed: closed, open, closed. With only
        // two frames between them, each comes quickly after the one before.
        for (var change = 0; change < 3; change++)
        {
            gift.ToggleContainer();
            game.Frames(2);
        }

        game.Seconds(1);
        Assert.False(gift.IsOpen);
        // An open gift holds its row still. If one of the quick changes failed to release it, the
        // row would stay locked although the gift is closed.
        Assert.True(row.Enabled);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_row_stands_still_until_the_gift_that_is_looked_into_lies_in_its_ring_again(bool byWheel)
    {
        using var game = StartWithManyGifts(out var bar);
        // The leftmost stop is taken, so there is still track to the right into which the row can
        // scroll.
        var stop = Scenes.All<RewardStop>().MinBy(stop => stop.Transform.LocalPosition.X)!;
        game.Loop.Finger.Tap(new(stop.Transform.Position.X, stop.Transform.Position.Y));
        game.Seconds(0.5f);
        Assert.True(stop.Peek.IsOpen);
        // The position is noted after the gift has opened, so a move caused by the opening itself
        // isn't mistaken for scrolling.
        var (row, place) = (bar.ScrollRect!, bar.ScrollRect!.NormalizedPosition);
        Scroll();
        Assert.Equal(place, row.NormalizedPosition);

        stop.Peek.ToggleContainer();
        game.Seconds(0.5f);
        Assert.InRange(Distance(stop), 0, 0.5f);
        // The same scroll that did nothing before must work now. This also shows that the first
        // one had no effect because of the open gift, not because the row had nowhere to go.
        Scroll();
        Assert.NotEqual(place, row.NormalizedPosition);
        Assert.Empty(game.Errors);

        // Both ways of moving the row are tried, the wheel above the bar and the arrow button,
        // since each could get past the lock on its own.
        void Scroll()
        {
            var middle = row.Transform.Position;
            if (byWheel) game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, -2), new(middle.X + 100, middle.Y)));
            else bar.Arrows!.NextButton.Clicked.Invoke();
            game.Seconds(0.5f);
        }
    }

    [Fact]
    public void A_gift_to_which_the_player_is_led_opens_in_its_ring()
    {
        using var game = StartWithManyGifts(out var bar);
        bar.ShowRewardHint(ExchangeType.ResourceItem, Rare);
        game.Seconds(2);
        // Exactly one gift may be open, or this throws.
        var stop = Scenes.All<RewardStop>().Single(stop => stop.Peek.IsOpen);
        Assert.InRange(Distance(stop), 0, 0.5f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    [InlineData(12)]
    public void All_that_is_in_a_gift_lies_in_its_bubble(int count)
    {
        using var game = StartWithManyGifts(out _);
        var stop = Scenes.All<RewardStop>().MinBy(stop => stop.Transform.LocalPosition.X)!;
        // Fills the gift with as many copies of one reward as the case asks for, so the bubble has
        // to fit 1, 6 or 12 of them.
        stop.Peek.Init(null, [.. Enumerable.Repeat(new ExchangeData(ExchangeType.ResourceItem, Rare, 1), count)], stop.Rect(), false);
        stop.Peek.ShowContainer();
        game.Seconds(0.5f);
        var bubble = SidesOf(stop.Peek.Container);
        var gifts = stop.Peek.RewardsArea.Children.Where(gift => gift.Object.ActiveSelf).Select(gift => SidesOf(gift.Rect())).ToList();
        Assert.Equal(count, gifts.Count);
        // Only the left and right edges are compared, and a gift that touches the edge of the
        // bubble fails too.
        Assert.All(gifts, gift => Assert.True(gift.Left > bubble.Left && gift.Right < bubble.Right));

        static (float Left, float Right) SidesOf(RectTransform thing)
        {
            // A rectangle has four corners. Taking the least and greatest X makes their order
            // unimportant.
            var corners = new Vector3[4];
            thing.WorldCorners(corners);
            return (corners.Min(corner => corner.X), corners.Max(corner => corner.X));
        }
    }

    /// <summary>As when a gift has been taken, or the kitchen has opened.</summary>
    [Fact]
    public void A_gift_that_is_looked_into_goes_with_its_bar()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new TavernPopupData(trade.Building(TradeGame.Tavern)));
        trade.Whole.Seconds(1);
        var stops = Scenes.All<RewardStop>().Count();
        Scenes.All<RewardStop>().First().Peek.ToggleContainer();
        trade.Whole.Frames(2);
        trade.Get<PopupManager>().GetActivePopup<TavernPopup>()!.Refresh();
        trade.Whole.Seconds(1);
        // After the refresh there must be as many gifts as stops. With 5 stops, an opened gift
        // left behind by the old bar would give 5 and 6.
        Assert.Equal((stops, stops), (Scenes.All<RewardStop>().Count(), Scenes.All<PeekableRewardContainerItem>().Count()));
    }

    private static float Distance(RewardStop stop) => (stop.Peek.Transform.Position - stop.Transform.Position).Length();

    /// <summary>
    /// Starts a game whose first map event has ten more stops, with targets from 110 to 119, which
    /// makes the bar long enough to scroll. The table is changed before the game starts. The
    /// announcement is awaited and closed before the event's own window is opened, and the bar is
    /// taken from that window. The caller must dispose the game.
    /// </summary>
    private static TestGame StartWithManyGifts(out RewardBar bar)
    {
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Later) = ("Base", IslandTime.SecondsTo(1));
            options.Content = content => content.ChangeTable("EventInfoCollection", table =>
            {
                var track = table["MapEvents"]![0]!["RewardTrack"]!.AsArray();
                for (var i = 0; i < 10; i++)
                    track.Add(new JsonObject
                    {
                        ["Id"] = 900 + i,
                        ["Target"] = 110 + i,
                        ["Rewards"] = new JsonArray(new JsonObject { ["t"] = 2, ["st"] = 1, ["v"] = 10 }),
                    });
            });
        });
        var popups = game.Get<PopupManager>();
        game.RunUntil(() => popups.IsOpen<EventStartPopup>(), 30);
        game.Seconds(2);
        popups.HideActivePopups();
        game.Seconds(1);
        game.Get<MapEventManager>().ShowEventPopup();
        game.RunUntil(() => popups.IsOpen<EventPopup>());
        game.Seconds(1);
        bar = popups.GetActivePopup<EventPopup>()!.EventRewardBar;
        return game;
    }
}
