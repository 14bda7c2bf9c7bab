using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>A quest in play.</summary>
public interface IQuestModel
{
    BaseQuestInfo GetQuestInfo();

    /// <summary>Its rewards, from the moment it is finished; quests of an event have them only once they are claimed.</summary>
    IReadOnlyList<PromisedReward> Promises => [];

    /// <summary>One for each task, in the order of the quest.</summary>
    IReadOnlyList<QuestTaskModel> GetTaskModels();
}

public static class QuestModels
{
    public static bool AreAllProgressesComplete(this IQuestModel quest) =>
        quest.GetTaskModels().All(task => task.IsProgressComplete());
    public static QuestTaskModel? GetFirstUnfinishedTaskModel(this IQuestModel quest) =>
        quest.GetTaskModels().FirstOrDefault(task => !task.IsProgressComplete());
}
