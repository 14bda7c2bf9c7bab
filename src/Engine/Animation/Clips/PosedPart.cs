using System.Runtime.CompilerServices;

namespace BrindleCove.Engine.Animation.Clips;

/// <summary>
/// A part while clips move it. In each step it is reset, then every clip mixes its values in, then the sum is shown.
/// </summary>
internal abstract class PosedPart
{
    private const int Count = (int)Property.Alpha + 1; // Scale stands for two of them

    private static readonly Values BuiltValues = CreateBuiltValues();

    private Values _values = BuiltValues;

    /// <summary>None: as it is without clips.</summary>
    public bool? IsShown { get; set; }
    public string? Picture { get; set; }

    protected float this[Property property] => _values[(int)property];

    public void Reset()
    {
        _values = BuiltValues;
        IsShown = null;
        Picture = null;
    }

    /// <summary>Adds a share of what the value does to the part as it was built. Shares of 1 in all make a whole pose.</summary>
    public void Mix(Property property, float value, float weight) =>
        _values[(int)property] += (value - BuiltValues[(int)property]) * weight;

    /// <summary>Takes the place of what was mixed before.</summary>
    public void Replace(Property property, float value) => _values[(int)property] = value;

    /// <summary>Shows what was mixed since <see cref="Reset"/>.</summary>
    public abstract void Show();

    private static Values CreateBuiltValues()
    {
        var values = new Values();
        values[(int)Property.ScaleX] = values[(int)Property.ScaleY] = values[(int)Property.Alpha] = 1;
        return values;
    }

    [InlineArray(Count)]
    private struct Values
    {
        private float _first;
    }
}
