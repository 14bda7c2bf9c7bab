using NVorbis;

namespace BrindleCove.Engine.Audio;

/// <summary>Reads an OGG file piece by piece.</summary>
internal sealed class OggStream(string path) : ISampleStream
{
    private VorbisReader? _reader;

    public int Channels => Reader.Channels;
    public int SampleRate => Reader.SampleRate;
    public double Seconds => Reader.TotalTime.TotalSeconds;
    public long Samples => Reader.TotalSamples * Channels;

    /// <summary>Opened by the first question: music that no device plays needs none.</summary>
    private VorbisReader Reader => _reader ??= new(path);

    public int Read(Span<float> into) => Reader.ReadSamples(into);
    public void Rewind() => Reader.SeekTo(0);
    public void Dispose() => _reader?.Dispose();
}
