/*
 * Drives log records from LogManager through FirehoseLogger to the backend and compares what
 * arrives. Start() builds a framework, hooks an interceptor into its requests and waits until the
 * logger is ready. The interceptor decodes the records of log requests into _sent, unless _refusal
 * supplies an answer in their place. Tests log something, let game time pass, then look at _sent
 * and at the files under FirehoseLogger. A test that needs another start disposes _framework first
 * and calls Start() again, while _sent goes on over both.
 */
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What the game logs reaches the backend, or waits on the disk until it can.</summary>
public sealed class LogUploadTests : IDisposable
{
    /// <summary>
    /// Holds only records of requests that _refusal let through, in the order in which they came.
    /// </summary>
    private readonly List<JsonObject> _sent = [];
    private StartedFramework _framework;
    /// <summary>
    /// Gets the number of records in a request and returns null to let it pass. It is called while
    /// that request is on its way, so some tests use it only to look or to log at that moment.
    /// </summary>
    private Func<int, HttpAnswer?> _refusal = _ => null;

    public LogUploadTests() => _framework = Start();

    private static HttpAnswer Broken =>
        new(HttpEnd.Finished, 500, "Broken", "{}"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    /// <param name="first">Happens before records can be sent.</param>
    private StartedFramework Start(LogSettings? logs = null, Action? first = null)
    {
        var framework = new StartedFramework(
            content: content =>
                content.Add("resources",
                new() { ["FirehoseConfig"] = File.ReadAllText(Path.Combine(ContentFolder.Find(), "resources", "FirehoseConfig.json")) }),
            backend: new BackendOptions { TakesLogs = true }, logs: logs);
        // Returning null passes the request on. Requests for an identity under /logs/ carry no
        // records to decode, so they pass before the body is read.
        framework.Interceptor = request =>
        {
            if (!request.Url.Contains("/logs/", StringComparison.Ordinal) || request.Url.EndsWith("/identity", StringComparison.Ordinal))
                return null;
            var records = JsonNode.Parse(request.Body!)!["records"]!.AsArray();
            if (_refusal(records.Count) is { } refusal) return refusal;
            // Each record is JSON in Base64. It is collected only after the refusal check, so a
            // refused batch doesn't count as arrived.
            _sent.AddRange(records.Select(record => JsonNode.Parse(Convert.FromBase64String(record!.GetValue<string>()))!.AsObject()));
            return null;
        };
        // Records carry the system's version, so it is fixed here and doesn't depend on the
        // machine that runs the tests.
        framework.Game.Window.Device = framework.Game.Window.Device with { System = "Microsoft Windows 10.0.19045" };
        // The framework exists by now but its logger isn't ready yet, so a test can leave old
        // files or early records for it here.
        first?.Invoke();
        framework.Game.RunUntil(() => framework.Get<FirehoseLogger>().IsReady(), 60);
        return framework;
    }

    /// <summary>
    /// Only action records have an actionId. The tests use ids from 500,001 upwards to tell their
    /// own from those the game logs itself.
    /// </summary>
    private IEnumerable<long> Actions =>
        _sent.Where(record => record.ContainsKey("actionId")).Select(record => record["actionId"]!.GetValue<long>());

    public void Dispose() => _framework.Dispose();

    [Fact]
    public void Everything_arrives_once()
    {
        for (var i = 1; i <= 120; i++) LogManager.LogAction(i + 500_000);
        _framework.Game.Seconds(60);
        // The comparison covers the order and the count, so a record that came twice would fail it
        // too.
        Assert.Equal(Enumerable.Range(500_001, 120).Select(id => (long)id), Actions.Where(id => id > 500_000));
        Assert.All(_sent, record => Assert.NotEqual("", record["cognitoId"]!.GetValue<string>()));
    }

    [Fact]
    public void A_build_that_sends_nothing_keeps_nothing_to_send_either()
    {
        _framework.Dispose();
        _framework = Start(new() { SyncLogsToServer = false });
        // The framework from the constructor did send, so its records have to go before the list
        // can be expected to stay empty.
        _sent.Clear();
        for (var i = 1; i <= 120; i++) LogManager.LogAction(i + 500_000);
        _framework.Game.Seconds(60);
        LogManager.LogAction(600_001);
        // Looking away is a moment at which waiting records could be written, so the folder is
        // checked only after it.
        _framework.Game.Minimize(1);
        Assert.Empty(_sent);
        Assert.Empty(Files.List("FirehoseLogger"));
    }

    [Fact]
    public void Records_say_on_what_machine_they_were_made()
    {
        LogManager.sendLogEvent("Hello", LogPriority.HIGH, "Parrot");
        _framework.Game.Seconds(30);
        var system = Assert.Single(_sent, record => record["message"]?.GetValue<string>() == "Hello")["system"]!;
        Assert.Equal(("English", "Test bench"), (system["oslang"]!.GetValue<string>(), system["model"]!.GetValue<string>()));
        Assert.Equal(1000019045, system["osVersion"]!.GetValue<int>());
    }

    [Fact]
    public void What_the_player_gets_and_pays_arrives_with_its_amounts()
    {
        foreach (var kind in (string[])["DiffLogEnable", "PaymentLogEnable", "PerformanceLogEnabled"])
            _framework.Set("Firehose" + kind, "True");
        _framework.Game.Seconds(30);
        // The amounts arrive in this order as diff -30, current 170, level 12 and itemId 41. The
        // payment below is checked the same way, except for "store", which isn't compared.
        LogManager.LogDiff(610_001, 2, -30, 170, 12, 41);
        LogManager.LogPayment(44, 4.99, "EUR", "chest", "store", 9, "settled", null);
        LogManager.LogPerformance(3, "voyage");
        _framework.Game.Seconds(30);

        Assert.Equal("-30 170 12 41", Values("diff", "diff", "current", "level", "itemId"));
        Assert.Equal("44 4.99 EUR chest 9 settled", Values("orderId", "itemId", "amount", "currency", "offerType", "orderId", "status"));
        Assert.Equal("3 voyage", Values("contextName", "logType", "contextName"));

        string Values(string kind, params string[] fields)
        {
            // Finds the record by a field that is expected in just one of those sent. A second
            // record with that field fails here as well.
            var record = Assert.Single(_sent, record => record.ContainsKey(kind));
            Assert.Equal(_framework.Get<UserManager>().client!.GetLongAppUserId(), record["playerId"]!.GetValue<long>());
            return string.Join(' ', fields.Select(field => record[field]!.ToString()));
        }
    }

    /// <summary>Whoever knew it could do the same.</summary>
    [Fact]
    public void No_record_tells_by_which_id_the_player_logs_in()
    {
        LogManager.LogAccess();
        LogManager.LogState(1);
        _framework.Game.Seconds(30);
        var id = _framework.Get<UserManager>().GetWispUniqueIdentifier();
        // Shows that both records have arrived, one with a reason and one without. Otherwise the
        // check below could pass because there was nothing to look at.
        Assert.Equal(2, _sent.Where(record => record.ContainsKey("vendorId")).DistinctBy(record => record.ContainsKey("reason")).Count());
        Assert.All(_sent, record => Assert.DoesNotContain(id, record.ToJsonString(), StringComparison.Ordinal));
    }

    [Fact]
    public void After_a_fault_the_records_wait_and_go_again()
    {
        _framework.Game.Seconds(30);
        _refusal = _ => Broken;
        LogManager.LogAction(600_001);
        _framework.Game.Seconds(25);
        Assert.DoesNotContain(600_001, Actions);
        var kept = new List<int>();
        // From here requests pass, and the number of files is noted while each is on its way. A
        // first count above zero proves that the file goes only after the answer, not when the
        // request is sent.
        _refusal = _ =>
        {
            kept.Add(Files.List("FirehoseLogger").Count());
            return null;
        };
        // Long enough to cover the rest that the uploader takes after refusals.
        _framework.Game.Seconds(400);
        Assert.Single(Actions, id => id == 600_001);
        Assert.NotEqual(0, kept[0]); // a power cut now would lose nothing
        Assert.Empty(Files.List("FirehoseLogger"));
    }

    [Fact]
    public void Files_are_numbered_anew_once_all_have_been_sent()
    {
        _framework.Game.Seconds(30);
        Assert.Equal(["Log_0000000001.json", "Log_0000000002.json"], WriteTwoFiles());
        _framework.Game.Seconds(30);
        // Everything has been sent in between, so the numbers begin at 1 again instead of going on
        // with 3.
        Assert.Equal(["Log_0000000001.json", "Log_0000000002.json"], WriteTwoFiles());

        List<string?> WriteTwoFiles()
        {
            for (var i = 0; i < 2; i++)
            {
                // Thirty records and thirty more exceed one file, so the second round has to open
                // a second one.
                for (var record = 0; record < 30; record++) LogManager.LogAction(610_001); // no file holds 60
                _framework.Get<FirehoseLogger>().SaveForQuit();
            }
            return [.. Files.List("FirehoseLogger").Select(Path.GetFileName)];
        }
    }

    /// <summary>Each check writes the few records that are new.</summary>
    [Fact]
    public void Whoever_has_no_connection_for_long_loses_nothing()
    {
        _framework.Game.Seconds(30);
        for (var i = 1; i <= 250; i++)
        {
            LogManager.LogAction(i + 630_000);
            _framework.Get<FirehoseLogger>().SaveForQuit();
        }

        // 250 records in five files make fifty for each. A save therefore has to go on with the
        // last file until it is full, although SaveForQuit ran 250 times.
        Assert.Equal(5, Files.List("FirehoseLogger").Count());
        _framework.Game.Seconds(60);
        Assert.Equal(Enumerable.Range(630_001, 250).Select(id => (long)id), Actions.Where(id => id > 630_000));
    }

    [Fact]
    public void What_waits_in_the_single_file_of_former_times_is_sent_once()
    {
        const string former = "XML/FirehoseLogs.json";
        _framework.Dispose();
        var left = new LogCollection { actionLogs = [new() { actionId = 620_001 }] };
        // The old file is written when the new framework exists but its logger isn't ready, so the
        // logger finds it as a leftover of an earlier run.
        _framework = Start(first: () => JsonSupport.Save(former, left));
        _framework.Game.Seconds(60);
        Assert.Single(Actions, id => id == 620_001);
        // If it stayed, the next start would find its record again.
        Assert.False(JsonSupport.Exists(former));
    }

    /// <summary>A kind that the uploader doesn't know how to send would be lost, and hold up all that comes after it.</summary>
    [Fact]
    public void Records_of_every_kind_are_sent()
    {
        _framework.Dispose();
        _framework = Start(first: () => JsonSupport.Save("XML/FirehoseLogs.json", OneOfEachKind()));
        _framework.Game.Seconds(60);
        // A record with no field set is sent as an empty JSON object. The game's own records have
        // fields, so counting the empty ones gives one for each kind.
        Assert.Equal(Enum.GetValues<LogTypes>().Length, _sent.Count(record => record.Count == 0));
    }

    [Fact]
    public void What_matters_most_goes_first()
    {
        var (waiting, sent) = (OneOfEachKind(), new List<LogTypes>());
        while (waiting.GetLogCount() > 0)
        {
            // Takes one record out of the collection, and the loop ends only because the count
            // falls with it. The kind that comes out is the most important one still waiting.
            var batch = waiting.GetBatchCollection(1);
            sent.Add(Assert.Single(Enum.GetValues<LogTypes>(), kind => batch.GetLogList(kind).Count > 0));
        }
        Assert.Equal("Access Payment State Action Diff Dev Performance", string.Join(' ', sent));
    }

    private static LogCollection OneOfEachKind()
    {
        var records = new LogCollection();
        // The list's own type tells which record to create, so a kind added to LogTypes is covered
        // here without a change.
        foreach (var list in Enum.GetValues<LogTypes>().Select(records.GetLogList))
            list.Add(Activator.CreateInstance(list.GetType().GenericTypeArguments[0]));
        return records;
    }

    [Fact]
    public void A_backend_that_refuses_again_and_again_is_left_alone_longer_each_time()
    {
        _framework.Game.Seconds(30);
        var tries = new List<double>();
        _refusal = _ =>
        {
            tries.Add(Time.Now);
            return Broken;
        };
        LogManager.LogAction(690_001);
        _framework.Game.Seconds(500);
        // Gaps of up to 60 seconds are quick repeats and are left out. The rests that remain are
        // 120 and 240 seconds. The next would double to 480 and end beyond the 500 seconds, so
        // exactly two are seen.
        var rests = tries.Zip(tries.Skip(1), (last, next) => next - last).Where(seconds => seconds > 60).ToList();
        Assert.Equal(2, rests.Count);
        Assert.InRange(rests[0], 120, 135); // it looks every ten seconds
        Assert.InRange(rests[1], 240, 255);
    }

    [Theory]
    [InlineData("FirehoseSyncLogLimit")]
    [InlineData("LogFailBlockLimit")]
    public void A_limit_of_nothing_does_not_keep_records_from_being_sent(string setting)
    {
        // Zero must not be taken as "send none" or "block at once": the record has to arrive in
        // the usual time.
        _framework.Set(setting, "0");
        _framework.Game.Seconds(30);
        LogManager.LogAction(695_001);
        _framework.Game.Seconds(30);
        Assert.Contains(695_001, Actions);
    }

    /// <summary>At the start all files go that are older than two weeks.</summary>
    [Fact]
    public void A_file_that_waits_is_as_old_as_its_oldest_record()
    {
        _framework.Game.Seconds(30);
        var now = Timestamp.GetServerTimeInSeconds();
        // The days are part of the id, so 660,015 is the record from fifteen days ago. It lies
        // beyond the fourteen days and must not arrive, while those from thirteen days ago and
        // from now must.
        foreach (var days in (int[])[15, 13, 0]) LogManager.LogAction(660_000 + days, logTime: now - (days * 86_400));
        _framework.Get<FirehoseLogger>().SaveForQuit();
        var file = Assert.Single(Files.List("FirehoseLogger"));
        // Thirteen days, not fifteen: the record that is too old doesn't count for the file's age,
        // and neither does the moment of writing.
        Assert.Equal(Time.UtcNow.AddDays(-13), Files.LastWrite(file), TimeSpan.FromMinutes(1));
        _framework.Game.Seconds(60);
        Assert.Equal([660_013, 660_000], Actions.Where(id => id >= 660_000));
    }

    /// <summary>It would never be taken.</summary>
    [Theory]
    [InlineData("malformed-record", 0)]
    [InlineData("busy", 1)]
    public void Only_what_can_be_read_goes_again_when_it_is_refused(string reason, int arrivals)
    {
        _framework.Game.Seconds(30);
        var isRefused = false;
        // Refuses the first batch only. The answer has status 200 and reports the failure in its
        // body, with one reason for each record: two records give "failed":2 and two errors.
        _refusal = count =>
        {
            if (isRefused) return null;
            isRefused = true;
            var errors = string.Join(',', Enumerable.Repeat($"\"{reason}\"", count));
            return new(HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes($$"""{"failed":{{count}},"errors":[{{errors}}]}"""),
                new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });
        };
        LogManager.LogAction(650_001);
        _framework.Game.Seconds(60);
        // Without this, a run in which nothing was refused could not be told from a good one.
        Assert.True(isRefused);
        Assert.Equal(arrivals, Actions.Count(id => id == 650_001));
    }

