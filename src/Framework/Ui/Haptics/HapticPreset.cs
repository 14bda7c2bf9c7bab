/*
 * Names the pulses that callers ask for, which HapticEmphasis.Of translates into amplitude and
 * frequency.
 */
namespace BrindleCove.Framework.Ui.Haptics;

/// <summary>Kinds of short pulses.</summary>
public enum HapticPreset
{
    Selection = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    LightImpact = 4,
    MediumImpact = 5,
    HeavyImpact = 6,
    RigidImpact = 7,
    SoftImpact = 8,
}
