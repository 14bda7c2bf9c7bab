using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>The line of the story: which steps are open, which are done.</summary>
public interface IStoryQuestManager : IService
{
    string GetLogExtraForLevelUp();
    bool HasAnyActiveQuestHaveTaskType(TaskType taskType, out StoryQuestInfo? questInfo);
    bool DoesQuestModelHaveTaskType(IQuestModel model, TaskType taskType);

    /// <summary>Opens every quest whose conditions hold.</summary>
    void CheckNewQuests();

    StoryQuestInfo? GetStoryQuestInfo(int questId);
    StoryQuestModel? GetStoryQuestModel(int questId);

    /// <summary>The quests that wait for no other, by their level.</summary>
    IReadOnlyList<StoryQuestInfo> GetNoQuestRequiredInfos();
    void AutoFinishQuest(StoryQuestModel model, bool giveRewards);
    void ShowHint(QuestTaskModel task);
    bool IsAnyTaskReady(IQuestModel model);

    bool IsActive(int questId);
    bool IsFinished(int questId);
    List<int> GetActiveQuestsIds();
    List<StoryQuestModel> GetActiveQuests();

    /// <summary>The live set, in the order in which they ended.</summary>
    IReadOnlySet<int> GetFinishedQuestsIds();
    List<StoryQuestInfo> GetFinishedQuests();

    ITaskHandler? GetTaskHandler(string taskType);
    bool IsTaskActiveInAnyQuest(TaskType taskType);
}
