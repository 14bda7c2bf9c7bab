/*
 * Carries a record from a public Log method through the priority test and Complete to Deliver,
 * which offers it to the loggers one by one through Tell. While no main logger is registered,
 * Deliver also gives it to a PersistentLogger, made on demand. Registering a main logger makes
 * that one log its records again through these same public methods, and for that time HearsReplay
 * decides who is told. Immediate loggers get records at once and are left out when the main logger
 * catches up. The shared state sits in one State object, reached through Own.
 */
using System.Runtime.CompilerServices;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Logging.Persistent;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Framework.Core.Logging;

/// <summary>
/// Every log record of the game goes through here: filtered by priority, completed with the common fields, and handed to
/// the registered loggers. Until a main logger registers, records are kept and replayed to it. An error inside a logger
/// never reaches the caller. For developer messages use <see cref="sendLogEvent"/> and its siblings.
/// </summary>
public static class LogManager
{
    /// <summary>
    /// Settings, loggers and flags belong to the State and not to the class, so new mutable data
    /// should go there too and not into a static field.
    /// </summary>
    private static readonly PerGame<State> OfGame = new(() => new());

    /// <summary>Write developer messages to the console as well.</summary>
    public static bool PrintLogs { get => Own.PrintsLogs; set => Own.PrintsLogs = value; }

    /// <summary>
    /// Access, payment and performance records have no level here: their methods take no priority
    /// and no setting drops them.
    /// </summary>
    public static LogPriority LogActionLevel { get => LevelOf(LogTypes.Action); set => SetLevel(LogTypes.Action, value); }
    public static LogPriority LogDiffLevel { get => LevelOf(LogTypes.Diff); set => SetLevel(LogTypes.Diff, value); }
    public static LogPriority LogStateLevel { get => LevelOf(LogTypes.State); set => SetLevel(LogTypes.State, value); }
    public static LogPriority LogInfoLevel { get => LevelOf(DevLogLevel.INFO); set => SetLevel(DevLogLevel.INFO, value); }
    public static LogPriority LogDebugLevel { get => LevelOf(DevLogLevel.DEBUG); set => SetLevel(DevLogLevel.DEBUG, value); }
    public static LogPriority LogWarningLevel { get => LevelOf(DevLogLevel.WARNING); set => SetLevel(DevLogLevel.WARNING, value); }
    public static LogPriority LogErrorLevel { get => LevelOf(DevLogLevel.ERROR); set => SetLevel(DevLogLevel.ERROR, value); }
    public static LogPriority LogFatalLevel { get => LevelOf(DevLogLevel.FATAL); set => SetLevel(DevLogLevel.FATAL, value); }

    /// <summary>Errors with these codes are dropped whatever their priority.</summary>
    public static int[] filteredErrorCodes { get => Own.FilteredErrorCodes; set => Own.FilteredErrorCodes = value; }

    /// <summary>
    /// The live list, not a copy. Adding to it directly would skip the replay and leave
    /// HasMainLogger unset, so go through AddLogger and RemoveLogger.
    /// </summary>
    public static List<ILogger> Loggers => Own.Loggers;

    private static State Own => OfGame.Value;

    /// <summary>
    /// Brings a new logger up to date. An immediate one is told what the current run has kept; a
    /// main one sets off the replay of all kept runs, which is also heard by waiting loggers that
    /// were registered before it.
    /// </summary>
    public static void AddLogger(ILogger logger)
    {
        Loggers.Add(logger);
        // The logger has to be in the list by now, as Deliver looks for hearers only there. The
        // kept records stay where they are, since the main logger has yet to hear them.
        if (logger.IsImmediate) Replay(kept => kept.ReplayRun(), hearer => hearer == logger);
        if (!logger.IsMainLogger) return;
        // Set before a persistent logger is made, because AddPersistentLogger replays only if it
        // sees this flag. Set afterwards, the records loaded from earlier runs would not be
        // replayed here.
        Own.HasMainLogger = true;
        // A new persistent logger finds the main one and replays what earlier runs left.
        if (Own.PersistentLogger == null) PersistentLogger.CreateIfNotExist();
        else ReplayAll();
    }

