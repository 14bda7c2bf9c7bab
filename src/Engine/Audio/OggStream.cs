using NVorbis;

namespace BrindleCove.Engine.Audio;

/// <summary>Reads an OGG file piece by piece.</summary>
internal sealed class OggStream(string path) : ISampleStream
{
    private readonly VorbisReader _reader = new(path);

    public int Channels => _reader.Channels;
    public int SampleRate => _reader.SampleRate;
    public double Seconds => _reader.TotalTime.TotalSeconds;
    public long Samples => _reader.TotalSamples * Channels;

    public int Read(Span<float> into) => _reader.ReadSamples(into);
    public void Rewind() => _reader.SeekTo(0);
    public void Dispose() => _reader.Dispose();
}
