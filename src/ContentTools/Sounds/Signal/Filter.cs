/*
 * Splits a signal into low, band and high output, one sample per call, from two stored values that
 * Step moves on. Low, Band and High each advance that state, so call just one of them for each
 * sample. Tune changes the coefficients but keeps the state.
 */
namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>A state-variable filter. Its frequency may be moved while it runs.</summary>
public sealed class Filter
{
    private double _damping, _a1, _a2, _a3, _band, _low;

    public Filter(double hertz, double q) => Tune(hertz, q);

    public void Tune(double hertz, double q)
    {
        // The clamp keeps the tangent finite, as it grows without bound towards half the sample
        // rate.
        var g = Math.Tan(Math.PI * Math.Clamp(hertz, 10, 0.45 * Tone.SampleRate) / Tone.SampleRate);
        _damping = 1 / q;
        _a1 = 1 / (1 + g * (g + _damping));
        _a2 = g * _a1;
        _a3 = g * _a2;
    }

    public double Low(double input) => Step(input).Low;

    /// <summary>Gain 1 at the filter's frequency, whatever its width.</summary>
    public double Band(double input) => Step(input).Band * _damping;

    public double High(double input)
    {
        var (band, low) = Step(input);
        return input - _damping * band - low;
    }

    private (double Band, double Low) Step(double input)
    {
        var rest = input - _low;
        var band = _a1 * _band + _a2 * rest;
        var low = _low + _a2 * _band + _a3 * rest;
        _band = 2 * band - _band;
        _low = 2 * low - _low;
        return (band, low);
    }
}
