using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Services.LogService;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Program.Analytics.Records;
using BrindleCove.Framework.Program.Consent;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>
/// Sends log records to the backend in batches. While it can't, they wait in files, which go first when it can again. The
/// server settings say which kinds are sent; it doesn't start before they name one.
/// </summary>
public sealed class FirehoseLogger : Service, ILogger, IBufferedLogger
{
    /// <summary>Under this id it is bound whether records are sent at all.</summary>
    internal const string SyncLogsId = "SyncLogs";

    /// <summary>Under this id it is bound whether the server settings are read. Unless they are, nothing is sent.</summary>
    internal const string UseServerSettingsId = "UseServerSettings";

    /// <summary>The backend's word for a record that it will never take.</summary>
    private const string MalformedRecord = "malformed-record";

    private const float CheckPeriodSeconds = 10;

    /// <summary>While neither the backend nor the disk takes anything.</summary>
    private const int MostInMemory = 1000;

    private static readonly LogTypes[] SendingOrder =
        [LogTypes.Dev, LogTypes.Access, LogTypes.Action, LogTypes.Diff, LogTypes.State, LogTypes.Payment, LogTypes.Performance];

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly TestGroupManager _testGroupManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly ConsentManager _consentManager = null!;
    [Inject(Id = SyncLogsId, Optional = true)] private readonly bool _syncLogs = true;
    [Inject(Id = UseServerSettingsId, Optional = true)] private readonly bool _useServerSettings = true;

    private readonly FirehoseSettings _settings = new();
    private readonly Dictionary<string, int> _fileLogHistory = [];
    private readonly HashSet<string> _bannedFiles = [];
    private LogCollection _pending = new();
    private LogFiles _files = null!; // set by InitializeManager, like the next four
    private LogHelper _logHelper = null!;
    private LogDeviceInfo _sys = null!;
    private PerformanceLogDeviceInfo _performanceSys = null!;
    private LogOsVersionInfo _osVersion = null!;
    private FirehoseLogSender? _sender;
    private string _testGroup = "";
    private int _testId;

    /// <summary>It is tried again at the next check, and with the few records that are saved at once.</summary>
    private bool _hasDiskFailed;

    public bool IsMainLogger => true;
    public override bool MayWaitForConnection => true;

    public override IReadOnlyList<IService?> GetDependencies() => [_connectionManager, _consentManager];

    public override void Dispose()
    {
        if (IsReady()) SaveLogsToLocal();
        LogManager.RemoveLogger(this);
    }

    /// <summary>Sends what waits, or puts it into a file.</summary>
    public void Save()
    {
        if (!IsReady()) return;
        if (!_syncLogs) _pending = new();
        else if (CanSend()) SaveLogsToServer();
        else SaveLogsToLocal();
    }

    public void SaveForQuit()
    {
        if (IsReady()) SaveLogsToLocal();
    }

    public void LogAccess(Extra? extra, int testId, long logTime)
    {
        if (!_settings.Sends(LogTypes.Access)) return;
        _pending.accessLogs.Add(_logHelper.createAccessLog(0, extra, _sys, TestId(testId), _testGroup, "", logTime));
        Save();
    }

