namespace BrindleCove.Engine.Audio;

/// <summary>
/// A sound that can be played, by the name it has in its bundle. It may have been recorded several times: what is heard often tires
/// the ear if it is always the same, so the takes follow each other.
/// </summary>
public sealed class Sound
{
    /// <summary>Longer ones are music: they are read while they play.</summary>
    private const double LongestInMemory = 20;

    private readonly float[]? _samples;
    private readonly int _channels;
    private readonly int _sampleRate;
    private readonly string _path = "";
    private readonly double _length;
    private IReadOnlyList<Sound> _otherTakes = [];
    private int _take;
    private int _played;

    public Sound(string name, float[] samples, int channels, int sampleRate)
    {
        (Name, _samples, _channels, _sampleRate) = (name, samples, channels, sampleRate);
        _length = samples.Length / (double)channels / sampleRate;
    }

    private Sound(string name, string path, double length) => (Name, _path, _length) = (name, path, length);

    public string Name { get; }

    /// <summary>In seconds. Of several takes it is that of the last one played.</summary>
    public double Length => _take == 0 ? _length : _otherTakes[_take - 1]._length;

    /// <summary>
    /// Reads an OGG or WAV file, and as its other takes "name_2", "name_3" beside it. It takes its time, so it belongs on a worker.
    /// </summary>
    public static Sound Read(string name, string path)
    {
        var sound = ReadOne(name, path);
        sound._otherTakes = [.. OtherTakesOf(path).Select(take => ReadOne(name, take))];
        return sound;
    }

    internal IVoice PlayOn(IAudioOutput output, float volume, bool loop)
    {
        _take = _played++ % (_otherTakes.Count + 1);
        return (_take == 0 ? this : _otherTakes[_take - 1]).PlayThisOn(output, volume, loop);
    }

    private static IEnumerable<string> OtherTakesOf(string path)
    {
        var (start, end) = (Path.Combine(Path.GetDirectoryName(path) ?? "", Path.GetFileNameWithoutExtension(path)), Path.GetExtension(path));
        for (var number = 2; File.Exists($"{start}_{number}{end}"); number++) yield return $"{start}_{number}{end}";
    }

    private static Sound ReadOne(string name, string path)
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

    private IVoice PlayThisOn(IAudioOutput output, float volume, bool loop) => _samples != null
        ? output.Play(_samples, _channels, _sampleRate, volume, loop)
        : output.Play(new OggStream(_path), volume, loop);
}
