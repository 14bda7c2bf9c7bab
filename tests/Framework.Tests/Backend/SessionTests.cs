using System.Text;
using BrindleCove.Framework.Backend.Session;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class SessionTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly DeviceFolder _device = new();
    private DeviceFolder? _secondDevice;

    public void Dispose()
    {
        _server.Dispose();
        _device.Dispose();
        _secondDevice?.Dispose();
    }

    [Fact]
    public void The_older_of_two_games_on_one_account_stops_saving_and_says_so()
    {
        using var older = PlayOnTwoDevices();
        var warnings = 0;
        SessionManager.onMultipleSession = () => warnings++;
        older.Loop.Seconds(20);
        Assert.Equal(0, warnings);

        PlayElsewhere();
        older.Loop.Seconds(40);
        Assert.Equal(1, warnings);
        Assert.True(older.Data.ForceDisableLocalSync.IsLocked());
        older.SetLevel(9);
        Assert.False(older.SaveToCloud());
        Assert.Contains(older.Loop.Errors, error => error.Contains("Multiple session error", StringComparison.Ordinal));

        // The newer game's id runs out while both stay open.
        _server.Instead = FindNoId;
        var written = IdsWritten().Count;
        older.Loop.Seconds(40);
        Assert.Equal(written, IdsWritten().Count);
    }

    /// <summary>Its id has run out as well, but its save is in the cloud.</summary>
    [Fact]
    public void A_game_that_slept_while_another_came_and_went_stops_saving()
    {
        using var older = PlayOnTwoDevices();
        var warnings = 0;
        SessionManager.onMultipleSession = () => warnings++;
        older.Loop.Seconds(1); // it has taken the save over
        PlayElsewhere();
        var written = IdsWritten().Count;
        _server.Instead = request => FindNoId(request) ?? RefuseSave(request);
        older.Loop.Sleep(100_000);
        older.Loop.Seconds(20);
        older.SetLevel(9);
        Assert.False(older.SaveToCloud()); // nobody knows yet whose save lies there
        Assert.Equal(0, warnings);

        _server.Instead = FindNoId;
        older.Loop.Seconds(20);
        Assert.False(older.SaveToCloud());
        Assert.Equal((1, written), (warnings, IdsWritten().Count));
    }

    [Fact]
    public void A_game_whose_id_is_not_renewed_does_not_end_one_that_has_begun_since()
    {
        using var older = PlayOnTwoDevices();
        var warnings = 0;
        SessionManager.onMultipleSession = () => warnings++;
        _server.Instead = request => FindNoId(request) ?? (IsSessionWrite(request) ? RealServer.Refusal(400, "bad-request") : null);
        older.Loop.Seconds(40);
        _server.Instead = null;
        PlayElsewhere();
        older.Loop.Seconds(40);
        Assert.Equal(1, warnings);
    }

    /// <summary>It knew the save already, and would write over what the other one has brought there since.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_never_heard_of_its_id_does_not_end_one_that_has_begun_since(bool hasArrived)
    {
        using var older = PlayOnTwoDevices(request =>
        {
            if (!IsSessionWrite(request)) return null;
            if (hasArrived) _server.AnswersToLose = 1;
            return hasArrived ? null : RealServer.Lost(HttpEnd.Error);
        });
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.Loop.Seconds(60);
        _server.Instead = null;
        PlayElsewhere();
        older.SetLevel(9);
        older.Loop.Http.IsOnline = true;
        older.Loop.Seconds(60);
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    /// <summary>It would be repeated before anybody looks who has come since.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_id_that_was_under_way_when_the_machine_fell_asleep_or_went_offline_does_not_end_a_newer_game(bool sleeps)
    {
        using var older = PlayOnTwoDevices(request => IsSessionWrite(request) ? RealServer.Lost(HttpEnd.Error) : null);
        older.Loop.Seconds(1);
        older.SetLevel(9);
        _server.Instead = null;
        PlayElsewhere();
        if (sleeps) older.Loop.Sleep(600);
        else older.Users.ReconnectServer();
        older.Loop.Seconds(60);
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    /// <summary>Whoever begins on this device needs the backend for it, and waits until the id stands.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_first_start_that_slept_before_its_id_stood_goes_on_unless_a_newer_game_has_come(bool hasCome)
    {
        using (var before = PlayOnTwoDevices())
        {
            before.Loop.Seconds(1);
            before.Users.ChangeWispUniqueIdentifier(before.Users.GetWispUniqueIdentifier());
        }
        _server.Instead = request => IsSessionWrite(request) ? RealServer.Lost(HttpEnd.Error) : null;
        using var older = new OnlineGame(_server, _device.Path);
        older.Loop.RunUntil(() => older.Users.PelkoStatus == PelkoStatus.Online && older.Data.IsReady());
        older.Loop.Seconds(1);
        older.SetLevel(9);
        Assert.False(older.Session.IsReady());

        _server.Instead = null;
        if (hasCome) PlayElsewhere();
        older.Loop.Sleep(600);
        older.Loop.Seconds(60);
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        Assert.Equal((hasCome, !hasCome), (older.Data.ForceDisableLocalSync.IsLocked(), older.Session.IsReady()));
        Assert.Equal(hasCome ? 1 : 9, older.LevelInCloud());
    }

    /// <summary>It can't tell by the save yet who has come since.</summary>
    [Fact]
    public void A_game_that_never_heard_of_its_id_nor_read_the_save_does_not_end_one_that_has_begun_since()
    {
        using var older = PlayOnTwoDevices(
            request => RefuseSave(request) ?? (IsSessionWrite(request) ? RealServer.Lost(HttpEnd.Error) : null));
        older.Loop.Seconds(20); // its id isn't on its way any more
        _server.Instead = null;
        PlayElsewhere();
        var written = IdsWritten().Count;
        older.Loop.Seconds(30);
        Assert.Equal(written, IdsWritten().Count);

        older.Loop.Seconds(40); // it has looked once more
        older.SetLevel(9);
        Assert.True(older.SaveToCloud());
    }

    /// <summary>It tells what the save was before the other game came.</summary>
    [Fact]
    public void An_answer_that_was_under_way_when_the_machine_fell_asleep_does_not_end_a_newer_game()
    {
        using var older = PlayOnTwoDevices();
        var (warnings, isAsked) = (0, false);
        SessionManager.onMultipleSession = () => warnings++;
        older.Loop.Seconds(1); // it has taken the save over
        _server.Instead = request =>
        {
            isAsked |= request.Method == "GET" && request.Url.EndsWith("/data", StringComparison.Ordinal);
            if (isAsked) older.Loop.Http.FramesUnderWay = 300;
            return FindNoId(request);
        };
        older.Loop.RunUntil(() => isAsked, maxSeconds: 20);
        older.Loop.Http.FramesUnderWay = 1;
        _server.Instead = FindNoId;

        PlayElsewhere();
        var written = IdsWritten().Count;
        older.Loop.Sleep(600);
        older.Loop.Seconds(20);
        Assert.Equal((1, written), (warnings, IdsWritten().Count));
    }

    /// <summary>The save there is of another device, as it was when this one began.</summary>
    [Fact]
    public void A_game_whose_id_ran_out_before_it_could_read_the_save_goes_on()
    {
        using (PlayOnTwoDevices()) PlayElsewhere();
        _server.Instead = RefuseSave;
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        game.Loop.Seconds(1);
        _server.Instead = null;
        game.Loop.Sleep(100_000);
        game.Loop.Seconds(80); // it looks for the save once a minute, and then for its id
        Assert.False(game.Data.ForceDisableLocalSync.IsLocked());
        game.SetLevel(9);
        Assert.True(game.SaveToCloud());
    }

    /// <summary>Its save would be the first that gets through.</summary>
    [Fact]
    public void A_game_that_had_no_network_while_another_came_writes_nothing_over_its_save()
    {
        using var older = PlayOnTwoDevices();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.Loop.Seconds(30);
        PlayElsewhere();
        older.SetLevel(9);
        older.Loop.Http.IsOnline = true;
        Assert.False(older.SaveToCloud());
        older.Loop.Seconds(20);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    [Fact]
    public void A_save_that_waits_to_be_repeated_ends_when_another_game_has_taken_over()
    {
        using var older = PlayOnTwoDevices();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.SetLevel(9);
        older.Data.SyncData(true);
        older.Loop.Seconds(7); // the last repeat comes in as many
        PlayElsewhere();
        older.Loop.Http.IsOnline = true;
        older.Users.ReconnectServer();
        older.Loop.Seconds(40);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    /// <summary>The newer one ends before it would put the cloud right.</summary>
    [Fact]
    public void What_the_older_game_saves_before_it_looks_or_what_arrives_late_does_not_reach_the_save_of_the_newer_one()
    {
        using var older = PlayOnTwoDevices();
        older.Loop.Seconds(1);
        HttpRequest? late = null;
        _server.Instead = request =>
        {
            if (!request.Url.EndsWith("/batch", StringComparison.Ordinal)) return null;
            late = request;
            return RealServer.Lost(HttpEnd.ReadTimeout);
        };
        older.SetLevel(8);
        Assert.False(older.SaveToCloud());
        _server.Instead = null;
        PlayElsewhere();

        var answer = _server.Serve(older.Loop.Clock)(late!);
        Assert.Contains("other-session", Encoding.UTF8.GetString(answer.Body), StringComparison.Ordinal);
        older.SetLevel(9);
        Assert.False(older.SaveToCloud());
        Assert.Equal(1, older.LevelInCloud());
        Assert.DoesNotContain(older.Loop.Errors, error => error.Contains("Cannot sync", StringComparison.Ordinal));
    }

    /// <summary>The player comes back while it waits for a new token, so it can't ask yet.</summary>
    [Fact]
    public void A_game_without_a_token_writes_nothing_over_the_save_of_another_one()
    {
        using var older = PlayOnTwoDevices();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.Loop.Sleep(7200);
        older.Loop.Seconds(30);
        PlayElsewhere();
        _server.Instead = request =>
        {
            older.Loop.Http.FramesUnderWay = request.Url.Contains("/token", StringComparison.Ordinal) ? 20 * FakeClock.FramesPerSecond : 1;
            return null;
        };
        older.Loop.Http.IsOnline = true;
        older.Loop.RunUntil(() => older.Users.PelkoStatus == PelkoStatus.Connecting, maxSeconds: 20);
        older.Loop.Minimize(1);
        older.SetLevel(9);
        older.Data.SyncData(true);
        older.Loop.Seconds(60);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    /// <summary>It would be repeated before anybody asks.</summary>
    [Theory]
    [InlineData(600)]
    [InlineData(7200)] // the token has run out, too
    public void A_save_that_was_under_way_when_the_machine_fell_asleep_does_not_arrive_after_another_game(int seconds)
    {
        using var older = PlayOnTwoDevices();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.SetLevel(9);
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        PlayElsewhere();
        older.Loop.Sleep(seconds);
        older.Loop.Http.IsOnline = true;
        older.Loop.Seconds(40);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    /// <summary>To be too busy for an answer is none.</summary>
    [Fact]
    public void A_game_that_wakes_while_the_backend_is_busy_writes_nothing_over_the_save_of_another_one()
    {
        using var older = PlayOnTwoDevices();
        older.Loop.Seconds(1);
        PlayElsewhere();
        _server.Instead = request => request.Method == "HEAD" ? null : RealServer.Refusal(503, "busy");
        older.Loop.Sleep(600);
        older.Loop.Seconds(20);
        older.SetLevel(9);
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        _server.Instead = null;
        older.Loop.Seconds(40);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    [Fact]
    public void What_the_older_game_still_saves_before_it_looks_is_put_right()
    {
        using var game = new OnlineGame(_server).UntilReady();
        game.Loop.Seconds(2);
        game.Users.DataProvider!.sendPatchAsync(
            game.Users.GetWispAppUID(), WispDataConstants.WISPDATA_KEYWORD_COMMON, [new() { op = "replace", path = "/l", value = 9 }],
            callback: null);
        game.Loop.Seconds(2);
        Assert.Equal(9, game.LevelInCloud());
        game.Loop.Seconds(40);
        Assert.True(game.SaveToCloud());
        Assert.Equal(1, game.LevelInCloud());
    }

    /// <summary>Until its id stands, the older game is not refused.</summary>
    [Fact]
    public void What_the_older_game_saves_until_the_newer_one_can_write_its_id_is_put_right_at_once()
    {
        _server.Instead = request => IsSessionWrite(request) ? RealServer.Refusal(400, "bad-request") : null;
        using var game = new OnlineGame(_server);
        game.Loop.RunUntil(game.Data.IsReady);
        game.Loop.Seconds(2);
        game.Users.DataProvider!.sendPatchAsync(
            game.Users.GetWispAppUID(), WispDataConstants.WISPDATA_KEYWORD_COMMON, [new() { op = "replace", path = "/l", value = 9 }],
            callback: null);
        game.Loop.Seconds(2);
        Assert.Equal(9, game.LevelInCloud());
        _server.Instead = null;
        game.Loop.RunUntil(game.Session.IsReady, maxSeconds: 20);
        game.Loop.Seconds(1);
        Assert.True(game.SaveToCloud());
        Assert.Equal(1, game.LevelInCloud());
    }

    /// <summary>The save in the cloud bears a time that is still to come, and the machine sleeps before a newer one is there.</summary>
    [Fact]
    public void Who_puts_the_clock_back_between_two_games_is_taken_for_nobody_else()
    {
        using (var before = new OnlineGame(_server, _device.Path))
        {
            before.Loop.Clock.Start += TimeSpan.FromDays(3);
            before.UntilReady().Loop.Seconds(5);
        }
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        game.Loop.Sleep(100_000);
        game.Loop.Seconds(40);
        Assert.DoesNotContain(game.Loop.Errors, error => error.Contains("Multiple session error", StringComparison.Ordinal));
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
    }

    [Fact]
    public void An_id_that_ran_out_while_the_machine_slept_is_written_again()
    {
        using var game = new OnlineGame(_server).UntilReady();
        var log = RecordingLogger.Add();
        game.Loop.Sleep(100_000); // its time is a day
        game.Loop.Seconds(20);
        foreach (var message in (string[])["Disable Cloud Sync", "Enable Cloud Sync"])
            Assert.Equal(["SessionManager.OnApplicationPause"], log.Dev(message).Select(record => record.Source).Distinct());
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
        Assert.Equal((2, 1), (IdsWritten().Count, IdsWritten().Distinct().Count()));
    }

    /// <summary>Each of its tokens has run out before it can be used, so no question is answered yet.</summary>
    [Fact]
    public void A_machine_that_wakes_only_for_moments_asks_no_more_from_day_to_day()
    {
        using var game = new OnlineGame(_server).UntilReady();
        var asked = new List<int>();
        for (var day = 0; day < 20; day++)
        {
            var before = _server.Requests.Count;
            game.Loop.Clock.Skip(86_400);
            game.Loop.Frames(3);
            asked.Add(_server.Requests.Count - before);
        }
        Assert.InRange(asked[^1], 1, asked[2]);

        game.Loop.Seconds(60);
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
    }

    [Fact]
    public void A_game_that_cannot_write_its_id_tries_again()
    {
        _server.Instead = request => IsSessionWrite(request) ? RealServer.Refusal(400, "bad-request") : null;
        using var game = new OnlineGame(_server);
        var logger = RecordingLogger.Add();
        game.Loop.RunUntil(() => IdsWritten().Count == 2, maxSeconds: 60);
        Assert.False(game.Session.IsReady());
        Assert.Empty(logger.Dev("Services still not started after 10 seconds")); // nobody waits for it
        _server.Instead = null;
        game.Loop.RunUntil(game.Session.IsReady, maxSeconds: 20);
    }

    /// <summary>The id of the run before still stands.</summary>
    [Fact]
    public void A_game_that_cannot_write_its_id_saves_all_the_same()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        _server.Instead = request => IsSessionWrite(request) ? RealServer.Refusal(400, "bad-request") : null;
        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.Clock.Start += TimeSpan.FromHours(1); // at the same moment it would have the same id
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online && game.Data.IsReady());
        game.Loop.Seconds(2);
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
        Assert.Equal(5, game.LevelInCloud());
    }

    private static HttpAnswer? FindNoId(HttpRequest request) =>
        request.Method == "GET" && request.Url.EndsWith("/tmpdata/session", StringComparison.Ordinal)
            ? RealServer.Refusal(404, "not-found") : null;

    private static HttpAnswer? RefuseSave(HttpRequest request) =>
        request.Method == "GET" && request.Url.EndsWith("/data", StringComparison.Ordinal) ? RealServer.Refusal(400, "bad-request") : null;

    private static bool IsSessionWrite(HttpRequest request) =>
        request.Method == "PUT" && request.Url.EndsWith("/tmpdata/session", StringComparison.Ordinal);

    private List<string> IdsWritten() =>
        [.. _server.Requests.Where(IsSessionWrite).Select(request => Encoding.UTF8.GetString(request.Body!))];

    /// <summary>Both know the player. The game is the one on the first.</summary>
    /// <param name="instead">What happens to its requests.</param>
    private OnlineGame PlayOnTwoDevices(Func<HttpRequest, HttpAnswer?>? instead = null)
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        _secondDevice = _device.Copy();
        _server.Instead = instead;
        return new OnlineGame(_server, _device.Path).UntilReady();
    }

    /// <summary>Each game needs a thread of its own. This one ends before the other goes on.</summary>
    private void PlayElsewhere()
    {
        Exception? error = null;
        var thread = new Thread(() =>
        {
            try
            {
                using var newer = new OnlineGame(_server, _secondDevice!.Path, isFirst: false);
                newer.Loop.Clock.Start -= TimeSpan.FromHours(1); // nobody's clock is right
                newer.UntilReady();
                newer.Loop.Seconds(20);
                Assert.False(newer.Data.ForceDisableLocalSync.IsLocked());
            }
            catch (Exception e)
            {
                error = e;
            }
        });
        thread.Start();
        thread.Join();
        Assert.Null(error);
    }
}
