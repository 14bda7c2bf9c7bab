using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Program.Analytics;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>Lets the report of a crash tell what happened before it.</summary>
public sealed class CrashlyticsLogger : PassiveLogger
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;

    public override void Initialize()
    {
        CrashlyticsWrapper.SetKeyValue("Scene", Scenes.Active.Name);
        if (_connectionManager.IsReady()) NoteConnection();
        Scenes.ActiveChanged += OnActiveSceneChanged;
        App.LogMessage += OnLogMessage;
        _signalBus.Subscribe<InternetStatusChangedSignal>(NoteConnection);
        base.Initialize();
    }

    public override void Dispose()
    {
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        App.LogMessage -= OnLogMessage;
        _signalBus.TryUnsubscribe<InternetStatusChangedSignal>(NoteConnection);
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

    private static void OnActiveSceneChanged(Scene from, Scene to) => CrashlyticsWrapper.SetKeyValue("Scene", to.Name);

    private static void OnLogMessage(LogLine line)
    {
        if (line.Kind != LogKind.Exception) CrashlyticsWrapper.Log($"AppLog | [{NameOf(line.Kind)}] {line.Text}");
    }

    private static string NameOf(LogKind kind) => kind == LogKind.Info ? "Log" : kind.ToString();

    private void NoteConnection()
    {
        CrashlyticsWrapper.SetKeyValue("NetworkStatus", _connectionManager.GetNetworkType());
        CrashlyticsWrapper.SetKeyValue("InternetStatus", _connectionManager.InternetStatus.ToCachedString());
    }
}
