using System.Numerics;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>Leaves a place and comes back to it: punches swing along one line, shakes jump about.</summary>
internal sealed class Swing<TTarget> : Motion where TTarget : class
{
    private TTarget _target = null!; // set before anything else runs
    private Func<TTarget, Vector3> _read = null!;
    private Action<TTarget, Vector3> _write = null!;
    private SwingShape _shape;
    private Vector3 _home;

    public void Set(TTarget target, SwingShape shape, Func<TTarget, Vector3> read, Action<TTarget, Vector3> write) =>
        (_target, _shape, _read, _write) = (target, shape, read, write);

    public override void Begin(bool relative) => _home = _read(_target);
    public override float Distance(bool relative) => _shape.Strength.Length();

    public override void Show(float share, int travelled, bool snap)
    {
        var value = share is <= 0 or >= 1 ? _home : _home + _shape.Offset(share);
        _write(_target, snap ? Vector3.Round(value) : value);
    }

    public override void Clear() => (_target, _read, _write) = (null!, null!, null!);
}

/// <param name="Strength">The farthest it goes, on each axis.</param>
/// <param name="Turns">How often it turns round on its way.</param>
/// <param name="Elasticity">Of a punch: how far it swings to the other side, 0 to 1.</param>
/// <param name="Randomness">Of a shake: degrees by which each jump may miss the opposite direction. None: a punch.</param>
/// <param name="FadesOut">Of a shake: it calms down instead of breaking off.</param>
internal readonly record struct SwingShape(Vector3 Strength, int Turns, float Elasticity, float? Randomness, bool FadesOut)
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
        var (sin, cos) = MathF.SinCos(((turn * 180) + miss) * MathF.PI / 180);
        return Strength * new Vector3(cos, sin, sin) * (FadesOut ? calm : 1);
    }

    /// <summary>Scattered, yet the same for each turn: a shake costs no random numbers of the game.</summary>
    private static float Noise(int turn)
    {
        var hash = (uint)turn * 2654435761u;
        hash ^= hash >> 15;
        return (hash * 2246822519u >> 8) / 16777216f;
    }
}
