namespace BrindleCove.Framework.Content.Bundles;

/// <summary>How many loads of each bundle haven't been answered yet. A bundle without any may leave the memory.</summary>
internal sealed class PendingLoads
{
    private readonly Dictionary<string, int> _counts = new(StringComparer.OrdinalIgnoreCase);

    public void Begin(string bundleName) => _counts[bundleName] = _counts.GetValueOrDefault(bundleName) + 1;
    public void End(string bundleName) => _counts[bundleName]--;

    /// <summary>The bundles that were loaded from and that nobody waits for any more. They are forgotten.</summary>
    public List<string> TakeUnused()
    {
        var unused = _counts.Where(bundle => bundle.Value == 0).Select(bundle => bundle.Key).ToList();
        foreach (var bundleName in unused) _counts.Remove(bundleName);
        return unused;
    }
}
