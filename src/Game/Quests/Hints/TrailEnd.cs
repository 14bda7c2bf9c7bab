using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Interaction.Doubts;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>
/// Some tasks lead to others, as prints lead to a boot. Whoever takes the end of a trail first would have to follow it to nothing.
/// </summary>
public sealed class TrailEnd : IClearingQuestion
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly TaskGoals _taskGoals = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public bool TryAsk(MapItem item, Action clear)
    {
        if (FindTrailTo(item) is not { } trail) return false;
        _tooltip.AnimateShow("task.before", ["task", _storyQuestManager.GetTaskHandler(trail.TaskInfo.Type)!.GetTranslation(trail)]);
        return true;
    }

    public bool Refuses(MapItem item) => FindTrailTo(item) != null;

    private QuestTaskModel? FindTrailTo(MapItem item) =>
        _stories.OpenHere.SelectMany(quest => FindTrailsTo(item, quest)).FirstOrDefault();

    /// <summary>What the trail itself leads over is free, or nobody could follow it.</summary>
    private IEnumerable<QuestTaskModel> FindTrailsTo(MapItem item, IQuestModel quest) =>
        from end in quest.GetTaskModels()
        where end.TaskInfo.AfterTaskId != 0 && !end.IsProgressComplete() && _taskGoals.IsAbout(end, item)
        from trail in quest.GetTaskModels()
        where trail.TaskInfo.TaskId == end.TaskInfo.AfterTaskId && !trail.IsProgressComplete() && !_taskGoals.IsAbout(trail, item)
        select trail;
}
