namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Lets an object grow and shrink slowly, for ever. Neighbours don't breathe in step.</summary>
public sealed class BreathingItemTween : Component
{
    private Tweener? _initialDelay;
    private Tweener? _sequence;

    public float TweenDuration { get; set; } = 1;
    public float PauseDuration { get; set; } = 0.1f;
    public float TweenIntensity { get; set; } = 1.1f;
    public Curve TweenCurve { get; set; } = Curve.Straight((0, 0), (1, 1));

    protected override void OnStart() => _initialDelay = Tween.Delay(Chance.Looks.Next(0f, TweenDuration), Breathe).On(this);

    protected override void OnDestroy()
    {
        _initialDelay?.Kill();
        _sequence?.Kill();
    }

    private void Breathe()
    {
        var (scale, half) = (Transform.LocalScale, TweenDuration / 2);
        _sequence = Tween.Sequence().Append(Transform.ScaleTo(scale * TweenIntensity, half)).Append(Transform.ScaleTo(scale, half))
            .Hold(PauseDuration).Eased(TweenCurve).Repeat(-1).On(this);
    }
}
