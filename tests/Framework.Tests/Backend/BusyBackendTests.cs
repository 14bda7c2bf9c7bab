/*
 * Checks that a game keeps asking a backend that is reachable but refuses logins, gets in once it
 * can, and doesn't flood it meanwhile. The tests stop the RealServer or put answers in its place
 * through Instead, let the loop's time pass, and watch PelkoStatus and the recorded calls.
 * BeBusyFor starts the server with its token requests refused, and BeBusyForAMinute builds on it,
 * lifts the refusal and expects the game to be online within sixty seconds. A refusal stays in
 * force until Instead is set again.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>The backend is there, but has no time for a login.</summary>
public sealed class BusyBackendTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly DeviceFolder _device = new();

    public void Dispose()
    {
        _server.Dispose();
        _device.Dispose();
    }

    [Fact]
    public void A_backend_that_was_too_busy_for_a_login_is_asked_again()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        _server.Stop();
        game.Loop.Seconds(4000); // longer than a login lasts
        BeBusyForAMinute(game);
    }

    [Fact]
    public void A_backend_that_was_too_busy_to_renew_a_login_in_time_is_asked_again()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        _server.Instead = request => request.Url.EndsWith("/settings", StringComparison.Ordinal)
            ? RealServer.Answer("""{"status":"success","data":{"LateDisconnectTimer":"30"}}""")
            : null;
        game.Loop.Seconds(350); // until it has read them
        _server.Stop();
        // With the 350 seconds before, 3400 have passed, 600 fewer than the 4000 that outlast a
        // login in the other tests. The game is therefore offline with a login that still holds,
        // and has to renew it instead of starting from nothing.
        game.Loop.Seconds(3050); // the login lasts for some minutes still
        Assert.Equal(PelkoStatus.Offline, game.Users.PelkoStatus);
        BeBusyForAMinute(game);
    }

    [Theory]
    [InlineData(HttpEnd.Finished)]
    [InlineData(HttpEnd.ReadTimeout)]
    public void A_backend_that_was_too_busy_for_the_first_login_is_asked_again(HttpEnd end)
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        _server.Stop();
        using var game = new OnlineGame(_server, _device.Path);
        // Waits for the users alone, since UntilReady would need a backend. The folder has an
        // account from the game before, but this run hasn't logged in yet.
        game.Loop.RunUntil(game.Users.IsReady);
        BeBusyForAMinute(game, end);
        // A refusal is an answer, so the player is told nothing. Lost answers count as being
        // offline, and that is signalled a single time although the busy spell lasts a minute.
        Assert.Equal(end == HttpEnd.Finished ? [] : ["offline"], game.Signals); // said once
    }

    [Fact]
    public void A_backend_that_cannot_say_who_has_logged_in_is_asked_again()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using var game = new OnlineGame(_server, _device.Path);
        HaveFaultAfterLogin();
        game.Loop.RunUntil(game.Data.IsReady);
        // Changed while the game can't get online, so the level has to wait on the device and
        // reach the cloud after the fault is gone.
        game.SetLevel(7);
        game.Loop.Seconds(30);
        Assert.NotEqual(PelkoStatus.Online, game.Users.PelkoStatus);

        _server.Instead = null;
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online, maxSeconds: 60);
        // SaveToCloud is asked again and again until it reports success, so a save that is refused
        // shortly after the login doesn't fail the test.
        game.Loop.RunUntil(game.SaveToCloud, maxSeconds: 120);
        Assert.Equal((7, 7), (game.Level, game.LevelInCloud()));
    }

    [Theory]
    [InlineData("who they are")]
    [InlineData("what they have")]
    public void Somebody_new_who_was_let_in_and_no_further_begins_at_the_next_start(string unknown)
    {
        // A new player can get stuck in two places after the login: at the batch request, or at
        // the request for their data.
        if (unknown == "who they are") HaveFaultAfterLogin();
        else _server.Instead = request =>
            request.Url.EndsWith("/data", StringComparison.Ordinal) ? RealServer.Refusal(500, "broken") : null;
        using (var first = new OnlineGame(_server, _device.Path))
        {
            var errors = new List<DataErrorType>();
            DataManager.OnDataError += errors.Add;
            // The two cases fail in different ways, one through the state of the service and the
            // other through a data error, so either ends the wait.
            first.Loop.RunUntil(() => first.Users.ServiceState == ServiceState.Failed || errors.Count > 0, maxSeconds: 60);
            Assert.False(first.Data.IsReady());
        }

        _server.Instead = null;
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        // The second start on the same folder must give a complete beginning, with the inventory's
        // entry "3" at 50, and not carry on from the broken one.
        Assert.Equal(50, game.Data.GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!.Score["3"]);
        Assert.True(game.SaveToCloud());
        Assert.Empty(game.Signals);
    }

    private void HaveFaultAfterLogin()
    {
        const string Fault = """{"status":"error","code":500,"message":"broken"}""";
        // The batch as a whole reports success and both answers inside it are errors, so the game
        // has to look at each inner status. Token requests aren't touched, and so the login itself
        // succeeds.
        _server.Instead = request => request.Url.EndsWith("/batch", StringComparison.Ordinal)
            ? RealServer.Answer($$$"""{"status":"success","data":{"responses":[{{{Fault}}},{{{Fault}}}]}}""")
            : null;
    }

    [Fact]
    public void A_busy_backend_is_left_alone_however_often_the_network_has_come_and_gone()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        _server.Stop();
        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.RunUntil(game.Users.IsReady);
        // Three rounds of four busy seconds and two without a server. If each return of the
        // network began a series of tries of its own, several would be running side by side by the
        // end.
        for (var loss = 0; loss < 3; loss++)
        {
            BeBusyFor(4, game);
            _server.Stop();
            game.Loop.Seconds(2);
        }
        BeBusyFor(10, game);

        // Counting starts here. With four requests to a try, 8 to 16 calls mean two to four tries
        // in a hundred seconds: fewer would mean that the game has given up, more that the tries
        // of several reconnects add up.
        _server.Requests.Clear();
        game.Loop.Seconds(100);
        // Each try is repeated three times at first, so half a minute passes from one to the next.
        Assert.InRange(_server.Calls.Count(call => call == "POST /oauth2/token"), 8, 16);
    }

    /// <summary>The login has run out while the game was away, and by the clock that the backend then tells it hasn't.</summary>
    [Fact]
    public void A_backend_that_was_busy_when_the_clock_was_put_back_is_asked_again()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        game.Loop.Window.Minimize();
        game.Loop.Frames(1);
        // The clock goes back by two hours and then forward by 7200 seconds. Two hours have passed
        // for the game, while the time of day is about what it was when the window was minimized.
        game.Loop.Clock.Start -= TimeSpan.FromHours(2);
        game.Loop.Clock.Skip(7200);
        var time = new DateTimeOffset(game.Loop.Clock.UtcNow).ToUnixTimeSeconds();
        var busy = RealServer.Refusal(503, "busy");
        // The refusal carries the backend's time, so the game gets a clock reading by which its
        // old login still looks valid although no token was given out.
        busy = busy with { Headers = busy.Headers.Append(new("x-timestamp", $"{time}")).ToDictionary() };
        _server.Instead = request => request.Url.EndsWith("/token", StringComparison.Ordinal) ? busy : null;
        game.Loop.Window.Restore();
        game.Loop.Seconds(60);
        _server.Instead = null;
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online, maxSeconds: 60);
    }

    [Fact]
    public void Without_a_network_nobody_tries_to_log_in()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        _server.Stop();
        game.Loop.Seconds(4000); // longer than a login lasts
        BeBusyFor(10, game);
        _server.Stop();
        // Lets the tries that began during the busy seconds run out before the record is cleared.
        // After that, just the health check may go out.
        game.Loop.Seconds(60);
        _server.Requests.Clear();
        game.Loop.Seconds(120);
        Assert.All(_server.Calls, call => Assert.Equal("HEAD /health", call));
    }

    /// <summary>The backend is there again, and lets nobody in at first.</summary>
    private void BeBusyForAMinute(OnlineGame game, HttpEnd end = HttpEnd.Finished)
    {
        BeBusyFor(60, game, end);
        Assert.NotEqual(PelkoStatus.Online, game.Users.PelkoStatus);
        _server.Instead = null;
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online, maxSeconds: 60);
    }

    private void BeBusyFor(int seconds, OnlineGame game, HttpEnd end = HttpEnd.Finished)
    {
        var busy = end == HttpEnd.Finished ? RealServer.Refusal(503, "busy") : RealServer.Lost(end);
        // In place before the server starts, so that no token request can slip through in between.
        _server.Instead = request => request.Url.EndsWith("/token", StringComparison.Ordinal) ? busy : null;
        _server.Start();
        game.Loop.Seconds(seconds);
    }
}
