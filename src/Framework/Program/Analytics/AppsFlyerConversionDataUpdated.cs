namespace BrindleCove.Framework.Program.Analytics;

/// <summary>It is known where the player came from.</summary>
public sealed record AppsFlyerConversionDataUpdated(IReadOnlyDictionary<string, object?> ConversionData);
