/*
 * Holds one language's texts as a serialized list of pairs and answers lookups from a dictionary
 * built out of it. OnAfterDeserialize has to run before any lookup finds something, and again if
 * the list changes. Bad entries don't stop it: they are left out and reported through Mistakes.
 */
using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>The texts of one language.</summary>
public sealed class Translation : ISerializationHooks
{
    public string LanguageCode = "";
    public List<KeyValueStringString> KeyValueList = [];

    /// <summary>The part that ships with the program, until the whole table is read.</summary>
    [JsonIgnore] public bool IsPartialTranslation;

    private readonly List<string> _mistakes = [];
    private Dictionary<string, string> _keyValueDict = [];

    IReadOnlyList<string> ISerializationHooks.Mistakes => _mistakes;

    public void OnAfterDeserialize()
    {
        _mistakes.Clear();
        _keyValueDict = new(KeyValueList.Count, StringComparer.Ordinal);
        foreach (var entry in KeyValueList)
        {
            // The first of two equal keys wins: "a" = "x" followed by "a" = "y" keeps "x" and
            // notes one mistake. A null text is stored as an empty one.
            if (string.IsNullOrEmpty(entry.Key))
                _mistakes.Add("Translation --> key is null or empty");
            else if (!_keyValueDict.TryAdd(entry.Key, entry.Value ?? ""))
                _mistakes.Add($"Translation --> Same Key -->{entry.Key}  LanguageId-->{LanguageCode}");
        }
    }

    /// <summary>The key itself if there is no text for it.</summary>
    public string GetLocalizedString(string key) => _keyValueDict.GetValueOrDefault(key, key);

    /// <summary>
    /// Null means that the key is missing, while an empty string is a text that was found.
    /// </summary>
    public string? Find(string key) => _keyValueDict.GetValueOrDefault(key);

    public List<string> GetKeysWithPrefix(string prefix) =>
        [.. _keyValueDict.Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal))];
}
