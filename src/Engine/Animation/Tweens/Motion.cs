namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>What a tween changes, apart from its timing. Motions are pooled: only their tween ever holds them.</summary>
internal abstract class Motion
{
    /// <summary>Reads where the way starts.</summary>
    public abstract void Begin();

    /// <param name="share">Of the way; eases may go past either end.</param>
    public abstract void Show(float share);

    /// <summary>Its tween is killed on the way. What would have come back doesn't stay halfway.</summary>
    public virtual void BreakOff() { }

    /// <summary>Lets go of the target.</summary>
    public abstract void Clear();
}

/// <summary>Leads one value of a target from where it is to an end value.</summary>
internal sealed class Motion<TTarget, TValue, TBlend> : Motion
    where TTarget : class
    where TBlend : IBlend<TValue>
{
    private TTarget _target = null!; // set before anything else runs
    private Func<TTarget, TValue> _read = null!;
    private Action<TTarget, TValue> _write = null!;
    private TValue _from = default!;
    private TValue _to = default!;

    public void Set(TTarget target, TValue to, Func<TTarget, TValue> read, Action<TTarget, TValue> write) =>
        (_target, _to, _read, _write) = (target, to, read, write);

    public override void Begin() => _from = TBlend.Nearest(_read(_target), _to);

    public override void Show(float share) => _write(_target, share == 0 ? _from : share == 1 ? _to : TBlend.Mix(_from, _to, share));

    public override void Clear() => (_target, _read, _write) = (null!, null!, null!);
}
