using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Boards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Boards.Popup;

namespace BrindleCove.Game.Tests.Live;

/// <summary>Against the game's own backend, with its made-up neighbours as rivals.</summary>
public class BoardsTests
{
    private const int Day = 86400;

    [Fact]
    public void Whoever_joins_rises_and_is_paid_once_for_their_place()
    {
        using var game = Start();
        var contests = game.Get<TournamentManager>();
        Earn(game, 5);
        game.Seconds(2);
        Assert.False(game.IsShown("EnergyLeaderboardEntryInfoPopup"));
        Earn(game, 5);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardEntryInfoPopup"));
        game.Seconds(1);
        var asking = Scenes.All<LeaderboardEntryInfoPopup>().Single();
        Assert.Equal("8/8", asking.CurrentText.Text + asking.MaximumText.Text);
        var promised = new List<Label>();
        asking.Present.Object.GetAll(promised, below: true);
        Assert.Equal([$"{game.Get<IRewardPackManager>().GetRewards("Leaderboard.Reward.NoGift").Single().Value}"],
            promised.Select(amount => amount.Text)); // that is what the last ones get
        game.Press(Key.Enter);
        game.RunUntil(() => contests.HasJoinedTournament(EventType.Default));
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(2);
        Assert.InRange(contests.GetSelfRank(EventType.Default), 1, 40);
        game.Press(Key.Escape);

        Earn(game, 100000);
        game.RunUntil(() => contests.GetUnSyncScore(EventType.Default) == 0);
        Assert.Equal(100010, contests.GetScore(EventType.Default));

        game.CloseFor(contests.GetRemainingTime(EventType.Default) + Day, enters: false);
        var log = RecordingLogger.Add(isMain: false);
        game.EnterIfAsked();
        var (gems, dynamite) = (Gems(game), game.Count(ExchangeType.PowerUp, 4));
        Assert.True(IsTold(game));
        Assert.Single(log.Records, record => record is { Kind: LogTypes.Action, Id: LogConstants.TOURNAMENT_FINISHED_ONLINE });
        game.Seconds(30); // until the save is written
        game.Kill(); // in front of the gifts
        Assert.False(IsTold(game));
        Assert.Equal((gems + 12, dynamite + 1), (Gems(game), game.Count(ExchangeType.PowerUp, 4)));
        Assert.Empty(game.Errors);
    }

    /// <summary>It waits for a quiet moment, and the game may end before that.</summary>
    [Fact]
    public void The_first_board_counts_as_shown_when_it_is()
    {
        using var game = Start();
        var windows = game.Get<PopupManager>();
        Earn(game, 8);
        windows.Show(new SettingsPopupData());
        game.Get<TournamentManager>().JoinTournament(EventType.Default);
        game.RunUntil(() => windows.IsInQueue("EnergyLeaderboardPopup"));
        Assert.False(game.Get<Introductions>().IsOver("BoardAfterJoining"));

        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        Assert.True(game.Get<Introductions>().IsOver("BoardAfterJoining"));
    }

