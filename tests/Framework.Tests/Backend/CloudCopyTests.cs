/*
 * Checks that a save counts as done only once the backend has confirmed it, and that whatever
 * wasn't confirmed goes out later. A running game and its RealServer are shared by the steps of a
 * test, which disturbs the server through AnswersToLose, Instead, Stop or LoseStore, changes the
 * level, and compares what SaveToCloud or SyncData reports with LevelInCloud. Some tests count or
 * inspect the recorded requests as well. ChangeInCloud plays somebody who edits the cloud copy
 * behind the game's back.
 */
using System.Text;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What is reported as saved is in the cloud, once.</summary>
public sealed class CloudCopyTests : IDisposable
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;
    private const string AppInfo = WispDataConstants.WISPDATA_KEYWORD_APPINFO;

    private readonly RealServer _server = new();
    private readonly OnlineGame _game;

    public CloudCopyTests()
    {
        _game = new OnlineGame(_server).UntilReady();
        // Lets the traffic of the start die down before the record is cleared, so that the tests
        // count just the requests they cause themselves.
        _game.Loop.Seconds(2);
        _server.Requests.Clear();
    }

    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_changed_record_travels_once()
    {
        _game.SetLevel(5);
        Assert.True(_game.SaveToCloud());
        // There is nothing new to send, and that counts as success. LevelsSent proves that the
        // level didn't travel a second time.
        Assert.True(_game.SaveToCloud());
        Assert.Equal(5, _game.LevelInCloud());
        Assert.Equal(1, LevelsSent());
    }

    [Fact]
    public void A_save_whose_answer_got_lost_is_repeated_and_counts_once()
    {
        // Two lost answers make three tries. All of them must carry the same X-Request-ID, which
        // lets the backend tell a repeat from a new change, hence (3, 1) below.
        _server.AnswersToLose = 2;
        _game.SetLevel(5);
        Assert.True(_game.SaveToCloud());
        Assert.Equal(5, _game.LevelInCloud());
        var tries = _server.Requests.Where(IsBatch).Select(request => request.Headers.Single(header => header.Name == "X-Request-ID").Value)
            .ToList();
        Assert.Equal((3, 1), (tries.Count, tries.Distinct().Count()));
    }

    /// <summary>The backend has done it, and nobody here knows.</summary>
    [Fact]
    public void What_is_taken_back_after_an_answer_got_lost_is_taken_back_in_the_cloud_too()
    {
        _server.AnswersToLose = int.MaxValue;
        _game.SetLevel(5);
        // The game must report a failure because it heard nothing, although the cloud already has
        // level 5.
        Assert.False(_game.SaveToCloud());
        _server.AnswersToLose = 0;
        Assert.Equal(5, _game.LevelInCloud());

        // Level 1 is also the last one that was confirmed. A comparison with that state alone
        // would find no change and leave 5 in the cloud, so a change with an unknown outcome must
        // be remembered.
        _game.SetLevel(1); // as it was before
        Assert.True(_game.SaveToCloud());
        Assert.Equal(1, _game.LevelInCloud());
    }

    /// <summary>
    /// Four ways to go without a confirmation: an error inside a successful batch, a batch with no
    /// answers, text that can't be read, and a refusal. The first three have status 200, so the
    /// status alone proves nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"status":"success","data":{"responses":[{"status":"error","code":500,"data":{}}]}}""", 200)]
    [InlineData("""{"status":"success","data":{"responses":[]}}""", 200)]
    [InlineData("no json", 200)]
    [InlineData("{}", 403)]
    public void What_the_backend_didnt_confirm_is_not_reported_as_saved_and_goes_out_later(string answer, int status)
    {
        _server.Instead = request => IsBatch(request) ? RealServer.Answer(answer, status) : null;
        _game.SetLevel(5);
        Assert.False(_game.SaveToCloud());
        // Instead answered in the server's place, so the change didn't get there and the old level
        // still stands.
        Assert.Equal(1, _game.LevelInCloud());

        _server.Instead = null;
        Assert.True(_game.SaveToCloud());
        Assert.Equal(5, _game.LevelInCloud());
    }

    [Fact]
    public void The_log_tells_which_change_failed_and_not_what_the_player_has()
    {
        var log = RecordingLogger.Add();
        _server.Instead = request => IsBatch(request) ? RealServer.Answer("{}", 500) : null;
        _game.SetLevel(5);
        Assert.False(_game.SaveToCloud());
        var failed = log.Dev("Cannot sync custom data to server").Single(record => Common.Equals(record.Extra!["keyword"]));
        // The log may name the operation and the path, but must not show the new value 5.
        Assert.Equal(["replace /l"], Assert.IsType<List<string>>(failed.Extra!["serializedPatches"]));
        Assert.DoesNotContain("serializedObjectData", failed.Extra);
    }

    [Fact]
    public void After_a_long_sleep_the_token_is_renewed_and_the_save_goes_on()
    {
        _game.Loop.Sleep(7200);
        _game.SetLevel(5);
        Assert.False(_game.SaveToCloud()); // another game may have started meanwhile
        // Time to renew the token and look at the cloud again, after which the same change can be
        // saved.
        _game.Loop.Seconds(20);
        Assert.True(_game.SaveToCloud());
        Assert.Equal(5, _game.LevelInCloud());
    }

    [Fact]
    public void A_machine_that_wakes_only_for_moments_does_not_fail_the_save()
    {
        var log = RecordingLogger.Add();
        _game.SetLevel(5);
        _game.Loop.Clock.Skip(3700);
        // Stays null until the callback comes, which keeps "not finished" apart from "failed".
        bool? isSaved = null;
        _game.Data.SyncData(true, null, isSuccess => isSaved = isSuccess);
        // Eight times the game is awake for two seconds and away for 3700, so each token it gets
        // is stale at the next waking. The save must outlast this without reporting failure or
        // logging an error.
        for (var hour = 0; hour < 8; hour++)
        {
            _game.Loop.Seconds(2);
            _game.Loop.Clock.Skip(3700); // the next token has run out before it was used
        }
        _game.Loop.RunUntil(() => isSaved != null, maxSeconds: 60);

        Assert.True(isSaved);
        Assert.Equal(5, _game.LevelInCloud());
        Assert.DoesNotContain(log.Records, record => record.Level == DevLogLevel.ERROR);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(600)]
    [InlineData(5000)] // the token has run out meanwhile
    public void What_was_played_without_the_backend_reaches_it_as_soon_as_it_is_back(int secondsAway)
    {
        _server.Stop();
        _game.SetLevel(5);
        Assert.False(_game.SaveToCloud());
        _game.Loop.Seconds(secondsAway);
        _server.Start();
        // The level may arrive by itself after the reconnect, in which case no save is asked for;
        // otherwise SaveToCloud is tried until it succeeds.
        _game.Loop.RunUntil(() => _game.LevelInCloud() == 5 || _game.SaveToCloud(), maxSeconds: 120);

        Assert.Equal((5, PelkoStatus.Online), (_game.LevelInCloud(), _game.Users.PelkoStatus));
        Assert.Empty(_game.Signals);
    }

    [Fact]
    public void A_token_that_was_refused_once_does_not_end_the_cloud_copy()
    {
        _server.Stop();
        _game.SetLevel(5);
        // Long enough for the token to run out, so that the reconnect has to ask for a new one and
        // meets the refusal.
        _game.Loop.Seconds(5000);
        var refusals = 0;
        _server.Instead = request =>
            request.Url.Contains("/token", StringComparison.Ordinal) && refusals++ == 0 ? RealServer.Answer("{}", 400) : null;
        _server.Start();
        _game.Users.ReconnectServer();
        // Waits until the single refusal has been counted and the game is offline again, so that
        // the next ReconnectServer is a fresh attempt and not part of the failed one.
        _game.Loop.RunUntil(() => refusals == 1 && _game.Users.PelkoStatus == PelkoStatus.Offline, maxSeconds: 120);

        _game.Users.ReconnectServer();
        _game.Loop.RunUntil(() => _game.Users.PelkoStatus == PelkoStatus.Online, maxSeconds: 120);
        _game.Loop.RunUntil(() => _game.SaveToCloud(), maxSeconds: 120);
        Assert.Equal(5, _game.LevelInCloud());
    }

    [Fact]
    public void A_save_that_is_on_its_way_while_the_connection_comes_back_is_not_forgotten()
    {
        var refusals = 1;
        // The first batch gets a 503 and later ones pass, so the save is still waiting for its
        // next try when ReconnectServer is called a second later.
        _server.Instead = request => IsBatch(request) && refusals-- > 0 ? RealServer.Answer("{}", 503) : null;
        _game.SetLevel(5);
        bool? isSaved = null;
        _game.Data.SyncData(true, null, isSuccess => isSaved = isSuccess);
        _game.Loop.Seconds(1);
        _game.Users.ReconnectServer();
        _game.Loop.RunUntil(() => isSaved == true);
        Assert.Equal(5, _game.LevelInCloud());

        // Taking the level back must be sent too, which works only if the game has noted that 5
        // did reach the cloud.
        _game.SetLevel(1); // as it was before
        Assert.True(_game.SaveToCloud());
        Assert.Equal(1, _game.LevelInCloud());
    }

    /// <summary>
    /// The loss is found out by a save, by connecting, or by connecting while the requests for data
    /// fail at first.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void A_backend_that_has_lost_its_store_gets_also_what_has_not_changed_since(bool isSaving, bool isBusy)
    {
        _game.SetLevel(5);
        Assert.True(_game.SaveToCloud());
        _server.LoseStore();
        _server.Requests.Clear();
        if (isBusy) _server.Instead = request => IsData(request) ? RealServer.Refusal(500, "broken") : null;
        // Changes the settings and not the level, so level 5 gets back into the cloud only if the
        // game sends unchanged records as well.
        if (isSaving) _game.ChangeSettings(); // the save finds out
        else _game.Users.ConnectServer();
        if (isBusy)
        {
            _game.Loop.RunUntil(() => _server.Requests.Exists(IsData), maxSeconds: 60);
            _game.Loop.Seconds(60); // it has given up
            _server.Instead = null;
        }

        _game.Loop.RunUntil(() => _game.SaveToCloud() && _game.LevelInCloud() == 5, maxSeconds: 120);
        Assert.Empty(_game.Signals);
    }

    /// <summary>The next start takes it, as long as it says so itself.</summary>
    [Fact]
    public void A_save_that_was_mended_in_the_cloud_stays_so_while_the_game_goes_on()
    {
        _game.SetLevel(5);
        Assert.True(_game.SaveToCloud());
        // Both edits are made in the cloud alone. The running game keeps its own level 5 and isn't
        // meant to send it over the 3.
        ChangeInCloud<WispCommonData>(Common, common => common.Level = 3);
        ChangeInCloud<WispAppInfoData>(AppInfo, info => info.LastDevice = "developer");
        _game.Users.ConnectServer();
        _game.Loop.Seconds(5);

        var info = _game.Data.GetData<WispAppInfoData>(AppInfo)!;
        // Touches another field of the record that was edited in the cloud. If the whole record
        // were sent instead of this one change, LastDevice would lose the value "developer".
        info.SessionTotalDuration += 60;
        _game.Data.SetData(AppInfo, info);
        Assert.True(_game.SaveToCloud());
        string? device = null;
        // Used for reading here: the callback copies LastDevice out and changes nothing.
        ChangeInCloud<WispAppInfoData>(AppInfo, there => device = there.LastDevice);
        Assert.Equal(("developer", 3), (device, _game.LevelInCloud()));
    }

    /// <summary>
    /// Loads the record with a syncer of its own, so the game's syncers learn nothing of the edit,
    /// then changes and stores it and runs the loop until that is done. A failed download is
    /// thrown, not swallowed.
    /// </summary>
    private void ChangeInCloud<T>(string keyword, Action<T> change) where T : SerializableData
    {
        var isDone = false;
        var syncer = new DataSyncer(keyword, _game.Users.client!);
        _game.Users.DataProvider!.getDataAsync(documents =>
        {
            var record = (T)syncer.LoadDataFrom(documents, typeof(T));
            change(record);
            syncer.PersistAsync(record, _ => isDone = true);
        }, error => throw error);
        _game.Loop.RunUntil(() => isDone);
    }

    /// <summary>
    /// Looks for the path "/l", under which the level travels, in the batch requests. Its quotes
    /// are searched for with backslashes because the patches are text inside the JSON body.
    /// </summary>
    private int LevelsSent() => _server.Requests.Count(request =>
        IsBatch(request) && Encoding.UTF8.GetString(request.Body!).Contains("\\\"/l\\\"", StringComparison.Ordinal));

    private static bool IsData(Engine.Network.HttpRequest request) => request.Url.EndsWith("/data", StringComparison.Ordinal);
    private static bool IsBatch(Engine.Network.HttpRequest request) => request.Url.EndsWith("/batch", StringComparison.Ordinal);
}
