namespace BrindleCove.Framework.Core.Stability;

/// <summary>
/// After how long a blocked game counts as hung. A desktop has no such setting of its own; the number is kept for the
/// reports.
/// </summary>
public static class NativeStabilitySettingsHelper
{
    private static readonly PerGame<int> _currentANRThreshold = new(() => -1);

    public static void UpdateANRThreshold(int threshold) => _currentANRThreshold.Value = threshold;

    /// <summary>-1 until one is set.</summary>
    public static int GetANRThreshold() => _currentANRThreshold.Value;
}
