/*
 * Checks the rules around a contest: the gift for a rank, how energy turns into points, what the
 * button says below the level for joining, when the next race appears, and how points on their way
 * to the board are counted. The class's own Start opens a game at a given level and time and waits
 * until a contest is active. It hides the Start that using static would bring in, so tests that
 * want the shared set-up write BoardGame.Start in full.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Boards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Boards.Popup;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Live.BoardGame;

namespace BrindleCove.Game.Tests.Live;

/// <summary>Who may take part in a contest, what counts there, and what a place brings.</summary>
public class ContestRuleTests
{
    /// <summary>
    /// The edges of the bands are tried: 6 and 10 share a gift, 11 and 20 share the next, and 21 is
    /// the first rank with NoGift.
    /// </summary>
    [Theory]
    [InlineData(1, "Gold")]
    [InlineData(2, "Silver")]
    [InlineData(3, "Bronze")]
    [InlineData(4, "Fourth")]
    [InlineData(5, "Fifth")]
    [InlineData(6, "TopTen")]
    [InlineData(10, "TopTen")]
    [InlineData(11, "Cheer")]
    [InlineData(20, "Cheer")]
    [InlineData(21, "NoGift")]
    public void Each_place_has_its_gift(int rank, string pack) => Assert.Equal("Leaderboard.Reward." + pack, LeaderboardPopup.PackOf(rank));

    [Fact]
    public void Energy_counts_for_what_the_contest_asks_and_more_on_islands_of_the_calendar()
    {
        using var game = Start(level: 20, IslandTime.SecondsTo(2, 0));
        var atHome = Points(MapItemType.Tree);
        Assert.InRange(atHome, 1, 100);

        game.Get<EventTravel>().LoadCurrentMap();
        game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        Assert.True(Points(MapItemType.Tree) > atHome);
        // Changes the running contest in place, and the next count already follows it: the tree
        // still brings more than at home, the rock brings 0.
        game.Get<TournamentManager>().GetCurrentEventAppData(EventType.Default)!.MapItemType = (int)MapItemType.Tree;
        Assert.Equal((true, 0), (Points(MapItemType.Tree) > atHome, Points(MapItemType.Rock)));

        int Points(MapItemType cleared) => game.Get<IEnergyLeaderboardManager>().GetTokenCountToGive(cleared, spendEnergy: 100);
    }

    [Fact]
    public void Whoever_sees_a_contest_before_they_may_join_reads_from_which_level_on_they_may()
    {
        using var game = Start(level: 6);
        var settings = game.Get<ConfigurationManager>();
        // Sets the level for showing to the player's own, so the button can be seen while joining
        // is still out of reach. The view is refreshed by hand because the setting changes after
        // the start.
        settings.SetOverrideConfiguration("LeaderboardArea.MinLevelToShow", "6");
        var button = Scenes.All<LeaderboardArea>(inactive: true).Single(area => area.EventType == EventType.Default);
        button.RefreshView();
        Assert.Equal($"From level {BoardPoints.MinLevelToJoin(settings)}", button.Look?.Remark);
    }

    /// <summary>The game may stay open for days.</summary>
    [Fact]
    public void The_next_race_is_announced_in_its_time()
    {
        using var game = BoardGame.Start();
        var race = LiveCalendar.Ours.TurnAt(LiveRows.TradeRace, Timestamp.GetServerTimeInSeconds()).Number;
        var begin = LiveCalendar.Ours.Turn(LiveRows.TradeRace, race + 2).Start;
        // Reopens ten minutes before the point that lies two days ahead of the race, and the skip
        // of 600 seconds carries the open game over it. The turn after the next is used because
        // the next may begin in less than two days, which would put that point in the past.
        game.CloseFor(begin - (2 * Day) - 600 - Timestamp.GetServerTimeInSeconds());
        game.Seconds(5);
        var button = Scenes.All<LeaderboardArea>(inactive: true).Single(area => area.EventType == EventType.TradeRace);
        Assert.False(button.IsOn);
        game.Loop.Clock.Skip(600);
        game.Seconds(2);
        Assert.True(button.IsOn);
    }

    /// <summary>More are earned while it hears of the first ones, and somebody may look at it before it has heard of the last.</summary>
    [Fact]
    public void Points_all_reach_the_board_and_none_is_taken_back_before()
    {
        var isDeaf = false;
        // Turns away only what is PUT to a board, so the board can still be read meanwhile; null
        // lets a request through.
        using var game = BoardGame.Start(interceptor: request =>
            isDeaf && request.Method == "PUT" && request.Url.Contains("/leaderboards/", StringComparison.Ordinal)
                ? OrderlyHttp.Unreachable
                : null);
        var contests = game.Get<TournamentManager>();
        Join(game, points: 8);
        Earn(game, 5);
        Earn(game, 7);
        game.RunUntil(() => contests.GetUnSyncScore(EventType.Default) == 0, 10);

        isDeaf = true;
        Earn(game, 10);
        game.Seconds(2);
        // Zero means that no answer has come yet. The board then has 8 + 5 + 7 = 20, the player
        // sees 30, and the last 10 wait to be sent.
        var seen = 0;
        contests.GetTournamentMembers(EventType.Default, contests.GetTournamentLeaderboardId(EventType.Default)!, enableCache: false,
            board => seen = board.Members.Single(member => contests.IsSelf(member.UserId)).Score, _ => { });
        game.RunUntil(() => seen > 0);
        Assert.Equal((20, 30, 10), (seen, contests.GetScore(EventType.Default), contests.GetUnSyncScore(EventType.Default)));
    }

    private static TestGame Start(int level, double later = 0)
    {
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.Later, options.WantsCompany) = ("Base", level, later, true);
            options.Settings["TournamentEnabled"] = "true";
        });
        game.RunUntil(() => game.Get<TournamentManager>().IsTournamentActive(EventType.Default));
        return game;
    }
}
