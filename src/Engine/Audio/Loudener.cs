namespace BrindleCove.Engine.Audio;

/// <summary>
/// The last step before the loudspeakers: lifts the whole mix, and turns it down shortly before a sample that would go too far. So it can
/// be as loud as other programs, and nothing is ever cut off. Whatever goes in comes out a few milliseconds later.
/// </summary>
public sealed class Loudener(int channels, int sampleRate)
{
    /// <summary>What is mixed for this game is that much quieter than other programs.</summary>
    private const float Lift = 1.58f; // 4 dB
    private const float Ceiling = 0.87f; // -1.2 dB
    private const double SecondsAhead = 0.003;
    private const double SecondsBack = 0.15;

    private readonly int _ahead = (int)(sampleRate * SecondsAhead);
    private readonly float _back = (float)(1 / (sampleRate * SecondsBack));
    private readonly float[] _waiting = new float[(int)(sampleRate * SecondsAhead) * channels];
    private readonly float[] _gains = [.. Enumerable.Repeat(1f, (int)(sampleRate * SecondsAhead))];
    private double _sum = (int)(sampleRate * SecondsAhead);
    private float _gain = 1;
    private int _held;
    private int _at;

    public int Channels => channels;
    public int SampleRate => sampleRate;

    /// <param name="samples">The channels by turns.</param>
    public void Apply(Span<float> samples)
    {
        for (var first = 0; first + channels <= samples.Length; first += channels)
        {
            var frame = samples.Slice(first, channels);
            LookAt(frame);
            var gain = (float)(_sum / _ahead) * Lift;
            var waiting = _waiting.AsSpan(_at * channels, channels);
            for (var channel = 0; channel < channels; channel++)
                (frame[channel], waiting[channel]) = (waiting[channel] * gain, frame[channel]);
            _at = (_at + 1) % _ahead;
        }
    }

    /// <summary>
    /// The gain is the average of what the frames that still wait allow: none of them gets more than it may have, or hardly more, and it
    /// has no corners.
    /// </summary>
    private void LookAt(ReadOnlySpan<float> frame)
    {
        var peak = 0f;
        foreach (var sample in frame) peak = Math.Max(peak, Math.Abs(sample));
        var allowed = peak * Lift > Ceiling ? Ceiling / (peak * Lift) : 1;
        if (allowed <= _gain) (_gain, _held) = (allowed, _ahead);
        else if (_held > 0) _held--;
        else _gain = Math.Min(allowed, _gain + ((1 - _gain) * _back));
        _sum += _gain - _gains[_at];
        _gains[_at] = _gain;
    }
}
