namespace BrindleCove.Game.Hud.Tweens;

/// <summary>What a mine gives.</summary>
public sealed class MineClaimRewardTween : BaseRewardTween
{
    private const float Height = 0.25f;

    public float FlyDuration { get; set; } = 0.5f;

    protected override void OnInit() => ClaimArc.Fly(this, Height, FlyDuration, Arrive);
}
