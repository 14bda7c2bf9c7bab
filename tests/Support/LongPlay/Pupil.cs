using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Live.Presents.Popup;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Start;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Support.LongPlay;

/// <summary>Knows nothing of the game. He only does what the hand or the arrow of a lesson shows him.</summary>
public sealed class Pupil(TestGame game)
{
    private const int MostDeeds = 60;

    /// <summary>What is left to do when the quest is done: take a gift, close a window.</summary>
    private const int MostLastDeeds = 15;
    private const int DeedsUntilKill = 1;

    /// <summary>Until window, camera and hand stand still.</summary>
    private const float SecondsToLook = 1.5f;

    /// <summary>By then the window may have closed under his finger.</summary>
    private const float SecondsToLetGo = 4;
    private const float SecondsToHear = 1;

    private readonly Beachcomber _listener = new(game);

    /// <summary>Whether something shows him what to do, and he did it.</summary>
    public bool TryFollow()
    {
        var (hand, arrow) = (game.Get<TutorialHandController>(), game.Get<TutorialArrowController>());
        if (!hand.IsShown && !arrow.IsShown) return TryLook();
        CheckView(hand.IsShown ? hand.PointedAt : arrow.PointedAt);
        foreach (var place in hand.Way) CheckView(hand.PixelsOf(place));
        if (!hand.IsShown) game.Loop.Finger.Tap(arrow.PointedAt);
        else if (hand.Way.Count == 0) game.Loop.Finger.Tap(hand.PointedAt);
        else
        {
            game.Loop.Finger.Press(hand.PointedAt);
            foreach (var place in hand.Way.Select(hand.PixelsOf).ToList()) game.Loop.Finger.SlideTo(place, 0.3f);
            game.Seconds(SecondsToLetGo);
            game.Loop.Finger.Release();
            game.Seconds(SecondsToHear);
            if (IsRebuked) throw new InvalidOperationException("He did as he was told, and is told to do as he is told");
        }

        return true;
    }

    private bool IsRebuked => game.Get<TooltipComponent>() is { IsShowing: true } hint
        && hint.Text.Text.StartsWith(game.Get<LocalizationManager>().GetLocalizedString("tutorial.first"), StringComparison.Ordinal);

    /// <summary>Nobody stands in front of what he talks about, and all of it is on the screen.</summary>
    private static void CheckView(Vector2 place)
    {
        var isCovered = new[] { TutorialBubbleController.TopAnchored, TutorialBubbleController.BottomAnchored }
            .Select(id => Contexts.Of(SceneNames.Main).Resolve<TutorialBubbleController>(id))
            .Any(bubble => bubble.IsShown && UIUtils.GetWorldRect(bubble.Animator.Rect()).Contains(place));
        if (isCovered || !new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(place)) throw new InvalidOperationException($"What a lesson points at can't be seen at {place}");
    }

    /// <summary>Something is only lit to be looked at: any touch goes on.</summary>
    private bool TryLook()
    {
        if (!game.Get<TutorialRectangleFocusComponent>().IsShown) return false;
        game.Loop.Finger.Tap(Screen.Size / 2);
        return true;
    }

    internal string Describe()
    {
        var (hand, arrow) = (game.Get<TutorialHandController>(), game.Get<TutorialArrowController>());
        var lesson = Lesson?.GetType().Name ?? "no lesson";
        return $"{lesson}, hand {hand.IsShown} at {hand.PointedAt}, arrow {arrow.IsShown} at {arrow.PointedAt}\n{string.Join('\n', game.Errors)}\n{Situation.Describe()}";
    }

    /// <summary>Follows until the lesson lets go. Gifts have a button of their own.</summary>
    public void FollowToEnd()
    {
        var lesson = Lesson;
        for (var deeds = 0; deeds < MostLastDeeds && lesson != null && Lesson == lesson; deeds++)
        {
            game.Seconds(SecondsToLook);
            if (!TryFollow()) game.Press(Key.Enter);
        }

        game.RunUntil(() => lesson == null || Lesson != lesson, maxSeconds: 20, "the lesson lets go");
    }

    /// <summary>Follows for a moment, until the game is killed. Nothing happens if the quest is done by then.</summary>
    public void KillInLesson(int quest)
    {
        for (var (deeds, looks) = (0, 0); deeds < DeedsUntilKill && looks < MostDeeds && !game.Get<IStoryQuestManager>().IsFinished(quest); looks++)
        {
            game.Seconds(SecondsToLook);
            if (Lesson?.GetRelatedQuestIds().Contains(quest) == true && TryFollow()) deeds++;
        }

        if (!game.Get<IStoryQuestManager>().IsFinished(quest)) game.Kill();
    }

    private TutorialStep? Lesson => game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>();

    /// <summary>Follows until the quest is done.</summary>
    public void Learn(int quest)
    {
        var story = game.Get<IStoryQuestManager>();
        for (var deeds = 0; !story.IsFinished(quest); deeds++)
        {
            if (deeds == MostDeeds) throw new TimeoutException($"Quest {quest} isn't learned: {Describe()}");
            if (!game.Get<ITutorialManager>().IsAnyTutorialActive()) _listener.ListenToStory();
            game.Seconds(SecondsToLook);
            if (!TryFollow() && (game.IsShown(nameof(LevelUpPopup)) || game.IsShown(nameof(DailyGiftPopup)))) game.Press(Key.Enter); // lessons wait for them
        }
    }
}
