namespace BrindleCove.Engine.Audio;

/// <summary>What a sound file holds. Music is only known by its place: it is read while it plays.</summary>
public sealed class Recording
{
    private const double LongestInMemory = 20;
    private const int Piece = 4096; // samples that are read at once

    private readonly short[]? _samples;
    private readonly int _channels;
    private readonly int _sampleRate;
    private readonly string _path = "";

    /// <param name="samples">The channels by turns.</param>
    /// <param name="channels">How many there are.</param>
    /// <param name="sampleRate">Samples of each channel in a second.</param>
    public Recording(short[] samples, int channels, int sampleRate)
    {
        (_samples, _channels, _sampleRate) = (samples, channels, sampleRate);
        Length = samples.Length / (double)channels / sampleRate;
    }

    private Recording(string path, double length) => (_path, Length) = (path, length);

    /// <summary>In seconds.</summary>
    public double Length { get; }

    /// <summary>
    /// Reads an OGG file, and those of its other <see cref="Takes"/> beside it. It takes its time, so it belongs on a worker.
    /// </summary>
    /// <param name="path">Of the first take.</param>
    /// <param name="longestInMemory">In seconds. One that is longer is read while it plays.</param>
    public static IReadOnlyList<Recording> ReadTakes(string path, double longestInMemory = LongestInMemory)
    {
        var ending = Path.GetExtension(path);
        return [.. Takes.Of(path[..^ending.Length], take => File.Exists(take + ending))
            .Select(take => ReadOne(take + ending, longestInMemory))];
    }

    internal IVoice PlayOn(IAudioOutput output, float volume, bool loop) =>
        output.Play(_samples != null ? new KeptStream(_samples, _channels, _sampleRate) : new OggStream(_path), volume, loop);

    private static Recording ReadOne(string path, double longestInMemory)
    {
        using var stream = new OggStream(path);
        return stream.Seconds > longestInMemory ? new(path, stream.Seconds) : new(ReadAll(stream), stream.Channels, stream.SampleRate);
    }

    private static short[] ReadAll(OggStream stream)
    {
        var samples = new short[stream.Samples];
        Span<float> piece = stackalloc float[Piece];
        for (int done = 0, count; (count = stream.Read(piece)) > 0; done += count)
        {
            for (var i = 0; i < count; i++) samples[done + i] = KeptStream.Keep(piece[i]);
        }

        return samples;
    }
}
