using System.Collections;
using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>
/// All tests of a process hear the same recordings. Each is looked at when it is first heard, and none is unpacked: only how long it plays
/// counts.
/// </summary>
internal sealed class SoundsReadOnce : AssetReader
{
    private static readonly ConcurrentDictionary<string, Takes> Known = new(StringComparer.Ordinal);

    public override string Kind => "sound";
    public override object Decode(AssetRow row) => new Sound(row.Name, Known.GetOrAdd(SharedFile.OriginalOf(row.Path), path => new(path)));

    private sealed class Takes(string path) : IReadOnlyList<Recording>
    {
        private readonly Lazy<IReadOnlyList<Recording>> _read = new(() => Recording.ReadTakes(path, longestInMemory: 0));

        public int Count => _read.Value.Count;
        public Recording this[int index] => _read.Value[index];
        public IEnumerator<Recording> GetEnumerator() => _read.Value.GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
