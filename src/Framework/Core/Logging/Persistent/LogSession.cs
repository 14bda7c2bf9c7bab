/*
 * Collects the records of one run in a list per kind, filled through Add by
 * PersistentLogCollection. ReplayLogs sends them through LogManager's public methods again, where
 * the priority test and the choice of hearers take place. Replaying removes nothing; the owner of
 * the session decides when it is let go.
 */
namespace BrindleCove.Framework.Core.Logging.Persistent;

/// <summary>The kept records of one run of the game.</summary>
public sealed class LogSession
{
    /// <summary>Of each kind, the oldest are dropped above this. Without a main logger the file would grow for ever.</summary>
    private const int MostRecordsOfAKind = 500;

    /// <summary>
    /// A new kind needs a list here and a line in HasLog, DropBefore and ReplayLogs. Left out of
    /// HasLog, a run with only that kind would be discarded when it is closed.
    /// </summary>
    public List<AccessLog> AccessLogs = [];
    public List<ActionLog> ActionLogs = [];
    public List<DiffLog> DiffLogs = [];
    public List<DevLog> DevLogs = [];
    public List<PaymentLog> PaymentLogs = [];
    public List<StateLog> StateLogs = [];
    public List<PerformanceLog> PerformanceLogs = [];

    public bool HasLog() =>
        AccessLogs.Count + ActionLogs.Count + DiffLogs.Count + DevLogs.Count + PaymentLogs.Count + StateLogs.Count
            + PerformanceLogs.Count > 0;

    /// <summary>
    /// A record made exactly at the limit stays. This can leave the session empty, which the
    /// collection checks afterwards.
    /// </summary>
    public void DropBefore(long oldest)
    {
        AccessLogs.RemoveAll(log => log.LogTime < oldest);
        ActionLogs.RemoveAll(log => log.LogTime < oldest);
        DiffLogs.RemoveAll(log => log.LogTime < oldest);
        DevLogs.RemoveAll(log => log.LogTime < oldest);
        PaymentLogs.RemoveAll(log => log.LogTime < oldest);
        StateLogs.RemoveAll(log => log.LogTime < oldest);
        PerformanceLogs.RemoveAll(log => log.LogTime < oldest);
    }

    public static void Add<T>(List<T> logs, T log)
    {
        // The 501st record pushes out the first, so the list stays at 500 and in order of arrival.
        if (logs.Count >= MostRecordsOfAKind) logs.RemoveAt(0);
        logs.Add(log);
    }

    /// <summary>Kind by kind, each in its own order and with its own time.</summary>
    public void ReplayLogs()
    {
        Replay(AccessLogs, log => LogManager.LogAccess(log.Extra, log.TestId, log.LogTime));
        Replay(ActionLogs, log => LogManager.LogAction(
            log.ActionId, log.ItemId, log.Extra, log.FunnelName, log.TestId, log.Priority, log.EnterTime, log.LogTime));
        Replay(DiffLogs, log => LogManager.LogDiff(
            log.ActionId, log.DiffType, log.Diff, log.Current, log.Level, log.ItemId, log.Extra, log.TestId, log.Priority,
            log.EnterTime, log.LogTime));
        Replay(DevLogs, log => LogManager.LogDev(
            log.Type, log.Message, log.Priority, log.ClassName, log.MethodName, log.LineNumber, log.Extra, log.ErrorCode,
            log.EnterTime, log.LogTime));
        // LogTime is passed by name to skip enterTime, which payments don't keep.
        Replay(PaymentLogs, log => LogManager.LogPayment(
            log.ItemId, log.Price, log.CurrencyCode, log.OfferType, log.PaymentVendorId, log.OrderId, log.Status, log.Extra, log.TestId,
            logTime: log.LogTime));
        Replay(StateLogs, log => LogManager.LogState(log.ActionId, log.Extra, log.TestId, log.Priority, log.EnterTime, log.LogTime));
        Replay(PerformanceLogs, log => LogManager.LogPerformance(log.LogType, log.ContextName, log.Extra, log.LogTime));
    }

    private static void Replay<T>(List<T> logs, Action<T> log)
    {
        try
        {
            // An exception ends this kind at the record that caused it. ForEach also throws if the
            // list changes meanwhile, which holds off because nothing is kept during a replay.
            logs.ForEach(log);
        }
        catch (Exception e)
        {
            // To log it would lead here again; the other kinds still go on.
            App.Log(LogKind.Warning, $"Kept records of kind {typeof(T).Name} can't be logged: {e.Message}");
        }
    }
}
