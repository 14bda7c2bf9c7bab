using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>The content of a test is made of links, and is gone after it.</summary>
internal static class SharedFile
{
    private static readonly ConcurrentDictionary<string, string> Originals = new(StringComparer.Ordinal);
    private static readonly string BuiltContent = ContentFolder.Find();

    public static string OriginalOf(string path) => Originals.GetOrAdd(path, Resolve);

    /// <summary>None for what a test has written. In the content of a single test that may come in the place of a link at any time.</summary>
    public static string? OfBuild(string path)
    {
        var original = path.StartsWith(ContentWithoutGaps.Folder, StringComparison.Ordinal) ? OriginalOf(path) : Resolve(path);
        return original.StartsWith(BuiltContent, StringComparison.Ordinal) ? original : null;
    }

    private static string Resolve(string path)
    {
        var folder = Path.GetDirectoryName(path)!;
        var file = Path.Combine(Directory.ResolveLinkTarget(folder, returnFinalTarget: true)?.FullName ?? folder, Path.GetFileName(path));
        return File.ResolveLinkTarget(file, returnFinalTarget: true)?.FullName ?? file;
    }
}
