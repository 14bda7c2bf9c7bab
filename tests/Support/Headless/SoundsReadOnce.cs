using System.Collections;
using System.Collections.Concurrent;

namespace BrindleCove.Support.Headless;

/// <summary>All tests of a process hear the same recordings, and each is unpacked when it is first heard: that is a good part of a start.</summary>
internal sealed class SoundsReadOnce : AssetReader
{
    private static readonly ConcurrentDictionary<string, Takes> Known = new(StringComparer.Ordinal);

    public override string Kind => "sound";
    public override object Decode(AssetRow row) => new Sound(row.Name, Known.GetOrAdd(SharedFile.OriginalOf(row.Path), path => new(path)));

    private sealed class Takes(string path) : IReadOnlyList<Recording>
    {
        private readonly Lazy<IReadOnlyList<Recording>> _read = new(() => Recording.ReadTakes(path));

        public int Count => _read.Value.Count;
        public Recording this[int index] => _read.Value[index];
        public IEnumerator<Recording> GetEnumerator() => _read.Value.GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
