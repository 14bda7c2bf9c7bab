/*
 * Keeps a hidden body that leaps where open water is touched. Init reads the cooldown and hides
 * the body, and OnEnable begins to listen for touches. OnGroundTouched decides whether a touch
 * counts, then runs a tween that calls Jump with the share of the time gone by, and hides the body
 * again at the end.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Jumps where somebody taps the open sea, now and then.</summary>
public sealed class DolphinAI : WildlifeAI
{
    private const float JumpSeconds = 1.5f;
    private const float JumpHeight = 1.6f;
    private const float JumpWidth = 2.6f;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly WildLifeInfoManager _infoManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private float _cooldownDuration;
    /// <summary>
    /// Minus infinity makes the time since the last jump endless, so the first touch passes
    /// whatever the cooldown is.
    /// </summary>
    private double _lastAnimateTime = double.NegativeInfinity;

    public override void Init(WildLifeInfo wildlifeData)
    {
        _cooldownDuration = _configurationManager.GetFloatConfiguration("WildLife.Dolphin.Cooldown", 15);
        Body.Object.SetActive(false);
    }

    protected override void OnEnable() => Listen<GroundTouchPositionsCalculatedSignal>(OnGroundTouched);

    private void OnGroundTouched(GroundTouchPositionsCalculatedSignal touch)
    {
        // A touch that fails here doesn't start the cooldown, so a tap on the beach never delays
        // the next jump.
        if (!_mapLoadManager.IsActiveMapBase() || touch.GroundColliderType != GroundColliderType.Water
            || !_infoManager.IsInWaterSpawnArea(touch.CellPosition)) return;
        if (Time.SceneNow - _lastAnimateTime < _cooldownDuration) return;
        _lastAnimateTime = Time.SceneNow;
        Transform.Position = touch.HitPosition;
        Body.Object.SetActive(true);
        Tween.Kill(this); // the settings may let it jump again before it is back in the water
        Tween.Value(0f, 1f, JumpSeconds, Jump).Eased(Ease.Linear).On(this).OnComplete(() => Body.Object.SetActive(false));
    }

    /// <summary>Out of the water and back into it, in a bow.</summary>
    private void Jump(float share)
    {
        // A parabola: 0 at the start, 0.75 after a quarter, 1 halfway, and 0 again at the end.
        // Times JumpHeight, the top lies at 1.6.
        var height = 4 * share * (1 - share);
        // X runs from 0.91 to -0.91 while Z runs the other way, so the body crosses the touched
        // point diagonally, halfway through and at its highest.
        Body.Transform.LocalPosition = new(JumpWidth * (0.5f - share) * 0.7f, height * JumpHeight, JumpWidth * (share - 0.5f) * 0.7f);
        Body.Transform.LocalRotation =
            MapConstants.CameraLookRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (share - 0.5f) * 1.6f);
        // Fully visible once height reaches 0.25, which is about 0.1 seconds after the start; it
        // fades likewise just before the end.
        Body.Tint = Color.White.WithAlpha(Math.Min(1, height * 4));
    }
}