    [Fact]
    public void A_full_disk_loses_nothing_either()
    {
        _framework.Game.Seconds(30);
        _refusal = _ => Broken;
        // Records can neither be sent nor written now, so for the next 25 seconds they exist only
        // in memory.
        JsonSupport.EnableWrite = false;
        for (var i = 1; i <= 120; i++) LogManager.LogAction(i + 700_000);
        _framework.Game.Seconds(25);
        (JsonSupport.EnableWrite, _refusal) = (true, _ => null);
        _framework.Game.Seconds(600);
        // Distinct, because here a record may come twice, as long as none of the 120 is missing.
        Assert.Equal(120, Actions.Where(id => id > 700_000).Distinct().Count());
    }

    /// <summary>When there are too many files, the oldest that waits goes. The one on its way doesn't wait any more.</summary>
    [Fact]
    public void What_is_on_its_way_makes_no_other_file_go()
    {
        _framework.Set("FirehoseSyncLogLimit", "1"); // a file for each record
        _framework.Game.Seconds(30);
        // The first request sees 200 more records logged while it is on its way, the second sees
        // one, later ones none. With the record that starts it, that makes 202, from 800,000 to
        // 800,201.
        var (logged, atOnce) = (800_000, new Queue<int>([200, 1]));
        _refusal = _ =>
        {
            for (var open = atOnce.TryDequeue(out var count) ? count : 0; open > 0; open--) LogManager.LogAction(++logged);
            return null;
        };
        LogManager.LogAction(800_000);
        _framework.Game.Seconds(60);
        // Sorted first, since only completeness matters here and not the order of sending.
        Assert.Equal(Enumerable.Range(800_000, 202).Select(id => (long)id), Actions.Where(id => id >= 800_000).Order());
    }

