namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Hops to any side, rests a moment and sails to its counter.</summary>
public class UIRewardTween : JumpingRewardTween
{
    public float MinYSpread { get; set; } = -5;
    public float MaxYSpread { get; set; } = -40;

    protected override Vector2 FindJump() => new(Chance.Looks.Next(-XSpread, XSpread), Chance.Looks.Next(MinYSpread, MaxYSpread));
}
