/*
 * Defines one immutable record per kind of log; PersistentLogger creates them and LogSession turns
 * them back into calls to LogManager.
 */
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Framework.Core.Logging.Persistent;

// What the file of kept records holds. Times are Unix seconds on the server clock.

public sealed record AccessLog(long LogTime, int TestId, Extra? Extra);

public sealed record ActionLog(
    long LogTime, long EnterTime, LogPriority Priority, int ActionId, int ItemId, string? FunnelName, int TestId, Extra? Extra);

public sealed record DevLog(
    long LogTime, long EnterTime, DevLogLevel Type, LogPriority Priority, string Message, string? ClassName, string? MethodName,
    int LineNumber, int ErrorCode, Extra? Extra);

/// <summary>
/// Six ints stand side by side here, so swapped arguments would compile and be noticed only in the
/// logs.
/// </summary>
public sealed record DiffLog(
    long LogTime, long EnterTime, LogPriority Priority, int ActionId, int ItemId, int DiffType, int Diff, int Current, int Level,
    int TestId, Extra? Extra);

public sealed record PaymentLog(
    long LogTime, long ItemId, double Price, string? CurrencyCode, string? OfferType, string? PaymentVendorId, long OrderId,
    string? Status, int TestId, Extra? Extra);

/// <summary>
/// Unlike in the other records, the time comes third, after the type and the context name.
/// </summary>
public sealed record PerformanceLog(int LogType, string? ContextName, long LogTime, Extra? Extra);

public sealed record StateLog(long LogTime, long EnterTime, LogPriority Priority, int ActionId, int TestId, Extra? Extra);
