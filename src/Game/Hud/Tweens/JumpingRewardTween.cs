using BrindleCove.Framework.Core.Behaviours;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Hops out of its place, rests a moment and sails to its counter in a bow.</summary>
public abstract class JumpingRewardTween : BaseRewardTween
{
    [Inject] private readonly IUnifiedBehaviourModelGenerator _behaviourModelGenerator = null!;
    [Inject] private readonly IUnifiedBehaviourExecutor _behaviourExecutor = null!;
    [Inject(Optional = true)] private readonly JumpEndBehaviours? _jumpEndBehaviours = null;

    public RewardTweenSplineComponent SplineComponent { get; } = new();
    public Curve XCurve { get; set; } = new(new(0, 0), new(1, 1, Ease.OutQuad));
    public Curve YCurve { get; set; } = new(new(0, 0), new(1, 1, Ease.OutQuad));
    public float XSpread { get; set; } = 60;
    public float JumpDuration { get; set; } = 0.5f;
    public float MinWaitDuration { get; set; } = 0.05f;
    public float MaxWaitDuration { get; set; } = 0.2f;
    public float FlyDuration { get; set; } = 0.6f;

    /// <summary>How far the hop leads.</summary>
    protected abstract Vector2 FindJump();

    protected override void OnInit()
    {
        Hop(FindJump(), XCurve, YCurve, JumpDuration);
        Tween.Delay(JumpDuration, Land).Unscaled().On(this);
        Tween.Delay(JumpDuration + Chance.Looks.Next(MinWaitDuration, MaxWaitDuration), Fly).Unscaled().On(this);
    }

    /// <summary>It leaves for its counter.</summary>
    protected virtual void Fly() => SplineComponent.Fly(this, FlyDuration, Arrive);

    private void Land()
    {
        if (_jumpEndBehaviours != null) _behaviourExecutor.Execute(_behaviourModelGenerator.Generate(_jumpEndBehaviours.Infos));
    }
}

/// <summary>What happens when an icon lands from its hop.</summary>
public sealed record JumpEndBehaviours(IReadOnlyList<BehaviourInfoBase> Infos);