    [Theory]
    [InlineData("""{"filteredErrorCodes":[77]}""", "78")]
    [InlineData("[77", "77 78")] // can't be read
    public void Errors_that_are_known_already_can_be_silenced_from_afar(string filter, string heard)
    {
        _framework.Set("DevLogErrorCodeFilter", filter);
        _framework.Game.Seconds(30);
        // The code is also the message, so the text that is heard tells which error got through.
        foreach (var code in (int[])[77, 78])
            LogManager.LogDev(DevLogLevel.ERROR, $"{code}", LogPriority.HIGH, "Parrot", "Talk", errorCode: code);
        _framework.Game.Seconds(30);
        Assert.Equal(heard, string.Join(' ', Heard));
    }

    [Fact]
    public void What_matters_too_little_for_the_backend_is_not_sent()
    {
        foreach (var kind in (string[])["Action", "Diff"]) _framework.Set(kind + "LogLevel", "HIGH");
        _framework.Game.Seconds(30);
        foreach (var priority in (LogPriority[])[LogPriority.NORMAL, LogPriority.HIGH])
        {
            // The priority's number is added to the id, so the one record that arrives tells its
            // own priority. For the diff that number comes back as its reason.
            LogManager.LogAction(670_000 + (int)priority, priority: priority);
            LogManager.LogDiff(680_000 + (int)priority, 2, 1, 1, 1, priority: priority);
        }
        _framework.Game.Seconds(30);
        Assert.Equal([670_000 + (int)LogPriority.HIGH], Actions.Where(id => id >= 670_000));
        Assert.Equal(680_000 + (int)LogPriority.HIGH, Assert.Single(_sent, log => log.ContainsKey("diff"))["reason"]!.GetValue<int>());
    }

