namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>What a hollow body or a mouth makes louder.</summary>
/// <param name="places">Pitch and strength of each.</param>
/// <param name="q">The higher, the narrower.</param>
public sealed class Resonances(IEnumerable<(double Hertz, double Gain)> places, double q)
{
    private readonly (Filter Filter, double Gain)[] _all = [.. places.Select(place => (new Filter(place.Hertz, q), place.Gain))];

    public double Heard(double input)
    {
        var sum = 0.0;
        foreach (var (filter, gain) in _all)
        {
            sum += gain * filter.Band(input);
        }

        return sum;
    }
}
