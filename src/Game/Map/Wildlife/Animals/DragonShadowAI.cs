namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Something large swims below the ice. It is only seen while it moves.</summary>
public sealed class DragonShadowAI : TouringAI
{
    private const float FadeSeconds = 0.8f;

    public override void Show() => Fade(1);

    public override void Hide()
    {
        base.Hide();
        Tween.Kill(Body);
    }

    /// <summary>It has been shown like any other animal, and rests.</summary>
    protected override void OnStart() => Fade(0);

    protected override void OnArrival() => Fade(0);

    protected override void OnDeparture(Vector3 target)
    {
        LookTo(target);
        Show();
    }

    private void Fade(float alpha)
    {
        Tween.Kill(Body);
        Body.ColorTo(Color.White.WithAlpha(alpha), FadeSeconds);
    }
}
