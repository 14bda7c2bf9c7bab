/*
 * Reports a story without quests: lookups by id give null, lists and sets come back empty, and
 * checks are false. Active and finished are both false for the same id, so one can't be taken as
 * the opposite of the other. Nothing is stored, so finishing a quest here does not change later
 * answers.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>No quest is open, and none is done.</summary>
public sealed class MapDesignerStoryQuestManager : IdleManager, IStoryQuestManager
{
    public string GetLogExtraForLevelUp() => "";

    public bool HasAnyActiveQuestHaveTaskType(TaskType taskType, out StoryQuestInfo? questInfo)
    {
        // An out parameter must be set before the return; here it becomes null, which matches the
        // false.
        questInfo = default;
        return false;
    }

    public bool DoesQuestModelHaveTaskType(IQuestModel model, TaskType taskType) => false;
    public void CheckNewQuests() { }
    public StoryQuestInfo? GetStoryQuestInfo(int questId) => null;
    public StoryQuestModel? GetStoryQuestModel(int questId) => null;
    public IReadOnlyList<StoryQuestInfo> GetNoQuestRequiredInfos() => [];
    public void AutoFinishQuest(StoryQuestModel model, bool giveRewards) { }
    public void ShowHint(QuestTaskModel task) { }
    public bool IsAnyTaskReady(IQuestModel model) => false;
    public bool IsActive(int questId) => false;
    public bool IsFinished(int questId) => false;
    public List<int> GetActiveQuestsIds() => [];
    /// <summary>
    /// A new list for each call, so a caller that adds to it changes nobody else's.
    /// </summary>
    public List<StoryQuestModel> GetActiveQuests() => [];
    public IReadOnlySet<int> GetFinishedQuestsIds() => new HashSet<int>();
    public List<StoryQuestInfo> GetFinishedQuests() => [];
    public ITaskHandler? GetTaskHandler(string taskType) => null;
    public bool IsTaskActiveInAnyQuest(TaskType taskType) => false;
}
