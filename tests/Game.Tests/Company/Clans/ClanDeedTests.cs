/*
 * Drives a headless game through joining a clan, doing what its weekly task asks, and then being
 * offline, closed, killed or minimized, to check that each deed is counted once and its share paid
 * once. Each test starts its own game with ClanGame.Start, and HelpClan reports progress on
 * whatever task is current, so a clan has to be joined before it is called. Reporting alone sends
 * nothing a test could check: game time has to run afterwards. The usual check pairs the player's
 * own count on ClanBoard with the unsent count in ClanDeeds, so a lost deed, a doubled one and a
 * stuck one each give different numbers.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Clans.Popup.Board;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What players do counts for the work of their clan, once.</summary>
public sealed class ClanDeedTests
{
    /// <summary>
    /// One deed is counted under the real task, then the saved note is rewritten to name another
    /// type. The two deeds after the restart must still be added, giving 1 + 2 = 3 with nothing
    /// left unsent.
    /// </summary>
    [Fact]
    public void An_update_that_brings_another_task_in_the_middle_of_the_week_has_deeds_for_that_counted()
    {
        const string Note = "ClanDeeds";
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        HelpClan(game, 1);
        game.Seconds(6);
        var notes = game.Get<PlayerPreferences>();
        var (type, other) = ($"\"Type\":{(int)Enum.Parse<TaskType>(game.Get<ClanDeeds>().Task!.TaskInfo.Type)}", "\"Type\":0");
        // Replace returns the text unchanged when it finds no match, so this check makes sure that
        // there is something to swap before the test relies on it.
        Assert.Contains(type, notes.GetText(Note));
        notes.Set(Note, notes.GetText(Note).Replace(type, other, StringComparison.Ordinal)); // something else was asked for until now
        game.CloseFor(60);
        game.OpenClan();
        HelpClan(game, 2);
        game.Seconds(10);
        Assert.Equal((3, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Deeds_reach_the_board_also_from_offline_and_bring_a_share()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        HelpClan(game, 3);
        HelpClan(game, 2);
        game.Seconds(6);
        Assert.Equal((5, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));

        game.IsOnline = false;
        HelpClan(game, 4);
        game.Seconds(30);
        game.CloseFor(600);
        // The four offline deeds have to outlast both 30 seconds of play and a closed game. With
        // one more done before the connection returns, the board goes from 5 to 5 + 4 + 1 = 10.
        Assert.Equal(4, game.Get<ClanDeeds>().Unsent);
        HelpClan(game, 1);
        game.IsOnline = true;
        game.OpenClan();
        game.Seconds(60);
        Assert.Equal((10, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));

        // Another week, another task. The old one was done, and what it brings comes once.
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        game.CloseFor(7 * 86_400);
        game.Seconds(30);
        game.Kill();
        game.AnswerGreetings();
        // The gems are compared after the kill and a further start, so a share handed out again on
        // starting would show as more than 2 extra. The two item counts are added because either
        // item will do, as long as there is exactly one.
        Assert.Equal((40, gems + 2, 1), (game.Energy, game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(1200) + game.Count(1210)));
        Assert.Equal(0, game.Get<ClanBoard>().Task!.Mine);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The ten seconds begin once ClanManager reports being online, so the test bounds the delay
    /// after reconnecting and not the time that reconnecting itself takes.
    /// </summary>
    [Fact]
    public void After_minutes_offline_deeds_are_on_the_board_as_soon_as_the_connection_is_back()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        game.IsOnline = false;
        HelpClan(game, 3);
        game.Seconds(400);
        game.IsOnline = true;
        game.RunUntil(() => game.Get<ClanManager>().IsOnline());
        game.Seconds(10);
        Assert.Equal((3, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));
    }

    /// <summary>
    /// No game time runs between the deed and the closing, so the deed has to be carried over to
    /// the next start. The share is due even though the task is completed by then.
    /// </summary>
    [Fact]
    public void A_deed_right_before_they_leave_brings_its_share_also_if_the_others_finish_first()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        HelpClan(game, 1);
        // Leaves one hour of the task's time. With 259,200 seconds to go, the game stays closed
        // for 255,600, so the task that is then found done is still this week's.
        game.CloseFor(game.Get<ClanBoard>().Task!.EndDate - Timestamp.GetServerTimeInSeconds() - 3600);
        game.RunUntil(() => game.Get<ClanBoard>().Task is { IsDone: true });
        game.Seconds(10);
        game.AnswerGreetings();
        Assert.Equal((gems + 2, 0), (game.Count(ExchangeType.Score, ScoreType.Gem), game.Get<ClanDeeds>().Unsent));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The player does nothing for the task here, so it is the others who complete it. The board
    /// must then show the done text and hide the find button.
    /// </summary>
    [Fact]
    public void The_picture_on_the_board_leads_nowhere_once_the_work_is_done()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        game.CloseFor(game.Get<ClanBoard>().Task!.EndDate - Timestamp.GetServerTimeInSeconds() - 3600);
        game.RunUntil(() => game.Get<ClanBoard>().Task is { IsDone: true });
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Board));
        game.Seconds(2);
        var board = Scenes.First<ClanBoardTab>()!;
        Assert.Equal((true, false), (board.DoneText.ActiveInHierarchy, board.FindButton.Object.ActiveInHierarchy));
        Assert.Empty(game.Errors);
    }

    /// <summary>The game hears nothing when the clan lets them in, as if it were closed by then, and finds out at its next start.</summary>
    [Fact]
    public void A_new_clan_hears_only_what_happened_since_the_player_came()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "by_request");
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(other.Clan, callback, error));
        // This happens while the request is still unanswered, so it must not become news. The ship
        // below is sent after the admission but before the game knows of it, and that one must.
        Achieve(ClanRewardableActionType.LevelUp);
        other.LetInSilently();
        game.Seconds(2);
        Achieve(ClanRewardableActionType.CargoShipSent);
        game.CloseFor(60);

        game.RunUntil(() => game.Clans.HasClan);
        game.Seconds(60);
        // Single fails on no news as well as on two, so it also proves that the level gained
        // before the admission was left out.
        Assert.Contains("\"crat\":5", Assert.Single(other.ReadNews()).message!.ToString(), StringComparison.Ordinal);
        Assert.Empty(game.Errors);

        void Achieve(ClanRewardableActionType what)
        {
            game.Get<SignalBus>().Fire(new ClanRewardableActionSignal((int)what));
            game.Seconds(2);
        }
    }

    [Fact]
    public void Neighbours_hear_nothing_and_bring_nothing_while_the_player_wants_no_company()
    {
        using var game = ClanGame.Start();
        var told = 0;
        // Counts the signals meant for the clan. The merchant signal is fired once with company on
        // and once with it off, so the total has to stay at 1.
        game.Get<SignalBus>().Subscribe<ClanRewardableActionSignal>(() => told++);
        game.JoinClan(ClanGame.LanternRow);
        game.Get<SignalBus>().Fire<MerchantProgressCompletedSignal>();
        HelpClan(game, 3);
        game.Seconds(6);
        game.Get<CompanySwitch>().IsOn = false;
        game.Get<SignalBus>().Fire<MerchantProgressCompletedSignal>();
        HelpClan(game, 2);
        game.Seconds(6);
        Assert.Equal(1, told);
        // The two deeds done with company off are dropped, not saved for later: the board stays at
        // 3 and nothing is waiting to be sent.
        Assert.Equal((3, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));

        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        game.CloseFor(7 * 86_400);
        game.AnswerGreetings();
        game.Seconds(60);
        // The week has ended and the share is due, but with company off it is held back. It is
        // paid after the switch is on again and the gift window has been closed.
        Assert.Equal(gems, game.Count(ExchangeType.Score, ScoreType.Gem));
        game.Get<CompanySwitch>().IsOn = true;
        game.RunUntil(() => game.IsShown(ClanBoardGifts.Window), 90);
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(3);
        Assert.Equal(gems + 2, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_share_that_still_waits_comes_in_silence_to_whoever_wants_no_company_any_more()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        HelpClan(game, 1);
        game.Seconds(6);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        game.CloseFor(7 * 86_400);
        game.RunUntil(() => game.Get<PopupManager>().IsInQueue(ClanBoardGifts.Window), 60);
        game.Get<CompanySwitch>().IsOn = false;
        // The first pass checks right after the switch, with no game time in between: the window
        // has left the queue and the gems are already there. The second pass checks after a save
        // and restart that neither the window nor a second payment comes back.
        for (var start = 0; start < 2; start++)
        {
            Assert.Equal((false, gems + 2),
                (game.Get<PopupManager>().IsInQueue(ClanBoardGifts.Window), game.Count(ExchangeType.Score, ScoreType.Gem)));
            game.SaveAndKill();
            game.AnswerGreetings();
        }
    }

    [Fact]
    public void Deeds_count_once_also_if_the_game_never_hears_so()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        HelpClan(game, 3);
        game.Minimize(1); // it writes down what it knows
        // From here on no answer arrives in any time the test could run, so the game is killed
        // without learning what became of its three deeds. It has to send them again, and the
        // total must be 3 + 2 = 5, where counting them twice would give 8 and losing them 2.
        game.Loop.Http.FramesUnderWay = int.MaxValue;
        game.Seconds(6);
        game.Kill();
        game.OpenClan();
        HelpClan(game, 2);
        game.Seconds(60);
        Assert.Equal((5, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Deeds_stay_on_the_board_if_it_is_read_without_them_while_they_are_under_way()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        HelpClan(game, 3);
        // Answers now take six seconds. At five seconds neither has come, hence 0 on the board and
        // 3 unsent; by fifteen both have, first the board read without the deeds, then the answer
        // to the deeds, and the 3 must stand.
        game.Loop.Http.FramesUnderWay = 6 * FakeClock.FramesPerSecond;
        game.Get<ClanBoard>().Refresh(); // before the deeds are sent, and it comes before their answer
        game.Loop.Seconds(5);
        Assert.Equal((0, 3), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));
        game.Loop.Seconds(10);
        Assert.Equal((3, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_answer_about_last_weeks_task_holds_up_no_deeds()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        HelpClan(game, 3);
        // The answer to the first three deeds is delayed by 2000 frames so that it is still
        // outstanding when the week turns. The delay is shortened again for the requests that
        // follow.
        game.Loop.Http.FramesUnderWay = 2000;
        game.Seconds(6);
        game.Loop.Http.FramesUnderWay = 1;
        game.Minimize(7 * 86_400);
        game.Seconds(70); // the new one hangs there
        Assert.Equal(0, game.Get<ClanDeeds>().Unsent);
        HelpClan(game, 2);
        // Runs the full delay once more so that the late answer is sure to have come. It must
        // neither add the old 3 to the new task nor keep the 2 new deeds from being counted.
        game.Frames(2000);
        game.Seconds(10);
        Assert.Equal((2, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_has_the_board_open_as_the_week_turns_sees_the_next_task_and_has_their_deeds_counted_for_it()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        var end = game.Get<ClanBoard>().Task!.EndDate;
        game.CloseFor(end - Timestamp.GetServerTimeInSeconds() - 120);
        game.OpenClan();
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Board));
        game.RunUntil(() => Timestamp.GetServerTimeInSeconds() == end, maxSeconds: 200); // it is rounded
        // A rounded time can equal the end slightly before the real moment, so a little more has
        // to pass before the refresh can bring the next task.
        game.Seconds(0.7f);
        game.Get<ClanBoard>().Refresh(); // as the clock on the sheet does
        game.Seconds(5);
        Assert.Equal(game.Get<ClanBoard>().Task!.Name, Scenes.First<ClanBoardTab>()!.TaskName.Text);
        HelpClan(game, 2);
        game.Seconds(10);
        Assert.Equal((2, 0), (game.Get<ClanBoard>().Task!.Mine, game.Get<ClanDeeds>().Unsent));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_wants_to_know_what_a_clan_counts_hears_of_it_until_they_have_heard_enough()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        var (counters, listener) = (game.Get<ClanCounterManager>(), new Listener());
        counters.AddDelegate(listener);
        game.Get<ClanBoard>().Refresh();
        game.Seconds(1);
        var task = game.Get<ClanBoard>().Task!.Counter.FirstTask!;
        // Puts the goal one step away, so that a single deed completes the counter: at 12 the goal
        // becomes 13.
        task.goal = task.current + 1;
        HelpClan(game, 1);
        game.Seconds(6);
        // The refresh after this would add another "read" if the listener were still registered,
        // so the expected list of exactly two entries also proves the removal.
        counters.RemoveDelegate(listener);
        game.Get<ClanBoard>().Refresh();
        game.Seconds(1);
        Assert.Equal(["read", "done"], listener.Heard);
    }

    /// <summary>Does so much of what the board asks for, whatever it is this week.</summary>
    private static void HelpClan(TestGame game, int count)
    {
        // Read at each call, so after the week turns the progress goes to the new task. Adding
        // makes repeated calls sum up, as 3 and then 2 make 5.
        var wanted = game.Get<ClanDeeds>().Task!.TaskInfo;
        game.Get<TaskNotifyService>().NotifyProgress(wanted.Type, wanted.TaskParameters, count, QuestNotifyStrategy.Adding);
    }

    /// <summary>
    /// Keeps one word per call in the order of arrival, so that a single comparison checks both how
    /// often and in what order the counters were reported.
    /// </summary>
    private sealed class Listener : IClanCounterSubscriber
    {
        public List<string> Heard { get; } = [];

        public void OnCountersUpdated(IReadOnlyList<ActiveClanCounter> counters) => Heard.Add("read");
        public void OnComplete(ActiveClanCounter counter) => Heard.Add("done");
    }
}
