namespace BrindleCove.Engine.Animation;

/// <summary>
/// A value at a time. Without an ease the curve bends through the key along its tangents; with one, the way from the
/// key before follows that ease.
/// </summary>
public readonly record struct Keyframe(float Time, float Value, Ease? Ease = null, float InTangent = 0, float OutTangent = 0);
