/*
 * Applies LogSettings when the container is set up. The levels and the console switch are copied
 * into the static LogManager, two server flags are bound for FirehoseLogger, and FileLogger is
 * bound as a single eager object in the logger dispose group.
 */
using BrindleCove.Framework.Backend.Logs;

namespace BrindleCove.Framework.Core.Logging;

public sealed class LogInstaller : Installer
{
    /// <summary>Everybody else, the save included, still logs while being disposed, so loggers go last.</summary>
    internal const int LoggerGroup = 200;

    public LogSettings Settings { get; init; } = new();

    public override void InstallBindings()
    {
        // Stays the first step: an eager service made earlier would log under LogManager's default
        // levels.
        ApplyLevels();
        // This binding and the next are both plain bools, so only the id tells them apart.
        Container.Bind<bool>().AsInstance(Settings.SyncLogsToServer).Id(FirehoseLogger.SyncLogsId).OnlyInto<FirehoseLogger>();
        Container.Bind<bool>().AsInstance(Settings.UseServerSettings).Id(FirehoseLogger.UseServerSettingsId).OnlyInto<FirehoseLogger>();
        Container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager().DisposeOrder(LoggerGroup);
    }

    // Before any service of the context can log.
    private void ApplyLevels()
    {
        LogManager.PrintLogs = Settings.PrintLogsToConsole;
        LogManager.LogActionLevel = Settings.LogActionLevel;
        LogManager.LogDiffLevel = Settings.LogDiffLevel;
        LogManager.LogStateLevel = Settings.LogStateLevel;
        LogManager.LogInfoLevel = Settings.LogInfoLevel;
        LogManager.LogDebugLevel = Settings.LogDebugLevel;
        LogManager.LogWarningLevel = Settings.LogWarningLevel;
        LogManager.LogErrorLevel = Settings.LogErrorLevel;
        LogManager.LogFatalLevel = Settings.LogFatalLevel;
    }
}
