using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Game.Common.Deeds;

/// <summary>
/// A few named texts: what a task counts, what just happened, or what a buff or a step of a scene is about. The one-line form of buffs is
/// kept in saves, without escapes, so keys and values there must not hold the separators.
/// </summary>
public class KeyValueParameters : IEquatable<KeyValueParameters>, IJsonOnDeserialized, IJsonOnSerializing
{
    public const string KEY_VALUE_SEPERATOR = ":";
    public const string PAIR_SEPERATOR = "_";

    private readonly Dictionary<string, string> _values = new(StringComparer.Ordinal);

    public KeyValueParameters() { }

    public KeyValueParameters(string? text)
    {
        foreach (var pair in (text ?? "").Split(PAIR_SEPERATOR))
        {
            var parts = pair.Split(KEY_VALUE_SEPERATOR);
            if (parts.Length >= 2) AddParam(parts[0], parts[1]);
        }
    }

    /// <summary>The form of content files: two lists of equal length.</summary>
    [JsonInclude] public List<string> KeyList { get; private set; } = [];
    [JsonInclude] public List<string> ValueList { get; private set; } = [];

    [JsonIgnore] public IReadOnlyDictionary<string, string> Values => _values;

    public static KeyValueParameters Of(params (string Key, object Value)[] values) => Of<KeyValueParameters>(values);

    protected static T Of<T>((string Key, object Value)[] values) where T : KeyValueParameters, new()
    {
        var parameters = new T();
        foreach (var (key, value) in values) parameters.AddParam(key, value);
        return parameters;
    }

    public void AddParam(string key, string value) => _values.Add(key, value);
    public void AddParam(string key, object value) => AddParam(key, Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
    public void RemoveParam(string key) => _values.Remove(key);
    public bool HasParam(string key) => _values.ContainsKey(key);

    public string GetParam(string key) => _values[key];
    public int GetIntParam(string key) => int.Parse(_values[key], NumberStyles.Integer, CultureInfo.InvariantCulture);
    public float GetFloatParam(string key) => float.Parse(_values[key], CultureInfo.InvariantCulture);
    public bool GetBoolParam(string key) => bool.Parse(_values[key]);

    public string GetOptionalParam(string key, string defaultValue) => HasParam(key) ? GetParam(key) : defaultValue;
    public int GetOptionalIntParam(string key, int defaultValue) => HasParam(key) ? GetIntParam(key) : defaultValue;
    public float GetOptionalFloatParam(string key, float defaultValue) => HasParam(key) ? GetFloatParam(key) : defaultValue;
    public bool GetOptionalBoolParam(string key, bool defaultValue) => HasParam(key) ? GetBoolParam(key) : defaultValue;

    /// <summary>None where the value is no list; callers take that as "no values".</summary>
    public List<T>? GetArrayParam<T>(string key)
    {
        try
        {
            return JsonSerializer.Deserialize<List<T>>(_values[key]);
        }
        catch (JsonException error)
        {
            LogManager.sendLogErrorEvent("Error parsing JSON array: " + error.Message);
            return null;
        }
    }

    public void OnBeforeSerialize()
    {
        KeyList = [.. _values.Keys];
        ValueList = [.. _values.Values];
    }

    public void OnAfterDeserialize()
    {
        _values.Clear();
        for (var i = 0; i < KeyList.Count; i++) _values.Add(KeyList[i], ValueList[i]);
    }

    void IJsonOnSerializing.OnSerializing() => OnBeforeSerialize();
    void IJsonOnDeserialized.OnDeserialized() => OnAfterDeserialize();

    public bool Equals(KeyValueParameters? other) =>
        other != null && _values.Count == other._values.Count
        && _values.All(pair => other._values.TryGetValue(pair.Key, out var value) && value == pair.Value);

    public override bool Equals(object? obj) => Equals(obj as KeyValueParameters);

    // A set can change while it is a key. So tables find it by what it is, not by what it holds, and take equal ones for two.
    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var (key, value) in _values) text.Append(key).Append(KEY_VALUE_SEPERATOR).Append(value).Append(PAIR_SEPERATOR);
        return text.ToString();
    }
}
