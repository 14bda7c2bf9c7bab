/*
 * Tests how play is divided into sessions and what is logged about them. Start builds a framework
 * with analytics installed and a RecordingLogger listening, the tests then let time pass by
 * playing, minimizing or sleeping, and AppInfo reads the stored session number and total duration.
 * Starts that share a DeviceFolder share the save, which is how counting across starts and devices
 * is tested.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Analytics.Sessions;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Analytics;

public sealed class SessionTests
{
    private const long SessionEnd = 300101;
    private const long SessionPeriod = 300100;

    /// <summary>
    /// The border lies at 1800 seconds: 1799 away keeps session 1, while 1801 begins session 2. The
    /// rows with true take the same rule through sleep, with 600 and 28,800 seconds.
    /// </summary>
    [Theory]
    [InlineData(1799, 1, false)]
    [InlineData(1801, 2, false)]
    [InlineData(600, 1, true)]
    [InlineData(28_800, 2, true)]
    public void A_session_ends_after_half_an_hour_without_play(int secondsAway, int session, bool isAsleep)
    {
        using var game = Start(out var log);
        game.Get<SessionAnalyticsManager>().SetScreenName("Main");
        game.Game.Seconds(20);
        if (isAsleep) game.Game.Sleep(secondsAway);
        else game.Game.Minimize(secondsAway);
        Assert.Equal(session, AppInfo(game).SessionNo);

        var ends = log.Records.Where(record => record.Id == SessionEnd).ToList();
        // An end is logged when the next session begins, so session 2 comes with one record and
        // session 1 with none.
        Assert.Equal(session - 1, ends.Count);
        if (session == 1) return;
        Assert.InRange(((Dictionary<string, int>)ends[0].Extra!["sessionScreenDurations"]!)["Main"], 19, 21);
        // About 20 seconds were played. If the time away were counted too, the span would be at
        // least 1821 seconds.
        Assert.InRange((long)ends[0].Extra!["sessionEndTime"]! - (long)ends[0].Extra!["sessionStartTime"]!, 19, 30);
        Assert.Equal(ends[0].Extra!["sessionEndTime"], ends[0].LogTime); // and not when the player has come back
    }

    [Fact]
    public void Sessions_are_counted_over_starts_and_every_five_minutes_of_play_are_logged()
    {
        using var device = new DeviceFolder();
        using (var game = Start(device.Path)) game.Game.Seconds(200);
        using (var game = Start(out var log, device.Path))
        {
            // The 200 seconds of the first start count on, so the 300 mark falls about 100 seconds
            // into this start and the 600 mark about 400. Without them, 420 seconds would pass
            // only one mark.
            game.Game.Seconds(420);
            Assert.Equal(2, log.Records.Count(record => record.Id == SessionPeriod));
            Assert.Equal(1, AppInfo(game).SessionNo);
            Assert.InRange(AppInfo(game).SessionTotalDuration, 590, 625);
        }
    }

    [Fact]
    public void The_session_of_a_player_who_makes_room_for_another_is_logged_whole()
    {
        using var game = Start(out var log);
        game.Get<SessionAnalyticsManager>().SetScreenName("Main");
        game.Game.Seconds(100);
        // No time passes between the signal and the check, so the session must be closed and its
        // screen time added up while the signal is being handled.
        game.Get<SignalBus>().Fire<PlayerChangedSignal>();
        var end = log.Records.Single(record => record.Id == SessionEnd);
        Assert.InRange(((Dictionary<string, int>)end.Extra!["sessionScreenDurations"]!)["Main"], 99, 101);
    }

    [Fact]
    public void Sessions_on_another_device_count()
    {
        using var device = new DeviceFolder();
        using (Start(device.Path)) { }
        // Started directly and not through Start, so this test doesn't install AnalyticsInstaller
        // here. The session numbers are written by hand below.
        using (var elsewhere = new StartedFramework(device.Path).UntilReady())
        {
            var played = AppInfo(elsewhere);
            (played.SessionNo, played.SessionTotalDuration) = (7, 5000);
            elsewhere.Get<DataManager>().SetData(WispDataConstants.WISPDATA_KEYWORD_APPINFO, played, true);
        }

        using var game = Start(device.Path);
        // Counting goes on from the stored 7 and not from what this device had counted itself, and
        // the 5000 seconds are kept.
        Assert.Equal(8, AppInfo(game).SessionNo);
        Assert.InRange(AppInfo(game).SessionTotalDuration, 5000, 5010);
    }

    internal static StartedFramework Start(string? folder = null) => Start(out _, folder);

    /// <param name="log">Hears of everything from the first frame on.</param>
    /// <param name="folder">Where somebody has played before.</param>
    /// <param name="settings">Of the server.</param>
    internal static StartedFramework Start(out RecordingLogger log, string? folder = null, Dictionary<string, string>? settings = null)
    {
        // A lambda can't assign an out parameter, so the logger travels through this local. It is
        // filled while the framework is being built, before log is set below.
        RecordingLogger? first = null;
        var game = new StartedFramework(folder, install: container =>
        {
            Installer.Install<AnalyticsInstaller>(container);
            container.BindSelfAndInterfaces<LogExtraHandler>().AsObject().Single().Eager();
            first = RecordingLogger.Add();
            LogManager.SetVelLogReasonCodes(LogCommonCodes.VelReasonCodes);
        }, backend: settings == null ? null : new() { Settings = settings }).UntilReady();
        log = first!;
        return game;
    }

    private static WispAppInfoData AppInfo(StartedFramework game) => game.Get<DataManager>().GetData<WispAppInfoData>("AppInfo")!;
}
