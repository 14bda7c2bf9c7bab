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
    bool IsTaskReadyToComplete(QuestTaskModel task);

    /// <summary>Changes the game as if the task had been done; many types do nothing.</summary>
    void AutoCompleteTask(string mapIndex, TaskInfo task);

    List<MapItemDefinition> GetMapItemDefinitions(QuestTaskModel task);
    bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters parameters, bool ignoreMapIndex);

    /// <summary>What a reported amount is for this task.</summary>
    int CountFor(QuestTaskModel task, int amount);
}
