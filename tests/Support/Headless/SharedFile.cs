using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>The content of a test is made of links, and is gone after it.</summary>
internal static class SharedFile
{
    private static readonly ConcurrentDictionary<string, string> Originals = new(StringComparer.Ordinal);
    private static readonly string BuiltContent = ContentFolder.Find();
    private static readonly Lazy<string> KeptTexts = new(MakeFolder);

    public static string OriginalOf(string path) => Originals.GetOrAdd(path, Resolve);

    /// <summary>
    /// None for what a test has written. In the content of a single test that may come in the place of a link at any time.
    /// </summary>
    public static string? OfBuild(string path)
    {
        var original = path.StartsWith(ContentWithoutGaps.Folder, StringComparison.Ordinal) ? OriginalOf(path) : Resolve(path);
        return original.StartsWith(BuiltContent, StringComparison.Ordinal)
            || (KeptTexts.IsValueCreated && original.StartsWith(KeptTexts.Value, StringComparison.Ordinal))
            ? original
            : null;
    }

    /// <summary>Writes a text to which the contents of several tests lead. It counts as one of the build.</summary>
    public static string Keep(string text)
    {
        var path = Path.Combine(KeptTexts.Value, Path.GetRandomFileName());
        File.WriteAllText(path, text);
        return path;
    }

    private static string MakeFolder()
    {
        var folder = ScratchFolder.New("kept");
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        return folder;
    }

    private static string Resolve(string path)
    {
        var file = BehindLinkedFolder(path);
        return File.ResolveLinkTarget(file, returnFinalTarget: true)?.FullName ?? file;
    }

    /// <summary>A bundle may be a link, and its file lie some folders below.</summary>
    private static string BehindLinkedFolder(string path)
    {
        for (var folder = Path.GetDirectoryName(path); folder != null; folder = Path.GetDirectoryName(folder))
        {
            if (Directory.ResolveLinkTarget(folder, returnFinalTarget: true) is { } target)
                return Path.Combine(target.FullName, Path.GetRelativePath(folder, path));
        }

        return path;
    }
}
