/*
 * Plays the alternative opening from start to end, with Pupil following the lessons and
 * PatientPlayer doing the work between them, once straight through and once with the game killed
 * in each lesson.
 */
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class OtherPathTests
{
    /// <summary>What lies between two lessons is done by then.</summary>
    private const double LongestWorkSeconds = 7200;

    /// <summary>The quests that are taught, in the order of the story.</summary>
    private static readonly int[] Lessons = [1124, 1127, 1147, 1123, 1125, 1126, 1148, 1128, 1150, 1151, 1129, 1130, 1152, 1131, 1132];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_follows_the_hand_gets_along_the_other_path_to_the_first_island(bool isKilledInEachLesson)
    {
        using var game = TestGame.Start(options => options.Content = content => content.ChoosePath(OtherPath.Name));
        var (pupil, player) = (new Pupil(game), new PatientPlayer(game));
        foreach (var quest in Beachcomber.Quests.Except(OpeningPaths.Default)) pupil.Learn(quest);
        foreach (var quest in Lessons)
        {
            // Works a little at a time until the quest has begun, the time is up or an error turns
            // up.
            for (var end = Time.RealNow + LongestWorkSeconds; !HasBegun(quest) && Time.RealNow < end && !game.Errors.Any();) player.Play(1);
            if (isKilledInEachLesson) pupil.KillInLesson(quest);
            pupil.Learn(quest);
            pupil.FollowToEnd();
            Assert.Empty(game.Errors);
        }

        Assert.Empty(player.HelpedWith);
        // The first set must lie within the second: each quest of the alternative path is
        // finished, and others may be too.
        Assert.Subset(game.Get<IStoryQuestManager>().GetFinishedQuestsIds().ToHashSet(), OpeningPaths.Alternative.ToHashSet());

        // A finished quest counts as begun, or the wait would run to its limit.
        bool HasBegun(int quest) => game.Get<IStoryQuestManager>() is var story && (story.IsFinished(quest) || story.GetActiveQuestsIds().Contains(quest));
    }
}
