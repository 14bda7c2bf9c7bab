/*
 * Pins the texts that log records produce: the names of action ids, the JSON and plain text forms
 * of entries, and the source that a connection error is logged under. The first two are checked on
 * bare objects, while the last needs a started framework whose signals lead to log records.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.Analytics.Records;

namespace BrindleCove.Framework.Tests.Core;

/// <summary>What those see who read the logs: names and forms are agreed with them.</summary>
public class LogRecordTests
{
    [Theory]
    [InlineData(200051, "WATCH_FINISHED_HEIST")]
    [InlineData(1180, "PAYMENT_BUY_FIRSTTIME")]
    [InlineData(200050, "UNDEFINED")] // two things share it
    [InlineData(201201, "201201")]
    [InlineData(-5, "-5")]
    public void An_action_is_named(int actionId, string name) => Assert.Equal(name, LogNameHelper.GetName(actionId));

    [Fact]
    public void Only_what_is_known_is_written_in_a_fixed_order()
    {
        Assert.Equal("{}", new DevLogEntry().ToJson());
        // Unlike the JSON form, the plain text form lists fields that have no value too, with
        // nothing after the colon.
        Assert.Equal(
            "class CalcLog {\n  app: \n  category: \n  metric: ads\n  logTime: \n  amount: \n}\n", $"{new CalcLog { metric = "ads" }}");
        var payment =
            new PaymentLog
            {
                status = "settled",
                deviceId = 0,
                usdExchangeRate = 1,
                extra = new Dictionary<string, object?> { ["first"] = true }
            };
        // The zero in deviceId is written because it was set; fields left unset are absent. The
        // order is that of the record, not that of the initializer above, where status comes
        // first.
        Assert.Equal("""{"deviceId":0,"usdExchangeRate":1.0,"extra":{"first":true},"status":"settled"}""", payment.ToJson());
    }

    [Fact]
    public void A_failed_login_is_told_from_a_lost_connection()
    {
        using var framework = new StartedFramework().UntilReady();
        framework.Set("LatePopupDisconnectTimer", "30");
        var log = RecordingLogger.Add(isMain: false);
        LogManager.PrintLogs = false; // they are errors
        framework.Project.Signals.Fire(new OfflineErrorSignal());
        framework.Project.Signals.Fire(new ConnectionLostSignal(30));

        // Both messages begin alike, so the reason and the source tell them apart. Single also
        // fails if one signal is logged twice.
        Assert.Equal("GameStateListener.OnOfflineError", log.Dev("No connection error: Offline").Single().Source);
        Assert.Equal("GameStateListener.OnWispDisconnect", log.Dev("No connection error: WispDisconnect").Single().Source);
    }
}