    public static void RemoveLogger(ILogger logger)
    {
        // Removing a logger that isn't registered changes nothing, so a second removal can't clear
        // the flag that a later main logger has set.
        if (!Loggers.Remove(logger)) return;
        // From here on Deliver keeps records again, and loggers that aren't immediate have to
        // wait.
        if (logger.IsMainLogger) Own.HasMainLogger = false;
        // After a restart in this process the next of its kind has to hear only what this one hasn't.
        if (logger.IsImmediate) Own.PersistentLogger?.BeginRun();
    }

    public static void AddPersistentLogger(IPersistentLogger logger)
    {
        // Comes before the replay, which reads this property and does nothing when it is null.
        Own.PersistentLogger = logger;
        if (Own.HasMainLogger) ReplayAll();
    }

    public static void RemovePersistentLogger(IPersistentLogger logger)
    {
        // Only the registered logger can take itself out, so one that ends late doesn't remove its
        // successor.
        if (Own.PersistentLogger == logger) Own.PersistentLogger = null;
    }

    /// <summary>
    /// There is one handler at a time: setting another replaces it, and RemoveExtraHandler then
    /// ignores the former one.
    /// </summary>
    public static void SetExtraHandler(ILogExtraHandler handler) => Own.ExtraHandler = handler;

    public static void RemoveExtraHandler(ILogExtraHandler handler)
    {
        if (Own.ExtraHandler == handler) Own.ExtraHandler = null;
    }

    public static void SetVelLogReasonCodes(IReadOnlyDictionary<VelLogReason, int> codes)
    {
        // Replaces the whole table. A reason that is missing from the new codes falls back to id
        // 0, and its records then carry the reason's name, as WithName sees to.
        Own.ReasonCodes.Clear();
        foreach (var (reason, id) in codes) Own.ReasonCodes.Add(reason, id);
    }

    /// <summary>0 for a reason without an action id.</summary>
    public static int GetVelReasonId(VelLogReason reason) => Own.ReasonCodes.GetValueOrDefault(reason);

    public static void LogAccess(Extra? extra = null, int testId = 0, long logTime = -1)
    {
        extra = Complete(extra, handler => handler.GetAccessExtra());
        Deliver(logger => logger.LogAccess(extra, testId, logTime));
    }

    public static void LogAction(
        int actionId, int itemId = 0, Extra? extra = null, string? funnelName = null, int testId = 0,
        LogPriority priority = LogPriority.NORMAL, long enterTime = -1, long logTime = -1)
    {
        // An equal priority passes: with the level at NORMAL (5), LOW (2) is dropped while NORMAL
        // and HIGH (8) go on. Testing first also spares the call to the extra handler. Replayed
        // records take the test again, against the levels in force at that moment.
        if (priority < LogActionLevel) return;
        extra = Complete(extra, handler => handler.GetActionExtra());
        Deliver(logger => logger.LogAction(actionId, itemId, extra, funnelName, testId, priority, enterTime, logTime));
    }

    /// <summary>
    /// Looks up the id at the time of the call, so codes set later don't change records that are
    /// already kept.
    /// </summary>
    public static void LogAction(
        VelLogReason reason, int itemId = 0, Extra? extra = null, string? funnelName = null, int testId = 0,
        LogPriority priority = LogPriority.NORMAL) =>
        LogAction(GetVelReasonId(reason), itemId, WithName(reason, extra), funnelName, testId, priority);

