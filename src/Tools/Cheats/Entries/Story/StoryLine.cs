using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>A scene, and the quest that it belongs to.</summary>
public sealed record CutsceneQuestInfoTuple(string CutsceneName, StoryQuestInfo QuestInfo);

/// <summary>A quest that lies behind whoever has come to another one. Id 0: only the scene before a first quest.</summary>
public sealed record StoryQuestCheatOrderedResultItem(int QuestId)
{
    public CutsceneQuestInfoTuple? PreCutsceneQuestInfoTuple { get; init; }
    public CutsceneQuestInfoTuple? PostCutsceneQuestInfoTuple { get; init; }

    /// <summary>The scenes before those quests that it opens.</summary>
    public List<CutsceneQuestInfoTuple> DependentPreCutsceneQuestInfoTuples { get; } = [];
}

/// <summary>All of them, in the order in which they are done.</summary>
public sealed record StoryQuestCheatOrderedResult(List<StoryQuestCheatOrderedResultItem> OrderedQuests);

/// <summary>Plays the line of the story in thought.</summary>
/// <param name="story">All quests.</param>
/// <param name="level">Of the player who comes to the target.</param>
/// <param name="isLevelIgnored">Only first quests ask for their level then.</param>
internal sealed class StoryLine(StoryQuestCollection story, int level, bool isLevelIgnored)
{
    private readonly HashSet<int> _visited = [];
    private readonly HashSet<int> _finished = [];
    private readonly Queue<int> _next = [];

    /// <summary>All quests in the order in which they open.</summary>
    public static IEnumerable<StoryQuestInfo> Whole(StoryQuestCollection story) =>
        new StoryLine(story, int.MaxValue, isLevelIgnored: true).Before(0).Where(item => item.QuestId > 0)
            .Select(item => story.InfosById[item.QuestId]);

    /// <summary>The quest with the longest way to it. Ids don't tell: a later chapter may have been written earlier.</summary>
    public static int EndOf(StoryQuestCollection story)
    {
        var steps = new Dictionary<int, int> { [0] = 0 };
        foreach (var quest in Whole(story))
            steps[quest.QuestId] = 1 + quest.RequiredQuestIds.Select(id => steps[id]).DefaultIfEmpty().Max();
        return steps.MaxBy(quest => quest.Value).Key;
    }

    /// <summary>
    /// The quests before the target, in the order in which they open. The target ends its line: what could still be done beside it isn't.
    /// </summary>
    public List<StoryQuestCheatOrderedResultItem> Before(int target)
    {
        var ordered = new List<StoryQuestCheatOrderedResultItem>();
        foreach (var first in story.StoryQuests.Where(quest => quest.RequiredQuestIds.Count == 0 && quest.RequiredLevel <= level))
        {
            _next.Enqueue(first.QuestId);
            if (SceneBefore(first) is { } scene) ordered.Add(new(0) { DependentPreCutsceneQuestInfoTuples = { scene } });
            while (_next.TryDequeue(out var id))
            {
                // Two ways may lead to a quest; it is done once.
                if (!_visited.Add(id)) continue;
                if (id == target) _next.Clear();
                else ordered.Add(Finish(story.InfosById[id]));
            }
        }

        return ordered;
    }

    private StoryQuestCheatOrderedResultItem Finish(StoryQuestInfo quest)
    {
        var item = new StoryQuestCheatOrderedResultItem(quest.QuestId)
        {
            PreCutsceneQuestInfoTuple = SceneBefore(quest),
            PostCutsceneQuestInfoTuple = string.IsNullOrEmpty(quest.PostCutsceneName) ? null : new(quest.PostCutsceneName, quest),
        };
        _finished.Add(quest.QuestId);
        foreach (var next in quest.DependentQuestIds.Select(story.InfosById.GetValueOrDefault).OfType<StoryQuestInfo>().Where(CanBegin))
        {
            _next.Enqueue(next.QuestId);
            if (SceneBefore(next) is { } scene) item.DependentPreCutsceneQuestInfoTuples.Add(scene);
        }

        return item;
    }

    private bool CanBegin(StoryQuestInfo quest) =>
        !_visited.Contains(quest.QuestId) && (isLevelIgnored || quest.RequiredLevel <= level)
            && quest.RequiredQuestIds.TrueForAll(_finished.Contains);

    private static CutsceneQuestInfoTuple? SceneBefore(StoryQuestInfo quest) =>
        string.IsNullOrEmpty(quest.PreCutsceneName) ? null : new(quest.PreCutsceneName, quest);
}