    [Fact]
    public void A_class_that_says_too_much_is_silenced()
    {
        _framework.Game.Seconds(30);
        Chatter(40);
        _framework.Game.Seconds(30);
        LogManager.LogDev(DevLogLevel.INFO, "and again", LogPriority.HIGH, "Parrot", "Talk");
        _framework.Game.Seconds(30);
        // Of forty messages 26 arrive, followed by the notice. It is still the last one at the
        // end, so the later "and again" was silenced as well.
        Assert.Equal((26, "Reached Critical Developer Log Count"), (Heard.Count(message => message == "again"), Heard[^1]));
    }

    [Fact]
    public void What_has_waited_for_the_backend_silences_nobody()
    {
        _framework.Dispose();
        // The forty are logged before the logger is ready. They must neither count towards the
        // limit nor silence the one that follows, so 41 arrive.
        _framework = Start(first: () => Chatter(40));
        Chatter(1);
        _framework.Game.Seconds(30);
        Assert.Equal(Enumerable.Repeat("again", 41), Heard);
    }

    /// <summary>
    /// "Parrot" is the file name that the tests pass to LogDev, which keeps the game's own messages
    /// out.
    /// </summary>
    private List<string> Heard =>
        [.. _sent.Where(record => record["file"]?.GetValue<string>() == "Parrot").Select(record => record["message"]!.GetValue<string>())];

    private static void Chatter(int times)
    {
        for (var i = 0; i < times; i++) LogManager.LogDev(DevLogLevel.INFO, "again", LogPriority.HIGH, "Parrot", "Talk");
    }
}
