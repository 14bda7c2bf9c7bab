namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Up from its start, and in a bow to its target.</summary>
internal static class ClaimArc
{
    private const float RiseShare = 0.33f;

    /// <param name="icon">What flies.</param>
    /// <param name="height">Above its start, as a share of the screen.</param>
    /// <param name="seconds">For the whole way.</param>
    /// <param name="onComplete">It is there.</param>
    public static void Fly(BaseTween icon, float height, float seconds, Action onComplete)
    {
        var (start, target) = (icon.RectTransform.Position, icon.TargetPosition);
        var top = start.Y + (height * Screen.Size.Y);
        Tween.Value(0f, 1f, seconds,
            share => icon.RectTransform.Position = new(start.X + ((target.X - start.X) * share), HeightAt(share), start.Z))
            .Eased(Ease.Linear).On(icon).OnComplete(onComplete);

        float HeightAt(float share) => share < RiseShare
            ? start.Y + ((top - start.Y) * Easing.Evaluate(Ease.OutSine, share / RiseShare))
            : top + ((target.Y - top) * Easing.Evaluate(Ease.InSine, (share - RiseShare) / (1 - RiseShare)));
    }
}
