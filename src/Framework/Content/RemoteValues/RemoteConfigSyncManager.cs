/*
 * Keeps one pin per config key: the value as text, the test group it was read for, and the number
 * that decides about its renewal. The typed versions of GetRemoteConfig all go through the one for
 * strings, which makes, returns or renews the pin, and then parse its text. LoadData fills the
 * collection from the player's record and SaveData converts it back into that record. Code that
 * changes a pin ends with a call of Save.
 */
using System.Collections;
using System.Text.Json;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>
/// Pins remote values, so that a player keeps what they started with. A pin is read anew only when the number beside the
/// value has grown, and never if it is immutable. Read once this service is Ready.
/// </summary>
public sealed class RemoteConfigSyncManager : Manager
{
    [Inject] private readonly IRemoteConfigWrapper _remoteConfigWrapper = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    private RemoteConfigSyncModelCollection _remoteConfigSyncModelCollection = new();

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_remoteConfigWrapper, _dataManager];

    /// <param name="resetCallback">Called when the pin was read anew.</param>
    /// <param name="overrideGroupKey">
    /// Names the player's test group; empty: the config key with <see cref="ABTestConstants.ABTestGroupKeySuffix"/>.
    /// </param>
    /// <returns>None if there was neither a remote value nor a default when it was pinned.</returns>
    public string? GetRemoteConfig(
        string configKey, string configIndexKey, string? defaultValue, bool isImmutable = false, Action? resetCallback = null,
        string overrideGroupKey = "")
    {
        if (string.IsNullOrEmpty(configKey)) throw new ArgumentException("Config key can not be null!");
        if (string.IsNullOrEmpty(configIndexKey)) throw new ArgumentException("Config index key can not be null!");

        // A missing or unreadable number counts as 0, which leaves a pin made at 0 or above as it
        // is.
        var index = _remoteConfigWrapper.GetInt(configIndexKey, 0);
        if (!Pins.TryGetValue(configKey, out var pin))
        {
            var groupKey = GenerateGroupKey(overrideGroupKey, configKey);
            var value = _remoteConfigWrapper.GetString(configKey, defaultValue);
            // The default is pinned if there is no remote value, so a later call with another
            // default still gets this one. The isImmutable argument counts only here; for an
            // existing pin SetImmutable changes it. The resetCallback isn't called for a first
            // pin.
            AddConfigData(configKey, value, configIndexKey, groupKey, _remoteConfigWrapper.GetString(groupKey, ""), index, isImmutable);
            return value;
        }
        // Pinned at 2, the value stays while the remote number is 2 or lower; at 3 it is read
        // anew.
        if (pin.ConfigIndexValue >= index || pin.Immutable) return pin.ConfigValue;

        // If the remote value is gone by now, the caller's default replaces the pinned value.
        pin.ConfigValue = _remoteConfigWrapper.GetString(configKey, defaultValue);
        pin.ConfigTestGroupValue = _remoteConfigWrapper.GetString(GenerateGroupKey(overrideGroupKey, configKey), "");
        pin.ConfigIndexValue = index;
        pin.DateModified = Timestamp.GetServerTimeInSeconds();
        // Value and number are already new here, so a callback that reads the same key gets the
        // new value and starts no second renewal.
        resetCallback?.Invoke();
        Save();
        return pin.ConfigValue;
    }

    public int GetRemoteConfig(
        string configKey, string configIndexKey, int defaultValue, bool isImmutable = false, Action? resetCallback = null,
        string overrideGroupKey = "")
    {
        // Null is passed on in place of the caller's number, so that the number isn't pinned; it
        // only comes in when the text is parsed.
        var text = GetRemoteConfig(configKey, configIndexKey, null, isImmutable, resetCallback, overrideGroupKey);
        return text.ParseOrDefault(defaultValue);
    }

    /// <summary>
    /// There is one pin per key, whatever type is asked for: a "3" pinned through the int version
    /// is the text parsed here.
    /// </summary>
    public float GetRemoteConfig(
        string configKey, string configIndexKey, float defaultValue, bool isImmutable = false, Action? resetCallback = null,
        string overrideGroupKey = "")
    {
        var text = GetRemoteConfig(configKey, configIndexKey, null, isImmutable, resetCallback, overrideGroupKey);
        return text.ParseOrDefaultFloat(defaultValue);
    }

    public bool GetRemoteConfig(
        string configKey, string configIndexKey, bool defaultValue, bool isImmutable = false, Action? resetCallback = null,
        string overrideGroupKey = "")
    {
        var text = GetRemoteConfig(configKey, configIndexKey, null, isImmutable, resetCallback, overrideGroupKey);
        // TryParse also refuses null, so a pin without a value gives the default of the present
        // call, which may differ from call to call.
        return bool.TryParse(text, out var value) ? value : defaultValue;
    }

    /// <summary>Reads the pinned text as JSON.</summary>
    public T GetRemoteConfig<T>(
        string configKey, T defaultValue, string configIndexKey, bool isImmutable = false, Action? resetCallback = null,
        string overrideGroupKey = "") where T : class
    {
        var text = GetRemoteConfig(configKey, configIndexKey, null, isImmutable, resetCallback, overrideGroupKey);
        try
        {
            return JsonSupport.LoadFromString(text, defaultValue);
        }
        catch (JsonException e)
        {
            // The unreadable text stays pinned. Reads log and give the default until the pin is
            // renewed or removed.
            LogManager.sendLogErrorEvent("Remote config cannot be read. Key:" + configKey, extra: e.GetExtra());
            return defaultValue;
        }
    }

    public bool IsDataExists(string key) => Pins.ContainsKey(key);

    /// <summary>
    /// Takes value, group and number as given, without asking the remote values or comparing
    /// numbers. GetRemoteConfig comes here for the first read of a key.
    /// </summary>
    public void AddConfigData(
        string configKey, string? configValue, string configIndexKey, string testGroupKey, string testGroupValue, int configIndexValue,
        bool immutable)
    {
        _remoteConfigSyncModelCollection.AddToCollection(configKey, new()
        {
            ConfigKey = configKey,
            ConfigValue = configValue,
            ConfigIndexKey = configIndexKey,
            ConfigTestGroupKey = testGroupKey,
            ConfigTestGroupValue = testGroupValue,
            ConfigIndexValue = configIndexValue,
            DateModified = Timestamp.GetServerTimeInSeconds(),
            Immutable = immutable,
        });
        Save();
    }

    /// <summary>The next read pins anew. False if there was no such pin.</summary>
    public bool RemoveConfigData(string key)
    {
        if (string.IsNullOrEmpty(key)) return false;
        // Takes immutable pins away too: the flag only guards against renewal.
        var isRemoved = Pins.Remove(key);
        Save();
        return isRemoved;
    }

    /// <summary>False if there is no such pin.</summary>
    public bool SetImmutable(string configKey, bool isImmutable)
    {
        if (!Pins.TryGetValue(configKey, out var pin)) return false;
        // Lifting the flag renews nothing by itself. The next GetRemoteConfig compares the numbers
        // and reads anew if the remote one has grown in the meantime.
        pin.Immutable = isImmutable;
        Save();
        return true;
    }

    /// <summary>
    /// The remote values are asked only if the collection has no name under this group key, so a
    /// pinned group goes before the present remote one.
    /// </summary>
    public string GetTestGroupName(string key, string defaultValue) =>
        _remoteConfigSyncModelCollection.RemoteConfigSyncsByTestGroupName.GetValueOrDefault(key)
            ?? _remoteConfigWrapper.GetString(key, defaultValue);

    /// <summary>
    /// Without an override, "shop" gives "shop_test_group".
    /// </summary>
    public static string GenerateGroupKey(string overrideGroupKey, string configKey) =>
        string.IsNullOrEmpty(overrideGroupKey) ? ABTestConstants.GroupKeyOf(configKey) : overrideGroupKey;

    /// <summary>
    /// Replaces the whole collection, so pins that haven't reached the record are dropped.
    /// </summary>
    public override void LoadData() => _remoteConfigSyncModelCollection = RemoteConfigSyncModelCollection.FromRecord(Record);

    public override void SaveData(bool isImmediate)
    {
        // Without a record there is nothing to write to, and the pins live in memory only.
        if (Record is not { } record) return;
        // The whole collection is converted each time, so that removed pins leave the record too.
        record.RemoteConfigSyncs = _remoteConfigSyncModelCollection.ConvertToWisp();
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_REMOTECONFIGSYNCLIST, record);
    }

    protected override IEnumerator InitializeManager()
    {
        // Has to come before Ready: a read without the stored pins would find none and pin the
        // present remote value instead of the one the player started with.
        LoadData();
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// Looked up at each access because LoadData swaps the collection; a kept dictionary would be
    /// the former one.
    /// </summary>
    private Dictionary<string, RemoteConfigSyncModel> Pins => _remoteConfigSyncModelCollection.RemoteConfigSyncs;

    private WispRemoteConfigSyncListData? Record =>
        _dataManager.GetData<WispRemoteConfigSyncListData>(WispDataConstants.WISPDATA_KEYWORD_REMOTECONFIGSYNCLIST);
}
