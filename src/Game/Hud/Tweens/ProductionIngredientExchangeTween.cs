namespace BrindleCove.Game.Hud.Tweens;

/// <summary>An ingredient on its way into a slot.</summary>
public sealed class ProductionIngredientExchangeTween : BaseExchangeTween
{
    public float HighMultiplier { get; set; } = 0.05f;
    public float FlyDuration { get; set; } = 0.5f;

    protected override void OnInit() => ClaimArc.Fly(this, HighMultiplier, FlyDuration, Arrive);
}
