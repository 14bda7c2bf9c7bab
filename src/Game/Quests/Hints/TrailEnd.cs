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
        if (_stories.OpenHere.Select(quest => FindTrailTo(item, quest)).OfType<QuestTaskModel>()
            .FirstOrDefault() is not { } trail) return false;
        _tooltip.AnimateShow("task.before", ["task", _storyQuestManager.GetTaskHandler(trail.TaskInfo.Type)!.GetTranslation(trail)]);
        return true;
    }

    private QuestTaskModel? FindTrailTo(MapItem item, IQuestModel quest) => quest.GetTaskModels()
        .Where(task => task.TaskInfo.AfterTaskId != 0 && !task.IsProgressComplete() && _taskGoals.Find(task) == item)
        .Select(task => quest.GetTaskModels()
            .FirstOrDefault(before => before.TaskInfo.TaskId == task.TaskInfo.AfterTaskId && !before.IsProgressComplete()))
        .FirstOrDefault();
}
