using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>All that is special about one type of task.</summary>
public interface ITaskHandler
{
    TaskType TaskType { get; }
    bool IsReady { get; }

    /// <summary>The progress as the state of the game shows it; where that can't be told, the stored one.</summary>
    int GetTrueProgress(QuestTaskModel task);

    void ShowHint(QuestTaskModel task);
    string GetTranslation(QuestTaskModel task);
    void SetThumbnailSprite(Image image, QuestTaskModel task);

    /// <summary>
    /// Something lies ready for it, such as a product. Of films, spending and the cave it was agreed that a task is ready once it is done;
    /// as nobody asks about those, it never calls the player. A new kind for which nothing can lie ready keeps the inherited answer.
    /// </summary>
    bool IsTaskReadyToComplete(QuestTaskModel task);

    /// <summary>Changes the game as if the task had been done; many types do nothing.</summary>
    void AutoCompleteTask(string mapIndex, TaskInfo task);

    List<MapItemDefinition> GetMapItemDefinitions(QuestTaskModel task);
    bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex);

    /// <summary>What a reported amount is for this task.</summary>
    int CountFor(QuestTaskModel task, int amount);
}
