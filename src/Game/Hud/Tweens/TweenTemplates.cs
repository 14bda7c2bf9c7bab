/*
 * Builds the settings for each kind of flying picture, from which TweenManager takes template,
 * size, pool count and delay. The small factories, such as Reward and Floating, give size and
 * contents, and all of them end in Make, which wraps these in a template. The fill action runs
 * inside the template's build step, so it has to set the picture and label fields that the tween
 * class uses.
 */
namespace BrindleCove.Game.Hud.Tweens;

/// <summary>How flying pictures are made.</summary>
public static class TweenTemplates
{
    private const float IconSize = 92;
    private const float DelaySeconds = 0.12f;

    /// <summary>
    /// TweenManager keys these by class, so a kind may stand here once. A kind that is missing has
    /// no template, and creating it throws.
    /// </summary>
    public static IReadOnlyList<TweenSettings> All { get; } =
    [
        Reward<UIRewardTween>(10),
        Reward<MapItemRewardTween>(15),
        Reward<QuestFinishRewardTween>(5),
        Reward<SpinWheelBonusRewardTween>(),
        Reward<MineClaimRewardTween>(),
        Reward<ProductClaimRewardTween>(),
        Reward<MergeRewardTween>(),
        Earned(),
        Floating<FloatingExchangeTween>(4),
        Floating<BonusRewardFloatingExchangeTween>(),
        Floating<SlotFloatingExchangeTween>(),
        Floating<TimeReduceTween>(),
        Picture<UseTween>(),
        Picture<ProductionIngredientExchangeTween>(),
        Words(),
    ];

    /// <summary>
    /// The number is how many lie ready in the pool; with 0 none are made ahead.
    /// </summary>
    private static TweenSettings Reward<T>(int ahead = 0) where T : BaseRewardTween => Make<T>(new(IconSize), ahead, (b, tween) =>
    {
        tween.Image = b.Picture(tween, null, IconSize).Filling();
        tween.TweenText = b.Label(tween, TextStyle.Amount, "", 120, 44).At(Align.LowerRight, 20, -8);
    });

    /// <summary>
    /// Picture and label together are 116 wide in a box of 112. The label is therefore moved 6 to
    /// the left: it ends at 64, and the picture begins at 66.
    /// </summary>
    private static TweenSettings Earned() => Make<EarnedTween>(new(112, 48), 4, (b, tween) =>
    {
        tween.Image = b.Picture(tween, null, 46).At(Align.MiddleRight);
        tween.TweenText = b.Label(tween, TextStyle.On(Ink.OnPicture, 34).Aligned(Align.MiddleRight).OneLine, "", 70, 46)
            .At(Align.MiddleLeft, -6, 0);
    });

    /// <summary>
    /// The label's 100 and the picture's 70 fill the width of 170 exactly, so a change to one needs
    /// a change to the others.
    /// </summary>
    private static TweenSettings Floating<T>(int ahead = 0) where T : FloatingExchangeTween => Make<T>(new(170, 76), ahead, (b, tween) =>
    {
        tween.Image = b.Picture(tween, null, 70).At(Align.MiddleRight);
        tween.Text = b.Label(tween, TextStyle.On(Ink.OnPicture, 46).Aligned(Align.MiddleRight).OneLine, "", 100, 60).At(Align.MiddleLeft);
    });

    private static TweenSettings Picture<T>() where T : BaseExchangeTween =>
        Make<T>(new(IconSize), 0, (b, tween) => tween.Image = b.Picture(tween, null, IconSize).Filling());

    private static TweenSettings Words() => Make<FloatingTextTween>(new(600, 70), 0, (b, tween) =>
        tween.FloatingText = b.Label(tween, TextStyle.On(Ink.OnPicture, 46), "", 600, 70).At(Align.MiddleCenter));

    // Each has a canvas of its own: it moves in every frame, and nothing else is to be drawn anew for it.
    private static TweenSettings Make<T>(Vector2 size, int ahead, Action<Builder, T> fill) where T : ScreenBaseTween => new(
        typeof(T),
        new Template<ScreenBaseTween>(typeof(T).Name, b =>
        {
            var tween = b.New<Canvas>(typeof(T).Name).Sized(size.X, size.Y).Object.Add<T>();
            // The same delay goes into the component and into the settings below; Schedule reads
            // the one in the settings.
            tween.TimeBetweenTweens = DelaySeconds;
            fill(b, tween);
            return tween;
        }),
        size, ahead, DelaySeconds);
}
