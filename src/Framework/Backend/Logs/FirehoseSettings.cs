using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>What the server settings say about logs: which kinds are sent, and how many.</summary>
internal sealed class FirehoseSettings
{
    private const string FirehoseDevLogEnableKey = "FirehoseDevLogEnable";
    private const string FirehoseActionLogEnableKey = "FirehoseActionLogEnable";
    private const string FirehoseAccessLogEnableKey = "FirehoseAccessLogEnable";
    private const string FirehoseDiffLogEnableKey = "FirehoseDiffLogEnable";
    private const string FirehosePaymentLogEnableKey = "FirehosePaymentLogEnable";
    private const string FirehoseStateLogEnableKey = "FirehoseStateLogEnable";
    private const string FirehosePerformanceLogEnableKey = "FirehosePerformanceLogEnabled";
    private const string LogLevelKey = "LogLevel";
    private const string WarningLogLevelKey = "WarningLogLevel";
    private const string ErrorLogLevelKey = "ErrorLogLevel";
    private const string ActionLogLevelKey = "ActionLogLevel";
    private const string DiffLogLevelKey = "DiffLogLevel";
    private const string ErrorCodeFilterKey = "DevLogErrorCodeFilter";
    private const string DeveloperLogLimitKey = "FirehoseDeveloperLogLimit";
    private const string SyncLogLimitKey = "FirehoseSyncLogLimit";
    private const string LogFailBlockLimitKey = "LogFailBlockLimit";
    private const string LogFailBlockCountDownKey = "LogFailBlockCountDown";

    private static readonly (string Key, LogTypes Kind)[] Switches =
    [
        (FirehoseDevLogEnableKey, LogTypes.Dev), (FirehoseActionLogEnableKey, LogTypes.Action),
        (FirehoseAccessLogEnableKey, LogTypes.Access), (FirehoseDiffLogEnableKey, LogTypes.Diff),
        (FirehosePaymentLogEnableKey, LogTypes.Payment), (FirehoseStateLogEnableKey, LogTypes.State),
        (FirehosePerformanceLogEnableKey, LogTypes.Performance),
    ];

    private readonly HashSet<LogTypes> _sent = [];
    private string? _filter;

    /// <summary>At least one kind is sent.</summary>
    public bool IsEnabled => _sent.Count > 0;

    /// <summary>Records in one batch; so many waiting ones are sent at once.</summary>
    public int MaxSyncCount { get; private set; } = 50;

    /// <summary>Developer messages of one class within ten seconds. Whichever has said more is silenced.</summary>
    public int DevLogBanLimit { get; private set; } = 25;

    /// <summary>So many failures in a row bring a rest.</summary>
    public int FailCountLimit { get; private set; } = 5;

    /// <summary>Seconds of the first rest.</summary>
    public int FailCountDownTime { get; private set; } = 120;
    public LogPriority ActionLevel { get; private set; }
    public LogPriority DiffLevel { get; private set; }

    public bool Sends(LogTypes kind) => _sent.Contains(kind);

    /// <summary>What isn't among them stays as it is. Some levels hold for all logs, not only for those that are sent.</summary>
    public void Read(IReadOnlyDictionary<string, string> settings)
    {
        foreach (var (key, kind) in Switches)
        {
            if (ServerSwitches.IsOn(settings.GetValueOrDefault(key), usual: _sent.Contains(kind))) _sent.Add(kind);
            else _sent.Remove(kind);
        }

        // With a limit of 0 nothing would ever be sent.
        if (Number(SyncLogLimitKey, MaxSyncCount) is > 0 and var records) MaxSyncCount = records;
        if (Number(LogFailBlockLimitKey, FailCountLimit) is > 0 and var failures) FailCountLimit = failures;
        DevLogBanLimit = Number(DeveloperLogLimitKey, DevLogBanLimit);
        FailCountDownTime = Number(LogFailBlockCountDownKey, FailCountDownTime);
        ActionLevel = Level(ActionLogLevelKey) ?? ActionLevel;
        DiffLevel = Level(DiffLogLevelKey) ?? DiffLevel;
        if (Level(LogLevelKey) is { } level) (LogManager.LogInfoLevel, LogManager.LogDebugLevel) = (level, level);
        if (Level(WarningLogLevelKey) is { } warnings) LogManager.LogWarningLevel = warnings;
        if (Level(ErrorLogLevelKey) is { } errors) (LogManager.LogErrorLevel, LogManager.LogFatalLevel) = (errors, errors);
        if (settings.TryGetValue(ErrorCodeFilterKey, out var filter) && filter != _filter) SetFilter(_filter = filter);

        int Number(string key, int present) => settings.GetValueOrDefault(key).ParseOrDefault(present);
        LogPriority? Level(string key) =>
            settings.TryGetValue(key, out var text) ? text.ToUpperInvariant().ToEnum(default(LogPriority)) : null;
    }

    // One that can't be read leaves the one before.
    private static void SetFilter(string text)
    {
        try
        {
            if (JsonSupport.LoadFromString<Dictionary<string, int[]?>>(text).GetValueOrDefault("filteredErrorCodes") is { } codes)
                LogManager.filteredErrorCodes = codes;
        }
        catch (Exception e)
        {
            App.Log(LogKind.Warning, "The filter of error codes can't be read: " + e.Message);
        }
    }
}
