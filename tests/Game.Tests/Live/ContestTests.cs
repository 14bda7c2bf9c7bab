/*
 * Plays contests through to their end and disturbs them with lost connections, killed sessions,
 * failing answers and clocks that jump. Most tests earn points and join through the helpers of
 * BoardGame and then pass the end in one of two ways: CloseFor closes the game and starts it again
 * that many seconds later, while Clock.Skip leaves it running. A negative CloseFor puts the clock
 * back. IsTold then says whether the result was announced. Services are fetched again after a
 * restart, since those kept from before belong to the closed game.
 */
using System.Text.Json.Nodes;
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Boards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Popup;
using static BrindleCove.Game.Tests.Live.BoardGame;

namespace BrindleCove.Game.Tests.Live;

/// <summary>How contests are counted and how they end, whatever clock and connection do meanwhile.</summary>
public class ContestTests
{
    [Fact]
    public void Points_earned_without_a_connection_count_once_it_is_back()
    {
        using var game = BoardGame.Start();
        var contests = game.Get<TournamentManager>();
        Earn(game, 8);
        contests.JoinTournament(EventType.Default);
        game.RunUntil(() => contests.HasJoinedTournament(EventType.Default));
        game.IsOnline = false;
        // These 30 outlive a restart that is still offline, so they have to be saved with the
        // game: it shows 8 + 30 = 38 before the backend can have heard of them.
        Earn(game, 30);
        game.Seconds(60);
        game.CloseFor(60);
        Assert.Equal(38, game.Get<TournamentManager>().GetScore(EventType.Default));

        game.IsOnline = true;
        game.CloseFor(60);
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0, 60);
        Assert.Equal(38, game.Get<TournamentManager>().GetScore(EventType.Default));

