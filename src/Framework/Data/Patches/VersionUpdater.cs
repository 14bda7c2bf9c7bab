using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches;

/// <summary>
/// Looks at every save that was loaded: may this version of the game play it, and which patches does it still need? They
/// work on copies, and only if all succeed does the store receive what they changed.
/// </summary>
public sealed class VersionUpdater : Component, IDataStorageModifier
{
    public const string LocalDataSource = "local";
    public const string CloudDataSource = "cloud";

    private const string ChainMethod = "CheckAndApplyVersionPatchers";

    [Inject] private readonly IVersionUpdaterSettings _settings = null!;

    private readonly List<Version> _forbiddenVersions = [];
    private IReadOnlyList<ConditionedVersionConstraint> _conditionedVersionConstraints = [];
    private Version? _minVersion;
    private bool _isReady;
    private bool _isRunning;

    private TemporaryDataSource _temporaryDataSource = new("", new Dictionary<string, SerializableData>());
    private Version? _dataVersion; // of the save that is being patched; none until it was read

    public Version InstalledVersion => _settings.InstalledVersion;
    public bool IsLocalData => _temporaryDataSource.DataSource == LocalDataSource;
    public bool IsRemoteData => _temporaryDataSource.DataSource == CloudDataSource;

    /// <summary>A record of the save that is being patched.</summary>
    public T? GetData<T>(string dataKeyword) where T : SerializableData => _temporaryDataSource.GetData<T>(dataKeyword);

    public void SetData(string dataKeyword, SerializableData record) => _temporaryDataSource.SetData(dataKeyword, record);

    /// <summary>
    /// Answers with the records that changed (or none), or that the save can't be brought up to this version: within the call, if nothing
    /// has to be waited for. If the game itself has to be updated first, the player is told and no answer comes. Runs wait for each other.
    /// </summary>
    public void StartVersionControl(
        string dataSource, IReadOnlyDictionary<string, SerializableData> dataDictionary,
        Action<IReadOnlyDictionary<string, SerializableData>?> onComplete, Action onFailed)
    {
        ArgumentException.ThrowIfNullOrEmpty(dataSource);
        ArgumentNullException.ThrowIfNull(dataDictionary);
        ArgumentNullException.ThrowIfNull(onComplete);
        ArgumentNullException.ThrowIfNull(onFailed);
        StartRoutine(Run(new TemporaryDataSource(dataSource, dataDictionary), onComplete, onFailed));
    }

    protected override void OnStart() => StartRoutine(ReadConstraints());

    private IEnumerator ReadConstraints()
    {
        while (!_settings.IsReady()) yield return null;
        try
        {
            var constraints = _settings.GetVersionConstraints();
            _forbiddenVersions.AddRange(constraints.forbiddenVer.Where(IsReadable).Select(Version.Parse));
            _conditionedVersionConstraints =
                constraints.conditionedVersionConstraints.FindAll(constraint => IsReadable(constraint.version));
            _minVersion = Version.Parse(constraints.minVer!);
        }
        catch (Exception e)
        {
            // A setting that can't be read mustn't keep every player out of the game.
            LogManager.sendLogErrorEvent(
                "Cannot get minimum or forbidden versions. Check Details!", LogPriority.HIGH, nameof(VersionUpdater), "VersionControl",
                e.GetExtra());
        }
        _isReady = true;
    }

    /// <summary>One entry that nobody can read says nothing about any version.</summary>
    private static bool IsReadable(string? version)
    {
        if (Version.TryParse(version, out _)) return true;
        LogError("Cannot read a version constraint", "VersionControl", new() { ["version"] = version });
        return false;
    }

