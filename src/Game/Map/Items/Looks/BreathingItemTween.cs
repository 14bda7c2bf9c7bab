/*
 * Scales its object up and back without end, beginning after a random delay of up to one
 * TweenDuration.
 */
namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Lets an object grow and shrink slowly, for ever. Neighbours don't breathe in step.</summary>
public sealed class BreathingItemTween : Component
{
    public float TweenDuration { get; set; } = 1;
    public float PauseDuration { get; set; } = 0.1f;
    public float TweenIntensity { get; set; } = 1.1f;
    public Curve TweenCurve { get; set; } = Curve.Straight((0, 0), (1, 1));

    protected override void OnStart() => Tween.Delay(Chance.Looks.Next(0f, TweenDuration), Breathe).On(this);

    private void Breathe()
    {
        // The scale at this moment is the one it returns to. With the defaults it grows to 1.1
        // times that in half a second.
        var (scale, half) = (Transform.LocalScale, TweenDuration / 2);
        Tween.Sequence().Append(Transform.ScaleTo(scale * TweenIntensity, half)).Append(Transform.ScaleTo(scale, half))
            .Hold(PauseDuration).Eased(TweenCurve).Repeat(-1).On(this);
    }
}
