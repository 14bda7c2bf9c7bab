/*
 * Lets an older and a newer game use one account on a test server and checks that the older one
 * stops writing, whatever kept it from noticing: sleep, no network, an expired token or a busy
 * backend. Most tests take the same path: the older game plays, PlayElsewhere brings in the other,
 * and the older one sets level 9 and tries to save. A locked sync and level 1 in the cloud then
 * show that it gave way. Faults are set through the server's Instead, where null leaves the answer
 * to the server, and time passes for a game only while its loop is run.
 */
using System.Text;
using BrindleCove.Framework.Backend.Session;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Support.Headless;
using static BrindleCove.Tests.Framework.Backend.TwoDevices;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>Of two games on one account only the newer one saves.</summary>
public sealed class SessionTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly TwoDevices _devices;

    public SessionTests() => _devices = new(_server);

    public void Dispose()
    {
        _server.Dispose();
        _devices.Dispose();
    }

    [Fact]
    public void The_older_of_two_games_on_one_account_stops_saving_and_says_so()
    {
        using var older = _devices.Play();
        var warnings = 0;
        SessionManager.onMultipleSession = () => warnings++;
        // Alone it must not warn, so the warning counted later can only come from the other game.
        older.Loop.Seconds(20);
        Assert.Equal(0, warnings);

        _devices.PlayElsewhere();
        older.Loop.Seconds(40);
        Assert.Equal(1, warnings);
        Assert.True(older.Data.ForceDisableLocalSync.IsLocked());
        older.SetLevel(9);
        Assert.False(older.SaveToCloud());
        Assert.Contains(older.Loop.Errors, error => error.Contains("Multiple session error", StringComparison.Ordinal));

        // The newer game's id runs out while both stay open.
        _server.Instead = FindNoId;
        var written = _devices.IdsWritten().Count;
        older.Loop.Seconds(40);
        // An id that can't be found is no leave to take the account back: the older game must not
        // write its own.
        Assert.Equal(written, _devices.IdsWritten().Count);
    }

    /// <summary>Its id has run out as well, but its save is in the cloud.</summary>
    [Fact]
    public void A_game_that_slept_while_another_came_and_went_stops_saving()
    {
        using var older = _devices.Play();
        var warnings = 0;
        SessionManager.onMultipleSession = () => warnings++;
        older.Loop.Seconds(1); // it has taken the save over
        _devices.PlayElsewhere();
        var written = _devices.IdsWritten().Count;
        // Neither the id nor the save can be read, so after waking the game has nothing by which
        // to tell who came.
        _server.Instead = request => FindNoId(request) ?? RefuseSave(request);
        // More than the 86,400 seconds of a day, after which an id has run out.
        older.Loop.Sleep(100_000);
        older.Loop.Seconds(20);
        older.SetLevel(9);
        Assert.False(older.SaveToCloud()); // nobody knows yet whose save lies there
        // Not knowing is enough to hold the save back, but not enough to warn the player.
        Assert.Equal(0, warnings);

        // Now the save can be read while the id is still missing, so the game has to learn from
        // the save alone that another one was there.
        _server.Instead = FindNoId;
        older.Loop.Seconds(20);
        Assert.False(older.SaveToCloud());
        Assert.Equal((1, written), (warnings, _devices.IdsWritten().Count));
    }

    /// <summary>Its save would be the first that gets through.</summary>
    [Fact]
    public void A_game_that_had_no_network_while_another_came_writes_nothing_over_its_save()
    {
        using var older = _devices.Play();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.Loop.Seconds(30);
        _devices.PlayElsewhere();
        older.SetLevel(9);
        older.Loop.Http.IsOnline = true;
        // Tried before the loop has run on: the save must fail although the game has not yet had
        // time to look. The lock is checked only after 20 seconds more.
        Assert.False(older.SaveToCloud());
        older.Loop.Seconds(20);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    [Fact]
    public void A_save_that_waits_to_be_repeated_ends_when_another_game_has_taken_over()
    {
        using var older = _devices.Play();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.SetLevel(9);
        // Begun without a network, this save is left to be repeated, and the newer game comes
        // before it gets through.
        older.Data.SyncData(true);
        older.Loop.Seconds(7); // the last repeat comes in as many
        _devices.PlayElsewhere();
        older.Loop.Http.IsOnline = true;
        // The new connection could carry the waiting save along; it has to be dropped instead.
        older.Users.ReconnectServer();
        older.Loop.Seconds(40);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    /// <summary>The newer one ends before it would put the cloud right.</summary>
    [Fact]
    public void What_the_older_game_saves_before_it_looks_or_what_arrives_late_does_not_reach_the_save_of_the_newer_one()
    {
        using var older = _devices.Play();
        older.Loop.Seconds(1);
        HttpRequest? late = null;
        // The batch is kept here and never reaches the server, while the older game is told that
        // it timed out.
        _server.Instead = request =>
        {
            if (!request.Url.EndsWith("/batch", StringComparison.Ordinal)) return null;
            late = request;
            return RealServer.Lost(HttpEnd.ReadTimeout);
        };
        older.SetLevel(8);
        Assert.False(older.SaveToCloud());
        _server.Instead = null;
        _devices.PlayElsewhere();

        // Hands the kept request to the server by hand, as if it had been under way all the time.
        // The server itself has to refuse it, since the game can't call it back.
        var answer = _server.Serve(older.Loop.Clock)(late!);
        Assert.Contains("other-session", Encoding.UTF8.GetString(answer.Body), StringComparison.Ordinal);
        older.SetLevel(9);
        Assert.False(older.SaveToCloud());
        Assert.Equal(1, older.LevelInCloud());
        // Being refused for another session is expected and must not be logged as a failed sync.
        Assert.DoesNotContain(older.Loop.Errors, error => error.Contains("Cannot sync", StringComparison.Ordinal));
    }

    /// <summary>The player comes back while it waits for a new token, so it can't ask yet.</summary>
    [Fact]
    public void A_game_without_a_token_writes_nothing_over_the_save_of_another_one()
    {
        using var older = _devices.Play();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        // Two hours are enough for the token to run out, so the game must fetch a new one before
        // it can ask anything.
        older.Loop.Sleep(7200);
        older.Loop.Seconds(30);
        _devices.PlayElsewhere();
        _server.Instead = request =>
        {
            // A request for a token takes 20 seconds of frames and any other a single frame.
            // Nothing is answered here; the function only sets the delay and leaves the rest to
            // the server.
            older.Loop.Http.FramesUnderWay = request.Url.Contains("/token", StringComparison.Ordinal) ? 20 * FakeClock.FramesPerSecond : 1;
            return null;
        };
        older.Loop.Http.IsOnline = true;
        older.Loop.RunUntil(() => older.Users.PelkoStatus == PelkoStatus.Connecting, maxSeconds: 20);
        // Falls within those 20 seconds, so the game comes back while it is still connecting.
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
        using var older = _devices.Play();
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.SetLevel(9);
        // The save begins offline, so it is unfinished when the newer game comes and the machine
        // falls asleep.
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        _devices.PlayElsewhere();
        older.Loop.Sleep(seconds);
        older.Loop.Http.IsOnline = true;
        older.Loop.Seconds(40);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    /// <summary>To be too busy for an answer is none.</summary>
    [Fact]
    public void A_game_that_wakes_while_the_backend_is_busy_writes_nothing_over_the_save_of_another_one()
    {
        using var older = _devices.Play();
        older.Loop.Seconds(1);
        _devices.PlayElsewhere();
        // HEAD still gets its usual answer, while everything else is refused as busy, the
        // questions about the other game included.
        _server.Instead = request => request.Method == "HEAD" ? null : RealServer.Refusal(503, "busy");
        older.Loop.Sleep(600);
        older.Loop.Seconds(20);
        older.SetLevel(9);
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        // The sync asked for above could now be repeated with success, but the game has to look
        // first who has come.
        _server.Instead = null;
        older.Loop.Seconds(40);
        Assert.Equal((true, 1), (older.Data.ForceDisableLocalSync.IsLocked(), older.LevelInCloud()));
    }

    [Fact]
    public void What_the_older_game_still_saves_before_it_looks_is_put_right()
    {
        using var game = new OnlineGame(_server).UntilReady();
        game.Loop.Seconds(2);
        // Writes level 9 to the cloud past the running game, as another one would: the game's own
        // data still holds 1.
        game.Users.DataProvider!.sendPatchAsync(
            game.Users.GetWispAppUID(), WispDataConstants.WISPDATA_KEYWORD_COMMON, [new() { op = "replace", path = "/l", value = 9 }],
            callback: null);
        game.Loop.Seconds(2);
        Assert.Equal(9, game.LevelInCloud());
        // Time enough for the game to look at the cloud again; its next save then brings back its
        // own level.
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
        // Only the data can be waited for, since the id is refused and the session can't get
        // ready.
        game.Loop.RunUntil(game.Data.IsReady);
        game.Loop.Seconds(2);
        game.Users.DataProvider!.sendPatchAsync(
            game.Users.GetWispAppUID(), WispDataConstants.WISPDATA_KEYWORD_COMMON, [new() { op = "replace", path = "/l", value = 9 }],
            callback: null);
        game.Loop.Seconds(2);
        Assert.Equal(9, game.LevelInCloud());
        _server.Instead = null;
        game.Loop.RunUntil(game.Session.IsReady, maxSeconds: 20);
        // One second is enough here, where the test above waits 40: once its id stands, the game
        // compares the save without waiting for its next look.
        game.Loop.Seconds(1);
        Assert.True(game.SaveToCloud());
        Assert.Equal(1, game.LevelInCloud());
    }

    /// <summary>The save in the cloud bears a time that is still to come, and the machine sleeps before a newer one is there.</summary>
    [Fact]
    public void Who_puts_the_clock_back_between_two_games_is_taken_for_nobody_else()
    {
        using (var before = new OnlineGame(_server, _devices.First))
        {
            // The first run is three days ahead, so its save bears a later time than anything the
            // second run writes with the clock put back.
            before.Loop.Clock.Start += TimeSpan.FromDays(3);
            before.UntilReady().Loop.Seconds(5);
        }
        using var game = new OnlineGame(_server, _devices.First).UntilReady();
        // The id runs out in this sleep, so the game has to judge by the save, whose time lies
        // ahead, whether somebody else was there.
        game.Loop.Sleep(100_000);
        game.Loop.Seconds(40);
        Assert.DoesNotContain(game.Loop.Errors, error => error.Contains("Multiple session error", StringComparison.Ordinal));
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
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
            // A whole day passes at once, and the three frames after it are too few to get a new
            // token and use it.
            game.Loop.Clock.Skip(86_400);
            game.Loop.Frames(3);
            asked.Add(_server.Requests.Count - before);
        }
        // The 20th day is held against the 3rd, which leaves the first two to settle. One more
        // request a day would make it 17 higher and fail; at least 1 shows that the game hasn't
        // given up asking.
        Assert.InRange(asked[^1], 1, asked[2]);

        // Once it stays awake for a minute, it has to recover and save as usual.
        game.Loop.Seconds(60);
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
    }
}
