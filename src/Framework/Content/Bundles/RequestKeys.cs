namespace BrindleCove.Framework.Content.Bundles;

/// <summary>
/// Who is using which bundle. A key held twice must be released twice; a bundle nobody holds may leave the memory.
/// </summary>
internal sealed class RequestKeys
{
    private readonly Dictionary<string, List<string>> _keysByBundle = new(StringComparer.OrdinalIgnoreCase);

    public void Hold(string bundleName, string requestKey) => _keysByBundle.GetOrCreate(bundleName).Add(requestKey);

    /// <summary>False if the key wasn't held.</summary>
    public bool Release(string bundleName, string requestKey) =>
        _keysByBundle.TryGetValue(bundleName, out var keys) && keys.Remove(requestKey);

    /// <summary>The bundles that were used and that nobody holds any more. They are forgotten.</summary>
    public List<string> TakeUnused()
    {
        var unused = _keysByBundle.Where(bundle => bundle.Value.Count == 0).Select(bundle => bundle.Key).ToList();
        foreach (var bundleName in unused) _keysByBundle.Remove(bundleName);
        return unused;
    }
}