    public void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime)
    {
        if (!_settings.Sends(LogTypes.Action) || actionId < 0 || priority < _settings.ActionLevel) return;
        _pending.actionLogs.Add(_logHelper.createActionLog(
            0, actionId, itemId, _osVersion, extra, funnelName, TestId(testId), _testGroup, priority, enterTime, logTime));
        SaveIfFull();
    }

    public void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime)
    {
        if (!_settings.Sends(LogTypes.Diff) || actionId < 0 || priority < _settings.DiffLevel) return;
        _pending.diffLogs.Add(_logHelper.createDiffLog(
            0, actionId, diffType, diff, current, level, itemId, extra, TestId(testId), _testGroup, priority, enterTime, logTime));
        SaveIfFull();
    }

    public void LogState(int actionId, Extra? extra, int testId, LogPriority priority, long enterTime, long logTime)
    {
        if (!_settings.Sends(LogTypes.State) || actionId < 0) return;
        _pending.stateLogs.Add(
            _logHelper.createStateLog(0, actionId, _osVersion, extra, TestId(testId), _testGroup, "", priority, enterTime, logTime));
        SaveIfFull();
    }

    public void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime)
    {
        if (!_settings.Sends(LogTypes.Payment)) return;
        _pending.paymentLogs.Add(_logHelper.createPaymentLog(
            0, itemId, price, 1, offerType, paymentVendorId, 1, currencyCode, orderId, status, extra, _sys, TestId(testId), _testGroup,
            logTime));
        Save();
    }

    public void LogPerformance(int logType, string? contextName, Extra? extra)
    {
        if (!_settings.Sends(LogTypes.Performance)) return;
        _pending.performanceLogs.Add(_logHelper.createPerformanceLog(logType, contextName, _performanceSys, extra, LogPriority.NORMAL));
        SaveIfFull();
    }

    /// <summary>A class that says too much is heard once more, and then never again in this run.</summary>
    public void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime)
    {
        var file = className ?? "";
        if (!_settings.Sends(LogTypes.Dev) || _bannedFiles.Contains(file)) return;
        var hasWaited = logTime > 0; // like all from before this was ready: they come at once, and may be days old
        var count = _fileLogHistory.GetValueOrDefault(file);
        if (count > _settings.DevLogBanLimit && !hasWaited)
        {
            _bannedFiles.Add(file);
            AddDev(DevLogLevel.ERROR, "Reached Critical Developer Log Count", 0, 0, -1, -1);
            return;
        }

        if (!hasWaited) _fileLogHistory[file] = count + 1;
        AddDev(logType, message, lineNumber, errorCode, enterTime, logTime);
        SaveIfFull();

        void AddDev(DevLogLevel level, string text, int line, int code, long entered, long logged) =>
            _pending.devLogs.Add(_logHelper.createDevLog(
                0, file, methodName, line, text, extra, _sys, level, priority, code.ToString(CultureInfo.InvariantCulture), "0", entered,
                logged));
    }

    protected override IEnumerator InitializeManager()
    {
        yield return _userManager.WaitForActivation();
        ReadSettings();
        while (!_settings.IsEnabled || _userManager.client is not { appuid.Length: > 0 })
        {
            yield return Wait.Seconds(CheckPeriodSeconds); // a quick start begins with the settings of the last one
            ReadSettings();
        }

        yield return _testGroupManager.WaitForActivation();
        DescribeDevice();
        var device = _userManager.GetDeviceInfo();
        _logHelper = new LogHelper(_userManager.client!, device.platform ?? "", device.@class ?? "", VersionHelper.getGameVersion());
        (_testGroup, _testId) = (_testGroupManager.GetWispTestGroup().ToString(), _userManager.getTestId());
        _files = new LogFiles();
        _sender = new FirehoseLogSender(_userManager.client!, FirehoseConfig.Load(_userManager.DevelopmentPlatform));
        SetManagerReady();
        StartRoutine(CheckLogs());
        LogManager.AddLogger(this);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused && IsReady()) SaveLogsToLocal();
    }

    private void DescribeDevice()
    {
        var culture = CultureInfoExtensions.TryGetCultureInfo(App.Device.Language);
        var (language, screen) = ((culture.IsNeutralCulture ? culture : culture.Parent).EnglishName, Screen.Size);
        var (width, height, memory) = ((int)screen.X, (int)screen.Y, App.Device.MemoryMegabytes);
        var version = DeviceHelper.GetMajorOsVersion();
        _sys = new(DeviceHelper.GetPlatform(), version, language, width, height, App.Version, App.Device.Model, memory);
        _performanceSys = new(language, version, width, height, memory);
        _osVersion = new(version);
    }

    private IEnumerator CheckLogs()
    {
        while (true)
        {
            yield return Wait.Seconds(CheckPeriodSeconds);
            _fileLogHistory.Clear();
            ReadSettings();
            Save();
        }
    }

    private void ReadSettings()
    {
        if (_useServerSettings) _settings.Read(_userManager.Settings);
        if (_sender == null) return;
        (_sender.LogFailCountLimit, _sender.LogFailCountDownTime) = (_settings.FailCountLimit, _settings.FailCountDownTime);
    }

    private int TestId(int given) => given < 1 ? _testId : given;

    private void SaveIfFull()
    {
        if (_pending.GetLogCount() >= _settings.MaxSyncCount && !_hasDiskFailed) Save();
    }

    private bool CanSend() => _connectionManager.InternetStatus == InternetReachability.Internet
        && !_userManager.IsOfflineStart && _sender!.IsAvailable();

    // A fault of the disk is logged, and that record must find an empty list.
    private void SaveLogsToLocal()
    {
        if (!_syncLogs || _pending.GetLogCount() == 0) return;
        var records = _pending;
        _pending = new();
        _hasDiskFailed = !_files.Write(records);
        if (!_hasDiskFailed) return;
        records.Add(_pending);
        _pending = records.GetBatchCollection(MostInMemory);
    }

    private void SaveLogsToServer()
    {
        var file = _files.Any ? _files.TakeOldest() : null;
        var batch = file != null ? LogFiles.Read(file) : _pending.GetBatchCollection(_settings.MaxSyncCount);
        if (file != null && _pending.GetLogCount() >= _settings.MaxSyncCount) SaveLogsToLocal();
        batch.FixPlayerIds(_userManager.client!.GetLongAppUserId(), ApiClient.ClientIp, _sender!.CognitoIdentityId);
        if (batch.GetLogCount() > 0) Send(batch, file);
        else if (file != null) LogFiles.Delete(file);
    }

    /// <summary>What isn't taken waits again. When everything has been answered, the next batch goes.</summary>
    /// <param name="file">Where the batch waited. It goes with the last answer: until then the game may end.</param>
    private void Send(LogCollection batch, string? file)
    {
        var kinds = SendingOrder.Where(kind => batch.GetLogList(kind).Count > 0).ToList();
        var open = kinds.Count;
        foreach (var kind in kinds)
        {
            var records = batch.GetLogList(kind);
            _sender!.BatchSend(kind, records, response => End(kind, FindUntaken(kind, records, response)), _ => End(kind, records));
        }

        void End(LogTypes kind, IEnumerable refused)
        {
            foreach (var record in refused) _pending.GetLogList(kind).Add(record);
            if (--open > 0) return;
            if (file != null) LogFiles.Delete(file);
            Save();
        }
    }

    /// <summary>What may go again. A record that nobody can read never arrives, and would go for ever.</summary>
    private static IEnumerable<object?> FindUntaken(LogTypes kind, IList records, RecordBatchResponse response)
    {
        if (response.failed == 0 || response.errors is not { } errors) return [];
        var refused = records.Cast<object?>().Zip(errors).Where(answer => answer.Second != null)
            .ToLookup(answer => answer.Second == MalformedRecord, answer => answer.First);
        if (refused.Contains(true))
            App.Log(LogKind.Warning, $"{refused[true].Count()} log records of kind {kind} are malformed and are dropped");
        return refused[false];
    }
}
