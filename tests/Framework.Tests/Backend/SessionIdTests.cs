/*
 * Plays games against a test server on which the write of the session id is refused, lost or late,
 * or on which the id runs out. The tests then check that an older game gives way to a newer one,
 * and that a game nobody has followed goes on saving. Faults are set through the server's Instead:
 * what it returns replaces the answer, and null lets the server answer itself. PlayElsewhere
 * brings in the other device, and the older game notices nothing until its own loop runs on. Level
 * 9 is what the older game tries to save, so a 1 in the cloud shows that it didn't get through.
 */
using BrindleCove.Framework.Backend.Session;
using BrindleCove.Framework.Backend.Users;
using static BrindleCove.Tests.Framework.Backend.TwoDevices;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>The id by which a game says that it plays may be refused, run out, or come late.</summary>
public sealed class SessionIdTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly TwoDevices _devices;

    public SessionIdTests() => _devices = new(_server);

    public void Dispose()
    {
        _server.Dispose();
        _devices.Dispose();
    }

    [Fact]
    public void A_game_whose_id_is_not_renewed_does_not_end_one_that_has_begun_since()
    {
        using var older = _devices.Play();
        var warnings = 0;
        // The handler is static, so this replaces whatever an earlier test has set.
        SessionManager.onMultipleSession = () => warnings++;
        // The first answer that isn't null counts: the look for an id finds none, a write of one
        // is refused, and all else reaches the server.
        _server.Instead = request => FindNoId(request) ?? (IsSessionWrite(request) ? RealServer.Refusal(400, "bad-request") : null);
        older.Loop.Seconds(40);
        // The newer game has to write its id, so the fault must end before it begins.
        _server.Instead = null;
        _devices.PlayElsewhere();
        older.Loop.Seconds(40);
        Assert.Equal(1, warnings);
    }

    /// <summary>It knew the save already, and would write over what the other one has brought there since.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_never_heard_of_its_id_does_not_end_one_that_has_begun_since(bool hasArrived)
    {
        using var older = _devices.Play(request =>
        {
            if (!IsSessionWrite(request)) return null;
            // The two cases differ in what the server knows. Here the write is let through and its
            // answer is lost; otherwise the write itself never gets there. The game hears nothing
            // in both.
            if (hasArrived) _server.AnswersToLose = 1;
            return hasArrived ? null : RealServer.Lost(HttpEnd.Error);
        });
        older.Loop.Seconds(1);
        older.Loop.Http.IsOnline = false;
        older.Loop.Seconds(60);
        _server.Instead = null;
        _devices.PlayElsewhere();
        older.SetLevel(9);
        older.Loop.Http.IsOnline = true;
        // The older game gets a minute online to find out about the newer one before it is told to
        // save.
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
        // Each write of the id fails as if the network had broken, so the older game still has one
        // to repeat when the newer game comes.
        using var older = _devices.Play(request => IsSessionWrite(request) ? RealServer.Lost(HttpEnd.Error) : null);
        older.Loop.Seconds(1);
        older.SetLevel(9);
        // From here on a repeated write would succeed, which is what makes it dangerous to the
        // newer game.
        _server.Instead = null;
        _devices.PlayElsewhere();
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
        using (var before = _devices.Play())
        {
            before.Loop.Seconds(1);
            before.Users.ChangeWispUniqueIdentifier(before.Users.GetWispUniqueIdentifier());
        }
        _server.Instead = request => IsSessionWrite(request) ? RealServer.Lost(HttpEnd.Error) : null;
        using var older = new OnlineGame(_server, _devices.First);
        // It can't wait for the session as well, because that isn't ready as long as the writes of
        // its id are lost.
        older.Loop.RunUntil(() => older.Users.PelkoStatus == PelkoStatus.Online && older.Data.IsReady());
        older.Loop.Seconds(1);
        older.SetLevel(9);
        Assert.False(older.Session.IsReady());

        _server.Instead = null;
        if (hasCome) _devices.PlayElsewhere();
        older.Loop.Sleep(600);
        older.Loop.Seconds(60);
        older.Data.SyncData(true);
        older.Loop.Seconds(1);
        // With a newer game the older one is locked, its session never gets ready, and the cloud
        // keeps level 1. Without one the session gets ready after the sleep, and level 9 arrives.
        Assert.Equal((hasCome, !hasCome), (older.Data.ForceDisableLocalSync.IsLocked(), older.Session.IsReady()));
        Assert.Equal(hasCome ? 1 : 9, older.LevelInCloud());
    }

    /// <summary>It can't tell by the save yet who has come since.</summary>
    [Fact]
    public void A_game_that_never_heard_of_its_id_nor_read_the_save_does_not_end_one_that_has_begun_since()
    {
        // With the save refused and the id lost, the game knows neither whose save is there nor
        // whether its own id stands.
        using var older = _devices.Play(
            request => RefuseSave(request) ?? (IsSessionWrite(request) ? RealServer.Lost(HttpEnd.Error) : null));
        older.Loop.Seconds(20); // its id isn't on its way any more
        _server.Instead = null;
        _devices.PlayElsewhere();
        // Counted after the newer game has come, so that its own id is included and any further
        // one must be the older game's.
        var written = _devices.IdsWritten().Count;
        older.Loop.Seconds(30);
        Assert.Equal(written, _devices.IdsWritten().Count);

        older.Loop.Seconds(40); // it has looked once more
        older.SetLevel(9);
        // Holding back doesn't last: after that look the game may save again.
        Assert.True(older.SaveToCloud());
    }

    /// <summary>It tells what the save was before the other game came.</summary>
    [Fact]
    public void An_answer_that_was_under_way_when_the_machine_fell_asleep_does_not_end_a_newer_game()
    {
        using var older = _devices.Play();
        var (warnings, isAsked) = (0, false);
        SessionManager.onMultipleSession = () => warnings++;
        older.Loop.Seconds(1); // it has taken the save over
        _server.Instead = request =>
        {
            isAsked |= request.Method == "GET" && request.Url.EndsWith("/data", StringComparison.Ordinal);
            // From the first question for the save on, a request is 300 frames under way, so the
            // answer is still travelling when the machine falls asleep.
            if (isAsked) older.Loop.Http.FramesUnderWay = 300;
            return FindNoId(request);
        };
        older.Loop.RunUntil(() => isAsked, maxSeconds: 20);
        // Only what was sent up to now is slow; later requests take one frame again.
        older.Loop.Http.FramesUnderWay = 1;
        _server.Instead = FindNoId;

        _devices.PlayElsewhere();
        var written = _devices.IdsWritten().Count;
        older.Loop.Sleep(600);
        older.Loop.Seconds(20);
        // One warning and no further id: the older game has given way without claiming the account
        // first.
        Assert.Equal((1, written), (warnings, _devices.IdsWritten().Count));
    }

    /// <summary>The save there is of another device, as it was when this one began.</summary>
    [Fact]
    public void A_game_whose_id_ran_out_before_it_could_read_the_save_goes_on()
    {
        // The other device plays while the first game is still open, so the last save is not the
        // first device's.
        using (_devices.Play()) _devices.PlayElsewhere();
        _server.Instead = RefuseSave;
        using var game = new OnlineGame(_server, _devices.First).UntilReady();
        game.Loop.Seconds(1);
        _server.Instead = null;
        // A day has 86,400 seconds, so the id has run out during this sleep.
        game.Loop.Sleep(100_000);
        game.Loop.Seconds(80); // it looks for the save once a minute, and then for its id
        Assert.False(game.Data.ForceDisableLocalSync.IsLocked());
        game.SetLevel(9);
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
        // Saving has to work again, not just be logged as enabled.
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
        // Two writes but one distinct id: the game renews the id it had and doesn't take a new
        // one.
        Assert.Equal((2, 1), (_devices.IdsWritten().Count, _devices.IdsWritten().Distinct().Count()));
    }

    [Fact]
    public void A_game_that_cannot_write_its_id_tries_again()
    {
        _server.Instead = request => IsSessionWrite(request) ? RealServer.Refusal(400, "bad-request") : null;
        using var game = new OnlineGame(_server);
        var logger = RecordingLogger.Add();
        // Refused writes are counted too, so 2 means that it has tried a second time.
        game.Loop.RunUntil(() => _devices.IdsWritten().Count == 2, maxSeconds: 60);
        Assert.False(game.Session.IsReady());
        Assert.Empty(logger.Dev("Services still not started after 10 seconds")); // nobody waits for it
        _server.Instead = null;
        game.Loop.RunUntil(game.Session.IsReady, maxSeconds: 20);
    }

    /// <summary>The id of the run before still stands.</summary>
    [Fact]
    public void A_game_that_cannot_write_its_id_saves_all_the_same()
    {
        // This run only has to leave its id with the backend, so it ends as soon as it is ready.
        using (new OnlineGame(_server, _devices.First).UntilReady())
        {
        }
        _server.Instead = request => IsSessionWrite(request) ? RealServer.Refusal(400, "bad-request") : null;
        using var game = new OnlineGame(_server, _devices.First);
        game.Loop.Clock.Start += TimeSpan.FromHours(1); // at the same moment it would have the same id
        // Waiting until all is ready would not end here, as the new id is refused throughout the
        // test.
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online && game.Data.IsReady());
        game.Loop.Seconds(2);
        game.SetLevel(5);
        Assert.True(game.SaveToCloud());
        Assert.Equal(5, game.LevelInCloud());
    }
}
