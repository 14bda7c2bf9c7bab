/*
 * Holds the state of one run and its breadcrumbs, kept in two dictionaries, one for texts and one
 * for numbers. The dictionaries are left out of the JSON; the serialization hooks carry their
 * content over into lists of pairs before writing and back after reading. Code that changes
 * breadcrumbs should go through Set.
 */
using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Core.Stability;

/// <summary>What is known of one run: how it stands, and the breadcrumbs left so far. A key is either a text or a number.</summary>
public sealed class StabilityInfo : ISerializationHooks
{
    public string BuildGuid = typeof(StabilityInfo).Module.ModuleVersionId.ToString("N");
    public string OperatingSystem = App.Device.System;
    public bool IsPaused;
    public bool IsQuit;
    public bool IsUnFocused;
    public List<KeyValueStringString> CustomKeysSerialized = [];
    public List<KeyValueStringInt> CustomKeysIntSerialized = [];

    [JsonIgnore] public Dictionary<string, string> CustomKeys = [];
    [JsonIgnore] public Dictionary<string, int> CustomKeysInt = [];

    public void Set(string key, string value)
    {
        // Drops a number stored under the same key, so that a key stands in one dictionary only
        // and GetStateInfo has nothing to overwrite.
        CustomKeysInt.Remove(key);
        CustomKeys[key] = value;
    }

    public void Set(string key, int value)
    {
        CustomKeys.Remove(key);
        CustomKeysInt[key] = value;
    }

    /// <summary>All breadcrumbs, for logs.</summary>
    public Dictionary<string, object?> GetStateInfo()
    {
        var info = new Dictionary<string, object?>();
        foreach (var (key, value) in CustomKeys) info[key] = value;
        foreach (var (key, value) in CustomKeysInt) info[key] = value;
        return info;
    }

    public void OnBeforeSerialize()
    {
        // Builds both lists afresh, so a key that changed its kind doesn't linger in the old list.
        CustomKeysSerialized = [.. CustomKeys.Select(pair => new KeyValueStringString(pair.Key, pair.Value))];
        CustomKeysIntSerialized = [.. CustomKeysInt.Select(pair => new KeyValueStringInt(pair.Key, pair.Value))];
    }

    public void OnAfterDeserialize()
    {
        foreach (var pair in CustomKeysSerialized) CustomKeys[pair.Key!] = pair.Value!;
        foreach (var pair in CustomKeysIntSerialized) CustomKeysInt[pair.Key!] = pair.Value;
    }
}