    public static void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId = 0, Extra? extra = null, int testId = 0,
        LogPriority priority = LogPriority.NORMAL, long enterTime = -1, long logTime = -1)
    {
        if (priority < LogDiffLevel) return;
        extra = Complete(extra, handler => handler.GetDiffExtra());
        Deliver(logger => logger.LogDiff(actionId, diffType, diff, current, level, itemId, extra, testId, priority, enterTime, logTime));
    }

    public static void LogDiff(
        VelLogReason reason, int diffType, int diff, int current, int level, int itemId = 0, Extra? extra = null, int testId = 0,
        LogPriority priority = LogPriority.NORMAL) =>
        LogDiff(GetVelReasonId(reason), diffType, diff, current, level, itemId, WithName(reason, extra), testId, priority);

    /// <param name="enterTime">Accepted for the caller's sake; payments carry none.</param>
    public static void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId = 0, long enterTime = -1, long logTime = -1)
    {
        extra = Complete(extra, handler => handler.GetPaymentExtra());
        Deliver(logger =>
            logger.LogPayment(itemId, price, currencyCode, offerType, paymentVendorId, orderId, status, extra, testId, logTime));
    }

    public static void LogState(
        int actionId, Extra? extra = null, int testId = 0, LogPriority priority = LogPriority.NORMAL, long enterTime = -1,
        long logTime = -1)
    {
        if (priority < LogStateLevel) return;
        extra = Complete(extra, handler => handler.GetStateExtra());
        Deliver(logger => logger.LogState(actionId, extra, testId, priority, enterTime, logTime));
    }

    /// <summary>
    /// The time is passed by name because enterTime comes before it and is a long too; by position
    /// it would be taken for the enter time without an error.
    /// </summary>
    public static void LogState(
        VelLogReason reason, Extra? extra = null, int testId = 0, LogPriority priority = LogPriority.NORMAL, long logTime = -1) =>
        LogState(GetVelReasonId(reason), WithName(reason, extra), testId, priority, logTime: logTime);

    public static void LogPerformance(int logType, string? contextName, Extra? extra = null, long logTime = -1)
    {
        extra = Complete(extra, handler => handler.GetPerformanceExtra());
        Deliver(logger => logger.LogPerformance(logType, contextName, extra, logTime));
    }

    /// <summary>Without a class name, the calling class and method are filled in.</summary>
    public static void LogDev(
        DevLogLevel logType, string message, LogPriority priority, string? className = null, string? methodName = null,
        int lineNumber = -1, Extra? extra = null, int errorCode = 0, long enterTime = -1, long logTime = -1,
        [CallerMemberName] string callerMember = "", [CallerFilePath] string callerFile = "")
    {
        if (IsFiltered(logType, priority, errorCode)) return;
        extra = Complete(extra, handler => handler.GetDevExtra());
        // For a call in "src/Shop/Cart.cs" the class name becomes "Cart", the file's name and not
        // the type's. The method name is filled in only along with the class, and only if it is
        // empty. Replayed records bring the class name found the first time, so LogSession doesn't
        // show up as the caller.
        if (string.IsNullOrEmpty(className))
        {
            (className, var caller) = GetCallerInfo(callerFile, callerMember);
            if (string.IsNullOrEmpty(methodName)) methodName = caller;
        }
        Deliver(logger =>
            logger.LogDev(message, priority, logType, className, methodName, lineNumber, extra, errorCode, enterTime, logTime));
        // Depends on PrintLogs alone, whether or not a logger has taken the record. Replayed
        // records had their turn at the console when they were first logged.
        if (PrintLogs && !Own.IsReplaying) Print(logType, $"[{logType.ToCachedString()}] [{className}.{methodName}] {message}", extra);
    }

    /// <param name="logLevel">The record's priority.</param>
    public static void sendLogEvent(
        string message, LogPriority logLevel = LogPriority.LOW, string? className = null, string? methodName = null, Extra? extra = null,
        int lineNumber = -1, [CallerMemberName] string callerMember = "", [CallerFilePath] string callerFile = "") =>
        LogDev(DevLogLevel.INFO, message, logLevel, className, methodName, lineNumber, extra, 0, -1, -1, callerMember, callerFile);

    /// <inheritdoc cref="sendLogEvent"/>
    public static void sendLogWarningEvent(
        string message, LogPriority logLevel = LogPriority.NORMAL, string? className = null, string? methodName = null,
        Extra? extra = null, int lineNumber = -1, [CallerMemberName] string callerMember = "", [CallerFilePath] string callerFile = "") =>
        LogDev(DevLogLevel.WARNING, message, logLevel, className, methodName, lineNumber, extra, 0, -1, -1, callerMember, callerFile);

    /// <inheritdoc cref="sendLogEvent"/>
    public static void sendLogErrorEvent(
        string message, LogPriority logLevel = LogPriority.HIGH, string? className = null, string? methodName = null, Extra? extra = null,
        int errorCode = 0, int lineNumber = -1, [CallerMemberName] string callerMember = "", [CallerFilePath] string callerFile = "") =>
        LogDev(DevLogLevel.ERROR, message, logLevel, className, methodName, lineNumber, extra, errorCode, -1, -1, callerMember, callerFile);

    /// <inheritdoc cref="sendLogEvent"/>
    public static void sendLogFatalEvent(
        string message, LogPriority logLevel = LogPriority.HIGH, string? className = null, string? methodName = null, Extra? extra = null,
        int errorCode = 0, int lineNumber = -1, [CallerMemberName] string callerMember = "", [CallerFilePath] string callerFile = "") =>
        LogDev(DevLogLevel.FATAL, message, logLevel, className, methodName, lineNumber, extra, errorCode, -1, -1, callerMember, callerFile);

    /// <summary>
    /// With DISABLED (100) as the level even HIGH (8) is below it. The error codes count for ERROR
    /// and FATAL only. As 0 is the default code, listing 0 would drop the errors that were logged
    /// without one.
    /// </summary>
    private static bool IsFiltered(DevLogLevel level, LogPriority priority, int errorCode) =>
        priority < LevelOf(level) || (level is DevLogLevel.ERROR or DevLogLevel.FATAL && filteredErrorCodes.Contains(errorCode));

    /// <param name="callerFile">Its path, in the form of the machine that built the game.</param>
    private static (string ClassName, string MethodName) GetCallerInfo(string callerFile, string callerMember) =>
        (Path.GetFileNameWithoutExtension(callerFile[(callerFile.LastIndexOfAny(['/', '\\']) + 1)..]), callerMember);

    /// <summary>
    /// Without an id the record goes out with action id 0, which alone wouldn't tell one reason
    /// from another, so the name is added to the extra fields.
    /// </summary>
    private static Extra? WithName(VelLogReason reason, Extra? extra) =>
        GetVelReasonId(reason) != 0 ? extra : extra.Merge(new Dictionary<string, object?> { ["reasonName"] = reason.ToString() });

    // Records that are replayed got what common fields there were when they were first logged.
    private static Extra? Complete(Extra? extra, Func<ILogExtraHandler, Extra?> common)
    {
        // Without a handler the caller's fields go on as they are, null included.
        if (Own.ExtraHandler == null || Own.IsReplaying) return extra;
        var fields = common(Own.ExtraHandler);
        // An empty extra counts like none: the common fields take its place, and the result is
        // null if the handler has none either.
        return extra is { Count: > 0 } ? extra.Merge(fields) : fields;
    }

    /// <summary>
    /// Runs the same call for each logger that should hear the record. Kept first, then told: the
    /// persistent logger is served before the list.
    /// </summary>
    private static void Deliver(Action<ILogger> log)
    {
        // Replayed records are not kept a second time; otherwise a replay to an immediate logger
        // would add to the very lists it is reading.
        if (!Own.HasMainLogger && !Own.IsReplaying)
        {
            // No persistent logger can be made while no game runs or when it is quitting, hence
            // the second test for null. Such a record reaches immediate loggers only.
            if (Own.PersistentLogger == null) PersistentLogger.CreateIfNotExist();
            if (Own.PersistentLogger != null) Tell(Own.PersistentLogger, log);
        }
        foreach (var logger in Loggers)
        {
            // Without a replay the left side is null and the right side decides. During one its
            // answer is final: when the main logger catches up, an immediate logger gets false and
            // is passed over although HasMainLogger is true.
            if (Own.HearsReplay?.Invoke(logger) ?? (logger.IsImmediate || Own.HasMainLogger)) Tell(logger, log);
        }
    }

    private static void Tell(ILogger logger, Action<ILogger> log)
    {
        try
        {
            log(logger);
        }
        catch (Exception e)
        {
            // To log it would lead here again; the other loggers still get the record.
            App.Log(LogKind.Warning, $"{logger.GetType().Name} can't take a record: {e.Message}");
        }
    }

    /// <summary>What was kept back for the main logger has been heard by those that can't wait.</summary>
    private static void ReplayAll() => Replay(kept => kept.ReplayLogs(), hearer => !hearer.IsImmediate);

    /// <summary>
    /// Sets who hears, then lets the persistent logger call the public Log methods again. All of
    /// this happens within the call, so what is logged until it returns counts as replayed.
    /// </summary>
    private static void Replay(Action<IPersistentLogger> replay, Predicate<ILogger> hears)
    {
        if (Own.PersistentLogger == null) return;
        Own.HearsReplay = hears;
        try
        {
            replay(Own.PersistentLogger);
        }
        finally
        {
            // Has to be reset even after an exception. Otherwise IsReplaying would stay true, and
            // new records would be neither kept nor completed with the common fields.
            Own.HearsReplay = null;
        }
    }

    private static void Print(DevLogLevel level, string line, Extra? extra)
    {
        switch (level)
        {
            case DevLogLevel.WARNING:
                App.Log(LogKind.Warning, line);
                break;
            case DevLogLevel.ERROR or DevLogLevel.FATAL:
                // Only errors show their extra fields, on a line of their own below the message.
                App.Log(LogKind.Error, line + "\n" + JsonSupport.Serialize(extra));
                break;
            default:
                App.Log(LogKind.Info, line);
                break;
        }
    }

    /// <summary>
    /// A kind that was never set has LOW. Equality of boxed enums includes their type, so
    /// LogTypes.Action and a DevLogLevel with the same number are separate keys.
    /// </summary>
    private static LogPriority LevelOf(Enum kind) => Own.Levels.GetValueOrDefault(kind, LogPriority.LOW);
    private static void SetLevel(Enum kind, LogPriority level) => Own.Levels[kind] = level;

    private sealed class State
    {
        /// <summary>By kind of record, and those of developers by their level.</summary>
        public Dictionary<Enum, LogPriority> Levels { get; } = [];
        public List<ILogger> Loggers { get; } = [];
        public Dictionary<VelLogReason, int> ReasonCodes { get; } = [];
        public bool PrintsLogs { get; set; } = true;
        public int[] FilteredErrorCodes { get; set; } = [];
        /// <summary>
        /// Decides in Deliver whether records are kept, and whether loggers that aren't immediate
        /// are told at once.
        /// </summary>
        public bool HasMainLogger { get; set; }
        /// <summary>
        /// Null until a record or a main logger first calls for it, and again once it has ended.
        /// </summary>
        public IPersistentLogger? PersistentLogger { get; set; }
        public ILogExtraHandler? ExtraHandler { get; set; }

        /// <summary>Who is told once more what was kept. None: all that is logged now is new.</summary>
        public Predicate<ILogger>? HearsReplay { get; set; }
        /// <summary>
        /// Derived from HearsReplay, so the two can't contradict each other.
        /// </summary>
        public bool IsReplaying => HearsReplay != null;
    }
}
