using System.Buffers.Binary;
using NVorbis;

namespace BrindleCove.Engine.Audio;

/// <summary>Reads an OGG file piece by piece.</summary>
internal sealed class OggStream(string path) : ISampleStream
{
    /// <summary>A page has no more. The last one is all that tells how long a file plays.</summary>
    private const int LongestPage = 65307;
    private const int PageHeader = 27;

    private VorbisReader? _reader;

    public int Channels => Reader.Channels;
    public int SampleRate => Reader.SampleRate;
    public long Samples => Reader.TotalSamples * Channels;

    /// <summary>Opened by the first question: music that no device plays needs none.</summary>
    private VorbisReader Reader => _reader ??= new(path);

    /// <summary>Looks only at both ends of the file: a reader goes through all of it, and music is long.</summary>
    /// <returns>0 for what isn't such a file.</returns>
    public static double SecondsOf(string path)
    {
        using var file = File.OpenHandle(path);
        var size = RandomAccess.GetLength(file);
        var bytes = new byte[(int)Math.Min(size, LongestPage)];
        var first = bytes.AsSpan(0, RandomAccess.Read(file, bytes, 0));
        if (first.Length <= PageHeader || !first.StartsWith("OggS"u8)) return 0;
        var rate = BinaryPrimitives.ReadInt32LittleEndian(first[(PageHeader + first[PageHeader - 1] + 12)..]);

        var end = bytes.AsSpan(0, RandomAccess.Read(file, bytes, size - bytes.Length));
        return BinaryPrimitives.ReadInt64LittleEndian(end[(end.LastIndexOf("OggS"u8) + 6)..]) / (double)rate;
    }

    public int Read(Span<float> into) => Reader.ReadSamples(into);
    public void Rewind() => Reader.SeekTo(0);
    public void Dispose() => _reader?.Dispose();
}
