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
    private (long Samples, int Rate)? _length;
    private long _left;

    public int Channels => Reader.Channels;
    public int SampleRate => Reader.SampleRate;
    public long Samples => Length.Samples * Channels;

    /// <summary>0 for what isn't such a file.</summary>
    public double Seconds => Length is var (samples, rate) && samples > 0 ? samples / (double)rate : 0;

    public override string ToString() => Path.GetFileNameWithoutExtension(path);

    private (long Samples, int Rate) Length => _length ??= LengthOf(path);

    /// <summary>Opened by the first question: music that no device plays needs none.</summary>
    private VorbisReader Reader => _reader ?? Open();

    /// <summary>No more than the file says it has: where its sections change their length, the reader goes on beyond the end.</summary>
    public int Read(Span<float> into)
    {
        var reader = Reader;
        if (_left == 0) return 0;
        var count = reader.ReadSamples(into[..(int)Math.Min(into.Length, _left)]);
        _left -= count;
        return count;
    }

    /// <summary>Begins anew: a reader that is sent back may leave out the first notes.</summary>
    public void Rewind()
    {
        Dispose();
        _reader = null;
    }

    public void Dispose() => _reader?.Dispose();

    private VorbisReader Open()
    {
        _reader = new(path);
        _left = Samples;
        return _reader;
    }

    /// <summary>Looks only at both ends of the file: a reader goes through all of it, and music is long.</summary>
    private static (long Samples, int Rate) LengthOf(string path)
    {
        using var file = File.OpenHandle(path);
        var size = RandomAccess.GetLength(file);
        var bytes = new byte[(int)Math.Min(size, LongestPage)];
        var first = bytes.AsSpan(0, RandomAccess.Read(file, bytes, 0));
        if (first.Length <= PageHeader || !first.StartsWith("OggS"u8)) return default;
        var rate = BinaryPrimitives.ReadInt32LittleEndian(first[(PageHeader + first[PageHeader - 1] + 12)..]);

        var end = bytes.AsSpan(0, RandomAccess.Read(file, bytes, size - bytes.Length));
        return (BinaryPrimitives.ReadInt64LittleEndian(end[(end.LastIndexOf("OggS"u8) + 6)..]), rate);
    }
}
