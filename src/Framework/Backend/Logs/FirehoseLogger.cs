/*
 * Collects the game's log records by kind and hands them to a LogDelivery, which sends them or
 * puts them into a file. InitializeManager waits for the player and for settings that enable
 * logging, builds the helper and the delivery, and only then registers with LogManager. Each Log
 * method filters its record, has LogHelper build it and adds it to the pending ones. Access and
 * payment records trigger a save at once; the others wait until the delivery is full or CheckLogs
 * makes its round.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Program.Analytics.Records;
using BrindleCove.Framework.Program.Consent;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>
/// Sends what the game logs to the backend. The server settings say which kinds of records; it doesn't start before they name one.
/// </summary>
public sealed class FirehoseLogger : Service, ILogger, IBufferedLogger
{
    /// <summary>Under this id it is bound whether records are sent at all.</summary>
    internal const string SyncLogsId = "SyncLogs";

    /// <summary>Under this id it is bound whether the server settings are read. Unless they are, nothing is sent.</summary>
    internal const string UseServerSettingsId = "UseServerSettings";

    /// <summary>
    /// Used both while waiting for the settings to enable logging and for the rounds of CheckLogs.
    /// </summary>
    private const float CheckPeriodSeconds = 10;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly TestGroupManager _testGroupManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly ConsentManager _consentManager = null!;
    [Inject(Id = SyncLogsId, Optional = true)] private readonly bool _syncLogs = true;
    [Inject(Id = UseServerSettingsId, Optional = true)] private readonly bool _useServerSettings = true;

    private readonly FirehoseSettings _settings = new();
    /// <summary>
    /// Records counted per class since CheckLogs last cleared this; a class that is absent stands
    /// at zero.
    /// </summary>
    private readonly Dictionary<string, int> _fileLogHistory = [];
    /// <summary>
    /// Not cleared by CheckLogs, unlike the counts, so a ban outlasts the period in which it was
    /// earned.
    /// </summary>
    private readonly HashSet<string> _bannedFiles = [];
    private LogDelivery _delivery = null!; // set by InitializeManager, like the next seven
    private LogHelper _logHelper = null!;
    private LogDeviceInfo sys = null!;
    private PerformanceLogDeviceInfo performanceSys = null!;
    private LogOsVersionInfo actionSys = null!;
    private LogOsVersionInfo stateSys = null!;
    private string _testGroup = "";
    private int _testId;

    public bool IsMainLogger => true;
    public override bool MayWaitForConnection => true;

    /// <summary>
    /// The user and test group managers aren't listed because InitializeManager waits for them
    /// itself.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_connectionManager, _consentManager];

    public override void Dispose()
    {
        // Does nothing if initialization hasn't finished, so disposing early is allowed.
        SaveForQuit();
        LogManager.RemoveLogger(this);
    }

    /// <summary>Sends what waits, or puts it into a file.</summary>
    public void Save()
    {
        // _delivery is null until FirehoseInit has run, so readiness has to be asked first.
        if (IsReady() && _syncLogs) _delivery.Save();
    }

    public void SaveForQuit()
    {
        if (IsReady()) _delivery.SaveLogsToLocal();
    }

    public void LogAccess(Extra? extra, int testId, long logTime)
    {
        if (!Takes(LogTypes.Access)) return;
        _delivery.Pending.accessLogs.Add(_logHelper.createAccessLog(0, extra, sys, TestId(testId), _testGroup, "", logTime));
        Save();
    }

    public void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime)
    {
        // A priority equal to the level passes; only lower ones are dropped.
        if (!Takes(LogTypes.Action) || !IsValidReasonCode(actionId) || priority < _settings.ActionLevel) return;
        _delivery.Pending.actionLogs.Add(_logHelper.createActionLog(
            0, actionId, itemId, actionSys, extra, funnelName, TestId(testId), _testGroup, priority, enterTime, logTime));
        ChecktoLogCount();
    }

    public void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime)
    {
        if (!Takes(LogTypes.Diff) || !IsValidReasonCode(actionId) || priority < _settings.DiffLevel) return;
        _delivery.Pending.diffLogs.Add(_logHelper.createDiffLog(
            0, actionId, diffType, diff, current, level, itemId, extra, TestId(testId), _testGroup, priority, enterTime, logTime));
        ChecktoLogCount();
    }

    public void LogState(int actionId, Extra? extra, int testId, LogPriority priority, long enterTime, long logTime)
    {
        // Unlike actions and diffs, states aren't held against a level; their priority is only
        // recorded.
        if (!Takes(LogTypes.State) || !IsValidReasonCode(actionId)) return;
        _delivery.Pending.stateLogs.Add(
            _logHelper.createStateLog(0, actionId, stateSys, extra, TestId(testId), _testGroup, "", priority, enterTime, logTime));
        ChecktoLogCount();
    }

    public void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime)
    {
        if (!Takes(LogTypes.Payment)) return;
        _delivery.Pending.paymentLogs.Add(_logHelper.createPaymentLog(
            0, itemId, price, 1, offerType, paymentVendorId, 1, currencyCode, orderId, status, extra, sys, TestId(testId), _testGroup,
            logTime));
        Save();
    }

    public void LogPerformance(int logType, string? contextName, Extra? extra, long logTime)
    {
        if (!Takes(LogTypes.Performance)) return;
        _delivery.Pending.performanceLogs.Add(
            _logHelper.createPerformanceLog(logType, contextName, performanceSys, extra, LogPriority.NORMAL, logTime));
        // The caller gives no priority or test id here, so the record gets NORMAL and no test
        // group.
        ChecktoLogCount();
    }

    /// <summary>
    /// Zero is valid; the Log methods silently drop records with a negative code.
    /// </summary>
    public static bool IsValidReasonCode(int code) => code >= 0;

    /// <summary>A class that says too much is heard once more, and then never again in this run.</summary>
    public void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime)
    {
        // Records without a class name share one count and one ban under the empty name.
        var file = className ?? "";
        if (!Takes(LogTypes.Dev) || _bannedFiles.Contains(file)) return;
        var hasWaited = logTime > 0; // like all from before this was ready: they come at once, and may be days old
        var count = _fileLogHistory.GetValueOrDefault(file);
        // The count is read before it is raised. With a limit of 3, records at counts 0 to 3 pass;
        // the fifth finds 4, bans the class and is replaced by the error record below.
        if (count > _settings.DevLogBanLimit && !hasWaited)
        {
            _bannedFiles.Add(file);
            AddDev(DevLogLevel.ERROR, "Reached Critical Developer Log Count", 0, 0, -1, -1);
            return;
        }

        // Records that have waited don't count, so a backlog arriving at once can't get its class
        // banned. They are still dropped if the class is banned already.
        if (!hasWaited) _fileLogHistory[file] = count + 1;
        AddDev(logType, message, lineNumber, errorCode, enterTime, logTime);
        ChecktoLogCount();

        void AddDev(DevLogLevel level, string text, int line, int code, long entered, long logged) =>
            _delivery.Pending.devLogs.Add(_logHelper.createDevLog(
                0, file, methodName, line, text, extra, sys, level, priority, code.ToString(CultureInfo.InvariantCulture), "0", entered,
                logged));
    }

    protected override IEnumerator InitializeManager()
    {
        yield return _userManager.WaitForActivation();
        SetSettings();
        // The pattern also fails for a missing client or a null appuid, so past this loop the
        // client can be used without a check.
        while (!_settings.IsEnabled || _userManager.client is not { appuid.Length: > 0 })
        {
            yield return Wait.Seconds(CheckPeriodSeconds); // a quick start begins with the settings of the last one
            SetSettings();
        }

        // Has to come before FirehoseInit, which reads the test group only once.
        yield return _testGroupManager.WaitForActivation();
        DescribeDevice();
        FirehoseInit();
        SetManagerReady();
        StartRoutine(CheckLogs());
        // The Log methods use _delivery and _logHelper without asking IsReady, so registering
        // before FirehoseInit would make them fail on null.
        LogManager.AddLogger(this);
    }

    protected override void OnApplicationPause(bool paused)
    {
        // A paused game may be ended without further notice, so what is pending goes into a file
        // now. Resuming needs no step here.
        if (paused) SaveForQuit();
    }

    private void FirehoseInit()
    {
        // Group and test id are copied here, so later records carry these values even if the
        // managers' own change.
        var device = _userManager.GetDeviceInfo();
        _logHelper = new LogHelper(_userManager.client!, device.platform ?? "", device._class ?? "", VersionHelper.getGameVersion());
        (_testGroup, _testId) = (_testGroupManager.GetWispTestGroup().ToString(), _userManager.getTestId());
        // Load throws if the platform has no element; the logger then becomes neither ready nor
        // registered.
        var sender = new FirehoseLogSender(_userManager.client!, FirehoseConfig.Load(_userManager.DevelopmentPlatform), _settings);
        // IsOnline is passed as a method, not as a value, so the delivery can ask for the current
        // state each time.
        _delivery = new LogDelivery(_userManager.client!, sender, _settings, IsOnline);
    }

    private void DescribeDevice()
    {
        var culture = CultureInfoExtensions.TryGetCultureInfo(App.Device.Language);
        // A regional culture is replaced by its parent: "en-US" is logged as "English", not as
        // "English (United States)".
        var (language, screen) = ((culture.IsNeutralCulture ? culture : culture.Parent).EnglishName, Screen.Size);
        var (width, height, memory) = ((int)screen.X, (int)screen.Y, App.Device.MemoryMegabytes);
        var version = VersionHelper.getOSVersion();
        sys = new(DeviceHelper.GetPlatform(), version, language, width, height, App.Version, App.Device.Model, memory);
        performanceSys = new(language, version, width, height, memory);
        actionSys = stateSys = new(version);
    }

    private IEnumerator CheckLogs()
    {
        while (true)
        {
            yield return Wait.Seconds(CheckPeriodSeconds);
            // This makes the limit in LogDev one per period of about ten seconds, not one for the
            // whole run.
            _fileLogHistory.Clear();
            // Changed server settings take effect here, without a restart.
            SetSettings();
            Save();
        }
    }

    private void SetSettings()
    {
        if (_useServerSettings) _settings.Read(_userManager.Settings);
    }

    /// <summary>What is never sent needn't be made.</summary>
    private bool Takes(LogTypes kind) => _syncLogs && _settings.Sends(kind);

    /// <summary>
    /// Anything below 1 means that the caller named no test: 0 or -1 becomes the player's own id,
    /// while 7 stays 7.
    /// </summary>
    private int TestId(int given) => given < 1 ? _testId : given;

    private void ChecktoLogCount()
    {
        // Below that, records wait for CheckLogs, which saves however few there are.
        if (_delivery.IsFull) Save();
    }

    /// <summary>
    /// A connection still being checked counts as offline, and so does a start made offline, even
    /// when the backend answers by now.
    /// </summary>
    private bool IsOnline() => _connectionManager.InternetStatus == InternetReachability.Internet && !_userManager.IsOfflineStart;
}
