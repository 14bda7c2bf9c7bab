using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>Moves, turns and sizes scene objects.</summary>
public static class TransformTweens
{
    public static Tweener MoveTo(this Transform target, Vector3 position, float seconds) =>
        Tween.Lead<Transform, Vector3, Vector3Blend>(target, position, seconds, static t => t.Position, static (t, v) => t.Position = v);

    public static Tweener LocalMoveTo(this Transform target, Vector3 position, float seconds) =>
        Tween.Lead<Transform, Vector3, Vector3Blend>(
            target, position, seconds, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v);

    public static Tweener ScaleTo(this Transform target, Vector3 scale, float seconds) =>
        Tween.Lead<Transform, Vector3, Vector3Blend>(target, scale, seconds, static t => t.LocalScale, static (t, v) => t.LocalScale = v);

    public static Tweener ScaleTo(this Transform target, float scale, float seconds) => target.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Turns to these local angles, the short way round.</summary>
    public static Tweener RotateTo(this Transform target, Vector3 degrees, float seconds) =>
        Tween.Lead<Transform, Vector3, AngleBlend>(
            target, degrees, seconds, static t => t.LocalEulerAngles, static (t, v) => t.LocalEulerAngles = v);

    /// <summary>Swells by this much and swings back to its size.</summary>
    public static Tweener Punch(this Transform target, Vector3 scale, float seconds, int vibrato = 10, float elasticity = 1) =>
        Tween.Swing(target, Punch(scale, seconds, vibrato, elasticity), seconds, static t => t.LocalScale,
            static (t, v) => t.LocalScale = v);

    /// <summary>Jumps this far to one side and swings back.</summary>
    public static Tweener PunchPosition(this Transform target, Vector3 by, float seconds, int vibrato = 10) =>
        Tween.Swing(target, Punch(by, seconds, vibrato), seconds, Place.Of, Place.Set);

    /// <summary>Turns this far to one side and swings back.</summary>
    public static Tweener PunchRotation(this Transform target, Vector3 degrees, float seconds, int vibrato) =>
        Tween.Swing(
            target, Punch(degrees, seconds, vibrato), seconds, static t => t.LocalEulerAngles, static (t, v) => t.LocalEulerAngles = v);

    /// <summary>Shakes the place, calms down and returns to it.</summary>
    /// <param name="target">What shakes.</param>
    /// <param name="seconds">For so long.</param>
    /// <param name="strength">The farthest it goes on each axis.</param>
    /// <param name="vibrato">Turns per second.</param>
    /// <param name="randomness">Degrees by which each jump may miss the opposite direction.</param>
    public static Tweener Shake(this Transform target, float seconds, Vector3 strength, int vibrato = 10, float randomness = 90) =>
        Tween.Swing(target, new SwingShape(strength, Turns(seconds, vibrato), 0, randomness), seconds, Place.Of, Place.Set);

    private static SwingShape Punch(Vector3 by, float seconds, int vibrato, float elasticity = 1) =>
        new(by, Turns(seconds, vibrato), elasticity, null);

    private static int Turns(float seconds, int vibrato) => Math.Max(2, (int)(vibrato * seconds));
}
