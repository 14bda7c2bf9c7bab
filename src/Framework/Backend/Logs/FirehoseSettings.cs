using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>What the server settings say about logs: which kinds are sent, and how many.</summary>
internal sealed class FirehoseSettings
{
    private static readonly (string Key, LogTypes Kind)[] Switches =
    [
        ("FirehoseDevLogEnable", LogTypes.Dev), ("FirehoseActionLogEnable", LogTypes.Action), ("FirehoseAccessLogEnable", LogTypes.Access),
        ("FirehoseDiffLogEnable", LogTypes.Diff), ("FirehosePaymentLogEnable", LogTypes.Payment),
        ("FirehoseStateLogEnable", LogTypes.State),
        ("FirehosePerformanceLogEnabled", LogTypes.Performance),
    ];

    private readonly HashSet<LogTypes> _sent = [];
    private string? _filter;

    /// <summary>At least one kind is sent.</summary>
    public bool IsEnabled => _sent.Count > 0;

    /// <summary>Records in one batch; so many waiting ones are sent at once.</summary>
    public int MaxSyncCount { get; private set; } = 50;

    /// <summary>Developer messages of one class within ten seconds.</summary>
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
            if (!settings.TryGetValue(key, out var text)) continue;
            if (bool.TryParse(text, out var isOn) && isOn) _sent.Add(kind);
            else _sent.Remove(kind);
        }

        if (Number("FirehoseSyncLogLimit", MaxSyncCount) is > 0 and var limit) MaxSyncCount = limit; // else nothing would ever be sent
        DevLogBanLimit = Number("FirehoseDeveloperLogLimit", DevLogBanLimit);
        FailCountLimit = Number("LogFailBlockLimit", FailCountLimit);
        FailCountDownTime = Number("LogFailBlockCountDown", FailCountDownTime);
        ActionLevel = Level("ActionLogLevel") ?? ActionLevel;
        DiffLevel = Level("DiffLogLevel") ?? DiffLevel;
        if (Level("LogLevel") is { } level) (LogManager.LogInfoLevel, LogManager.LogDebugLevel) = (level, level);
        if (Level("WarningLogLevel") is { } warnings) LogManager.LogWarningLevel = warnings;
        if (Level("ErrorLogLevel") is { } errors) (LogManager.LogErrorLevel, LogManager.LogFatalLevel) = (errors, errors);
        if (settings.TryGetValue("DevLogErrorCodeFilter", out var filter) && filter != _filter) SetFilter(_filter = filter);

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
