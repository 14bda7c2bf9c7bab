namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>
/// Tweens and calls in an order of their own. Each part reads its start value when its turn comes. An ease given to the
/// sequence bends the time of the whole; the parts keep theirs.
/// </summary>
public sealed class Sequence : Tweener
{
    private readonly List<(double At, Tweener Tween)> _parts = [];
    private double _length;
    private double _lastStart;
    private double _reached;
    private int _round;

    internal Sequence(TweenRunner runner) : base(runner, null, null, 0, Ease.Linear) { }

    private protected override double RoundSeconds => _length;

    /// <summary>After everything so far.</summary>
    public Sequence Append(Tweener tween) => Insert((float)_length, tween);

    /// <summary>Together with the tween added last; calls and pauses don't count.</summary>
    public Sequence Join(Tweener tween) => Insert((float)_lastStart, tween);

    public Sequence Insert(float at, Tweener tween)
    {
        _lastStart = at;
        return Place(at, tween);
    }

    public Sequence Hold(float seconds)
    {
        _length += Math.Max(0, seconds);
        return this;
    }

    public Sequence Call(Action call) => CallAt((float)_length, call);
    public Sequence CallAt(float at, Action call) => Place(at, Tween.Delay(0, call));

    internal override void Drop()
    {
        if (State == TweenState.Killed) return;
        base.Drop();
        foreach (var (_, tween) in _parts) tween.Drop();
    }

    internal override void BreakOff()
    {
        foreach (var (_, tween) in _parts) tween.BreakOff();
    }

    internal override TMotion? FindMotion<TMotion>(TMotion asking, Func<TMotion, TMotion, bool> isWanted) where TMotion : class
    {
        foreach (var (_, tween) in _parts)
            if (tween.FindMotion(asking, isWanted) is { } found) return found;
        return null;
    }

    private protected override void Apply(float share, int round)
    {
        for (; _round < round; _round++) PlayOutRound();
        MoveTo(share * _length);
    }

    private protected override void ApplyStart()
    {
        ReturnTo(0);
        _round = 0;
    }

    private Sequence Place(double at, Tweener tween)
    {
        tween.BecomePart();
        var place = _parts.FindIndex(part => part.At > at);
        _parts.Insert(place < 0 ? _parts.Count : place, (at, tween));
        _length = Math.Max(_length, at + tween.Length);
        return this;
    }

    // A round that ended between two frames is played to its end, so that no call of it is lost.
    private void PlayOutRound()
    {
        MoveTo(RunsBackAndForth && _round % 2 == 1 ? 0 : _length);
        if (!RunsBackAndForth) ReturnTo(0);
    }

    private void MoveTo(double position)
    {
        if (position < _reached)
        {
            ReturnTo(position);
            return;
        }

        _reached = position;
        // Parts lie in the order of their starts, and any of them may kill the whole.
        for (var i = 0; i < _parts.Count && _parts[i].At <= position && State != TweenState.Killed; i++)
            _parts[i].Tween.PlayPart(position - _parts[i].At);
    }

    private void ReturnTo(double position)
    {
        _reached = position;
        for (var i = _parts.Count - 1; i >= 0; i--) _parts[i].Tween.ReturnPart(position - _parts[i].At);
    }
}
