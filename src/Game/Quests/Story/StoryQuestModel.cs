using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>A step of the story that is being played.</summary>
public sealed class StoryQuestModel : IQuestModel
{
    public StoryQuestModel(StoryQuestInfo questInfo)
    {
        QuestInfo = questInfo;
        TaskModels = [.. questInfo.Tasks.Select(task => new QuestTaskModel(questInfo, task))];
    }

    public StoryQuestModel(StoryQuestInfo questInfo, WispStoryQuestProgressData saved) : this(questInfo)
    {
        foreach (var model in TaskModels)
            if (saved.Tasks.Find(task => task.TaskId == model.TaskInfo.TaskId) is { } task)
                model.ChangeProgress(task.Progress);
    }

    public StoryQuestInfo QuestInfo { get; }
    public IReadOnlyList<QuestTaskModel> TaskModels { get; }
    public IReadOnlyList<PromisedReward> Promises { get; set; } = [];

    /// <summary>It lay behind the player and ends by itself at the start: they haven't played it to its end.</summary>
    public bool IsPassedOver { get; init; }

    public BaseQuestInfo GetQuestInfo() => QuestInfo;
    public IReadOnlyList<QuestTaskModel> GetTaskModels() => TaskModels;

    public WispStoryQuestProgressData ToWispData() => new()
    {
        QuestId = QuestInfo.QuestId,
        Tasks = [
            .. TaskModels.Select(task => new WispStoryQuestTaskProgressData { TaskId = task.TaskInfo.TaskId, Progress = task.Progress })],
    };
}
