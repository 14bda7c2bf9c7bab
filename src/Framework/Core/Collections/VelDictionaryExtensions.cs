using System.Diagnostics.CodeAnalysis;

namespace BrindleCove.Framework.Core.Collections;

public static class VelDictionaryExtensions
{
    public static TValue GetWithDefault<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dic, TKey key, TValue defaultValue)
        where TKey : notnull =>
        dic.TryGetValue(key, out var value) ? value : defaultValue;

    /// <summary>A missing key gets a new value, which stays in the dictionary.</summary>
    public static TValue GetOrCreate<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key) where TValue : new()
    {
        if (!dict.TryGetValue(key, out var value)) dict.Add(key, value = new TValue());
        return value;
    }

    /// <summary>Always a new dictionary. Of equal keys, the last value wins; missing dictionaries count as empty.</summary>
    public static Dictionary<string, TValue> Merge<TValue>(
        this IReadOnlyDictionary<string, TValue>? baseDictionary, params IReadOnlyDictionary<string, TValue>?[] additions)
    {
        var merged = new Dictionary<string, TValue>(
            (baseDictionary?.Count ?? 0) + additions.Sum(addition => addition?.Count ?? 0), StringComparer.Ordinal);
        foreach (var source in additions.Prepend(baseDictionary))
            foreach (var (key, value) in source ?? new Dictionary<string, TValue>())
                merged[key] = value;
        return merged;
    }

    /// <summary>
    /// Reads a setting that is given per version of the game: for the exact version, for "major.minor", or for "all".
    /// </summary>
    public static bool GetVersionValue<TValue>(this IReadOnlyDictionary<string, TValue> settings, [MaybeNullWhen(false)] out TValue value)
    {
        if (settings.TryGetValue(App.Version, out value)) return true;
        return settings.TryGetValue(Version.Parse(App.Version).ToString(2), out value) || settings.TryGetValue("all", out value);
    }
}
