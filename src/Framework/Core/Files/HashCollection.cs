using System.Security.Cryptography;

namespace BrindleCove.Framework.Core.Files;

/// <summary>Tells tools whether files have changed since their hashes were kept.</summary>
public sealed class HashCollection : ISerializationHooks
{
    /// <summary>As it is stored; the last of two entries with one id counts.</summary>
    public List<KeyValuePair<string, string>> SerializedHashesById { get; set; } = [];

    internal Dictionary<string, string> HashesById { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        HashesById.Clear();
        foreach (var (id, hash) in SerializedHashesById) HashesById[id] = hash;
    }

    public bool IsAnyHashDifferent(IReadOnlyDictionary<string, string> comparisonHashes) =>
        comparisonHashes.Any(entry => HashesById.GetValueOrDefault(entry.Key) != entry.Value);

    /// <summary>Looks at these ids only, and of them at those that are compared at all.</summary>
    public bool IsAnyHashDifferent(IReadOnlyDictionary<string, string> comparisonHashes, IEnumerable<string> comparedIds) =>
        comparedIds.Any(id => comparisonHashes.TryGetValue(id, out var hash) && HashesById.GetValueOrDefault(id) != hash);

    /// <summary>Takes the present hashes over into what is stored.</summary>
    public void Save() => SerializedHashesById = [.. HashesById];

    /// <summary>Remembers a file as it is now.</summary>
    public void Keep(string id, string hash) => HashesById[id] = hash;
}

public static class HashGenerator
{
    /// <summary>The MD5 digest of a file in lower-case digits.</summary>
    public static string GenerateHash(string filePath)
    {
        using var file = File.OpenRead(filePath);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }
}
