using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>
/// A change over time. It runs from the moment it is made; the methods that describe it may follow in the same call.
/// A routine or an await that waits for it goes on when it has ended in any way.
/// </summary>
public class Tweener : Wait
{
    private readonly TweenRunner _runner;
    private Motion? _motion;
    private object? _target;
    private EngineObject? _owner; // the same, if it can go: asked for several times in each frame

    private double _delay;
    private readonly double _seconds;
    private int _rounds = 1;
    private LoopKind _loop;
    private Ease _ease;
    private Curve? _curve;
    private bool _unscaled;
    private bool _kept;

    private double _origin; // what the clock showed, or would have shown, at position 0
    private double _position;
    private float _timeScale = 1;
    private bool _hasStartValue;
    private bool _hasBegun;

    private Action? _onStart;
    private Action? _onStep;
    private Action? _onComplete;
    private Action? _onKill;

    internal Tweener(TweenRunner runner, Motion? motion, object? target, float seconds, Ease ease)
    {
        (_runner, _motion, _target, _owner, _seconds, _ease) = (runner, motion, target, target as EngineObject, Math.Max(0, seconds), ease);
        _origin = Clock;
        runner.Add(this);
    }

    public bool IsPlaying => State == TweenState.Playing && !IsTargetGone;

    /// <summary>Seconds played, without the delay before the start.</summary>
    public float Elapsed => (float)Math.Clamp(_position - _delay, 0, AllRoundsSeconds);

    /// <summary>Seconds of all rounds, without the delay before the start.</summary>
    public float Duration => (float)AllRoundsSeconds;

    /// <summary>2 is twice as fast, 0 stands.</summary>
    public float TimeScale
    {
        get => _timeScale;
        set
        {
            if (State == TweenState.Playing && _timeScale > 0) _position = (Clock - _origin) * _timeScale;
            _timeScale = Math.Max(0, value);
            Anchor();
        }
    }

    internal TweenState State { get; private set; }

    /// <summary>It runs by the time of a sequence and not by the clock.</summary>
    internal bool IsPart { get; private set; }

    internal bool IsListed { get; set; }

    /// <summary>From its start to its end, the delay included.</summary>
    internal double Length => _delay + AllRoundsSeconds;

    private protected bool RunsBackAndForth => _loop == LoopKind.Yoyo;
    private protected virtual double RoundSeconds => _seconds;
    private double AllRoundsSeconds => _rounds < 0 ? double.PositiveInfinity : RoundSeconds * _rounds;
    private double Clock => _unscaled ? Time.UnscaledNow : Time.Now;
    private bool IsTargetGone => _owner != null && !_owner.IsAlive();

    public Tweener Eased(Ease ease)
    {
        (_ease, _curve) = (ease, null);
        return this;
    }

    public Tweener Eased(Curve curve)
    {
        _curve = curve;
        return this;
    }

    /// <summary>Waits before it starts. The start value is read after that.</summary>
    public Tweener After(float seconds)
    {
        _delay = Math.Max(0, seconds);
        return this;
    }

    /// <param name="times">Rounds in all; a negative number repeats for ever.</param>
    /// <param name="kind">What each new round starts with.</param>
    public Tweener Repeat(int times, LoopKind kind = LoopKind.Restart)
    {
        (_rounds, _loop) = (times == 0 ? 1 : times, kind);
        return this;
    }

    /// <summary>Ignores the game's time scale.</summary>
    public Tweener Unscaled()
    {
        _unscaled = true;
        Anchor();
        return this;
    }

    /// <summary>Belongs to this object: <see cref="Tween.Kill"/> finds it there, and it ends silently with it.</summary>
    public Tweener On(object target)
    {
        (_target, _owner) = (target, target as EngineObject);
        return this;
    }

    /// <summary>Can be restarted after its end. Only <see cref="Kill"/> lets it go.</summary>
    public Tweener Keep()
    {
        _kept = true;
        return this;
    }

    public Tweener OnStart(Action call)
    {
        _onStart += call;
        return this;
    }

    public Tweener OnStep(Action call)
    {
        _onStep += call;
        return this;
    }

    public Tweener OnComplete(Action call)
    {
        _onComplete += call;
        return this;
    }

    /// <summary>
    /// Called once when it is let go: after its completion, or by <see cref="Kill"/>. Not for a part of a sequence, which ends with it: ask
    /// the sequence itself.
    /// </summary>
    public Tweener OnKill(Action call)
    {
        _onKill += call;
        return this;
    }

    public void Play()
    {
        if (State == TweenState.Paused) Go();
    }

    public void Pause()
    {
        if (State == TweenState.Playing) State = TweenState.Paused;
    }

    /// <summary>Plays again from the first start value, delay included.</summary>
    public void Restart()
    {
        Rewind();
        if (State == TweenState.Paused) Go();
    }

    /// <summary>Goes back to the start value and stands.</summary>
    public void Rewind()
    {
        if (IsTargetGone) return;
        if (State == TweenState.Killed)
            throw new InvalidOperationException("This tween has ended for good; Keep() would let it run again");
        State = TweenState.Paused;
        ShowStart();
    }

    /// <summary>Jumps to the end: end values, completion, then the kill hook. An endless one ends with its round.</summary>
    public void Complete()
    {
        if (State is TweenState.Playing or TweenState.Paused && !IsTargetGone) Finish();
    }

