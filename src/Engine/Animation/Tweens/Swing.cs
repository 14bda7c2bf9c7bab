using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>
/// Leaves a place and comes back to it: punches swing along one line, shakes jump about. One that begins while another is still away
/// takes over from it, and comes back to the same place.
/// </summary>
internal sealed class Swing<TTarget> : Motion where TTarget : class
{
    private TTarget _target = null!; // set before anything else runs
    private Func<TTarget, Vector3> _read = null!;
    private Action<TTarget, Vector3> _write = null!;
    private SwingShape _shape;
    private Vector3 _home;
    private float _share;
    private bool _isAway;
    private bool _isReplaced; // for the rest of this round

    public void Set(TTarget target, SwingShape shape, Func<TTarget, Vector3> read, Action<TTarget, Vector3> write) =>
        (_target, _shape, _read, _write) = (target, shape, read, write);

    public override void Begin()
    {
        var other = Tween.FindMotion(this, IsSame);
        _home = other?._home ?? _read(_target);
        if (other != null) (other._isAway, other._isReplaced) = (false, true);
    }

    public override void Show(float share)
    {
        if (share < _share) _isReplaced = false;
        _share = share;
        if (_isReplaced) return; // the other one brings it home
        _isAway = share is > 0 and < 1;
        _write(_target, _isAway ? _home + _shape.Offset(share) : _home);
    }

    public override void BreakOff()
    {
        if (_isAway && _target is not EngineObject { IsGone: true }) _write(_target, _home);
        _isAway = false;
    }

    public override void Clear() => (_target, _read, _write, _share, _isAway, _isReplaced) = (null!, null!, null!, 0, false, false);

    private static bool IsSame(Swing<TTarget> one, Swing<TTarget> other) =>
        other._isAway && ReferenceEquals(one._target, other._target) && one._write == other._write;
}

/// <param name="Strength">The farthest it goes, on each axis.</param>
/// <param name="Turns">How many stretches its way has: it turns round between them.</param>
/// <param name="Elasticity">Of a punch: how far it swings to the other side, 0 to 1.</param>
/// <param name="Randomness">Of a shake: degrees by which each jump may miss the opposite direction. None: a punch.</param>
internal readonly record struct SwingShape(Vector3 Strength, int Turns, float Elasticity, float? Randomness)
{
    public Vector3 Offset(float share)
    {
        var place = share * Turns;
        var turn = (int)place;
        var between = Easing.Evaluate(Ease.InOutSine, place - turn);
        return Vector3.Lerp(Stop(turn), Stop(turn + 1), between);
    }

    /// <summary>Where it turns round for the nth time. It starts and ends at home.</summary>
    private Vector3 Stop(int turn)
    {
        if (turn <= 0 || turn >= Turns) return Vector3.Zero;
        var calm = 1 - ((turn - 1f) / Turns);
        if (Randomness is not { } randomness)
            return Strength * calm * (turn % 2 == 1 ? 1 : -Elasticity);

        var miss = ((Noise(turn) * 2) - 1) * randomness;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians((turn * 180) + miss));
        return Strength * new Vector3(cos, sin, sin) * calm;
    }

    /// <summary>Scattered, yet the same for each turn: a shake costs no random numbers of the game.</summary>
    private static float Noise(int turn)
    {
        var hash = (uint)turn * 2654435761u;
        hash ^= hash >> 15;
        return (hash * 2246822519u >> 8) / 16777216f;
    }
}
