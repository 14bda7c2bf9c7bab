namespace BrindleCove.Framework.Core.Logging;

/// <summary>
/// Receives log records from <see cref="LogManager"/>. Times are whole seconds on the server clock; -1 means that the
/// logger fills in the time itself.
/// </summary>
public interface ILogger
{
    /// <summary>The one that makes records final. Until there is one, records are kept back for it.</summary>
    bool IsMainLogger { get; }

    /// <summary>Hears of everything at once, even while the main logger isn't there yet, and first of how the run began.</summary>
    bool IsImmediate => false;

    void LogAccess(IReadOnlyDictionary<string, object?>? extra, int testId, long logTime);

    void LogAction(
        int actionId, int itemId, IReadOnlyDictionary<string, object?>? extra, string? funnelName, int testId, LogPriority priority,
        long enterTime, long logTime);

    void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, IReadOnlyDictionary<string, object?>? extra, int testId,
        LogPriority priority, long enterTime, long logTime);

    void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber,
        IReadOnlyDictionary<string, object?>? extra, int errorCode, long enterTime, long logTime);

    void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        IReadOnlyDictionary<string, object?>? extra, int testId, long logTime);

    void LogState(
        int actionId, IReadOnlyDictionary<string, object?>? extra, int testId, LogPriority priority, long enterTime, long logTime);

    /// <param name="logType">The kind of measurement, chosen by the caller.</param>
    void LogPerformance(int logType, string? contextName, IReadOnlyDictionary<string, object?>? extra, long logTime);
}