        // This round has no restart. The two points wait as unsent until the running game finds
        // the connection again, which gives 38 + 2 = 40.
        game.IsOnline = false;
        Earn(game, 2);
        game.Seconds(60);
        Assert.Equal(2, game.Get<TournamentManager>().GetUnSyncScore(EventType.Default));
        game.IsOnline = true; // while the game runs
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0, 120);
        Assert.Equal(40, game.Get<TournamentManager>().GetScore(EventType.Default));
    }

    [Fact]
    public void Points_count_once_also_if_the_game_ends_before_it_has_noted_that_the_board_has_them()
    {
        using var game = BoardGame.Start();
        Earn(game, 12);
        // Only the 12 points are saved. The kill loses the first joining and its point on this
        // side, so the game joins again and has to end at 12 + 1 = 13, not at 14.
        game.Get<DataManager>().Save();
        game.Seconds(1);
        Join(game, points: 1);
        game.Kill();
        game.RunUntil(() => game.Get<TournamentManager>().IsTournamentActive(EventType.Default));
        Assert.False(game.Get<TournamentManager>().HasJoinedTournament(EventType.Default));
        Join(game, points: 1);
        Assert.Equal(13, game.Get<TournamentManager>().GetScore(EventType.Default));

        game.Loop.Http.FramesUnderWay = int.MaxValue; // the board hears of it, and the game never hears so
        Earn(game, 30);
        game.Seconds(2);
        // Saves the 30 as unsent though the board has taken them. The next start sends them again,
        // and the sum has to be 13 + 30 = 43, not 73.
        game.SaveAndKill();
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0, 60);
        Assert.Equal(43, game.Get<TournamentManager>().GetScore(EventType.Default));
    }

    /// <summary>What is on its way when the game ends is paid at the next start, perhaps before anybody listens.</summary>
    [Fact]
    public void Points_that_nobody_has_counted_count_from_the_next_start_on()
    {
        using var game = BoardGame.Start();
        Earn(game, 3);
        game.Get<CompanySwitch>().IsOn = false; // nobody listens
        // Earned while the switch is off, these 4 miss the count, which stays at 3. The first
        // restart brings it to 7, and the second shows that they aren't added again to make 11.
        Earn(game, 4);
        game.Get<CompanySwitch>().IsOn = true;
        Assert.Equal(3, game.Get<TournamentManager>().GetScore(EventType.Default));
        for (var start = 0; start < 2; start++)
        {
            game.CloseFor(60);
            game.Seconds(3);
            Assert.Equal(7, game.Get<TournamentManager>().GetScore(EventType.Default)); // once
        }
    }

    [Fact]
    public void A_contest_goes_on_with_all_points_when_the_backend_has_lost_its_store()
    {
        var isLost = false;
        using var game = BoardGame.Start(whileClosed: folder =>
        {
            // Works once: the flag is cleared after the deletion, so the later CloseFor past the
            // end keeps the new store.
            if (isLost) Directory.Delete(BackendOptions.FolderBeside(folder), recursive: true);
            isLost = false;
        });
        Join(game, points: 12);
        isLost = true;
        game.CloseFor(60);
        game.Seconds(10);
        var contests = game.Get<TournamentManager>();
        Assert.True(contests.HasJoinedTournament(EventType.Default));
        // The store was emptied, so 12 points with none left to send mean that the game has handed
        // its whole score over again.
        Assert.Equal((12, 0), (contests.GetScore(EventType.Default), contests.GetUnSyncScore(EventType.Default)));

        game.CloseFor(contests.GetRemainingTime(EventType.Default) + 3600);
        Assert.True(IsTold(game));
    }

    /// <summary>Behind the first hours, rivals get ahead of somebody who does nothing more.</summary>
    [Fact]
    public void Whoever_watches_the_end_is_paid_for_their_last_place()
    {
        using var game = BoardGame.Start();
        var contests = game.Get<TournamentManager>();
        Earn(game, 30);
        contests.JoinTournament(EventType.Default);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        var first = contests.GetSelfRank(EventType.Default);
        var remark = Scenes.All<LeaderboardPopup>().Single().Remark;

        game.Loop.Clock.Skip(contests.GetRemainingTime(EventType.Default) + 1);
        Assert.True(IsTold(game));
        Assert.Equal("In the end everybody brings a present home.", remark.Text); // nobody can be caught up with any more
        var told = (BoardRewardPopupData)game.Get<PopupManager>().GetActivePopup("BoardRewardPopup")!.Data;
        // At least one place worse than at the first look, so the prize follows the rank at the
        // end and not the one seen after joining.
        Assert.InRange(told.Member.Rank, first + 1, 40);
        Assert.False(contests.HasJoinedTournament(EventType.Default));
        Assert.Equal(0, game.Get<TemporaryDataBuffer>().GetBufferValue("EnergyTournamentLastSeenRank")); // the next board begins anew
    }

    [Fact]
    public void Whoever_has_had_their_prize_is_done_with_that_contest_whatever_the_clock_says()
    {
        using var game = BoardGame.Start();
        var contests = game.Get<TournamentManager>();
        Earn(game, 8);
        contests.JoinTournament(EventType.Default);
        game.RunUntil(() => contests.HasJoinedTournament(EventType.Default));
        var toTheEnd = contests.GetRemainingTime(EventType.Default) + 3600;
        game.CloseFor(toTheEnd);
        Assert.True(IsTold(game));
        game.Seconds(30);

        // Puts the clock back into the contest that was already paid, which may not become active
        // again. Passing its end once more may not announce a second prize either.
        game.CloseFor(-toTheEnd); // it was wrong
        game.Seconds(10);
        Assert.False(game.Get<TournamentManager>().IsTournamentActive(EventType.Default));
        game.CloseFor(toTheEnd);
        Assert.False(IsTold(game));
        game.CloseFor(2 * Day);
        game.Seconds(10);
        Assert.True(game.Get<TournamentManager>().IsTournamentActive(EventType.Default));

        // The clock stood an hour and two days behind the end, so seven days back is almost five
        // days before it, within the time of the paid contest.
        game.CloseFor(-7 * Day); // the next one isn't announced yet, so nobody is asked to join
        game.Seconds(10);
        Assert.False(game.Get<TournamentManager>().IsTournamentActive(EventType.Default));
    }

    /// <summary>In the second case none is on when the clock is right again.</summary>
    [Theory]
    [InlineData(0, 7)]
    [InlineData(5, 3)]
    public void A_contest_that_was_joined_while_the_clock_was_ahead_waits_for_its_week(int today, int daysAhead)
    {
        using var game = BoardGame.Start();
        // Day 0 with the clock 7 ahead means joining on day 7, day 5 with 3 ahead means day 8.
        // Back on day 0 another contest is on but not joined; back on day 5 none is. Either way
        // the 8 points have to be there again once the clock returns to the day of joining.
        if (today > 0) game.CloseFor(today * Day);
        game.CloseFor(daysAhead * Day);
        game.Seconds(10);
        Join(game, points: 8);
        game.CloseFor(-daysAhead * Day);
        game.Seconds(10);
        Assert.Equal((today == 0, false, 0), StateOf(game.Get<TournamentManager>())); // if one is on, it isn't joined yet
        game.CloseFor(daysAhead * Day);
        game.Seconds(10);
        Assert.Equal((true, true, 8), StateOf(game.Get<TournamentManager>()));

        static (bool IsOn, bool IsJoined, int Points) StateOf(TournamentManager contests) => (
            contests.IsTournamentActive(EventType.Default), contests.HasJoinedTournament(EventType.Default),
            contests.GetScore(EventType.Default));
    }

    /// <summary>By that clock they were away for months, and no board is kept so long.</summary>
    [Fact]
    public void A_contest_goes_on_when_a_clock_that_was_months_ahead_is_right_again()
    {
        const int days = 100;
        using var game = BoardGame.Start();
        Join(game, points: 12);
        // A hundred days is beyond the sixty after which a contest is forgotten. It may be out of
        // sight then, but what was saved has to survive, since the joining and the 12 points must
        // return with the right clock.
        game.CloseFor(days * Day);
        game.Seconds(10);
        Assert.False(game.Get<TournamentManager>().HasJoinedTournament(EventType.Default));

        game.CloseFor(-days * Day);
        game.Seconds(10);
        var contests = game.Get<TournamentManager>();
        Assert.True(contests.HasJoinedTournament(EventType.Default) && contests.IsTournamentActive(EventType.Default));
        Assert.Equal(12, contests.GetScore(EventType.Default));
        game.CloseFor(contests.GetRemainingTime(EventType.Default) + 3600);
        Assert.True(IsTold(game));
    }

    [Fact]
    public void A_contest_goes_on_when_the_clock_is_put_right_while_its_points_are_counted()
    {
        using var game = BoardGame.Start();
        Join(game, points: 12);
        var contests = game.Get<TournamentManager>();
        var ahead = TimeSpan.FromSeconds(contests.GetRemainingTime(EventType.Default) + 60);
        // Shifts the clock under the running game, so the same manager serves throughout. The wait
        // below makes sure that the counting has begun before the shift is undone.
        game.Loop.Clock.Start += ahead;
        game.RunUntil(() => contests.IsTournamentResultsAwaiting(EventType.Default));

        game.Loop.Clock.Start -= ahead;
        game.Seconds(40);
        Assert.False(contests.IsTournamentResultsAwaiting(EventType.Default));
        Assert.Equal(12, contests.GetScore(EventType.Default));
        game.Loop.Clock.Skip(contests.GetRemainingTime(EventType.Default) + 1);
        Assert.True(IsTold(game));
    }

    [Theory]
    [InlineData(0, 2)] // somebody clears one thing more, and looks again
    [InlineData(1, 30)] // and the clock was put right meanwhile
    public void A_board_tells_the_newest_points_also_soon_after_the_last_look(int hoursBack, int secondsLater)
    {
        using var game = BoardGame.Start();
        Join(game, points: 8);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(1);
        game.Press(Key.Escape);
        // With an hour taken off, the first look lies in the future by this clock. The board still
        // has to show 8 + 52 = 60, and not the 8 of that look.
        game.Loop.Clock.Start -= TimeSpan.FromHours(hoursBack);
        Earn(game, 52);
        game.Seconds(secondsLater);
        game.Get<PopupManager>().Show(new LeaderboardLoadPopupData(EventType.Default, isCurrent: true));
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(1);
        Assert.Equal("60", Scenes.First<LeaderboardPopup>()!.SelfItem.ScoreText.Text);
    }

    [Fact]
    public void A_contest_that_nobody_has_joined_yet_doesnt_end_because_the_backend_fails()
    {
        var isBroken = false;
        // Fails each request once the flag is set, so the first point is counted undisturbed. The
        // refresh then meets a 500, which may not be taken for the news that the contest is over.
        using var game = BoardGame.Start(interceptor: _ => isBroken ? BrokenAnswer : null);
        Earn(game, 1);
        var contests = game.Get<TournamentManager>();
        Assert.Equal((1, false), (contests.GetScore(EventType.Default), contests.HasJoinedTournament(EventType.Default)));
        isBroken = true;
        contests.RefreshTournaments();
        game.Seconds(20);
        Assert.Equal((true, 1), (contests.IsTournamentActive(EventType.Default), contests.GetScore(EventType.Default)));
    }

    /// <summary>Its window waits for a quiet moment, perhaps for ever.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_not_seen_yet_how_one_ended_takes_part_in_the_next(bool wantsCompany)
    {
        using var game = BoardGame.Start();
        Join(game, points: 100000);
        // Two days past the end the next contest comes on. The open settings window keeps the
        // result back, so the 8 new points are counted while the old prize is still unpaid.
        game.CloseFor(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + (2 * Day));
        game.Get<PopupManager>().Show(new SettingsPopupData()); // they are busy
        var (contests, gems) = (game.Get<TournamentManager>(), Gems(game));
        game.RunUntil(() => contests.IsTournamentActive(EventType.Default), 60);
        Earn(game, 8);
        Assert.Equal((false, 8, gems), (contests.HasJoinedTournament(EventType.Default), contests.GetScore(EventType.Default), Gems(game)));

        game.Get<CompanySwitch>().IsOn = wantsCompany;
        game.Press(Key.Escape);
        Assert.Equal(wantsCompany, IsTold(game));
        game.Press(Key.Enter);
        game.Seconds(5);
        // The switch decides whether the result is announced, not whether the gems are paid.
        Assert.True(Gems(game) > gems);
        game.CloseFor(60);
        game.Seconds(3);
        Assert.Equal(8, game.Get<TournamentManager>().GetScore(EventType.Default)); // the points of the last one are gone
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_away_hears_when_a_board_is_counted_and_when_the_next_one_begins_if_they_want_company(bool wantsCompany)
    {
        int[] news = [NotificationConstants.NOTIFICATION_ID_TOURNAMENT_FINISHING, NotificationConstants.NOTIFICATION_ID_NEXT_TOURNAMENT];
        using var game = BoardGame.Start();
        game.Seconds(2);
        game.Get<CompanySwitch>().IsOn = wantsCompany;
        // Intersect keeps the order of news and drops other notifications, so either both ids are
        // found, in that order, or neither.
        Assert.Equal(wantsCompany ? news : [], news.Intersect(game.StayAway(10 * Day)));
    }

    [Theory]
    [InlineData(7, false)]
    [InlineData(20, true)]
    public void After_a_long_absence_the_prize_comes_without_a_word(int days, bool isSilent)
    {
        const int basket = 4520; // nothing else brings any
        using var game = BoardGame.Start(content => content.ChangeTable("RewardPacks", table =>
        {
            // The contest's packs all get the basket, so the test needn't know at which rank the
            // player ends. With two dollar signs, single braces stay part of the JSON and only
            // doubled ones insert a value.
            foreach (var pack in table["RewardPacks"]!.AsArray())
                if (((string)pack!["Name"]!).StartsWith("Leaderboard.Reward.", StringComparison.Ordinal))
                    pack["Rewards"]![0]!["Rewards"]!.AsArray().Add(JsonNode.Parse($$"""{ "t": 3, "st": {{basket}}, "v": 1 }"""));
        }));
        Join(game, points: 8);
        game.CloseFor(days * Day);
        Assert.Equal(isSilent, !IsTold(game));
        // Counted before and after one more start: the basket is there whether or not the result
        // was announced, and it isn't paid twice.
        for (var start = 0; start < 2; start++)
        {
            Assert.Equal(1, game.Count(basket));
            game.CloseFor(60);
            game.Seconds(10);
        }
    }

    /// <summary>So does the backend.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_contest_is_forgotten_after_sixty_days(int secondsLess, bool isKnown)
    {
        using var game = TestGame.Start();
        // An end exactly 60 days ago is already forgotten, one a second later is still known. No
        // game time is let pass before Load, because a single second decides.
        var end = Timestamp.GetServerTimeInSeconds() - (60 * Day) + secondsLess;
        game.Get<DataManager>().GetData<WispTournamentsData>(WispDataConstants.WISPDATA_KEYWORD_TOURNAMENTS)!.Tournaments["Default"] =
            new() { TournamentEventId = 1, TournamentEventEndTime = end };
        game.Get<TournamentBook>().Load();
        Assert.Equal(isKnown, game.Get<TournamentBook>().Find(EventType.Default) != null);
    }

    /// <summary>They have asked at the end, and once more.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(int.MaxValue)]
    public void A_prize_comes_though_nobody_has_heard_at_first_how_the_contest_ended(int lostAnswers)
    {
        var lost = 0;
        // Only requests to a board use up the count. With 2 set, the checks 2 > 0 and 1 > 0 lose
        // two answers, and 0 > 0 lets the third through. Before it is set, it only goes further
        // below zero, which loses nothing.
        using var game = BoardGame.Start(interceptor: request => IsOfBoard(request) && lost-- > 0 ? BrokenAnswer : null);
        Join(game, points: 100000);
        game.Seconds(30);
        var gems = Gems(game);
        lost = lostAnswers;
        game.Loop.Clock.Skip(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + 1);
        // Without any answer the result can't be told in this session. It has to stay due, so that
        // the next start asks again and pays.
        if (lostAnswers > 2)
        {
            Assert.False(IsTold(game));
            lost = 0;
            game.CloseFor(60);
        }

        Assert.True(IsTold(game));
        game.Press(Key.Enter);
        game.Seconds(5);
        Assert.True(Gems(game) > gems);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Whoever_watches_the_end_gets_their_prize_though_answers_are_lost(int lostAnswers)
    {
        var lost = 0;
        using var game = BoardGame.Start(interceptor: request => IsOfBoard(request) && lost-- > 0 ? BrokenAnswer : null);
        Join(game, points: 100000);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(30);
        var gems = Gems(game);
        // Up to four answers are lost and no restart follows, so the game has to go on asking
        // while the board's window is open.
        lost = lostAnswers;
        game.Loop.Clock.Skip(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + 1);
        Assert.True(IsTold(game));
        game.Press(Key.Enter);
        game.Seconds(5);
        Assert.True(Gems(game) > gems);
    }

    /// <summary>An island that leaves closes all windows.</summary>
    [Fact]
    public void A_result_whose_window_somebody_else_closes_brings_what_it_was_to_bring()
    {
        using var game = BoardGame.Start();
        // Seven more coins go into the Gold pack, the one for rank 1, which the 100000 points are
        // there to reach. The sum at the end shows that this very prize was paid.
        game.Get<IRewardPackManager>().Get("Leaderboard.Reward.Gold").Rewards[0].Rewards.Add(new(ExchangeType.Score, ScoreType.Coin, 7));
        Join(game, points: 100000);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.Loop.Clock.Skip(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + 1);
        // Waits until the window has got that far after the end, then closes it without a tap or
        // key from the player. The prize may not depend on one.
        game.RunUntil(() => Scenes.First<LeaderboardPopup>()!.Anywhere.Object.ActiveSelf, 60);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        Assert.Equal(coins + 7, game.Count(ExchangeType.Score, ScoreType.Coin));
    }

    /// <summary>
    /// A finished request with status 500 and an empty JSON object: the backend is reached but
    /// fails, which is a different case from having no connection.
    /// </summary>
    private static HttpAnswer BrokenAnswer { get; } =
        new(HttpEnd.Finished, 500, "Error", "{}"u8.ToArray(), new Dictionary<string, string>());

    private static bool IsOfBoard(HttpRequest request) => request.Url.Contains("leaderboard", StringComparison.OrdinalIgnoreCase);
}
