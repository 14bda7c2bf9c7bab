using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Shows a prompt with everything that lessons point with.</summary>
public sealed class LessonPointers
{
    /// <summary>The hand stands at the lower right of what it points at.</summary>
    private const float HandRotation = -135;
    private const float SecondsForEachPlace = 0.6f;

    /// <summary>Windows bring the camera along: until then it would point beside the map.</summary>
    private const float SecondsUntilDrag = 0.7f;
    private const float ArrowDistance = 62;

    /// <summary>What lies lower on the screen would be covered by a bubble at the lower edge.</summary>
    private const float LowShare = 0.42f;

    private static readonly Vector2 TopPlace = new(0, -330);
    private static readonly Vector2 BottomPlace = new(0, 140);
    private static readonly Vector4 Rim = new(0.006f, 0.006f, 0.01f, 0.01f);

    [Inject(Id = TutorialBubbleController.TopAnchored)] private readonly TutorialBubbleController _topBubble = null!;
    [Inject(Id = TutorialBubbleController.BottomAnchored)] private readonly TutorialBubbleController _bottomBubble = null!;
    [Inject] private readonly TutorialArrowController _arrow = null!;
    [Inject] private readonly TutorialHandController _hand = null!;
    [Inject] private readonly TutorialRectangleFocusComponent _frame = null!;
    [Inject] private readonly TouchShield _shield = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;

    /// <param name="next">What is to be shown; none: nothing.</param>
    /// <param name="last">What was shown before.</param>
    public void Show(Prompt? next, Prompt? last)
    {
        _arrow.AnimateHide();
        _hand.AnimateHide();
        if (next?.Light == null || next.Light != last?.Light) _frame.PlayFadeOut();
        if (next?.Words == null || next.Words != last?.Words)
        {
            _topBubble.AnimateHide();
            _bottomBubble.AnimateHide();
        }

        if (next == null)
        {
            _shield.Open();
            return;
        }

        if (next is { Control: null, Window: null }) _shield.Open();
        else _shield.Close(next.Control);
        if (next.ShowsPrice) KeepPrice(next.Items[0]);
        if (next.Light is { } light && light != last?.Light) _frame.PlayFadeIn(light, Rim);
        if (next.Words is { } words && words != last?.Words) (IsLow(next) ? _topBubble : _bottomBubble).AnimateShow(next.Speaker, words, IsLow(next) ? TopPlace : BottomPlace);
        PointWithHand(next);
    }

    public void Hide() => Show(null, null);

    /// <summary>The bubble with the price may have gone with something else.</summary>
    public void KeepPrice(MapItem item)
    {
        var bubble = _priceBubbles.GetFocusedInteractionUI();
        if (bubble?.MapItem != item) bubble = _priceBubbles.ShowFocusedBasicMapItemUI(item);
        if (bubble != null && !_arrow.IsShown) _arrow.AnimateShow(bubble.Face, 0, ArrowDistance);
    }

    private static bool IsLow(Prompt prompt)
    {
        var thing = prompt.Light ?? prompt.Control;
        return thing != null && Framework.Ui.Arranging.UIUtils.GetWorldRectCenter(thing).Y < Screen.Size.Y * LowShare;
    }

    private void PointWithHand(Prompt prompt)
    {
        if (prompt.Hand is not { } spot) return;
        _hand.AnimateShow(spot.Thing, spot.Offset, HandRotation, 0, prompt.Way.Count > 0 ? SecondsUntilDrag : 0, isFlipped: false, () =>
        {
            _hand.SetHandItem(prompt.Goods);
            if (prompt.Way.Count > 0) _hand.AnimateDragAlong(prompt.Way, SecondsForEachPlace);
            else if (prompt.IsDoubleTap) _hand.AnimateDoubleTap();
            else _hand.AnimateTap();
        });
    }
}
