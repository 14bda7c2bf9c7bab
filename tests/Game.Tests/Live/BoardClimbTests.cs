/*
 * Opens the board after the player has gained many points and follows how the list travels from
 * the old place to the new one. ClimbToTheTop prepares this: the board has to be seen once with
 * few points before the big gain, otherwise there is no earlier place to start from. The tests
 * then let a chosen number of seconds pass, because the list rests briefly before it moves.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Popup;
using static BrindleCove.Game.Tests.Live.BoardGame;

namespace BrindleCove.Game.Tests.Live;

/// <summary>What the player sees of their way up since they looked last.</summary>
public sealed class BoardClimbTests
{
    [Fact]
    public void Whoever_has_climbed_sees_their_row_arrive_at_its_new_place()
    {
        using var game = BoardGame.Start();
        var board = ClimbToTheTop(game);
        game.Seconds(0.5f);
        // A normalized Y of 1 is the top of the list, so a value below 1 after half a second shows
        // that the climb is still ahead.
        var before = board.List.NormalizedPosition.Y;
        game.Seconds(3);
        Assert.Equal((1, 1), (game.Get<TournamentManager>().GetSelfRank(EventType.Default), board.List.NormalizedPosition.Y));
        Assert.True(before < 1);
        // Cells count from zero and the player now has cell 0, so these are the two rows below
        // theirs. The player's row has to sit one row's distance above the first of them, within 1
        // unit.
        var others = new[] { 1, 2 }.Select(place => ((LeaderboardListItem)board.List.CellOf(place)!).Row.Rect().Position.Y).ToList();
        Assert.True(others[0] > others[1]);
        Assert.Equal(others[0] - others[1], board.SelfItem.Rect().Position.Y - others[0], 1f);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0.5f)] // before the list moves
    [InlineData(1)]
    public void A_gift_that_is_opened_on_the_way_up_stays_under_the_players_eyes(float seconds)
    {
        using var game = BoardGame.Start();
        // Fills the pack of each place up to four gifts, which is what makes a chest appear. A
        // place without a pack ends the inner loop at once, since null doesn't match the pattern.
        foreach (var place in Enum.GetValues<TournamentRankType>())
            while (game.Get<IRewardPackManager>().Get(LeaderboardPopup.PackOf(place))?.Rewards[0].Rewards is { Count: < 4 } gifts)
                gifts.Add(new(ExchangeType.ResourceItem, 1200, 2));
        var board = ClimbToTheTop(game);
        game.Seconds(seconds);
        var seen = UIUtils.GetWorldRect(board.List.Viewport);
        // The chest has to belong to a row of the list, not to the player's floating row, and its
        // centre has to be in view already.
        var gift = Scenes.All<BoardRow>().Select(row => row.Chest)
            .First(gift => gift.Object.GetAbove<LeaderboardListItem>() != null && seen.Contains(UIUtils.GetWorldRect(gift.Rect()).Center));
        gift.ToggleContainer();
        game.Seconds(3);
        Assert.Equal((true, true), (gift.IsOpen, seen.Contains(UIUtils.GetWorldRect(gift.Rect()).Center)));
        gift.ToggleContainer();
        game.Seconds(1);
        Assert.True(board.List.Enabled);
        Assert.Empty(game.Errors);
    }

    /// <summary>The board opens where the player was before.</summary>
    private static LeaderboardPopup ClimbToTheTop(TestGame game)
    {
        Join(game, points: 8);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(3);
        game.Press(Key.Escape);
        Earn(game, 100000);
        // The board is only asked for when the backend has the new points, or it would still show
        // the old place.
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0);
        game.Seconds(10);
        game.Get<PopupManager>().Show(new LeaderboardLoadPopupData(EventType.Default, isCurrent: true));
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        return Scenes.First<LeaderboardPopup>()!;
    }
}
