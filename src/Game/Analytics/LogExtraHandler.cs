/*
 * Builds the extra fields that go with each kind of log record, from one table whose entries pair
 * a key with the kinds that carry it and a function that reads its value. Initialize registers the
 * object with LogManager and Dispose removes it again. Each Get method asks GenerateLog for one
 * kind, and the fitting readers are then called afresh. Values from the save fall back to
 * placeholders until the data manager is ready. Action records alone get a field from outside the
 * table, the experiment groups.
 */
using System.Text.Json;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.State;

namespace BrindleCove.Game.Analytics;

/// <summary>Adds to every record of the log which version was played, how far the player is and where.</summary>
public sealed class LogExtraHandler : ILogExtraHandler, IInitializable, IDisposable
{
    /// <summary>
    /// Reported for a number that cannot be had, so that a missing save does not look like a score
    /// of 0.
    /// </summary>
    private const int Unknown = -1;
    private const string NoGroup = "X";

    [Inject] private readonly SessionCounter _sessionCounter = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly FirebaseRemoteConfigWrapper _firebaseRemoteConfigWrapper = null!;
    [Inject] private readonly RemoteConfigSyncManager _remoteConfigSyncManager = null!;

    /// <summary>
    /// Keys must differ among entries that share a kind, as GenerateLog uses Add, which throws on a
    /// key that is already there.
    /// </summary>
    private readonly List<(string Key, LogType Kinds, Func<object?> Read)> _includeToLogs;

