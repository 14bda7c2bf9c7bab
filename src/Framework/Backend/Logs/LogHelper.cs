using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Program.Analytics.Records;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>
/// Makes log records for the backend: adds to what the caller tells who plays, where and when. A time below 1 means now; an
/// enter time below 1 the beginning of this run. The player must have logged in once; the id with which they did so stands in no record,
/// for whoever knows it can do the same.
/// </summary>
/// <param name="client">Knows the player.</param>
/// <param name="platform">The operating system.</param>
/// <param name="device">The kind of machine.</param>
/// <param name="gameVersion">The version as one number.</param>
public sealed class LogHelper(WispCoreClient client, string platform, string device, int gameVersion)
{
    public DevLogEntry createDevLog(
        long deviceId, string? file, string? methodName, long line, string? message, object? extra, object? sys, DevLogLevel level,
        LogPriority priority, string? errorCode, string? requestCode, long enterTime, long logTime) => Sign(new DevLogEntry
        {
            errorCode = errorCode,
            requestCode = requestCode,
            level = level.ToCachedString(),
            priority = priority.ToCachedString(),
            file = file,
            methodName = methodName,
            line = line,
            message = message,
            logTime = OrNow(logTime),
            enterTime = OrBeginning(enterTime),
            system = sys,
            deviceId = deviceId,
            extra = extra,
        });

    public AccessLog createAccessLog(
        long deviceId, object? extra, object? system, long testId, string? testGroup, string? reference, long logTime) => Sign(new AccessLog
        {
            vendorId = client.vid.ToCachedString(),
            logTime = OrNow(logTime),
            extra = extra,
            system = system,
            reference = reference,
            deviceId = deviceId,
            testId = testId,
            testGroup = testGroup,
            gameVersion = gameVersion,
        });

    public ActionLog createActionLog(
        long deviceId, long actionId, long itemId, object? sys, object? extra, string? funnelName, long testId, string? testGroup,
        LogPriority priority, long enterTime, long logTime) => Sign(new ActionLog
        {
            actionId = actionId,
            itemId = itemId,
            priority = (long)priority,
            funnelName = funnelName,
            enterTime = OrBeginning(enterTime),
            logTime = OrNow(logTime),
            registrationTime = 0,
            extra = extra,
            deviceId = deviceId,
            testId = testId,
            testGroup = testGroup,
            gameVersion = gameVersion,
            system = sys,
        });

    /// <param name="deviceId">Of the machine.</param>
    /// <param name="actionId">Why it changed.</param>
    /// <param name="diffType">What changed.</param>
    /// <param name="diff">By how much, up or down.</param>
    /// <param name="current">What it is now.</param>
    /// <param name="level">Of the player.</param>
    public DiffLog createDiffLog(
        long deviceId, long actionId, long diffType, long diff, long current, long level, long itemId, object? extra, long testId,
        string? testGroup, LogPriority priority, long enterTime, long logTime) => Sign(new DiffLog
        {
            diffType = diffType,
            diff = diff,
            reason = actionId,
            itemId = itemId,
            priority = (long)priority,
            level = level,
            logTime = OrNow(logTime),
            enterTime = OrBeginning(enterTime),
            extra = extra,
            current = current,
            deviceId = deviceId,
            testId = testId,
            testGroup = testGroup,
            gameVersion = gameVersion,
        });

    public StateLog createStateLog(
        long deviceId, long actionId, object? sys, object? extra, long testId, string? testGroup, string? reference, LogPriority priority,
        long enterTime, long logTime) => Sign(new StateLog
        {
            vendorId = client.vid.ToCachedString(),
            logTime = OrNow(logTime),
            enterTime = OrBeginning(enterTime),
            priority = (long)priority,
            reason = actionId,
            extra = extra,
            reference = reference,
            deviceId = deviceId,
            testId = testId,
            testGroup = testGroup,
            gameVersion = gameVersion,
            system = sys,
        });

    public PaymentLog createPaymentLog(
        long deviceId, long itemId, double? amount, long itemCount, string? offerType, string? paymentVendorId, float usdExchangeRate,
        string? currency, long orderId, string? status, object? extra, object? system, long testId, string? testGroup, long logTime) =>
            Sign(new PaymentLog
            {
                paymentVendorId = paymentVendorId,
                logTime = OrNow(logTime),
                deviceId = deviceId,
                usdExchangeRate = usdExchangeRate,
                itemCount = itemCount,
                itemId = itemId,
                currency = currency,
                amount = amount,
                extra = extra,
                system = system,
                offerType = offerType,
                testId = testId,
                testGroup = testGroup,
                orderId = orderId,
                status = status,
                gameVersion = gameVersion,
            });

    /// <param name="logType">What was measured.</param>
    /// <param name="contextName">Where.</param>
    /// <param name="priority">No part of the record.</param>
    public PerformanceLog createPerformanceLog(
        int? logType, string? contextName, object? sys, object? extra, LogPriority priority, long logTime) =>
        Sign(new PerformanceLog
        {
            logType = logType,
            contextName = contextName,
            enterTime = Timestamp.GetEnterTimeInSeconds(),
            logTime = OrNow(logTime),
            extra = extra,
            gameVersion = gameVersion,
            system = sys,
        });

    /// <summary>Adds what stands in every record: which game, who plays, and on what.</summary>
    private T Sign<T>(T log) where T : IPlayerRecord
    {
        (log.app, log.playerId) = (client.config.AppId, client.GetLongAppUserId());
        (log.device, log.platform, log.clientIp) = (device, platform, ApiClient.ClientIp);
        return log;
    }

    private static long OrNow(long time) => time < 1 ? Timestamp.GetServerTimeInSeconds() : time;
    private static long OrBeginning(long time) => time < 1 ? Timestamp.GetEnterTimeInSeconds() : time;
}
