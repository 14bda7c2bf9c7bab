using System.Globalization;

namespace BrindleCove.Benchmarks;

/// <summary>Prints what was measured, a figure a line: name, value, unit, and how many times its baseline that is.</summary>
public sealed class Figures(string benchmark, TextWriter output)
{
    /// <summary>False once a figure was worse than it may be.</summary>
    public bool AreFine { get; private set; } = true;

    /// <param name="baseline">The least that can be spent on the same result, measured in the same run and by turns.</param>
    public void Add(string name, double value, string unit, double? baseline = null, double? mostTimesBaseline = null, double? most = null)
    {
        var ratio = value / baseline;
        var isFine = !(ratio > mostTimesBaseline) && !(value > most);
        AreFine &= isFine;
        output.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{benchmark}.{name,-34} {value,10:0.###} {unit,-6} {ratio,6:0.00}{(isFine ? "" : "  too much")}"));
    }

    /// <summary>A quarter is quicker. Unlike the middle one, it hardly changes when others keep the machine busy.</summary>
    public static double Quarter(List<double> values)
    {
        values.Sort();
        return values[values.Count / 4];
    }

    public static double Median(List<double> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }
}
