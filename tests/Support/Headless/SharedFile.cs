using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>The content of a test is made of links, and is gone after it.</summary>
internal static class SharedFile
{
    private static readonly ConcurrentDictionary<string, string> Originals = new(StringComparer.Ordinal);

    public static string OriginalOf(string path) => Originals.GetOrAdd(path, Resolve);

    private static string Resolve(string path)
    {
        var folder = Path.GetDirectoryName(path)!;
        var file = Path.Combine(Directory.ResolveLinkTarget(folder, returnFinalTarget: true)?.FullName ?? folder, Path.GetFileName(path));
        return File.ResolveLinkTarget(file, returnFinalTarget: true)?.FullName ?? file;
    }
}
