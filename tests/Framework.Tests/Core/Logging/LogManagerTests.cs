/*
 * Follows records from the static LogManager to the loggers that receive them. Without a main
 * logger the records wait, also across runs in the same data folder, and adding one hands them
 * over at once. RecordingLogger plays either part, the main logger or one beside it, and keeps
 * what it gets for comparison. Other tests cover what happens on the way: filtering by priority
 * and error code, naming the source, and adding extra values.
 */
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Framework.Tests.Core.Logging;

public sealed class LogManagerTests
{
    [Fact]
    public void What_was_logged_too_early_reaches_the_main_logger_once()
    {
        using var project = TestProject.Start();
        var sink = RecordingLogger.Add(isMain: false);
        // The extra values have to be taken when the record is logged. The handler is exchanged
        // before a main logger exists, and the record must still carry the first one's value next
        // to its own cell.
        LogManager.SetExtraHandler(new CommonExtra("before"));
        LogManager.LogAction(7, extra: new Dictionary<string, object?> { ["cell"] = 3 });
        LogManager.sendLogEvent("early");
        project.Game.Seconds(5);
        LogManager.SetExtraHandler(new CommonExtra("later"));
        // A logger beside the main one gets nothing either until there is a main logger.
        Assert.Empty(sink.Records);

        var main = RecordingLogger.Add();
        LogManager.sendLogEvent("in time");

        // The empty text belongs to the action, which has an id but no message.
        Assert.Equal(["", "early", "in time"], main.Records.Select(record => record.Text));
        Assert.Equal(main.Records, sink.Records);
        Assert.Equal(("before", 3), (main.Records[0].Extra!["common"], main.Records[0].Extra!["cell"]));
        // The record was delivered five seconds after it was logged, so a tolerance of one second
        // tells the two times apart.
        Assert.Equal(project.Game.Clock.Start, DateTime.UnixEpoch.AddSeconds(main.Records[0].LogTime), TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void What_services_log_while_they_are_made_is_not_lost()
    {
        using var project = TestProject.Start(container =>
        {
            container.BindSelf<Chatterbox>().AsComponent().Single().Eager();
            container.BindSelf<Talker>().AsObject().Single().Eager();
        });
        // Sorting and reversing puts made before injected in whatever order they were logged, so
        // the test asks only that both arrive, once each.
        Assert.Equal(["made", "injected"], RecordingLogger.Add().Records.Select(record => record.Text).Order().Reverse());
        Assert.Empty(project.Game.Errors);
    }

    private sealed class Talker
    {
        public Talker() => LogManager.sendLogEvent("made");
    }

    private sealed class Chatterbox : Component
    {
        /// <summary>
        /// The setter logs while the container fills in the property, which is before a main logger
        /// has been added.
        /// </summary>
        [Inject] private Talker Talker { set => LogManager.sendLogEvent("injected"); }
    }

    [Fact]
    public void A_run_without_a_main_logger_leaves_its_records_to_the_next()
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-").FullName;
        try
        {
            // Four runs share one folder. The first two leave a record each, the third receives
            // both in the order they were logged, and the fourth shows that a delivered record
            // does not come back.
            using (TestProject.Start(options: new HeadlessOptions { DataFolder = folder })) LogManager.LogState(300);
            using (TestProject.Start(options: new HeadlessOptions { DataFolder = folder })) LogManager.LogAction(8);
            using (TestProject.Start(options: new HeadlessOptions { DataFolder = folder }))
                Assert.Equal([300, 8], RecordingLogger.Add().Records.Select(record => record.Id));
            using (TestProject.Start(options: new HeadlessOptions { DataFolder = folder })) Assert.Empty(RecordingLogger.Add().Records);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Nobody may have agreed yet that anything is noted.</summary>
    [Theory]
    [InlineData(13, 1)]
    [InlineData(15, 0)]
    public void What_waits_for_a_main_logger_is_forgotten_after_two_weeks(int days, int kept)
    {
        using var device = new DeviceFolder();
        using (TestProject.Start(options: new HeadlessOptions { DataFolder = device.Path })) LogManager.LogAction(8);
        using var project = TestProject.Start(options: new HeadlessOptions
        {
            DataFolder = device.Path,
            Server = clock =>
            {
                // Only the clock of the second run is moved. The record is then 13 or 15 days old,
                // on either side of the limit of two weeks.
                clock.Skip(TimeSpan.FromDays(days).TotalSeconds);
                return _ => OrderlyHttp.Unreachable;
            },
        });
        Assert.Equal(kept, RecordingLogger.Add().Records.Count);
    }

    /// <summary>The backend counts the two weeks from then on.</summary>
    [Fact]
    public void What_has_waited_for_a_main_logger_bears_the_day_on_which_it_was_logged()
    {
        using var device = new DeviceFolder();
        DateTime logged;
        using (var first = TestProject.Start(options: new HeadlessOptions { DataFolder = device.Path }))
        {
            // The time is kept from the first run, because the second project has a clock of its
            // own that is moved on by 13 days.
            logged = first.Game.Clock.Start;
            // Three kinds of record are logged, since each has to keep its own time through the
            // wait. Taking the time at delivery would put them 13 days late.
            LogManager.LogState(300);
            LogManager.LogPayment(7, 4.9, "EUR", null, null, 1, null, extra: null);
            LogManager.LogPerformance(1, "Main");
        }
        using var project = TestProject.Start(options: new HeadlessOptions
        {
            DataFolder = device.Path,
            Server = clock =>
            {
                clock.Skip(TimeSpan.FromDays(13).TotalSeconds);
                return _ => OrderlyHttp.Unreachable;
            },
        });
        var records = RecordingLogger.Add().Records;
        Assert.Equal(3, records.Count);
        Assert.All(records, record => Assert.Equal(logged, DateTime.UnixEpoch.AddSeconds(record.LogTime), TimeSpan.FromSeconds(2)));
    }

    /// <summary>Such as the end of a session, which the next one logs.</summary>
    [Fact]
    public void What_tells_of_an_earlier_run_keeps_its_time_until_there_is_a_main_logger()
    {
        using var project = TestProject.Start();
        // A time that the caller gives replaces the current one and has to survive the wait as
        // well.
        LogManager.LogState(300, logTime: 7);
        LogManager.LogPerformance(1, "Main", logTime: 8);
        Assert.Equal([7, 8], RecordingLogger.Add().Records.Select(record => record.LogTime));
    }

    /// <summary>
    /// The class is taken from the name of the source file. The path may have been built on another
    /// system than the one the game runs on, so both kinds of separator must be understood on
    /// either.
    /// </summary>
    [Theory]
    [InlineData("/cove/src/Game/Hive.cs")]
    [InlineData(@"C:\cove\src\Game\Hive.cs")]
    public void A_record_names_its_class_wherever_the_game_was_built(string callerFile)
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();
        LogManager.LogDev(DevLogLevel.INFO, "empty", LogPriority.NORMAL, callerMember: "Collect", callerFile: callerFile);
        Assert.Equal("Hive.Collect", logger.Records[^1].Source);
    }

    [Fact]
    public void Records_below_the_minimum_of_their_kind_are_dropped()
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();
        LogManager.LogActionLevel = LogPriority.NORMAL;
        LogManager.LogStateLevel = LogPriority.DISABLED;
        LogManager.filteredErrorCodes = [20001];

        // A record at the minimum passes and one below it does not, so of the two actions only 2
        // is left. DISABLED drops even a state of high priority.
        LogManager.LogAction(1, priority: LogPriority.LOW);
        LogManager.LogAction(2, priority: LogPriority.NORMAL);
        LogManager.LogState(3, priority: LogPriority.HIGH);
        LogManager.sendLogErrorEvent("no ad", errorCode: 20001);
        LogManager.LogDev(DevLogLevel.WARNING, "no ad yet", LogPriority.HIGH, errorCode: 20001);

        // The listed code is dropped for errors only. The warning with the same code gets through,
        // and the code is its id.
        Assert.Equal([2, 20001], logger.Records.Select(record => record.Id));
    }

    [Fact]
    public void A_logger_that_fails_takes_no_record_from_the_others()
    {
        using var project = TestProject.Start();
        // The broken logger is added first, so its failure could stop the record before it reaches
        // the second one.
        RecordingLogger.Add(isMain: false).IsBroken = true;
        var logger = RecordingLogger.Add();

        LogManager.LogAccess();

        Assert.Single(logger.Records);
        Assert.Contains(project.Game.Log, line => line.Kind == LogKind.Warning && line.Text.Contains("Broken logger", StringComparison.Ordinal));
    }

    [Fact]
    public void Developer_messages_name_the_method_they_come_from()
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();

        new Action(() => LogManager.sendLogErrorEvent("from a closure"))();
        LogManager.sendLogWarningEvent("as told", className: "Hive");

        // The call sits in a lambda, yet the source is the method around it.
        Assert.Equal("LogManagerTests.Developer_messages_name_the_method_they_come_from", logger.Records[0].Source);
        // A class name that is given replaces the one from the file, and no method follows the
        // point.
        Assert.Equal("Hive.", logger.Records[1].Source);
        Assert.Contains(project.Game.Log, line => line.Kind == LogKind.Warning && line.Text == "[WARNING] [Hive.] as told");
    }

