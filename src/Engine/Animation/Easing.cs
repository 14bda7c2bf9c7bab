namespace BrindleCove.Engine.Animation;

/// <summary>The formulas behind <see cref="Ease"/>: share of time in, share of the way out.</summary>
public static class Easing
{
    private const float BackOvershoot = 1.70158f;
    private const float ElasticPeriod = 0.3f;

    /// <summary>Exactly 0 at the start and exactly 1 at the end, whatever the formula rounds to.</summary>
    public static float Evaluate(Ease ease, float share)
    {
        if (share <= 0) return 0;
        if (share >= 1) return 1;
        if (ease == Ease.Linear) return share;

        // The list of eases repeats In, Out, InOut for each formula, after Linear.
        var index = (int)ease - 1;
        var formula = index / 3;
        return (index % 3) switch
        {
            0 => In(formula, share),
            1 => 1 - In(formula, 1 - share),
            _ => share < 0.5f ? In(formula, share * 2) / 2 : 1 - (In(formula, 2 - (share * 2)) / 2),
        };
    }

    private static float In(int formula, float t) => formula switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => 1 - MathF.Sqrt(1 - (t * t)),
        6 => t * t * (((BackOvershoot + 1) * t) - BackOvershoot),
        7 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - (ElasticPeriod / 4)) * 2 * MathF.PI / ElasticPeriod),
        _ => throw new ArgumentOutOfRangeException(nameof(formula), formula, "No such ease"),
    };
}
