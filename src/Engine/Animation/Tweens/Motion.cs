namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>What a tween changes, apart from its timing. Motions are pooled: only their tween ever holds them.</summary>
internal abstract class Motion
{
    /// <summary>Reads where the way starts.</summary>
    public abstract void Begin(bool relative);

    /// <summary>How far the way is from here, for tweens that are given a speed.</summary>
    public abstract float Distance(bool relative);

    /// <param name="share">Of the way; eases may go past either end.</param>
    /// <param name="travelled">Whole ways to add, for rounds that each go on where the last one ended.</param>
    /// <param name="snap">Whole numbers only.</param>
    public abstract void Show(float share, int travelled, bool snap);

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
    private TValue _aim = default!;

    public void Set(TTarget target, TValue aim, Func<TTarget, TValue> read, Action<TTarget, TValue> write) =>
        (_target, _aim, _read, _write) = (target, aim, read, write);

    public override void Begin(bool relative)
    {
        var from = _read(_target);
        _to = relative ? TBlend.Add(from, _aim) : _aim;
        _from = relative ? from : TBlend.Nearest(from, _aim);
    }

    public override float Distance(bool relative)
    {
        Begin(relative);
        return TBlend.Distance(_from, _to);
    }

    public override void Show(float share, int travelled, bool snap)
    {
        var value = share == 0 ? _from : share == 1 ? _to : TBlend.Mix(_from, _to, share);
        if (travelled > 0) value = TBlend.Add(value, TBlend.Subtract(TBlend.Mix(_from, _to, travelled), _from));
        _write(_target, snap ? TBlend.Round(value) : value);
    }

    public override void Clear() => (_target, _read, _write) = (null!, null!, null!);
}
