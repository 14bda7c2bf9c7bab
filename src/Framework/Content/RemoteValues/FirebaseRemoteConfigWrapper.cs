/*
 * Reads of plain values share Get, which picks the source, converts the value and turns failures
 * into the caller's default. InitializeManager works in stages: it hands the defaults to the
 * service, waits for the user's settings, becomes Ready, and only then turns to test groups and
 * the connection. Fetching is a chain of callbacks: UpdateConfig starts it, OnFetched activates a
 * success, and OnActivated refreshes what is cached here and fires RemoteConfigUpdated. The chain
 * shares _cacheDuration, which decides whether a fetch may be answered with earlier values.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Runtime.CompilerServices;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Program.Analytics;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>
/// The one reader of remote values. Until it is Ready it answers from the table that ships with the game; afterwards
/// from the remote service, which it asks for new values at the start, and whenever the connection comes back, until they have come once.
/// </summary>
public sealed class FirebaseRemoteConfigWrapper : Service, IRemoteConfigWrapper
{
    public const string RemoteConfigVersionPrefKey = "RemoteConfigVersion";
    private const string ClassName = "RemoteConfigInit";
    private const int DefaultCacheSeconds = 3600;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly TestGroupManager _testGroupManager = null!;
    [Inject] private readonly FirebaseWrapper _firebaseWrapper = null!;
    [Inject] private readonly IRemoteConfigService _service = null!;

    private Dictionary<string, object?> _defaults = [];
    private List<string> _cachedTestGroupKeys = [];
    private TimeSpan _cacheDuration = TimeSpan.FromSeconds(DefaultCacheSeconds);
    private int _remoteConfigVersion;
    private bool _isSimulation;
    /// <summary>
    /// Set by the first activation. From then on a returning connection starts no fetch, while a
    /// direct call of UpdateConfig still does.
    /// </summary>
    private bool _isUpdated;

    public override IReadOnlyList<IService?> GetDependencies() => [_firebaseWrapper];

    public bool GetBool(string key, bool defaultValue) => Get(key, defaultValue, ToBool);
    public long GetLong(string key, long defaultValue) => Get(key, defaultValue, ToLong);
    /// <summary>
    /// A number beyond the range of int loses its upper bits instead of failing: 4294967297 gives
    /// 1.
    /// </summary>
    public int GetInt(string key, int defaultValue) => unchecked((int)GetLong(key, defaultValue));
    public double GetDouble(string key, double defaultValue) => Get(key, defaultValue, ToDouble);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? GetString(string key, string? defaultValue) => Get(key, defaultValue, ToText);

    /// <summary>The shipped table isn't asked: until this is Ready, and in simulation mode, the default counts.</summary>
    public T GetObject<T>(string key, T defaultValue) where T : class
    {
        if (!IsReady() || _isSimulation || _service.GetValue(key) is not { } value) return defaultValue;
        try
        {
            return JsonSupport.LoadFromString(ToText(value), defaultValue);
        }
        catch (Exception e)
        {
            LogFailure(key, e, LogPriority.NORMAL, nameof(GetObject));
            return defaultValue;
        }
    }

    /// <summary>Fetches new values, unless the last ones are still young, and activates them. Does nothing until this is Ready.</summary>
    public void UpdateConfig()
    {
        if (!IsReady()) return;
        // The preferences hold the version of the last activation, the field the one the user's
        // settings demand. With 3 stored and 4 demanded, values that are still young mustn't delay
        // the new ones. OnActivated alone stores the number, so after a failed fetch the next
        // call, even in a later run, resets the cache again.
        if (Preferences.GetInt(RemoteConfigVersionPrefKey) < _remoteConfigVersion) ResetCache();
        _service.Fetch(_cacheDuration, OnFetched);
    }

    /// <summary>The next fetch goes to the server, unless the last answer came within a second.</summary>
    public void ResetCache() => _cacheDuration = TimeSpan.FromSeconds(1);

    /// <summary>The keys that name the player's groups in tests.</summary>
    public IReadOnlyList<string> GetTestGroupKeys() => _cachedTestGroupKeys;

    /// <summary>In simulation mode plain values come from the shipped table, which tools can change.</summary>
    public bool IsSimulationMode() => _isSimulation;
    public void SetSimulationMode(bool isOn) => _isSimulation = isOn;
    public IEnumerable<string> GetSimulationKeys() => _defaults.Keys;
    public string GetSimulationValue(string key) => _defaults.TryGetValue(key, out var value) ? ToText(value) : "";
    /// <summary>
    /// Held in memory only; reads see it in simulation mode, or before this is Ready.
    /// </summary>
    public void SetSimulationValue(string key, object value) => _defaults[key] = value;

    // Others read values while this service still waits.
    protected override void PreInitialize() =>
        _defaults = JsonSupport.LoadFromResources<Dictionary<string, object?>>(OfflineStartNames.RemoteValues);

    protected override IEnumerator InitializeManager()
    {
        var areDefaultsSet = false;
        // The callback comes in a later frame. Without the wait, reads could switch to the service
        // before it knows the defaults.
        _service.SetDefaults(_defaults, () => areDefaultsSet = true);
        while (!areDefaultsSet) yield return null;

        yield return _userManager.WaitForActivation();
        // Version and cache duration come from the user's settings, so both are read after the
        // user manager is active and before the first fetch.
        _remoteConfigVersion = _userManager.getSettings(ServerNumbers.RemoteConfigVersion).ParseOrDefault();
        _cacheDuration = CacheDurationSetting();
        CacheTestGroupKeys();
        // Comes before the waits below because UpdateConfig does nothing until this is Ready, and
        // whoever needs only the values needn't wait for test groups or a connection.
        SetManagerReady();

        yield return _testGroupManager.WaitForActivation();
        // The provider keeps its first answer for each test. Handed over only now, it takes the
        // group from the service and not from the shipped table, unless simulation mode is on.
        _testGroupManager.SetFirebaseTestProvider(new FirebaseRemoteConfigTestProvider(this));

        yield return _connectionManager.WaitForActivation();
        // Covers a connection that is up already; the listener below covers one that comes later.
        if (_connectionManager.InternetStatus == InternetReachability.Internet) UpdateConfig();
        Listen<InternetStatusChangedSignal>(OnInternetStatusChanged);
    }

    private void OnInternetStatusChanged(InternetStatusChangedSignal signal)
    {
        if (!_isUpdated && signal.InternetStatus == InternetReachability.Internet) UpdateConfig();
    }

    /// <summary>
    /// A status of Pending is treated like a failure: it is logged, nothing is activated, and reads
    /// go on with the values that count so far.
    /// </summary>
    private void OnFetched()
    {
        if (_service.LastFetchStatus == FetchStatus.Success) _service.Activate(OnActivated);
        else
            LogManager.sendLogWarningEvent(
                "Firebase remote config fetch fail. Reason:" + _service.LastFetchFailureReason, LogPriority.NORMAL, ClassName,
                nameof(UpdateConfig));
    }

    private void OnActivated()
    {
        CacheTestGroupKeys();
        _isUpdated = true;
        // Ends the one second set by ResetCache. After a failed fetch this line isn't reached, so
        // the next try asks with the short duration again.
        _cacheDuration = CacheDurationSetting();
        Preferences.Set(RemoteConfigVersionPrefKey, _remoteConfigVersion);
        Preferences.Flush();
        // Fired last, so that listeners find the new test group keys and the stored version in
        // place.
        _signalBus.Fire<RemoteConfigUpdated>();
    }

    /// <summary>
    /// Without a readable setting it is 3600 seconds, an hour.
    /// </summary>
    private TimeSpan CacheDurationSetting() =>
        TimeSpan.FromSeconds(_userManager.getSettings("FirebaseRemoteConfigCacheDuration").ParseOrDefault(DefaultCacheSeconds));

    /// <summary>
    /// The suffix may stand anywhere in the key: "shop_test_group_2" is listed too. The list is a
    /// copy and changes only when this runs again.
    /// </summary>
    private void CacheTestGroupKeys() =>
        _cachedTestGroupKeys =
            [.. _service.Keys.Where(key => key.Contains(ABTestConstants.ABTestGroupKeySuffix, StringComparison.Ordinal))];

    /// <summary>
    /// Only a missing key, a malformed text and a number out of range give the default; other
    /// exceptions reach the caller. The reader's name is for the log, where a failed GetInt shows
    /// up as GetLong, which it calls.
    /// </summary>
    private T Get<T>(string key, T defaultValue, Func<object?, T> convert, [CallerMemberName] string reader = "")
    {
        try
        {
            // The sources treat a missing key differently: the shipped table throws, which is
            // logged, while the service answers null and the default is given silently.
            if (!IsReady() || _isSimulation) return convert(_defaults[key]);
            return _service.GetValue(key) is { } value ? convert(value) : defaultValue;
        }
        catch (Exception e) when (e is KeyNotFoundException or FormatException or OverflowException)
        {
            LogFailure(key, e, LogPriority.HIGH, reader);
            return defaultValue;
        }
    }

    private static void LogFailure(string key, Exception e, LogPriority priority, string reader) =>
        LogManager.sendLogErrorEvent("Firebase remote config get key fail. Key:" + key, priority, ClassName, reader, e.GetExtra());

    /// <summary>
    /// A value of the wanted type is taken as it is, another one by way of its text: the text
    /// "true" works, the number 1 becomes "1" and throws a FormatException, which Get answers with
    /// the default.
    /// </summary>
    private static bool ToBool(object? value) => value as bool? ?? bool.Parse(ToText(value));
    /// <summary>
    /// Fractions aren't rounded: 2.5 becomes the text "2.5" and fails.
    /// </summary>
    private static long ToLong(object? value) => value as long? ?? long.Parse(ToText(value), CultureInfo.InvariantCulture);
    private static double ToDouble(object? value) => value as double? ?? double.Parse(ToText(value), CultureInfo.InvariantCulture);
    /// <summary>
    /// Null becomes an empty text. A null entry in the shipped table therefore reads as "" for a
    /// string, but fails as a number or a bool.
    /// </summary>
    private static string ToText(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