    /// <summary>Stops where it is, without its completion. Only what swings comes home first.</summary>
    public void Kill()
    {
        if (State == TweenState.Killed) return;
        var isTargetGone = IsTargetGone;
        if (!isTargetGone) BreakOff();
        Drop();
        if (!isTargetGone) _onKill?.Invoke();
    }

    /// <summary>Ends with the token: its cancellation kills the tween and cancels the task.</summary>
    public async Task Until(CancellationToken token)
    {
        using var registration = token.Register(Kill);
        await this;
        token.ThrowIfCancellationRequested();
    }

    public override string ToString() => _owner == null ? "a tween" : $"a tween of {_owner}";

    protected internal override bool IsOver(in WaitStart start) =>
        State is TweenState.Finished or TweenState.Killed || IsTargetGone;

    /// <summary>Ends without a call of any kind.</summary>
    internal virtual void Drop()
    {
        if (State == TweenState.Killed) return;
        State = TweenState.Killed;
        if (_motion != null) _runner.TakeBack(_motion);
        _motion = null;
    }

    internal virtual void BreakOff() => _motion?.BreakOff();

    internal virtual TMotion? FindMotion<TMotion>(TMotion asking, Func<TMotion, TMotion, bool> isWanted) where TMotion : Motion =>
        _motion is TMotion motion && motion != asking && isWanted(asking, motion) ? motion : null;

    internal bool IsOn(object target) => ReferenceEquals(_target, target);

    /// <summary>One step by the clock, if it plays. Also one that stands ends with its object.</summary>
    internal void Advance()
    {
        if (IsTargetGone)
        {
            Drop();
            return;
        }

        if (State != TweenState.Playing || _timeScale <= 0) return;

        // Compared with start + duration, as waits are: a wait of the same length ends in the same frame.
        var now = Clock;
        if (now >= _origin + (_delay / _timeScale)) ReadStart();
        if (now >= _origin + (Length / _timeScale)) Finish();
        else Show((now - _origin) * _timeScale);
    }

    /// <summary>Where it starts, unless it has taken its first step or waits.</summary>
    internal void ShowBeginning()
    {
        if (_hasStartValue || _delay > 0 || State != TweenState.Playing || IsTargetGone) return;
        ReadStart();
        ApplyRound(0, 0);
    }

    /// <summary>From now on a sequence leads it.</summary>
    internal void BecomePart()
    {
        if (IsPart) throw new InvalidOperationException("This tween is already part of a sequence");
        if (_rounds < 0) throw new InvalidOperationException("An endless tween would never let its sequence end");
        IsPart = true;
        State = TweenState.Paused;
    }

    /// <summary>The sequence has come this far since the start of this part.</summary>
    internal void PlayPart(double position)
    {
        if (State != TweenState.Paused || position < 0) return;
        if (IsTargetGone) Drop();
        else if (position >= Length) Finish();
        else Show(position);
    }

    /// <summary>The sequence runs backwards or starts again.</summary>
    internal void ReturnPart(double position)
    {
        if (State == TweenState.Killed || !_hasBegun || IsTargetGone) return;
        if (position > 0 && position >= Length) return;
        State = TweenState.Paused;
        if (position > _delay) Show(position);
        else ShowStart();
    }

    /// <param name="share">Of the round, with the ease applied.</param>
    /// <param name="round">The number of the round, from 0.</param>
    private protected virtual void Apply(float share, int round) => _motion?.Show(share);

    private protected virtual void ApplyStart() => Apply(0, 0);

    private void Go()
    {
        State = TweenState.Playing;
        Anchor();
        if (!IsPart) _runner.Add(this);
    }

    private void Anchor() => _origin = Clock - (_timeScale > 0 ? _position / _timeScale : 0);

    private void Show(double position)
    {
        _position = position;
        if (position < _delay) return;
        Begin();
        if (State is TweenState.Killed) return;

        var played = position - _delay;
        var round = RoundSeconds > 0 ? (int)(played / RoundSeconds) : 0;
        if (_rounds > 0) round = Math.Min(round, _rounds - 1);
        Step(round, RoundSeconds > 0 ? (float)((played / RoundSeconds) - round) : 1);
    }

    private void Finish()
    {
        Begin();
        if (State == TweenState.Killed) return;
        var lastRound = _rounds > 0 ? _rounds - 1 : RoundSeconds > 0 ? (int)(Elapsed / RoundSeconds) : 0;
        _position = _delay + (RoundSeconds * (lastRound + 1));
        Step(lastRound, 1);
        if (State == TweenState.Killed) return;

        State = TweenState.Finished;
        _onComplete?.Invoke();

        // The completion may have restarted or killed it.
        if (State == TweenState.Finished && !_kept && !IsPart) Kill();
    }

    private void Begin()
    {
        ReadStart();
        if (_hasBegun) return;
        _hasBegun = true;
        _onStart?.Invoke();
    }

    private void ReadStart()
    {
        if (_hasStartValue) return;
        _hasStartValue = true;
        _motion?.Begin();
    }

    private void ShowStart()
    {
        if (_hasStartValue) ApplyStart();
        _hasBegun = false;
        _position = 0;
    }

    /// <summary>Whoever is shown the value may kill it.</summary>
    private void Step(int round, float share)
    {
        ApplyRound(round, share);
        if (State != TweenState.Killed) _onStep?.Invoke();
    }

    private void ApplyRound(int round, float share)
    {
        if (RunsBackAndForth && round % 2 == 1) share = 1 - share;
        Apply(_curve?.Evaluate(share) ?? Easing.Evaluate(_ease, share), round);
    }
}
