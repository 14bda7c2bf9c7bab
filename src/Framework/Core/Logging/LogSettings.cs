/*
 * Holds init-only values that LogInstaller reads once while installing; the switches for the
 * server go to FirehoseLogger, the rest to LogManager.
 */
namespace BrindleCove.Framework.Core.Logging;

/// <summary>What is logged in this build, and where to.</summary>
public sealed record LogSettings
{
    public bool PrintLogsToConsole { get; init; } = true;
    public bool UseServerSettings { get; init; } = true;
    public bool SyncLogsToServer { get; init; } = true;
    /// <summary>
    /// LOW is the smallest named priority, so by default no named one is dropped. NORMAL here would
    /// drop the LOW records.
    /// </summary>
    public LogPriority LogActionLevel { get; init; } = LogPriority.LOW;
    public LogPriority LogDiffLevel { get; init; } = LogPriority.LOW;
    public LogPriority LogStateLevel { get; init; } = LogPriority.LOW;
    public LogPriority LogInfoLevel { get; init; } = LogPriority.LOW;
    public LogPriority LogDebugLevel { get; init; } = LogPriority.LOW;
    public LogPriority LogWarningLevel { get; init; } = LogPriority.LOW;
    public LogPriority LogErrorLevel { get; init; } = LogPriority.LOW;
    public LogPriority LogFatalLevel { get; init; } = LogPriority.LOW;
}
