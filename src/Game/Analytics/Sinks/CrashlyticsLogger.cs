using BrindleCove.Framework.Program.Analytics;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>
/// Lets the report of a crash tell what happened before it, wherever a service takes such reports. On a desktop none does yet: there the
/// log file tells of crashes.
/// </summary>
public sealed class CrashlyticsLogger : PassiveLogger
{
    /// <summary>A crash may come before the main logger is there. What that one gets from earlier runs tells nothing of this one.</summary>
    public override bool IsImmediate => true;

    public override void Initialize()
    {
        App.LogMessage += OnLogMessage;
        base.Initialize();
    }

    public override void Dispose()
    {
        App.LogMessage -= OnLogMessage;
        base.Dispose();
    }

    public override void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime) =>
        CrashlyticsWrapper.Log($"Action | {LogNameHelper.GetName(actionId)} -> {itemId}");

    /// <summary>What is printed comes by the console.</summary>
    public override void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime)
    {
        if (!LogManager.PrintLogs) CrashlyticsWrapper.Log($"DevLog | [{logType.ToCachedString()}] [{className}.{methodName}] {message}");
    }

    private static void OnLogMessage(LogLine line)
    {
        if (line.Kind != LogKind.Exception) CrashlyticsWrapper.Log($"AppLog | [{line.Kind.ToCachedString()}] {line.Text}");
    }
}
