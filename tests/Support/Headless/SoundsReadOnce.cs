using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>All tests of a process hear the same recordings: unpacking them is a good part of a start.</summary>
internal sealed class SoundsReadOnce : AssetReader
{
    private static readonly ConcurrentDictionary<string, Lazy<IReadOnlyList<Recording>>> Read = new(StringComparer.Ordinal);

    public override string Kind => "sound";
    public override object Decode(AssetRow row) => new Sound(row.Name, Read.GetOrAdd(OriginalOf(row.Path), path => new(() => Recording.ReadTakes(path))).Value);

    // The content of a test is made of links, and is gone after it.
    private static string OriginalOf(string path)
    {
        var folder = Path.GetDirectoryName(path)!;
        var file = Path.Combine(Directory.ResolveLinkTarget(folder, returnFinalTarget: true)?.FullName ?? folder, Path.GetFileName(path));
        return File.ResolveLinkTarget(file, returnFinalTarget: true)?.FullName ?? file;
    }
}
