/*
 * Answers reads of settings from two collections: the one that comes with the content and one of
 * overrides, kept as JSON in the preferences. CollectionWith chooses between them for each key,
 * and the chosen one is asked for the player's group. Reads of shipped settings need PreloadAssets
 * to have delivered its table; InitializeManager brings back the stored overrides. A change to the
 * overrides edits their Settings list and ends in ApplyOverrides.
 */
using System.Collections;
using System.Text.Json;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Content.Configuration;

/// <summary>
/// The tuning values of the game, by key, for the player's test group. Every read brings its own default. The staff's
/// tools can override values on this machine; that lasts until it is cleared.
/// </summary>
public sealed class ConfigurationManager : Manager
{
    private const string OverrideCollectionKey = "Vel.Configuration.OverrideCollection";

    [Inject] private readonly TestGroupManager _testGroupManager = null!;

    private ConfigurationCollection _configurationCollection = null!; // set by PreloadAssets
    /// <summary>
    /// Empty rather than null, so that a look for an override works before InitializeManager has
    /// read the stored ones.
    /// </summary>
    private ConfigurationCollection _overrideCollection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_testGroupManager];

    public int GetIntConfiguration(string key, int defaultValue) => CollectionWith(key).GetIntConfiguration(key, Group, defaultValue);

    public float GetFloatConfiguration(string key, float defaultValue) =>
        CollectionWith(key).GetFloatConfiguration(key, Group, defaultValue);

    public bool GetBoolConfiguration(string key, bool defaultValue) => CollectionWith(key).GetBoolConfiguration(key, Group, defaultValue);

    public string GetStringConfiguration(string key, string defaultValue) =>
        CollectionWith(key).GetStringConfiguration(key, Group, defaultValue);

    /// <summary>Ignores overrides.</summary>
    public string GetDefaultConfiguration(string key, string defaultValue) =>
        _configurationCollection.GetStringConfiguration(key, Group, defaultValue);

    public bool HasKey(string key) => _overrideCollection.HasKey(key) || _configurationCollection.HasKey(key);

    public int GetSettingCollectionVersion() => _configurationCollection.versionCode;

    /// <summary>Holds for every test group and is stored at once.</summary>
    public void SetOverrideConfiguration(string key, string value)
    {
        var settings = _overrideCollection.Settings;
        // An existing entry is replaced in its place: with two entries of one name the first
        // counts, so an added second one would have no effect.
        var index = settings.FindIndex(entity => entity.Name == key);
        var entity = new ConfigurationEntity { Name = key, A = value, B = value, C = value, D = value };
        if (index < 0) settings.Add(entity);
        else settings[index] = entity;
        ApplyOverrides(JsonSupport.Serialize(_overrideCollection));
    }

    public void ClearOverrideConfiguration(string key)
    {
        // A key without an override changes nothing here, but the collection is stored all the
        // same.
        _overrideCollection.Settings.RemoveAll(entity => entity.Name == key);
        ApplyOverrides(JsonSupport.Serialize(_overrideCollection));
    }

    public void ClearOverrideConfigurations()
    {
        _overrideCollection.Settings.Clear();
        ApplyOverrides("");
    }

    /// <param name="index">1: the overrides; anything else: the settings that ship with the game.</param>
    public List<ConfigurationEntity> GetKeyList(int index) => (index == 1 ? _overrideCollection : _configurationCollection).Settings;

    protected override IEnumerator PreloadAssets() =>
        ReadNeededTable<ConfigurationCollection>(collection => _configurationCollection = collection);

    protected override IEnumerator InitializeManager()
    {
        _overrideCollection = ReadOverrides(Preferences.GetText(OverrideCollectionKey));
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// Looked up at each read instead of being kept, so a change of group counts from the next read
    /// on.
    /// </summary>
    private TestGroup Group => _testGroupManager.GetWispTestGroup();

    /// <summary>
    /// An override hides the shipped setting completely. If it is empty, or is "abc" where an int
    /// is read, the caller's default counts and not the shipped value.
    /// </summary>
    private ConfigurationCollection CollectionWith(string key) =>
        _overrideCollection.HasKey(key) ? _overrideCollection : _configurationCollection;

    /// <summary>
    /// Has to follow each change of the override list: reads use the tables and the parsed values,
    /// not the list, and only OnAfterDeserialize renews them.
    /// </summary>
    private void ApplyOverrides(string stored)
    {
        _overrideCollection.OnAfterDeserialize();
        Preferences.Set(OverrideCollectionKey, stored);
        Preferences.Flush();
    }

    private static ConfigurationCollection ReadOverrides(string stored)
    {
        // A text of length zero is no valid JSON, so it has to be caught before the parser sees
        // it.
        if (stored.Length == 0) return new ConfigurationCollection();
        try
        {
            return JsonSupport.LoadFromString<ConfigurationCollection>(stored);
        }
        catch (JsonException e)
        {
            // Unreadable overrides count as none and the start goes on. The stored text stays as
            // it is until an override is set or cleared.
            LogManager.sendLogErrorEvent("Stored overrides of settings can't be read", extra: e.GetExtra());
            return new ConfigurationCollection();
        }
    }
}
