using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>
/// What is only a number, such as coins and experience: it rises where it was earned, and the counter grows by itself. Several that
/// are earned there at the same time stand side by side.
/// </summary>
public sealed class EarnedTween : BaseRewardTween
{
    /// <summary>What sets out so near would cross it.</summary>
    public const float Room = 24;

    /// <summary>Then what it shows is the player's, however long it stays to be read.</summary>
    public const float RiseDuration = 1.6f;

    private const float FadeDuration = 0.55f;
    private const float GapToCard = 12;

    /// <summary>From one number to the next.</summary>
    private const float Distance = 118;
    private const float RiseDistance = 64;

    /// <summary>Where several are found at once, as in a chest, all of them stand longer by this for each one after the first.</summary>
    private const float SecondsToReadOneMore = 0.5f;

    [Inject] private readonly PopupManager _popupManager = null!;

    /// <summary>It would lie across a window that opens.</summary>
    protected override void OnCreate() => Listen<PopupShowStartedSignal>(() => RectTransform.LocalScale = Vector3.Zero);

    protected override void OnInit()
    {
        var start = RectTransform.AnchoredPosition + new Vector2(TweenOrder * Distance, 0);
        (RectTransform.AnchoredPosition, Image.Color, TweenText!.Color) = (start, Image.Color.WithAlpha(1), TweenText.Color.WithAlpha(1));
        Tween.Value(start.Y, start.Y + RiseDistance, RiseDuration, RiseTo).Eased(Ease.OutQuad).On(this);
        var clear = RiseDuration - FadeDuration + ((TweenData.Numbers - 1) * SecondsToReadOneMore);
        Image.FadeTo(0, FadeDuration).After(clear);
        TweenText.FadeTo(0, FadeDuration).After(clear).OnComplete(Arrive);
    }

    protected override void OnLateUpdate()
    {
        if (RectTransform.LocalScale.X != 0 && _popupManager.Aside is { } card) StepAside(UIUtils.GetWorldRect(card.Rect()));
    }

    private void RiseTo(float height) => RectTransform.AnchoredPosition = RectTransform.AnchoredPosition with { Y = height };

    /// <summary>A card that grows pushes the whole row along, and what rises later starts beside it.</summary>
    private void StepAside(Rect card)
    {
        var place = UIUtils.GetWorldRect(RectTransform);
        var scale = place.Width / (RectTransform.Rect.Width * RectTransform.LocalScale.X);
        var way = card.XMax - (place.X - (TweenOrder * Distance * scale));
        if (way > 0 && place.Y < card.YMax && place.YMax + (RiseDistance * scale) > card.Y)
            RectTransform.AnchoredPosition += new Vector2((way / scale) + GapToCard, 0);
    }
}
