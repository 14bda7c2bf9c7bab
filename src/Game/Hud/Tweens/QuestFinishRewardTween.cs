/*
 * Chains a hop of random reach, a pause and a straight flight by time alone, and the end of the
 * flight reports the arrival. The derived kind adds only the scaling and leaves the rest to its
 * base.
 */
namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Jumps out of a finished quest and flies straight to its counter.</summary>
public class QuestFinishRewardTween : BaseRewardTween
{
    public Curve XCurve { get; set; } = new(new(0, 0), new(1, 1, Ease.OutQuad));
    public Curve YCurve { get; set; } = new(new(0, 0), new(1, 1, Ease.OutBack));
    public float MinXSpread { get; set; } = 60;
    public float MaxXSpread { get; set; } = 200;
    public float MinYSpread { get; set; } = -5;
    public float MaxYSpread { get; set; } = 50;
    public float JumpDuration { get; set; } = 0.5f;
    public float WaitDuration { get; set; } = 0.2f;
    public float FlyDuration { get; set; } = 0.5f;

    protected override void OnInit()
    {
        Hop(new(Chance.Looks.Next(MinXSpread, MaxXSpread), Chance.Looks.Next(MinYSpread, MaxYSpread)), XCurve, YCurve, JumpDuration);
        // Leaves at 0.5 + 0.2 = 0.7 s and arrives at 1.2 s. TargetPosition is read only on
        // leaving.
        Tween.Delay(JumpDuration + WaitDuration,
            () => RectTransform.MoveTo(TargetPosition, FlyDuration).Eased(Ease.InSine).OnComplete(Arrive))
            .Unscaled().On(this);
    }
}

/// <summary>As <see cref="QuestFinishRewardTween"/>, and grows while it jumps.</summary>
public sealed class SpinWheelBonusRewardTween : QuestFinishRewardTween
{
    private const float LargestScale = 1.5f;

    protected override void OnInit()
    {
        // Shares XCurve and JumpDuration with the hop, so it reaches 1.5 just as the hop ends.
        RectTransform.ScaleTo(LargestScale, JumpDuration).Eased(XCurve);
        base.OnInit();
    }
}
