/*
 * Sorts its keys once, then blends the two keys around each time asked; equal times keep the order
 * given.
 */
namespace BrindleCove.Engine.Animation;

/// <summary>A value over time, drawn through keys. Before the first and after the last key it stays level.</summary>
public sealed class Curve
{
    private readonly Keyframe[] _keys;

    public Curve(params Keyframe[] keys)
    {
        if (keys.Length == 0) throw new ArgumentException("A curve needs a key", nameof(keys));
        _keys = [.. keys.OrderBy(key => key.Time)];
    }

    /// <summary>Straight lines between the points.</summary>
    public static Curve Straight(params (float Time, float Value)[] points) =>
        new([.. points.Select(point => new Keyframe(point.Time, point.Value, Ease.Linear))]);

    public float Evaluate(float time)
    {
        if (time <= _keys[0].Time) return _keys[0].Value;
        if (time >= _keys[^1].Time) return _keys[^1].Value;

        // The time is now before the last key, so the search ends inside the array. Keys at 0, 1,
        // 1, 2 asked for 1 give the last two: the value jumps there, and Between never divides by
        // zero.
        var next = 1;
        while (_keys[next].Time <= time) next++;
        return Between(_keys[next - 1], _keys[next], time);
    }

    private static float Between(in Keyframe from, in Keyframe to, float time)
    {
        var share = (time - from.Time) / (to.Time - from.Time);
        // The later key's ease counts; without one, 0.25 becomes 0.15625.
        share = to.Ease is { } ease ? Easing.Evaluate(ease, share) : share * share * (3 - (2 * share));
        return from.Value + ((to.Value - from.Value) * share);
    }
}
