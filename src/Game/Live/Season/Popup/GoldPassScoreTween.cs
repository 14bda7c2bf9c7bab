namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>New points on their way to the bar. It lasts as long as the flight.</summary>
public sealed class GoldPassScoreTween : Component
{
    private const float IconMoveDuration = 0.35f;
    private const float IconScaleDuration = 0.35f;
    private const float IconScaleEndValue = 0.6f;

    public static Template<GoldPassScoreTween> Template { get; } = new("SeasonToken", b =>
    {
        var icon = b.Icon(b.New<RectTransform>("SeasonToken"), "season-token", 120).CenteredAt(Align.MiddleCenter);
        var flight = icon.Object.Add<GoldPassScoreTween>();
        flight.ScoreIcon = icon;
        return flight;
    });

    public Image ScoreIcon { get; set; } = null!; // set by the template

    /// <returns>Seconds until it arrives.</returns>
    public float PlayTweenAnimation(Transform target, Action onComplete)
    {
        Transform.ScaleTo(IconScaleEndValue, IconScaleDuration).On(this);
        Transform.MoveTo(target.Position, IconMoveDuration).Eased(Ease.InOutSine).On(this).OnComplete(() =>
        {
            Object.Destroy();
            onComplete();
        });
        return IconMoveDuration;
    }
}
