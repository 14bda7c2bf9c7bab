namespace BrindleCove.Engine.Audio;

/// <summary>A sound that can be played, by the name it has in its bundle.</summary>
public sealed class Sound
{
    /// <summary>Longer ones are music: they are read while they play.</summary>
    private const double LongestInMemory = 20;

    private readonly float[]? _samples;
    private readonly int _channels;
    private readonly int _sampleRate;
    private readonly string _path = "";

    public Sound(string name, float[] samples, int channels, int sampleRate)
    {
        (Name, _samples, _channels, _sampleRate) = (name, samples, channels, sampleRate);
        Length = samples.Length / (double)channels / sampleRate;
    }

    private Sound(string name, string path, double length) => (Name, _path, Length) = (name, path, length);

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public double Length { get; }

    /// <summary>Reads an OGG or WAV file. It takes its time, so it belongs on a worker.</summary>
    public static Sound Read(string name, string path)
    {
        if (Path.GetExtension(path).Equals(".wav", StringComparison.OrdinalIgnoreCase))
        {
            var (all, channels, rate) = WavFile.Read(File.ReadAllBytes(path));
            return new(name, all, channels, rate);
        }

        using var stream = new OggStream(path);
        if (stream.Seconds > LongestInMemory) return new(name, path, stream.Seconds);
        var samples = new float[stream.Samples];
        for (var done = 0; done < samples.Length;)
        {
            var count = stream.Read(samples.AsSpan(done));
            if (count == 0) break;
            done += count;
        }
        return new(name, samples, stream.Channels, stream.SampleRate);
    }

    internal IVoice PlayOn(IAudioOutput output, float volume, bool loop) => _samples != null
        ? output.Play(_samples, _channels, _sampleRate, volume, loop)
        : output.Play(new OggStream(_path), volume, loop);
}