    [Fact]
    public void A_reason_without_an_id_is_logged_by_its_name()
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();
        LogManager.SetVelLogReasonCodes(LogCommonCodes.VelReasonCodes);

        LogManager.LogAction(VelLogReason.GAME_PAUSE);
        LogManager.LogAction(VelLogReason.GAME_QUIT);

        // GAME_PAUSE has a code in the table and needs nothing more. GAME_QUIT has none, so its id
        // is 0 and its name goes into the extra values instead.
        Assert.Equal([10500, 0], logger.Records.Select(record => record.Id));
        Assert.Null(logger.Records[0].Extra);
        Assert.Equal("GAME_QUIT", logger.Records[1].Extra!["reasonName"]);
    }

    private sealed class CommonExtra(string value) : ILogExtraHandler
    {
        /// <summary>
        /// One dictionary serves each kind of record, so tests can look for the same key whichever
        /// kind they log.
        /// </summary>
        private readonly Dictionary<string, object?> _extra = new() { ["common"] = value };

        public Extra GetAccessExtra() => _extra;
        public Extra GetActionExtra() => _extra;
        public Extra GetStateExtra() => _extra;
        public Extra GetPaymentExtra() => _extra;
        public Extra GetDevExtra() => _extra;
        public Extra GetDiffExtra() => _extra;
        public Extra GetPerformanceExtra() => _extra;
    }
}
