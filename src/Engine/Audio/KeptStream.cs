namespace BrindleCove.Engine.Audio;

/// <summary>Plays what lies in memory.</summary>
/// <param name="samples">Of 16 bits: they sound like 32, and there are hundreds of short sounds.</param>
/// <param name="channels">The samples of each moment, by turns.</param>
/// <param name="sampleRate">Moments in a second.</param>
internal sealed class KeptStream(short[] samples, int channels, int sampleRate) : ISampleStream
{
    /// <summary>What 1 is in 16 bits.</summary>
    public const float Loudest = 32768;

    private int _at;

    public int Channels => channels;
    public int SampleRate => sampleRate;

    public static short Keep(float sample) => (short)Math.Clamp(MathF.Round(sample * Loudest), short.MinValue, short.MaxValue);

    public int Read(Span<float> into)
    {
        var count = Math.Min(into.Length, samples.Length - _at);
        for (var i = 0; i < count; i++) into[i] = samples[_at + i] / Loudest;
        _at += count;
        return count;
    }

    public void Rewind() => _at = 0;
    public void Dispose() { }
}
