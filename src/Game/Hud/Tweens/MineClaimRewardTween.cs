namespace BrindleCove.Game.Hud.Tweens;

public class MineClaimRewardTween : BaseRewardTween
{
    private const float Height = 0.25f;

    public float FlyDuration { get; set; } = 0.5f;

    protected override void OnInit() => ClaimArc.Fly(this, Height, FlyDuration, Arrive);
}

/// <summary>The same for goods of a workshop. Those sail like most rewards today.</summary>
public sealed class ProductClaimRewardTween : MineClaimRewardTween;
