/*
 * Turns the list of settings into one lookup table per test group and answers typed reads from
 * these tables. OnAfterDeserialize builds the tables from Settings, so it has to run after a
 * change to that list; until then reads see the former tables. A typed read goes through Get,
 * which looks into the cache of its type, takes the text from GetStringConfiguration if nothing is
 * cached, parses it and keeps the result.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Content.Configuration;

/// <summary>
/// Settings by key and test group. Parsed values are kept until the tables are rebuilt, those that came from a caller's
/// default too: the first read of a missing key decides for all. The content checker reads from many threads.
/// </summary>
[ContentTable("Settings")]
public sealed class ConfigurationCollection : ISerializationHooks
{
    private const TestGroup DEFAULT_GROUP = TestGroup.A;

    public int versionCode;
    public List<ConfigurationEntity> Settings = [];

    private readonly List<string> _mistakes = [];
    private Dictionary<TestGroup, Dictionary<string, string>> AllSettings { get; } = [];
    /// <summary>
    /// The group in the key is the one that was asked for, even if the text came from group A.
    /// </summary>
    private ConcurrentDictionary<(TestGroup, string), bool> CachedBoolValues { get; } = [];
    private ConcurrentDictionary<(TestGroup, string), int> CachedIntValues { get; } = [];
    private ConcurrentDictionary<(TestGroup, string), float> CachedFloatValues { get; } = [];

    IReadOnlyList<string> ISerializationHooks.Mistakes => _mistakes;

    public void OnAfterDeserialize()
    {
        _mistakes.Clear();
        // Parsed values stem from the former tables; kept, they would hide a changed setting.
        CachedBoolValues.Clear();
        CachedIntValues.Clear();
        CachedFloatValues.Clear();
        Fill(TestGroup.A, entity => entity.A);
        Fill(TestGroup.B, entity => entity.B);
        Fill(TestGroup.C, entity => entity.C);
        Fill(TestGroup.D, entity => entity.D);
    }

    /// <summary>
    /// Group A is enough, since Fill enters each name into all four tables. A key whose value is
    /// empty counts as present.
    /// </summary>
    public bool HasKey(string key) => TryGetStringValue(key, DEFAULT_GROUP, out _);

    public bool TryGetStringValue(string key, TestGroup testGroup, out string? value)
    {
        // Needed because a group without a table skips the second lookup, which would leave the
        // value unassigned.
        value = null;
        return AllSettings.TryGetValue(testGroup, out var table) && table.TryGetValue(key, out value);
    }

    /// <summary>An empty value, and one for a group without a table, is that of group A.</summary>
    public string GetStringConfiguration(string key, TestGroup testGroup, string defaultValue)
    {
        // With A = "5" and B empty, a read for B gives "5"; with A empty too, the caller's
        // default.
        if (TryGetStringValue(key, testGroup, out var value) && !string.IsNullOrEmpty(value)) return value;
        return TryGetStringValue(key, DEFAULT_GROUP, out value) && !string.IsNullOrEmpty(value) ? value : defaultValue;
    }

    /// <summary>
    /// "True" and "false" count in any case; "1" is a parse error and gives the default.
    /// </summary>
    public bool GetBoolConfiguration(string key, TestGroup testGroup, bool defaultValue) =>
        Get(CachedBoolValues, key, testGroup, defaultValue, static (string text, out bool value) => bool.TryParse(text, out value));

    /// <summary>
    /// Spaces around the number and a sign are fine, but "1,000" and "2.0" are parse errors.
    /// </summary>
    public int GetIntConfiguration(string key, TestGroup testGroup, int defaultValue) =>
        Get(CachedIntValues, key, testGroup, defaultValue, static (string text, out int value) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value));

    /// <summary>A comma separates thousands: "1,5" is 15.</summary>
    public float GetFloatConfiguration(string key, TestGroup testGroup, float defaultValue) =>
        Get(CachedFloatValues, key, testGroup, defaultValue, static (string text, out float value) =>
            float.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out value));

    private delegate bool Parser<T>(string text, out T value);

    private T Get<T>(
        ConcurrentDictionary<(TestGroup, string), T> cache, string key, TestGroup testGroup, T defaultValue, Parser<T> parse,
        [CallerMemberName] string caller = "") where T : IConvertible
    {
        if (cache.TryGetValue((testGroup, key), out var value)) return value;
        // The default goes through the parser as text, like a stored value. Both directions use
        // the invariant culture: a float 1.5 written as "1,5" would come back as 15.
        var text = GetStringConfiguration(key, testGroup, defaultValue.ToString(CultureInfo.InvariantCulture));
        if (parse(text, out value)) return cache[(testGroup, key)] = value;

        // A text that can't be parsed isn't cached, so a repeated read logs again and gets its own
        // caller's default.
        LogManager.sendLogErrorEvent("ConfigurationEntity parse error!", LogPriority.HIGH, nameof(ConfigurationCollection), caller,
            new Dictionary<string, object?> { ["configEntity"] = new Dictionary<string, string> { ["key"] = key, ["rawValue"] = text } });
        return defaultValue;
    }

    private void Fill(TestGroup testGroup, Func<ConfigurationEntity, string> valueOf)
    {
        var table = new Dictionary<string, string>(Settings.Count, StringComparer.Ordinal);
        foreach (var entity in Settings)
        {
            // TryAdd keeps the first entry of a name. The four passes meet the same duplicates, so
            // only the one for group A reports them.
            if (!table.TryAdd(entity.Name, valueOf(entity)) && testGroup == DEFAULT_GROUP)
                _mistakes.Add($"Setting \"{entity.Name}\" is given twice, the first one counts");
        }
        AllSettings[testGroup] = table;
    }
}
