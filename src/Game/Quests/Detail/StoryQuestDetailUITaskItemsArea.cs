using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>The tasks in the panel.</summary>
public sealed class StoryQuestDetailUITaskItemsArea : Component
{
    /// <summary>As many as a quest can have.</summary>
    public IReadOnlyList<StoryQuestDetailUITaskItem> TaskItems { get; set; } = []; // set by the template

    /// <param name="quest">Whose tasks are shown; none: no tasks are.</param>
    /// <param name="onGuide">Leads to a task.</param>
    public void Init(IQuestModel? quest, Action<QuestTaskModel> onGuide)
    {
        var tasks = quest?.GetTaskModels() ?? [];
        for (var i = 0; i < TaskItems.Count; i++)
        {
            TaskItems[i].Object.SetActive(i < tasks.Count);
            if (i < tasks.Count) TaskItems[i].Init(tasks[i], onGuide);
        }
    }
}
