using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>All games of a process share the tables of contents, unless a test has changed its content.</summary>
internal static class BundlesReadOnce
{
    private static readonly Lazy<IReadOnlyDictionary<string, string>> Found = new(() => Bundle.FindAll(ContentWithoutGaps.Folder));
    private static readonly ConcurrentDictionary<string, Bundle> Opened = new(StringComparer.Ordinal);

    public static IReadOnlyDictionary<string, string> Find(string content) =>
        content == ContentWithoutGaps.Folder ? Found.Value : Bundle.FindAll(content);

    public static Bundle Open(string folder) =>
        Path.GetDirectoryName(folder) == ContentWithoutGaps.Folder ? Opened.GetOrAdd(folder, static path => new(path)) : new(folder);
}
