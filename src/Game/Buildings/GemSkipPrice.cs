using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Game.Buildings;

/// <summary>What it costs to have at once what would still take its time.</summary>
/// <param name="A">With K: how the price grows with the time.</param>
/// <param name="K">The power of the time.</param>
/// <param name="B">The least of it.</param>
/// <param name="FreeSeconds">The last seconds cost nothing.</param>
public readonly record struct GemSkipPrice(float A, float K, float B, int FreeSeconds)
{
    public const string FreeSecondsKey = "Gem.Free.RemaningDurationInSeconds";

    private const float DefaultA = 0.074343f;
    private const float DefaultK = 0.53f;
    private const float DefaultB = 0.27223f;

    /// <param name="configuration">Where the factors stand.</param>
    /// <param name="wrapper">Where the free seconds stand; null if there are none.</param>
    /// <param name="prefix">Whose price it is, such as "Farm".</param>
    public static GemSkipPrice Of(ConfigurationManager configuration, ConfigurationWrapper? wrapper, string prefix) => new(
        configuration.GetFloatConfiguration(prefix + ".SkipTime.Gem.TimeA", DefaultA),
        configuration.GetFloatConfiguration(prefix + ".SkipTime.Gem.TimeK", DefaultK),
        configuration.GetFloatConfiguration(prefix + ".SkipTime.Gem.TimeB", DefaultB),
        wrapper?.GetIntConfiguration(FreeSecondsKey) ?? 0);

    /// <param name="remainingSeconds">Nothing is left to pay for below 0.</param>
    /// <param name="factor">Makes the whole price larger or smaller.</param>
    public int For(float remainingSeconds, float factor = 1)
    {
        if (remainingSeconds < 0 || (FreeSeconds != 0 && remainingSeconds < FreeSeconds)) return 0;
        return (int)MathF.Ceiling(factor * ((A * MathF.Pow(remainingSeconds, K)) + B));
    }
}