    [Fact]
    public void The_list_follows_the_wheel_and_the_thumb_at_its_edge()
    {
        using var game = Start();
        Earn(game, 10);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardEntryInfoPopup"));
        game.Seconds(1);
        game.Press(Key.Enter);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(2);
        var list = Scenes.All<LeaderboardPopup>().Single().List;
        list.NormalizedPosition = Vector2.One;
        game.Frames(2);
        game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, -1), UIUtils.GetWorldRectCenter(list.Viewport)));
        game.Frames(2);
        Assert.InRange(list.NormalizedPosition.Y, 0.9f, 0.99f);
        game.Drag("scroll-thumb", new(0, -500));
        game.Seconds(1);
        Assert.Equal(0, list.NormalizedPosition.Y, 0.01f);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_doesnt_want_to_join_is_asked_once_and_finds_the_way_by_themselves()
    {
        using var game = Start();
        Earn(game, 10);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardEntryInfoPopup"));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.CloseFor(3600);
        game.Seconds(3);
        Earn(game, 1);
        game.Seconds(3);
        Assert.False(game.Get<PopupManager>().IsInQueue("EnergyLeaderboardEntryInfoPopup"));
        Assert.False(game.IsShown("EnergyLeaderboardEntryInfoPopup"));
        Assert.True(game.Get<OnlineEventsManager>().CanJoinEvent(EventType.Default));
    }

    [Fact]
    public void Whoever_finds_the_way_before_they_are_asked_isnt_asked_any_more()
    {
        using var game = Start();
        Earn(game, 10);
        Assert.True(game.Get<PopupManager>().IsInQueue("EnergyLeaderboardEntryInfoPopup"));
        Scenes.All<LeaderboardArea>().First(area => area.EventType == EventType.Default).Parts.Button.OnSubmit();
        game.Seconds(1);
        Assert.True(game.IsShown("EnergyLeaderboardEntryInfoPopup"));
        game.Press(Key.Escape);
        Assert.False(game.Get<PopupManager>().IsInQueue("EnergyLeaderboardEntryInfoPopup"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_is_asked_to_join_a_contest_that_is_over()
    {
        using var game = Start();
        var windows = game.Get<PopupManager>();
        windows.Show(new SettingsPopupData()); // they are asked when they have a moment for it
        Earn(game, 10);
        Assert.True(windows.IsInQueue("EnergyLeaderboardEntryInfoPopup"));
        game.Loop.Clock.Skip(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + 1);
        game.Seconds(3);
        Assert.False(windows.IsInQueue("EnergyLeaderboardEntryInfoPopup"));
    }

    /// <summary>Behind the first hours, rivals get ahead of somebody who does nothing more.</summary>
    [Fact]
    public void Whoever_watches_the_end_is_paid_for_their_last_place()
    {
        using var game = Start();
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
        Assert.InRange(told.Member.Rank, first + 1, 40);
        Assert.False(contests.HasJoinedTournament(EventType.Default));
        Assert.Equal(0, game.Get<TemporaryDataBuffer>().GetBufferValue("EnergyTournamentLastSeenRank")); // the next board begins anew
    }

    [Fact]
    public void Whoever_has_had_their_prize_is_done_with_that_contest_whatever_the_clock_says()
    {
        using var game = Start();
        var contests = game.Get<TournamentManager>();
        Earn(game, 8);
        contests.JoinTournament(EventType.Default);
        game.RunUntil(() => contests.HasJoinedTournament(EventType.Default));
        var toTheEnd = contests.GetRemainingTime(EventType.Default) + 3600;
        game.CloseFor(toTheEnd);
        Assert.True(IsTold(game));
        game.Seconds(30);

        game.CloseFor(-toTheEnd); // it was wrong
        game.Seconds(10);
        Assert.False(game.Get<TournamentManager>().IsTournamentActive(EventType.Default));
        game.CloseFor(toTheEnd);
        Assert.False(IsTold(game));
        game.CloseFor(2 * Day);
        game.Seconds(10);
        Assert.True(game.Get<TournamentManager>().IsTournamentActive(EventType.Default));

        game.CloseFor(-7 * Day); // the next one isn't announced yet, so nobody is asked to join
        game.Seconds(10);
        Assert.False(game.Get<TournamentManager>().IsTournamentActive(EventType.Default));
    }

    /// <summary>By that clock they were away for weeks, and nobody is told how contests have ended so long ago.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(100)]
    public void A_contest_goes_on_when_a_clock_that_was_weeks_ahead_is_right_again(int days)
    {
        using var game = Start();
        Join(game, points: 12);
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
        using var game = Start();
        Join(game, points: 12);
        var contests = game.Get<TournamentManager>();
        var ahead = TimeSpan.FromSeconds(contests.GetRemainingTime(EventType.Default) + 60);
        game.Loop.Clock.Start += ahead;
        game.RunUntil(() => contests.IsTournamentResultsAwaiting(EventType.Default));

        game.Loop.Clock.Start -= ahead;
        game.Seconds(40);
        Assert.False(contests.IsTournamentResultsAwaiting(EventType.Default));
        Assert.Equal(12, contests.GetScore(EventType.Default));
        game.Loop.Clock.Skip(contests.GetRemainingTime(EventType.Default) + 1);
        Assert.True(IsTold(game));
    }

    [Fact]
    public void More_than_three_gifts_come_in_a_chest()
    {
        using var game = Start();
        var contests = game.Get<TournamentManager>();
        game.Get<IRewardPackManager>().Get("Leaderboard.Reward.Gold").Rewards[0].Rewards.Add(new(ExchangeType.ResourceItem, 1200, 2));
        Earn(game, 50000);
        contests.JoinTournament(EventType.Default);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        var (gems, compost) = (Gems(game), game.Count(1200));
        game.Seconds(1);
        var row = Scenes.All<BoardRow>().First(row => row.Chest.Object.ActiveInHierarchy);
        var places = PlacesOfGifts();
        row.Chest.ToggleContainer();
        game.Frames(2);
        Assert.True(row.Chest.IsOpen);
        Assert.Equal(places, PlacesOfGifts()); // they don't slide under the chest

        game.Loop.Clock.Skip(contests.GetRemainingTime(EventType.Default) + 1);
        Assert.True(IsTold(game, "AnimatedRewardPopup"));
        for (var second = 0; second < 20 && game.Get<PopupManager>().IsAnyPopupOpen(); second++)
        {
            game.Seconds(1);
            game.Press(Key.Escape);
        }

        game.Seconds(5);
        Assert.False(game.IsShown("EnergyLeaderboardPopup"));
        Assert.Equal((gems + 12, compost + 2), (Gems(game), game.Count(1200)));
        Assert.Empty(game.Errors);

        List<Vector3> PlacesOfGifts() => [.. row.Gifts.Select(gift => gift.Root.Transform.Position)];
    }

    [Fact]
    public void Whoever_is_away_hears_when_a_board_is_counted_and_when_the_next_one_begins()
    {
        using var game = Start();
        game.Seconds(2);
        var reminded = game.StayAway(10 * Day);
        Assert.Contains(NotificationConstants.NOTIFICATION_ID_TOURNAMENT_FINISHING, reminded);
        Assert.Contains(NotificationConstants.NOTIFICATION_ID_NEXT_TOURNAMENT, reminded);
    }

    [Fact]
    public void Points_earned_without_a_connection_count_once_it_is_back()
    {
        using var game = Start();
        var contests = game.Get<TournamentManager>();
        Earn(game, 8);
        contests.JoinTournament(EventType.Default);
        game.RunUntil(() => contests.HasJoinedTournament(EventType.Default));
        game.IsOnline = false;
        Earn(game, 30);
        game.Seconds(60);
        game.CloseFor(60);
        Assert.Equal(38, game.Get<TournamentManager>().GetScore(EventType.Default));

        game.IsOnline = true;
        game.CloseFor(60);
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0, 60);
        Assert.Equal(38, game.Get<TournamentManager>().GetScore(EventType.Default));
    }

    /// <summary>What is on its way when the game ends is paid at the next start, perhaps before anybody listens.</summary>
    [Fact]
    public void Points_that_nobody_has_counted_count_from_the_next_start_on()
    {
        using var game = Start();
        Earn(game, 3);
        game.Get<CompanySwitch>().IsOn = false; // nobody listens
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

    [Theory]
    [InlineData(7, false)]
    [InlineData(20, true)]
    public void After_a_long_absence_nobody_is_told_how_it_ended(int days, bool isSilent)
    {
        using var game = Start();
        Earn(game, 8);
        game.Get<TournamentManager>().JoinTournament(EventType.Default);
        game.Seconds(10);
        game.CloseFor(days * Day);
        Assert.Equal(isSilent, !IsTold(game));
    }

    /// <summary>On a day on which people clear for the board, with a name of their own.</summary>
    [Theory]
    [InlineData(EventType.Default, false)]
    [InlineData(EventType.TradeRace, true)]
    public void Whoever_waits_for_a_board_only_waits_in_vain_when_its_own_contest_ends(EventType ended, bool waits)
    {
        using var game = Start();
        Join(game, points: 8);
        var window = game.Get<PopupManager>().Show(new LeaderboardLoadPopupData(EventType.Default, isCurrent: true))!;
        game.Frames(1);
        game.Get<SignalBus>().Fire(new TournamentFinishedSignal(null, ended));
        Assert.Equal(waits, !window.IsClosing);
    }

    [Fact]
    public void A_decoration_for_the_first_place_is_to_be_had_while_a_board_is_up()
    {
        const int Lantern = 2041;
        using var game = Start(content => content.ChangeTable("DecorationItems", table => table["DecorationItems"]!.AsArray()
            .Single(row => (int)row!["Type"]! == Lantern)!["DecorationItemCategory"] = nameof(DecorationItemCategory.Leaderboard)));
        Assert.False(IsToBeHad());
        game.Get<IRewardPackManager>().Get("Leaderboard.Reward.Gold").Rewards[0].Rewards.Add(new(ExchangeType.DecorationItem, Lantern, 1));
        Assert.True(IsToBeHad());
        game.Get<CompanySwitch>().IsOn = false;
        Assert.False(IsToBeHad());
        game.Get<CompanySwitch>().IsOn = true;
        game.Loop.Clock.Skip(Enum.GetValues<EventType>().Max(game.Get<TournamentManager>().GetRemainingTime) + 1);
        Assert.False(IsToBeHad());

        bool IsToBeHad() => game.Get<DecorationFilters>().Find(DecorationFilterType.Seasonal, placed: null)
            .Exists(decoration => decoration.DecorationItemInfo.Type == Lantern);
    }

    private static TestGame Start(Action<TestContent>? change = null)
    {
        var game = TestGame.Start(options =>
        {
            options.Content = change;
            (options.Island, options.Level, options.WantsCompany) = ("Base", 10, true);
            options.Settings["TournamentEnabled"] = "true";
        });
        game.Get<IProfileManager>().ChangeUsername("Pebble");
        for (var day = 0; day < 3 && !IsOn(game); day++) game.CloseFor(Day);
        Assert.True(IsOn(game));
        return game;
    }

    /// <summary>Somebody who takes each gift comes to the result within a minute.</summary>
    private static bool IsTold(TestGame game, string window = "BoardRewardPopup")
    {
        for (var second = 0; second < 60; second++)
        {
            game.Seconds(1);
            if (game.IsShown(window)) return true;
            game.Press(game.IsShown("BuffEventInfoPopup") || game.IsShown("ChainOfferPopup") ? Key.Escape : Key.Enter);
        }

        return false;
    }

    private static bool IsOn(TestGame game)
    {
        game.Seconds(5);
        var contests = game.Get<TournamentManager>();
        return contests.IsTournamentActive(EventType.Default) && contests.GetRemainingTime(EventType.Default) > Day;
    }

    private static void Join(TestGame game, int points)
    {
        Earn(game, points);
        game.Get<TournamentManager>().JoinTournament(EventType.Default);
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0);
    }

    private static void Earn(TestGame game, int points) =>
        Assert.True(game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.EnergyLeaderboardScore, points), 1));

    private static int Gems(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Gem);
}
