namespace BrindleCove.Engine.Animation;

/// <summary>
/// A value at a time. Without an ease the curve leaves the key before gently and comes gently to this one; with one, the way follows that
/// ease.
/// </summary>
public readonly record struct Keyframe(float Time, float Value, Ease? Ease = null);