    /// <summary>
    /// Nothing is read here: the functions are only stored and run when a record is built, so the
    /// injected fields need to be filled only by then.
    /// </summary>
    public LogExtraHandler()
    {
        // This is 1 + 2 + 4 + 8 = 15, and the next one adds 16 and 32 to make 63. An entry drops a
        // kind with & ~: play without Access is 14, which leaves action, state and payment
        // records.
        const LogType play = LogType.Access | LogType.Action | LogType.State | LogType.Payment;
        const LogType all = play | LogType.Dev | LogType.Diff;
        _includeToLogs =
        [
            ("appVersion", all, () => App.Version),
            ("platform", all, () => "Standalone"),
            ("bundleVersion", play, () => BundleVersion),
            ("settingVersionCode", play, () => SettingVersionCode),
            ("levelVersionCode", play & ~LogType.Access, () => Unknown),
            ("levelUpdateTime", LogType.Action | LogType.State, () => (long)Unknown),
            ("dataVersion", play, () => Common?.Version ?? ""),
            ("level", all & ~LogType.Diff, () => Common?.Level ?? Unknown),
            ("coin", play, () => Score(ScoreType.Coin)),
            ("gem", play, () => Score(ScoreType.Gem)),
            ("energy", play, () => Score(ScoreType.Energy)),
            ("maxEnergy", play, () => Score(ScoreType.MaxEnergy)),
            ("experience", play, () => Score(ScoreType.Experience)),
            ("totalPayment", all, () => GetDataSafe<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT)?.TotalPayment ?? Unknown),
            ("appLang", play & ~LogType.Action, () => GetDataSafe<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS)
                ?.Language ?? ""),
            ("scene", LogType.Dev, () => Scenes.Active.Name),
            ("device_guid", LogType.Dev, () => _userManager.GetUserDeviceID()),
            ("sessionIndex", all, () => _sessionCounter.CurrentSessionIndex),
            ("sessionNo", LogType.State, () => AppInfo?.SessionNo ?? Unknown),
            ("sessionTotalDuration", LogType.State, () => AppInfo?.SessionTotalDuration ?? Unknown),
            ("activeMap", all, () => Expeditions?.LastSeenMapIndex ?? ""),
            ("lastUnlockedMap", all, () => Expeditions?.LastUnlockedMapIndex ?? ""),
        ];
    }

    /// <summary>The kinds of records.</summary>
    [Flags]
    public enum LogType
    {
        /// <summary>
        /// Each kind needs a bit of its own, because entries combine them and are tested with
        /// HasFlag. None would fit every entry, since HasFlag of 0 is true for any value.
        /// </summary>
        None = 0,
        Access = 1,
        Action = 2,
        State = 4,
        Payment = 8,
        Dev = 16,
        Diff = 32,
    }

    /// <summary>Set by the loading screen as soon as they are known.</summary>
    public string BundleVersion { get; set; } = "";
    /// <summary>
    /// Stays -1 in the records until it is set; a record takes the value of the moment in which it
    /// is built.
    /// </summary>
    public int SettingVersionCode { get; set; } = Unknown;

    private WispCommonData? Common => GetDataSafe<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);
    private WispAppInfoData? AppInfo => GetDataSafe<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO);
    private WispExpeditionsData? Expeditions => GetDataSafe<WispExpeditionsData>(WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS);

    public void Initialize() => LogManager.SetExtraHandler(this);
    public void Dispose() => LogManager.RemoveExtraHandler(this);

    public IReadOnlyDictionary<string, object?> GetAccessExtra() => GenerateLog(LogType.Access);
    public IReadOnlyDictionary<string, object?> GetStateExtra() => GenerateLog(LogType.State);
    public IReadOnlyDictionary<string, object?> GetPaymentExtra() => GenerateLog(LogType.Payment);
    public IReadOnlyDictionary<string, object?> GetDevExtra() => GenerateLog(LogType.Dev);
    public IReadOnlyDictionary<string, object?> GetDiffExtra() => GenerateLog(LogType.Diff);
    /// <summary>
    /// Performance has no bit of its own, so changing which entries carry Access changes these
    /// records too.
    /// </summary>
    public IReadOnlyDictionary<string, object?> GetPerformanceExtra() => GenerateLog(LogType.Access);

    public IReadOnlyDictionary<string, object?> GetActionExtra()
    {
        var extra = GenerateLog(LogType.Action);
        var groups = ExperimentGroups();
        // The groups go in as one JSON text, not as a nested object, and the key is missing
        // altogether when there are none.
        if (groups.Count > 0) extra["firebaseTestParameters"] = JsonSerializer.Serialize(groups);
        return extra;
    }

    /// <summary>
    /// Returns a new dictionary at each call, which is why GetActionExtra may add to it.
    /// </summary>
    private Dictionary<string, object?> GenerateLog(LogType kind)
    {
        var extra = new Dictionary<string, object?>(_includeToLogs.Count, StringComparer.Ordinal);
        foreach (var (key, kinds, read) in _includeToLogs)
        {
            // Readers of other kinds are not called at all. One that throws ends the whole record,
            // as nothing is caught here.
            if (kinds.HasFlag(kind)) extra.Add(key, read());
        }

        return extra;
    }

    private Dictionary<string, string> ExperimentGroups()
    {
        // One source lists the keys and the other names the group of each, so both must be ready;
        // until then there are no groups.
        if (!_firebaseRemoteConfigWrapper.IsReady() || !_remoteConfigSyncManager.IsReady()) return [];
        return _firebaseRemoteConfigWrapper.GetTestGroupKeys()
            .Select(key => (Key: key, Group: _remoteConfigSyncManager.GetTestGroupName(key, NoGroup)))
            .Where(entry => entry.Group != NoGroup).ToDictionary(entry => entry.Key, entry => entry.Group, StringComparer.Ordinal);
    }

    /// <summary>
    /// Gives -1 if the save is not ready, if it holds no scores or if this one is not among them; a
    /// stored 0 is reported as 0.
    /// </summary>
    private int Score(int scoreType) =>
        GetDataSafe<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)?.Score is { } scores
        && scores.TryGetValue(InventoryKeys.Of(scoreType), out var value) ? value : Unknown;

    /// <summary>
    /// Null before the data manager is ready, so callers must go on with ?. and a placeholder.
    /// </summary>
    private T? GetDataSafe<T>(string keyword) where T : SerializableData =>
        _dataManager.IsReady() ? _dataManager.GetData<T>(keyword) : null;
}
