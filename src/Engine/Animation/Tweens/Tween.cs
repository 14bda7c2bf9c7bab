using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>Starts changes over time. What moves an object is an extension method of that object.</summary>
public static class Tween
{
    public const Ease Default = Ease.OutQuad;

    private static TweenRunner Runner => GameLoop.Current.Get<TweenRunner>();

    public static Tweener Value(float from, float to, float seconds, Action<float> step) =>
        Lead<float, FloatBlend>(from, to, seconds, step);
    public static Tweener Value(int from, int to, float seconds, Action<int> step) => Lead<int, IntBlend>(from, to, seconds, step);

    public static Tweener Delay(float seconds, Action call) => new Tweener(Runner, null, null, seconds, Ease.Linear).OnComplete(call);
    public static Sequence Sequence() => new(Runner);

    /// <summary>Ends all tweens on this object and tells how many there were. Parts of a sequence only end with that.</summary>
    public static int Kill(object target, bool complete = false) => Runner.Kill(target, complete);

    /// <summary>Ends everything without a call of any kind: the game is torn down.</summary>
    public static void KillAll() => Runner.DropAll();

    /// <summary>Leads a property of the target from what it is to the end value.</summary>
    internal static Tweener Lead<TTarget, TValue, TBlend>(
        TTarget target, TValue to, float seconds, Func<TTarget, TValue> read, Action<TTarget, TValue> write)
        where TTarget : class
        where TBlend : IBlend<TValue>
    {
        var motion = Runner.TakeMotion<Motion<TTarget, TValue, TBlend>>();
        motion.Set(target, to, read, write);
        return new Tweener(Runner, motion, target, seconds, Default);
    }

    internal static Tweener Swing<TTarget>(
        TTarget target, SwingShape shape, float seconds, Func<TTarget, Vector3> read, Action<TTarget, Vector3> write)
        where TTarget : class
    {
        var motion = Runner.TakeMotion<Swing<TTarget>>();
        motion.Set(target, shape, read, write);
        return new Tweener(Runner, motion, target, seconds, Default);
    }

    /// <summary>What a running tween or a part of it shows, if it is wanted by the one that asks.</summary>
    internal static TMotion? FindMotion<TMotion>(TMotion asking, Func<TMotion, TMotion, bool> isWanted) where TMotion : Motion =>
        Runner.FindMotion(asking, isWanted);

    private static Tweener Lead<TValue, TBlend>(TValue from, TValue to, float seconds, Action<TValue> step) where TBlend : IBlend<TValue>
    {
        var tween = Lead<Action<TValue>, TValue, TBlend>(step, to, seconds, _ => from, static (target, value) => target(value));
        Runner.ShowBeforeDrawing(tween);
        return tween;
    }
}
