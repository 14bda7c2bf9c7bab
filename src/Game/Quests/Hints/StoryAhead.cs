using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Where the story goes on. Odda's table stands beside it: its quests take weeks, and lead to no island.</summary>
public sealed class StoryAhead
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;

    /// <summary>In the order of the player's list, so that one quest stays the next until it ends.</summary>
    public IEnumerable<StoryQuestInfo> Open =>
        _storyQuestManager.GetActiveQuests().Where(Leads).Select(quest => quest.QuestInfo).OrderBy(quest => quest.QuestId);

    /// <summary>Where the player is led: on the way to the next island, or else home, before all others.</summary>
    public StoryQuestInfo? Next => FindWayOn()?.Next ?? Open.OrderBy(quest => !MapTypeHelper.IsBaseMap(quest.MapIndex)).FirstOrDefault();

    /// <summary>The last page has been read.</summary>
    public bool IsTold => _storyQuestManager.GetFinishedQuestsIds().Select(_storyQuestManager.GetStoryQuestInfo)
        .Any(quest => quest is { IsEnd: true });

    /// <summary>The story has nothing more to say. If only nothing is open, the next quest may wait for a level.</summary>
    public bool IsOver => IsTold && !Open.Any();

    /// <summary>The story is told, and has left the fog on this island where it was. Islands of events have stories of their own.</summary>
    public bool IsFogWeather(string? mapIndex) => IsTold && !MapTypeHelper.IsEventMap(mapIndex);

    /// <summary>It belongs to the way, and not to the table beside it.</summary>
    public bool Leads(IQuestModel quest) => !_storyQuestManager.DoesQuestModelHaveTaskType(quest, TaskType.CompleteMergeOrder);

    /// <summary>How the story gets to the next island that is still shut.</summary>
    public WayToIsland? FindWayOn() => _mapInfoManager.GetAllMapInfos().OrderBy(info => info.Order)
        .Select(info => FindWayTo(info.TemplateName)).FirstOrDefault(way => way != null);

    /// <summary>How the story gets to an island that is still shut. None: it won't, or nobody knows yet.</summary>
    public WayToIsland? FindWayTo(string mapIndex)
    {
        if (Walk(Open, quest => quest.DependentQuestIds).FirstOrDefault(quest => Opens(quest, mapIndex)) is not { } last) return null;
        var left = Walk([last], quest => quest.RequiredQuestIds.Where(id => !_storyQuestManager.IsFinished(id))).ToList();
        return Open.FirstOrDefault(left.Contains) is { } next ? new(mapIndex, next, left.Count) : null;
    }

    private bool Opens(StoryQuestInfo quest, string mapIndex) =>
        quest.GetCutsceneNames().Select(_cutsceneManager.FindCutsceneInfo).OfType<CutsceneInfo>()
            .Any(scene => CutsceneMaps.ActivatedBy(scene).Contains(mapIndex));

    /// <summary>Each quest once, the nearest first.</summary>
    private IEnumerable<StoryQuestInfo> Walk(IEnumerable<StoryQuestInfo> from, Func<StoryQuestInfo, IEnumerable<int>> next)
    {
        var ahead = new Queue<StoryQuestInfo>(from);
        var seen = ahead.Select(quest => quest.QuestId).ToHashSet();
        while (ahead.TryDequeue(out var quest))
        {
            yield return quest;
            foreach (var found in next(quest).Where(seen.Add).Select(_storyQuestManager.GetStoryQuestInfo).OfType<StoryQuestInfo>())
                ahead.Enqueue(found);
        }
    }
}

/// <summary>What the player has to do until an island opens.</summary>
/// <param name="MapIndex">Of the island.</param>
/// <param name="Next">The quest that they know from their list.</param>
/// <param name="Quests">How many there are on the way, with that one.</param>
public sealed record WayToIsland(string MapIndex, StoryQuestInfo Next, int Quests);
