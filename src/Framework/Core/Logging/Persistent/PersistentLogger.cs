/*
 * Stores records in a collection that is loaded from a file in Begin and written back in End.
 * LogManager calls CreateIfNotExist when it needs a place for records, and Begin registers the new
 * instance there. Once a main logger exists, LogManager calls ReplayLogs, which hands over the old
 * runs and the current one and then saves the emptied collection. Begin and End can each be
 * reached twice for the same instance, and the check against _instance makes the second call do
 * nothing.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Files;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Framework.Core.Logging.Persistent;

/// <summary>
/// Keeps what is logged before there is a main logger, across runs if need be, and logs it again once there is one.
/// </summary>
public sealed class PersistentLogger : Component, IPersistentLogger
{
    private const string SavePath = "PelkoLogs/PersistentLogs.json";

    private static readonly PerGame<PersistentLogger?> _instance = new();

    private PersistentLogCollection _collection = null!; // set by Begin

    public bool IsMainLogger => false;

    /// <summary>Does nothing while no game runs, or when it is about to end.</summary>
    public static void CreateIfNotExist()
    {
        if (!GameLoop.IsRunning || GameLoop.Current.IsQuitting || _instance.Value.IsAlive()) return;
        var home = new SceneObject(nameof(PersistentLogger));
        home.KeepAcrossScenes();

        // Services log while they are made, and until all of them are, nobody's OnCreate runs.
        home.Add<PersistentLogger>().Begin();
    }

    /// <summary>Of all that is kept now, nothing is saved when the game ends.</summary>
    public static void Forget()
    {
        // Takes the current run along with the older ones. The file keeps its content until the
        // next Save.
        if (_instance.Value is { } logger) logger._collection = new();
    }

    public void ReplayLogs()
    {
        // Closes the current run first, so that it is replayed too, as the last one.
        BeginRun();
        var sessions = _collection.OldSessions;
        // The list is swapped out so that Save writes none of the replayed runs. As saving comes
        // last, a process that dies during the replay leaves the earlier runs in the file.
        _collection.OldSessions = [];
        foreach (var session in sessions) session.ReplayLogs();
        Save();
    }

    /// <summary>
    /// Both steps belong together: without a new session, later records would go into the closed
    /// one, and closing again would list it twice.
    /// </summary>
    public void BeginRun()
    {
        _collection.CloseSession();
        _collection.StartNewSession();
    }

    public void ReplayRun() => _collection.ReplayRun();

    /// <summary>
    /// Keeps the moment of the call and ignores the logTime passed in, as actions, diffs, developer
    /// messages and payments do too.
    /// </summary>
    public void LogAccess(Extra? extra, int testId, long logTime) => _collection.AddAccessLog(new(Now, testId, extra));

    public void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime) =>
        _collection.AddActionLog(new(Now, Start, priority, actionId, itemId, funnelName, testId, extra));

    public void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime) =>
        _collection.AddDiffLog(new(Now, Start, priority, actionId, itemId, diffType, diff, current, level, testId, extra));

    public void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime) =>
        _collection.AddDevLog(
            new(Now, Start, logType, priority, message, className, methodName, lineNumber, errorCode, extra));

    public void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime) =>
        _collection.AddPaymentLog(
            new(Now, itemId, price, currencyCode, offerType, paymentVendorId, orderId, status, testId, extra));

    /// <summary>
    /// A logTime of 1 or more is kept; 0 or the default of -1 becomes the present.
    /// </summary>
    public void LogState(int actionId, Extra? extra, int testId, LogPriority priority, long enterTime, long logTime) =>
        _collection.AddStateLog(new(OrNow(logTime), Start, priority, actionId, testId, extra));

    public void LogPerformance(int logType, string? contextName, Extra? extra, long logTime) =>
        _collection.AddPerformanceLog(new(logType, contextName, OrNow(logTime), extra));

    protected override void OnCreate() => Begin();
    protected override void OnApplicationQuit() => End();
    protected override void OnDestroy() => End();

    private static long Now => Timestamp.GetServerTimeInSeconds();
    private static long Start => Timestamp.GetEnterTimeInSeconds();

    /// <summary>Ends of sessions and measurements may tell of an earlier run, and bear its time.</summary>
    private static long OrNow(long time) => time < 1 ? Now : time;

    private void Begin()
    {
        // OnCreate comes here again after CreateIfNotExist has already begun this instance;
        // loading a second time would lose what was kept in between.
        if (_instance.Value == this) return;
        // A second instance leaves before it registers, and its End does nothing because _instance
        // is another.
        if (_instance.Value.IsAlive())
        {
            LogManager.sendLogErrorEvent("Multiple instance of PersistentLogger!");
            Object.Destroy();
            return;
        }
        // Set before loading: if a record is logged meanwhile, CreateIfNotExist finds this
        // instance and doesn't make another.
        _instance.Value = this;
        _collection = JsonSupport.LoadFromPersistent<PersistentLogCollection>(SavePath);
        // The limit is in seconds: 2 days, for example, would be Now - 172800.
        _collection.DropBefore(Now - (long)TimeSpan.FromDays(FileLogger.DaysKept).TotalSeconds);
        // Comes last because it may replay at once, which needs the loaded collection.
        LogManager.AddPersistentLogger(this);
    }

    private void End()
    {
        if (_instance.Value != this) return;
        _instance.Value = null;
        LogManager.RemovePersistentLogger(this);
        // The current run has to be closed before saving, since only closed ones are written.
        _collection.CloseSession();
        Save();
    }

    private void Save() => JsonSupport.Save(SavePath, _collection);
}
