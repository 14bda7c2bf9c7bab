namespace BrindleCove.Framework.Ui.Haptics;

/// <summary>How strong and how sharp a pulse is, each from 0 to 1.</summary>
public readonly record struct HapticEmphasis(float amplitude, float frequency)
{
    public static HapticEmphasis Of(HapticPreset preset) => preset switch
    {
        HapticPreset.Selection => new(0.2f, 1),
        HapticPreset.MediumImpact => new(0.66f, 0.25f),
        HapticPreset.HeavyImpact => new(0.66f, 0.45f),
        HapticPreset.SoftImpact => new(0.66f, 0.15f),
        _ => new(1, 1),
    };
}
