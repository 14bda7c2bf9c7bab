/*
 * Plays the story from the content folder in random orders and asks QuestsBehind.Find at each
 * point which quests lie undone behind the player. The story as it stands must give none. Then
 * each prerequisite link in turn gets a new quest put into it, and that quest must be found as
 * soon as the player is past it. Play supplies the states, PutBetween the changed story, and
 * FindUndone turns both into ids.
 */
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>The real story, played in any order.</summary>
public sealed class QuestsBehindTests
{
    /// <summary>
    /// The id must be free in the story, because FindUndone builds a dictionary by id and a
    /// duplicate would throw.
    /// </summary>
    private const int New = 2050;

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)] // who has played before there were two openings
    public void Only_a_quest_that_is_put_there_later_lies_undone_behind_a_player(bool playsUsualOpening, bool playsOther)
    {
        var story = JsonSupport.LoadFromString<StoryQuestCollection>(
            File.ReadAllText(Path.Combine(ContentFolder.Find(), "collections", "StoryQuests.json"))).StoryQuests;
        // An opening that is not played counts as finished from the start; with both flags false,
        // both are.
        int[] passed =
            [.. playsUsualOpening ? [] : OpeningPaths.DefaultPathQuests, .. playsOther ? [] : OpeningPaths.AlternativePathQuests];
        for (var seed = 0; seed < 100; seed++)
            foreach (var (finished, open) in Play(story, passed, new(seed))) Assert.Empty(FindUndone(story, finished, open));

        foreach (var (quest, required) in story.SelectMany(quest => quest.RequiredQuestIds.Select(required => (quest, required))))
        {
            var newer = PutBetween(required, quest, story);
            foreach (var (finished, open) in Play(story, passed, new(quest.QuestId)))
            {
                // If B needs A and B is open, putting 2050 between them leaves 2050 undone behind
                // the player. Before B opens, 2050 is not yet behind anyone, and quests of the
                // openings are exempt.
                var isPast = !IsOfOpening(quest.QuestId) && (finished.Contains(quest.QuestId) || open.Contains(quest.QuestId));
                Assert.Equal(isPast ? [New] : [], FindUndone(newer, finished, open));
            }
        }
    }

    /// <summary>What is finished and what is open, at first and after each quest.</summary>
    private static IEnumerable<(HashSet<int> Finished, List<int> Open)> Play(List<StoryQuestInfo> story, int[] passed, Random random)
    {
        var finished = passed.ToHashSet();
        while (true)
        {
            var open = story.Where(quest => !finished.Contains(quest.QuestId) && quest.RequiredQuestIds.TrueForAll(finished.Contains))
                .Select(quest => quest.QuestId).ToList();
            // The set is the same object each time and grows after the yield, so a caller has to
            // finish with one state before asking for the next.
            yield return (finished, open);
            if (open.Count == 0) break;
            finished.Add(open[random.Next(open.Count)]);
        }

        // Runs only when the caller enumerates to the end; a quest that can never open leaves the
        // counts unequal.
        Assert.Equal(story.Count, finished.Count);
    }

    /// <summary>
    /// Builds new entries and leaves the loaded ones alone. With required 3, a quest needing [3, 5]
    /// becomes one needing [2050, 5], while 2050 needs [3].
    /// </summary>
    private static List<StoryQuestInfo> PutBetween(int required, StoryQuestInfo quest, List<StoryQuestInfo> story) =>
    [
        .. story.Where(other => other != quest),
        new() { QuestId = New, RequiredQuestIds = [required] },
        new() { QuestId = quest.QuestId, RequiredQuestIds = [New, .. quest.RequiredQuestIds.Where(id => id != required)] },
    ];

    private static IEnumerable<int> FindUndone(List<StoryQuestInfo> story, HashSet<int> finished, List<int> open)
    {
        var quests = story.ToDictionary(quest => quest.QuestId);
        return QuestsBehind.Find(finished.Concat(open).Select(id => quests[id]), id => quests[id], IsOfOpening)
            .Select(quest => quest.QuestId).Where(id => !finished.Contains(id));
    }

    private static bool IsOfOpening(int quest) =>
        OpeningPaths.DefaultPathQuests.Contains(quest) || OpeningPaths.AlternativePathQuests.Contains(quest);
}
