using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>All tests of a process hear the same recordings: unpacking them is a good part of a start.</summary>
internal sealed class SoundsReadOnce : AssetReader
{
    private static readonly ConcurrentDictionary<string, Lazy<IReadOnlyList<Recording>>> Read = new(StringComparer.Ordinal);

    public override string Kind => "sound";
    public override object Decode(AssetRow row) => new Sound(row.Name, Read.GetOrAdd(SharedFile.OriginalOf(row.Path), path => new(() => Recording.ReadTakes(path))).Value);
}
