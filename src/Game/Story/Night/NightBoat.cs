using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Story.Night;

/// <summary>
/// A late boat on her way home. All that sail for the same place come in one line, each in the wake of the one before her.
/// </summary>
public sealed class NightBoat : Component
{
    private const float Scale = 0.55f;

    /// <summary>How far the line bends to the open sea, in units for the square of those that are still to go.</summary>
    private const float LineBend = 0.0045f;

    private const float RockingAngle = 0.045f;
    private const float RockingsPerSecond = 0.24f;

    private Vector3 _goal;
    private Vector3 _astern;
    private float _way;
    private float _behind;
    private float _bend;
    private float _seconds;
    private float _elapsed;

    /// <summary>Where she is in her rocking, in radians. A new course doesn't change it.</summary>
    private float _swing;

    /// <summary>How much she rocked when she set off for her berth.</summary>
    private float _unrest;

    /// <param name="from">Where the first boat of the line sets off.</param>
    /// <param name="to">Where she arrives.</param>
    /// <param name="behind">How far this one sails behind her, in units.</param>
    /// <param name="seconds">How long they take. With 0 they are there.</param>
    public void SetSail(Vector3 from, Vector3 to, float behind, float seconds)
    {
        (_behind, _bend, _swing) = (behind, LineBend, behind);
        Steer(from, to, seconds);
    }

    /// <summary>She leaves the line and sails from where she is to a place of her own, where she comes to rest.</summary>
    public void MakeFor(Vector3 berth, float seconds)
    {
        (_unrest, _behind, _bend) = (Rocking, 0, 0);
        Steer(Transform.Position, berth, seconds);
    }

    protected override void OnUpdate()
    {
        Sail(Time.Delta);
        if (IsMoored) Enabled = false;
    }

    private bool IsMoored => _bend == 0 && _elapsed >= _seconds;

    /// <summary>From 0 to 1. At rest her picture still floats by itself.</summary>
    private float Rocking => _bend > 0 ? 1 : IsMoored ? 0 : _unrest * (1 - (_elapsed / _seconds));

    private void Steer(Vector3 from, Vector3 to, float seconds)
    {
        (_goal, _way, _seconds, _elapsed, Enabled) = (to, Vector3.Distance(from, to), seconds, 0, true);
        _astern = _way > 0 ? (from - to) / _way : Vector3.Zero;
        var isToTheRight = IsometricHelper.WorldToIsometric(to - from).X >= 0; // her picture sails to the left
        Transform.LocalScale = new(isToTheRight ? -Scale : Scale, Scale, Scale);
        Sail(0);
    }

    private void Sail(float seconds)
    {
        _elapsed += seconds;
        _swing += seconds * RockingsPerSecond * MathF.Tau;
        var left = (_way * (1 - Easing.Evaluate(Ease.OutSine, _elapsed < _seconds ? _elapsed / _seconds : 1))) + _behind;
        Transform.Position = _goal + (_astern * left) + (new Vector3(-_astern.Z, 0, _astern.X) * (_bend * left * left));
        var roll = MathF.Sin(_swing) * RockingAngle * Rocking;
        Transform.LocalRotation = MapConstants.CameraLookRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, roll);
    }
}
