/*
 * Plays through contests from the first points to the reward: being asked, joining, reading the
 * board, being paid, and the cases where the contest ends or the connection is lost. Tests start
 * with BoardGame.Start, earn points and let time run until a window is shown or waits in the
 * queue. The question comes up at eight points, which is why amounts such as 5, 8 and 10 return
 * throughout. Where a test checks straight after an action without letting time pass, the effect
 * has to be immediate.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Live.Boards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Boards.Popup;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using static BrindleCove.Game.Tests.Live.BoardGame;

namespace BrindleCove.Game.Tests.Live;

/// <summary>Against the game's own backend, with its made-up neighbours as rivals.</summary>
public class BoardsTests
{
    /// <summary>Whether they want to come along.</summary>
    private const string Question = "EnergyLeaderboardEntryInfoPopup";

    /// <summary>
    /// Follows one contest from the first points to the payment, with the game killed just before
    /// the gifts are taken.
    /// </summary>
    [Fact]
    public void Whoever_joins_rises_and_is_paid_once_for_their_place()
    {
        using var game = BoardGame.Start();
        var contests = game.Get<TournamentManager>();
        Earn(game, 5);
        game.Seconds(2);
        Assert.False(game.IsShown(Question));
        // Five points weren't enough; ten are past the eight that the question needs.
        Earn(game, 5);
        game.RunUntil(() => game.IsShown(Question));
        game.Seconds(1);
        var asking = Scenes.All<LeaderboardEntryInfoPopup>().Single();
        // The display stops at 8 although ten points were earned. The score keeps all ten, hence
        // 10 + 100000 = 100010 further down.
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

        // The game stays shut until a day after the end. It doesn't enter yet, so that the logger
        // is in place before the result is fetched.
        game.CloseFor(contests.GetRemainingTime(EventType.Default) + Day, enters: false);
        var log = RecordingLogger.Add(isMain: false);
        game.EnterIfAsked();
        // Counted before the result is shown, so that the difference below is just the prize.
        var (gems, dynamite) = (Gems(game), game.Count(ExchangeType.PowerUp, 4));
        Assert.True(IsTold(game));
        Assert.Single(log.Records, record => record is { Kind: LogTypes.Action, Id: LogConstants.TOURNAMENT_FINISHED_ONLINE });
        game.Seconds(30); // until the save is written
        game.Kill(); // in front of the gifts
        // After the kill the result must not be announced a second time, yet the prize has to be
        // there, and only once.
        Assert.False(IsTold(game));
        Assert.Equal((gems + 12, dynamite + 1), (Gems(game), game.Count(ExchangeType.PowerUp, 4)));
        Assert.Empty(game.Errors);
    }

    /// <summary>It waits for a quiet moment, and the game may end before that.</summary>
    [Fact]
    public void The_first_board_counts_as_shown_when_it_is()
    {
        using var game = BoardGame.Start();
        var windows = game.Get<PopupManager>();
        Earn(game, 8);
        // An open window keeps the board waiting in the queue, which gives the test time to look
        // at the state in between.
        windows.Show(new SettingsPopupData());
        game.Get<TournamentManager>().JoinTournament(EventType.Default);
        game.RunUntil(() => windows.IsInQueue("EnergyLeaderboardPopup"));
        Assert.False(game.Get<Introductions>().IsOver("BoardAfterJoining"));

        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        Assert.True(game.Get<Introductions>().IsOver("BoardAfterJoining"));
    }

    [Fact]
    public void The_first_board_tells_how_things_stand_when_it_opens()
    {
        using var game = BoardGame.Start();
        game.Get<PopupManager>().Show(new SettingsPopupData());
        Join(game, points: 8);
        game.RunUntil(() => game.Get<PopupManager>().IsInQueue("EnergyLeaderboardPopup"));
        // These points arrive while the board is waiting. It has to show 8 + 52 = 60 and not the 8
        // from the moment it was queued.
        Earn(game, 52);
        game.Seconds(30);
        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(1);
        Assert.Equal("60", Scenes.First<LeaderboardPopup>()!.SelfItem.ScoreText.Text);
    }

    [Fact]
    public void The_list_follows_the_wheel_and_the_thumb_at_its_edge()
    {
        using var game = BoardGame.Start();
        Earn(game, 10);
        game.RunUntil(() => game.IsShown(Question));
        game.Seconds(1);
        game.Press(Key.Enter);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(2);
        var board = Scenes.All<LeaderboardPopup>().Single();
        var list = board.List;
        // The wheel has to reach the list from both spots, though the second one is covered by the
        // floating row.
        foreach (var thing in (Component[])[list.Viewport, board.SelfItem.Gifts[0].Icon]) // the player's row floats above the list
        {
            list.NormalizedPosition = Vector2.One;
            game.Frames(2);
            game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, -1), UIUtils.GetWorldRectCenter(thing.Rect())));
            game.Frames(2);
            // One notch moves the list a little down from 1: a value above 0.99 would mean that it
            // hardly moved, one below 0.9 that it jumped.
            Assert.InRange(list.NormalizedPosition.Y, 0.9f, 0.99f);
        }

        // The pull is long enough to reach the lower end, where the position is 0.
        game.Drag("scroll-thumb", new(0, -500));
        game.Seconds(1);
        Assert.Equal(0, list.NormalizedPosition.Y, 0.01f);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Escape counts as a no that outlasts a restart: another point an hour later brings no new
    /// question, but joining stays possible.
    /// </summary>
    [Fact]
    public void Whoever_doesnt_want_to_join_is_asked_once_and_finds_the_way_by_themselves()
    {
        using var game = BoardGame.Start();
        Earn(game, 10);
        game.RunUntil(() => game.IsShown(Question));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.CloseFor(3600);
        game.Seconds(3);
        Earn(game, 1);
        game.Seconds(3);
        Assert.False(game.Get<PopupManager>().IsInQueue(Question));
        Assert.False(game.IsShown(Question));
        Assert.True(game.Get<OnlineEventsManager>().CanJoinEvent(EventType.Default));
    }

    [Fact]
    public void Whoever_finds_the_way_before_they_are_asked_isnt_asked_any_more()
    {
        using var game = BoardGame.Start();
        Earn(game, 10);
        // The question is queued as soon as the points are booked and hasn't been shown yet.
        // Opening it by the button has to use up that entry, or it would come again after Escape.
        Assert.True(game.Get<PopupManager>().IsInQueue(Question));
        Scenes.All<LeaderboardArea>().First(area => area.EventType == EventType.Default).Parts.Button.OnSubmit();
        game.Seconds(1);
        Assert.True(game.IsShown(Question));
        game.Press(Key.Escape);
        Assert.False(game.Get<PopupManager>().IsInQueue(Question));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_earns_the_last_points_while_they_are_asked_can_join_at_once()
    {
        using var game = BoardGame.Start();
        Earn(game, 5);
        game.OpenDock();
        Scenes.All<LeaderboardArea>().First(area => area.EventType == EventType.Default).Parts.Button.OnSubmit();
        game.Seconds(1);
        var asking = Scenes.All<LeaderboardEntryInfoPopup>().Single();
        // With five of eight points the button to join is hidden.
        Assert.Equal(("5", false), (asking.CurrentText.Text, asking.JoinButton.Object.ActiveInHierarchy));
        Earn(game, 3);
        // No time passes after Earn, so the open window has to follow the score by itself: 5 + 3 =
        // 8 brings the button.
        Assert.Equal(("8", true), (asking.CurrentText.Text, asking.JoinButton.Object.ActiveInHierarchy));
    }

    [Theory]
    [InlineData("Energy", EventType.Default, "board.energy.missing", "leaderboard.entry.popup.join")]
    [InlineData("TradeRace", EventType.TradeRace, "board.race.missing", "traderace.popup.entry.button.join")]
    public void Each_contest_asks_in_its_own_words(string name, EventType type, string missing, string join)
    {
        using var game = BoardGame.Start();
        // The window's name is put together from the contest's name, for example
        // TradeRaceLeaderboardEntryInfoPopup. No points have been earned, so all 8 are still
        // missing in the text.
        game.Get<PopupManager>().Show(new LeaderboardEntryInfoPopupData(name + "LeaderboardEntryInfoPopup", type, name));
        game.Seconds(1);
        var asking = Scenes.All<LeaderboardEntryInfoPopup>().Single();
        var texts = game.Get<LocalizationManager>();
        Assert.Equal((texts.GetLocalizedString(missing, "count", "8"), texts.GetLocalizedString(join)),
            (asking.InfoText.Text, asking.JoinButton.Face().Label.Text));
    }

    [Fact]
    public void Who_comes_along_without_a_connection_hears_of_it_and_can_try_again()
    {
        using var game = BoardGame.Start();
        Earn(game, 10);
        game.RunUntil(() => game.IsShown(Question));
        // The button is kept from before the failure and pressed again afterwards, which also
        // shows that the same window can be used for the second try.
        var join = Scenes.First<LeaderboardEntryInfoPopup>()!.JoinButton;
        game.IsOnline = false;
        join.OnSubmit();
        // The failed attempt may take a while to be given up, hence the longer limit of 60.
        game.RunUntil(() => game.IsShown("NoConnectionPopup"), 60);
        game.IsOnline = true;
        game.Press(Key.Escape);
        game.Seconds(30);
        Assert.True(game.IsShown(Question));
        join.OnSubmit();
        game.RunUntil(() => game.Get<TournamentManager>().HasJoinedTournament(EventType.Default));
    }

    [Theory]
    [InlineData(true, false)] // they are asked when they have a moment for it
    [InlineData(false, false)]
    [InlineData(true, true)] // a clock that was ahead is put right, and the contest hasn't begun
    [InlineData(false, true)]
    public void Nobody_is_asked_to_join_a_contest_that_isnt_on_any_more(bool isBusy, bool wasAhead)
    {
        using var game = BoardGame.Start();
        var windows = game.Get<PopupManager>();
        // An open window holds the question back in the queue. Without one it is already on screen
        // when the contest goes away, and both have to be cleared.
        if (isBusy) windows.Show(new SettingsPopupData());
        Earn(game, 10);
        game.RunUntil(() => isBusy ? windows.IsInQueue(Question) : game.IsShown(Question));
        var now = Timestamp.GetServerTimeInSeconds();
        // Puts the clock an hour before the start of the current turn. If the turn began 7200
        // seconds ago, the clock goes back by 7200 + 3600 = 10800 seconds. The other branch goes
        // forward to one second past the end.
        if (wasAhead) game.Loop.Clock.Start -= TimeSpan.FromSeconds(now - LiveCalendar.Ours.TurnAt(LiveRows.EnergyBoard, now).Start + 3600);
        else game.Loop.Clock.Skip(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + 1);
        game.Seconds(3);
        Assert.False(windows.IsInQueue(Question) || game.IsShown(Question));
    }

    [Fact]
    public void Nobody_is_asked_to_join_who_wants_no_company_after_all()
    {
        using var game = BoardGame.Start();
        var windows = game.Get<PopupManager>();
        windows.Show(new SettingsPopupData());
        Earn(game, 10);
        game.RunUntil(() => windows.IsInQueue(Question));
        game.Get<CompanySwitch>().IsOn = false;
        // Checked without letting time pass: switching company off has to take the waiting
        // question out of the queue right away.
        Assert.False(windows.IsInQueue(Question));
    }

    [Fact]
    public void More_than_three_gifts_come_in_a_chest()
    {
        using var game = BoardGame.Start();
        var contests = game.Get<TournamentManager>();
        // Changes the pack in the running game, so it has to happen before the board is built from
        // it. One gift more takes the first place over the three that are shown singly.
        game.Get<IRewardPackManager>().Get("Leaderboard.Reward.Gold").Rewards[0].Rewards.Add(new(ExchangeType.ResourceItem, 1200, 2));
        Earn(game, 50000);
        contests.JoinTournament(EventType.Default);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        var (gems, compost) = (Gems(game), game.Count(1200));
        game.Seconds(1);
        var row = Scenes.All<BoardRow>().First(row => row.Chest.Object.ActiveInHierarchy);
        // Measured before the chest opens, to be compared with the places two frames later.
        var places = PlacesOfGifts();
        row.Chest.ToggleContainer();
        game.Frames(2);
        Assert.True(row.Chest.IsOpen);
        Assert.Equal(places, PlacesOfGifts()); // they don't slide under the chest

        // The contest ends while the board is still open, so the reward has to come without a
        // restart.
        game.Loop.Clock.Skip(contests.GetRemainingTime(EventType.Default) + 1);
        Assert.True(IsTold(game, "AnimatedRewardPopup"));
        // Closes what is still open, one window a second, and gives up after 20 so that a window
        // that won't go can't hang the test.
        for (var second = 0; second < 20 && game.Get<PopupManager>().IsAnyPopupOpen(); second++)
        {
            game.Seconds(1);
            game.Press(Key.Escape);
        }

        game.Seconds(5);
        // The old board must not come back once the rewards are through.
        Assert.False(game.IsShown("EnergyLeaderboardPopup"));
        // The usual 12 gems and the gift added above, two pieces of item 1200.
        Assert.Equal((gems + 12, compost + 2), (Gems(game), game.Count(1200)));
        Assert.Empty(game.Errors);

        List<Vector3> PlacesOfGifts() => [.. row.Gifts.Select(gift => gift.Root.Transform.Position)];
    }

    /// <summary>On a day on which people clear for the board, with a name of their own.</summary>
    [Theory]
    [InlineData(EventType.Default, false)]
    [InlineData(EventType.TradeRace, true)]
    public void Whoever_waits_for_a_board_only_waits_in_vain_when_its_own_contest_ends(EventType ended, bool waits)
    {
        using var game = BoardGame.Start();
        Join(game, points: 8);
        var window = game.Get<PopupManager>().Show(new LeaderboardLoadPopupData(EventType.Default, isCurrent: true))!;
        game.Frames(1);
        // The signal is fired by hand, so only the type it carries decides: the window waits for
        // the Default board and has to ignore the end of the other contest.
        game.Get<SignalBus>().Fire(new TournamentFinishedSignal(null, ended));
        Assert.Equal(waits, !window.IsClosing);
    }

    [Fact]
    public void A_board_that_nobody_can_read_is_noted_in_the_log()
    {
        using var game = BoardGame.Start();
        Join(game, points: 8);
        var log = RecordingLogger.Add(isMain: false);
        game.IsOnline = false;
        var boards = game.Get<TournamentGameHandler>();
        boards.OpenLeaderboardLoadPopup(EventType.Default, enableCache: false);
        game.RunUntil(() => game.IsShown("NoConnectionPopup"), 60);
        boards.OpenLeaderboardResult(EventType.Default, enableCache: false);
        game.Seconds(30);
        // Both ways to a board have to leave an error of their own, in this order. Distinct folds
        // repeated attempts into one, and the filter leaves out errors from other sources.
        Assert.Equal(["TournamentDetailLoadPopup.OnReject", "TournamentGameHandler.OpenLeaderboardResult"],
            log.Records.Where(record => record.Level == DevLogLevel.ERROR).Select(record => record.Source).Distinct()
                .Where(source => source.StartsWith("Tournament", StringComparison.Ordinal)));
    }

    /// <summary>A ship that was loaded during the race may bring its points home days later, when the next race is announced.</summary>
    [Fact]
    public void Points_fly_into_the_bell_only_while_somebody_counts_them()
    {
        using var game = BoardGame.Start();
        var race = LiveCalendar.Ours.TurnAt(LiveRows.TradeRace, Timestamp.GetServerTimeInSeconds()).Number;
        var next = LiveCalendar.Ours.Turn(LiveRows.TradeRace, race + 2).Start;
        // A day before the start the button is already there, but points have no target to fly to.
        // An hour after the start they have one.
        foreach (var (time, flies) in ((long, bool)[])[(next - Day, false), (next + 3600, true)])
        {
            // The distance is worked out anew in each round, because the first round has already
            // moved the clock.
            game.CloseFor(time - Timestamp.GetServerTimeInSeconds());
            game.Seconds(5);
            Assert.True(Scenes.All<LeaderboardArea>(inactive: true).Single(area => area.EventType == EventType.TradeRace).IsOn);
            var target = game.Get<HudTweenTargets>().FindArea(new(ExchangeType.Score, ScoreType.TradeRaceScore, 1));
            Assert.Equal(flies, target != null);
        }
    }

    [Fact]
    public void The_button_of_a_race_has_a_picture_of_its_own()
    {
        using var game = BoardGame.Start();
        var race = LiveCalendar.Ours.TurnAt(LiveRows.TradeRace, Timestamp.GetServerTimeInSeconds()).Number;
        // Goes to one hour after the start of the following turn, when the race is on and its
        // button is shown.
        game.CloseFor(LiveCalendar.Ours.Turn(LiveRows.TradeRace, race + 1).Start + 3600 - Timestamp.GetServerTimeInSeconds());
        game.Seconds(5);
        var button = Scenes.All<LeaderboardArea>(inactive: true).Single(area => area.EventType == EventType.TradeRace);
        Assert.Equal("Leaderboard_TradeRace_Icon", button.Parts.Picture.Sprite?.Name);
    }

    [Fact]
    public void A_decoration_for_the_first_place_is_to_be_had_while_a_board_is_up()
    {
        const int Lantern = 2041;
        // Moves one decoration into the leaderboard category before the game starts. Single makes
        // the test fail clearly if the table no longer has exactly one such row.
        using var game = BoardGame.Start(content => content.ChangeTable("DecorationItems", table => table["DecorationItems"]!.AsArray()
            .Single(row => (int)row!["Type"]! == Lantern)!["DecorationItemCategory"] = nameof(DecorationItemCategory.Leaderboard)));
        // The category alone isn't enough; the decoration has to be among the prizes as well.
        Assert.False(IsToBeHad());
        game.Get<IRewardPackManager>().Get("Leaderboard.Reward.Gold").Rewards[0].Rewards.Add(new(ExchangeType.DecorationItem, Lantern, 1));
        Assert.True(IsToBeHad());
        game.Get<CompanySwitch>().IsOn = false;
        Assert.False(IsToBeHad());
        game.Get<CompanySwitch>().IsOn = true;
        // Skips past the end of the contest that runs longest, since any one still running might
        // keep the decoration on offer.
        game.Loop.Clock.Skip(Enum.GetValues<EventType>().Max(game.Get<TournamentManager>().GetRemainingTime) + 1);
        Assert.False(IsToBeHad());

        bool IsToBeHad() => game.Get<DecorationFilters>().Find(DecorationFilterType.Seasonal, placed: null)
            .Exists(decoration => decoration.DecorationItemInfo.Type == Lantern);
    }

    [Theory]
    [InlineData(true, "Pebble")]
    [InlineData(false, "Pebble")]
    [InlineData(true, "Islander")] // the nameless take the usual name
    public void Whoever_closes_the_question_by_its_cross_comes_along_if_they_can(bool isOnline, string name)
    {
        using var game = BoardGame.Start();
        // Start has already set a name, so being nameless takes a reset of the profile.
        if (name != "Pebble") Routine.Start(game.Get<ProfileManager>().ResetData());
        Earn(game, 10);
        game.RunUntil(() => game.IsShown(Question));
        game.Seconds(1);
        game.IsOnline = isOnline;
        var cross = Scenes.First<LeaderboardEntryInfoPopup>()!.Frame().CloseButton;
        cross.OnSubmit();
        game.Seconds(1);
        Assert.Equal(!isOnline, game.IsShown(Question)); // it still tries
        // Offline the first press only starts an attempt to join, and the window stays. The second
        // press closes it without joining.
        if (!isOnline) cross.OnSubmit();
        game.RunUntil(() => !game.IsShown(Question), 2);
        Assert.Equal(isOnline, game.Get<TournamentManager>().HasJoinedTournament(EventType.Default));
        Assert.Equal(name, game.Get<IProfileManager>().GetUsername());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)] // they pay for a part of it
    public void Whoever_clears_something_gets_points_for_their_energy(int missing)
    {
        using var game = BoardGame.Start();
        var clearing = game.Get<IMapItemRemoveManager>();
        Assert.Equal(0, game.Get<TournamentManager>().GetScore(EventType.Default));
        // TryRemoveMapItem acts as well as answers: the first item that passes is already being
        // cleared. It stands last so that unsuitable items aren't touched, and the energy needed
        // has to exceed what is missing, so that at least 1 is left to pay.
        var thing = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType.IsBasicMapItem() && clearing.GetRequiredEnergy(item.Definition) > missing
                && clearing.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: false));
        // An item that needs 5 with 1 missing leaves the player 4, and the points are then
        // expected for 4, not for 5.
        var energy = clearing.GetRequiredEnergy(thing.Definition) - missing;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, energy);
        // The energy is set before time runs on, so the clearing finds exactly this amount.
        game.RunUntil(() => game.Get<TournamentManager>().GetScore(EventType.Default) > 0, 30);
        Assert.Equal(game.Get<IEnergyLeaderboardManager>().GetTokenCountToGive(thing.Definition.ItemType, energy),
            game.Get<TournamentManager>().GetScore(EventType.Default));
    }
}
