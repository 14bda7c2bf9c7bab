/*
 * Keeps log calls as records in memory, in the order of their arrival, so that a test can look at
 * them. The Log methods bring their different arguments into one Record and end in Keep, most of
 * them through Add, which fills in an empty source, the INFO level and no difference. What a
 * Record has no place for, such as priority or enter time, is dropped.
 */
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Support;

/// <summary>A main logger that a test can ask. Registering it replays what was logged before.</summary>
public sealed class RecordingLogger : ILogger
{
    private readonly List<Record> _records = [];

    public bool IsMainLogger { get; private init; }

    /// <summary>Throws instead of recording.</summary>
    public bool IsBroken { get; set; }
    /// <summary>
    /// A view of the living list: it grows with later log calls.
    /// </summary>
    public IReadOnlyList<Record> Records => _records;

    /// <summary>
    /// Messages replayed while registering are recorded too, so Records may hold some when this
    /// returns. IsBroken can only be set afterwards.
    /// </summary>
    public static RecordingLogger Add(bool isMain = true)
    {
        var logger = new RecordingLogger { IsMainLogger = isMain };
        LogManager.AddLogger(logger);
        return logger;
    }

    /// <summary>
    /// Compares the whole text, case included. The search runs when the result is enumerated, so it
    /// finds what was logged up to then.
    /// </summary>
    public IEnumerable<Record> Dev(string message) => _records.Where(record => record.Text == message);

    public void LogAccess(Extra? extra, int testId, long logTime) => Add(LogTypes.Access, "", 0, extra, logTime);

    public void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime) =>
        Add(LogTypes.Action, "", actionId, extra, logTime);

    /// <summary>
    /// Goes past Add, which can't carry the difference.
    /// </summary>
    public void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime) =>
        Keep(new(LogTypes.Diff, "", actionId, extra, logTime, "", DevLogLevel.INFO, diff));

    /// <summary>
    /// The only kind that keeps its source and its own level.
    /// </summary>
    public void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime) =>
        Keep(new(LogTypes.Dev, message, errorCode, extra, logTime, $"{className}.{methodName}", logType));

    /// <summary>
    /// The record's id is the item here, not the order.
    /// </summary>
    public void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime) =>
        Add(LogTypes.Payment, "", itemId, extra, logTime);

    public void LogState(int actionId, Extra? extra, int testId, LogPriority priority, long enterTime, long logTime) =>
        Add(LogTypes.State, "", actionId, extra, logTime);

    public void LogPerformance(int logType, string? contextName, Extra? extra, long logTime) =>
        Add(LogTypes.Performance, contextName ?? "", logType, extra, logTime);

    private void Add(LogTypes kind, string text, long id, Extra? extra, long logTime) =>
        Keep(new(kind, text, id, extra, logTime, "", DevLogLevel.INFO));

    /// <summary>
    /// Throws before adding, so a broken logger keeps its earlier records and gains none.
    /// </summary>
    private void Keep(Record record)
    {
        if (IsBroken) throw new InvalidOperationException("Broken logger");
        _records.Add(record);
    }

    /// <param name="Id">The action id, error code or item.</param>
    /// <param name="Source">Class and method.</param>
    /// <param name="Difference">What came or went.</param>
    public sealed record Record(
        LogTypes Kind, string Text, long Id, Extra? Extra, long LogTime, string Source, DevLogLevel Level, int Difference = 0);
}
