using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Tools.Bot.Hud;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Does what the hand or the arrow of a lesson shows, and knows nothing else of the game.</summary>
public sealed class LessonReader(PlayerHands game)
{
    private const float SecondsForEach = 0.3f;

    /// <summary>By then the window may have closed under its finger.</summary>
    private const float SecondsToLetGo = 4;
    private const float SecondsToHear = 1;
    private const int MostWaits = 3;

    /// <summary>Whether something has shown what to do, and it was done.</summary>
    /// <exception cref="InvalidOperationException">It can't be seen, or it was done and is still asked for.</exception>
    public async ValueTask<bool> TryFollow()
    {
        var (hand, arrow) = (game.Get<TutorialHandController>(), game.Get<TutorialArrowController>());
        if (!hand.IsShown && !arrow.IsShown) return await TryLook();
        for (var waits = 0; game.Get<GuidePictures>().Signpost != null || !IsInSight(hand, arrow); waits++)
        {
            if (waits == MostWaits) throw new InvalidOperationException($"What a lesson points at can't be seen at {PlaceOf(hand, arrow)}");
            if (game.Get<GuidePictures>().Signpost is { } signpost) await GoWhereItLeads(signpost);
            await game.Seconds(SecondsToHear);
            if (!hand.IsShown && !arrow.IsShown) return false;
        }

        if (hand.IsShown && hand.Way.Count > 0) await Drag(hand);
        else await game.Tap(PlaceOf(hand, arrow));
        return true;
    }

    /// <summary>The bar of the machine player may lie over it, which players don't have.</summary>
    private async ValueTask GoWhereItLeads(RectTransform signpost)
    {
        var place = UIUtils.GetWorldRect(signpost).Center;
        if (EventSystem.TopUiAt(place)?.GetAbove<AutoPlayArea>() == null) await game.Tap(place);
        else game.Do(signpost.Object.Get<Button>()!.Clicked.Invoke);
    }

    private async ValueTask Drag(TutorialHandController hand)
    {
        await game.Touch(hand.PointedAt);
        foreach (var place in hand.Way.Select(hand.PixelsOf).ToList()) await game.SlideTo(place, SecondsForEach);
        await game.Seconds(SecondsToLetGo);
        await game.LetGo();
        await game.Seconds(SecondsToHear);
        if (IsRebuked) throw new InvalidOperationException("He did as he was told, and is told to do as he is told");
    }

    private bool IsRebuked => game.Get<TooltipComponent>() is { IsShowing: true } hint
        && hint.Text.Text.StartsWith(
            game.Get<LocalizationManager>().GetLocalizedString(ITutorialManager.ThisFirst), StringComparison.Ordinal);

    private static Vector2 PlaceOf(TutorialHandController hand, TutorialArrowController arrow) =>
        hand.IsShown ? hand.PointedAt : arrow.PointedAt;

    /// <summary>Nobody stands in front of what somebody talks about, and all of it is on the screen.</summary>
    private static bool IsInSight(TutorialHandController hand, TutorialArrowController arrow) =>
        hand.Way.Select(hand.PixelsOf).Prepend(PlaceOf(hand, arrow)).All(place =>
        Screen.SafeArea.Contains(place)
        && !new[] { TutorialBubbleController.TopAnchored, TutorialBubbleController.BottomAnchored }
            .Select(id => Contexts.Of(SceneNames.Main).Resolve<TutorialBubbleController>(id))
            .Any(bubble => bubble.IsShown && UIUtils.GetWorldRect(bubble.Animator.Rect()).Contains(place)));

    /// <summary>Something is only lit to be looked at: any touch goes on.</summary>
    private async ValueTask<bool> TryLook()
    {
        if (!game.Get<TutorialRectangleFocusComponent>().IsShown) return false;
        await game.Tap(Screen.Size / 2);
        return true;
    }
}
