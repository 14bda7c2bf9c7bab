/*
 * Brings the story to a chosen quest and plays the lesson that belongs to it. Learn opens the
 * quest, waits until the tutorial manager runs the named lesson and lets a Pupil follow it; Take
 * runs a lesson object that the caller made, and needs the quest to be open already.
 */
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

/// <summary>A lesson that comes with a quest of the story.</summary>
internal static class StoryLesson
{
    /// <summary>From the next one on a quest's card is enough.</summary>
    public const int LastLevelOfHands = 7;
    public const int WayHome = 85;

    public static void Learn(TestGame game, int quest, string lesson)
    {
        Open(game, quest);
        game.RunUntil(() => Current(game) == lesson, maxSeconds: 30, "the lesson begins");
        var pupil = new Pupil(game);
        pupil.Learn(quest);
        pupil.FollowToEnd();
        Assert.Empty(game.Errors);
    }

    /// <summary>Of a lesson that nobody has installed.</summary>
    public static void Take(TestGame game, GuidedLesson lesson)
    {
        var (pupil, isDone) = (new Pupil(game), false);
        game.Get<Container>().Inject(lesson);
        game.RunUntil(lesson.CanActivate, maxSeconds: 60, $"{lesson.LockName} begins");
        lesson.StartTutorial(() => isDone = true);
        // At most 200 looks of 0.3 seconds, a minute in all. The pupil acts on each fifth look,
        // every 1.5 seconds, while the lesson itself is followed on each one.
        for (var looks = 0; looks < 200 && !isDone; looks++)
        {
            game.Seconds(0.3f);
            lesson.Follow();
            if (looks % 5 == 4) pupil.TryFollow();
        }

        Assert.True(isDone);
        Assert.Empty(game.Errors);
    }

    public static string? Current(TestGame game) => game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>()?.GetType().Name;

    /// <summary>As if the story had come so far.</summary>
    public static void Open(TestGame game, int quest)
    {
        // The manager's own set is edited in place, hence the cast. The quest and those that build
        // on it are taken out before CheckNewQuests looks for what can begin.
        var story = game.Get<IStoryQuestManager>();
        ((HashSet<int>)story.GetFinishedQuestsIds()).RemoveWhere(id => id == quest || IsBehind(id));
        story.CheckNewQuests();

        bool IsBehind(int later) => QuestsBehind.Find([Info(later)], Info, _ => false).Contains(Info(quest));
        StoryQuestInfo Info(int id) => story.GetStoryQuestInfo(id)!;
    }
}
