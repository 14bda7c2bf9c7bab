/*
 * Base for loggers that listen beside the main one. Initialize adds the object to the LogManager
 * and Dispose removes it; in between, records arrive through the Log methods, which do nothing
 * here, so an heir overrides just those it needs.
 */
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>Hears all records of the log. Its heirs override only what their service wants.</summary>
public abstract class PassiveLogger : ILogger, IInitializable, IDisposable
{
    public bool IsMainLogger => false;
    /// <summary>
    /// CrashlyticsLogger turns this on, as it must not wait for the main logger.
    /// </summary>
    public virtual bool IsImmediate => false;

    /// <summary>
    /// An heir that overrides Initialize or Dispose has to call the base method, or it is not
    /// registered, or stays registered after its disposal.
    /// </summary>
    public virtual void Initialize() => LogManager.AddLogger(this);
    public virtual void Dispose() => LogManager.RemoveLogger(this);

    public virtual void LogAccess(Extra? extra, int testId, long logTime) { }

    public virtual void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime)
    { }

    public virtual void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime)
    { }

    public virtual void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime)
    { }

    public virtual void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime)
    { }

    public virtual void LogState(int actionId, Extra? extra, int testId, LogPriority priority, long enterTime, long logTime) { }
    public virtual void LogPerformance(int logType, string? contextName, Extra? extra, long logTime) { }
}
