using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Where the story goes on. Odda's table stands beside it: its quests take weeks, and lead to no island.</summary>
public sealed class StoryAhead
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    public IEnumerable<StoryQuestInfo> Open => _storyQuestManager.GetActiveQuests()
        .Where(quest => !_storyQuestManager.DoesQuestModelHaveTaskType(quest, TaskType.CompleteMergeOrder)).Select(quest => quest.QuestInfo);

    /// <summary>The open quest from which the story gets to an island. None: it won't, or nobody knows yet.</summary>
    public StoryQuestInfo? FindWayTo(string mapIndex) => Open.FirstOrDefault(quest => LeadsTo(mapIndex, quest));

    private bool LeadsTo(string mapIndex, StoryQuestInfo from)
    {
        var ahead = new Queue<StoryQuestInfo>([from]);
        var seen = new HashSet<int>();
        while (ahead.TryDequeue(out var quest))
        {
            if (quest.MapIndex == mapIndex) return true;
            foreach (var next in quest.DependentQuestIds.Where(seen.Add).Select(_storyQuestManager.GetStoryQuestInfo).OfType<StoryQuestInfo>()) ahead.Enqueue(next);
        }

        return false;
    }
}
