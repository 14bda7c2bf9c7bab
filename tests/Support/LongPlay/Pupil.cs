using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Live.Presents.Popup;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>Knows nothing of the game. They only do what the hand or the arrow of a lesson shows them.</summary>
public sealed class Pupil(TestGame game)
{
    private const int MostDeeds = 60;

    /// <summary>What is left to do when the quest is done: take a gift, close a window.</summary>
    private const int MostLastDeeds = 15;
    private const int DeedsUntilKill = 1;

    /// <summary>Until window, camera and hand stand still.</summary>
    private const float SecondsToLook = 1.5f;

    private readonly Beachcomber _listener = new(game);
    private readonly LessonReader _lessons = new(new TestHands(game));

    /// <inheritdoc cref="LessonReader.TryFollow"/>
    public bool TryFollow() => _lessons.TryFollow().Now();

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
        for (var (deeds, looks) = (0, 0); deeds < DeedsUntilKill && looks < MostDeeds
            && !game.Get<IStoryQuestManager>().IsFinished(quest); looks++)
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
            game.LeaveTitle();
            // Lessons wait for them
            if (!TryFollow() && (game.IsShown(nameof(DailyGiftPopup))
                || game.IsShown(nameof(LastGoodbyePopup)))) game.Press(Key.Enter);
        }
    }
}