    private IEnumerator Run(
        TemporaryDataSource data, Action<IReadOnlyDictionary<string, SerializableData>?> onComplete, Action onFailed)
    {
        while (!_isReady || _isRunning) yield return null;
        _isRunning = true;
        (_temporaryDataSource, _dataVersion) = (data, null);

        if (!TryReadVersion())
        {
            _isRunning = false;
            onFailed();
            yield break;
        }
        if (IsUpdateForced())
        {
            // The game stops at this prompt, so runs that wait behind this one may wait for ever.
            Log("Client Update is required", "StartVersionControlRoutine");
            _settings.OnForceUpdate();
            yield break;
        }

        var isPatched = true;
        foreach (var patch in _settings.VersionPatches)
        {
            if (patch.PatchVersion > _settings.InstalledVersion || _dataVersion >= patch.PatchVersion) continue;
            Log("Version Patch is started", ChainMethod, patch);
            isPatched = false;
            var routine = StartRoutine(patch.UpdateRoutine(() => isPatched = true));
            while (routine.IsRunning) yield return null;
            if (!isPatched)
            {
                LogError("Version Patch is failed", ChainMethod, Extra(patch));
                break;
            }
            Log("Version Patch is successful", ChainMethod, patch);
            NotePatch(patch);
        }

        _isRunning = false;
        if (isPatched) onComplete(Finish());
        else Fail(onFailed);
    }

    /// <summary>A save without a version is a new one, so it is up to date.</summary>
    private bool TryReadVersion()
    {
        var origin = _temporaryDataSource.DataSourceOrigin;
        if (origin.GetValueOrDefault(WispDataConstants.WISPDATA_KEYWORD_COMMON) is not WispCommonData common)
        {
            LogError("Cannot get Common data", "GetAndSetDataVersion", Extra());
            return false;
        }
        if (origin.GetValueOrDefault(WispDataConstants.WISPDATA_KEYWORD_APPINFO) is not WispAppInfoData appInfo)
        {
            LogError("Cannot get AppInfo data", "GetAndSetFirstInstalledVersion", Extra());
            return false;
        }

        if (string.IsNullOrEmpty(common.Version)) SetVersion(_settings.InstalledVersion);
        else if (Version.TryParse(common.Version, out var stored)) _dataVersion = stored;
        else
        {
            LogError("Cannot read data version", "GetAndSetDataVersion", Extra());
            return false;
        }

        if (string.IsNullOrEmpty(appInfo.FirstVersion))
            GetData<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO)!.FirstVersion = $"{_dataVersion}";
        return true;
    }

    private bool IsUpdateForced()
    {
        var installed = _settings.InstalledVersion;
        return _dataVersion > installed || _minVersion > installed || _forbiddenVersions.Contains(installed)
            || _settings.CheckData(_conditionedVersionConstraints, _temporaryDataSource);
    }

    private void NotePatch(VersionPatchBase patch)
    {
        var appInfo = GetData<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO)!;
        appInfo.PatchHistory[patch.PatchVersion.ToString()] = new WispPatchInfoData
        {
            AppVersion = _settings.InstalledVersion.ToString(),
            DataVersion = $"{_dataVersion}",
            PatchTime = Timestamp.GetServerTimeInSeconds(),
        };
        SetVersion(patch.PatchVersion);
    }

    private IReadOnlyDictionary<string, SerializableData>? Finish()
    {
        if (_dataVersion != _settings.InstalledVersion)
        {
            Log("Updating data version", ChainMethod);
            SetVersion(_settings.InstalledVersion);
        }
        return _temporaryDataSource.SerializeDataSourceCopy();
    }

    private void Fail(Action onFailed)
    {
        Log("Aborting update", ChainMethod);
        try
        {
            onFailed();
            _settings.OnUpdateFail();
        }
        catch (Exception e)
        {
            App.Log(e, "the end of a failed update");
        }
    }

    private void SetVersion(Version version)
    {
        _dataVersion = version;
        GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!.Version = version.ToString();
    }

    private void Log(string message, string method, VersionPatchBase? patch = null) =>
        LogManager.sendLogEvent(message, LogPriority.HIGH, nameof(VersionUpdater), method, Extra(patch));

    private static void LogError(string message, string method, Dictionary<string, object?> extra) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(VersionUpdater), method, extra);

    private Dictionary<string, object?> Extra(VersionPatchBase? patch = null)
    {
        var extra = new Dictionary<string, object?> { ["dataSource"] = _temporaryDataSource.DataSource };
        if (_dataVersion != null)
        {
            extra["dataVersion"] = _dataVersion.ToString();
            extra["installedVersion"] = _settings.InstalledVersion.ToString();
        }
        if (patch != null) extra["patchVersion"] = patch.PatchVersion.ToString();
        return extra;
    }
}
