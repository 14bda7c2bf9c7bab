using BrindleCove.Framework.Data;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Side;

/// <summary>The small tasks of each map. They count only while the player is there.</summary>
public interface IMapSideQuestManager : ITaskNotifyMember
{
    /// <summary>The map has just been opened.</summary>
    void InitMapQuests(string mapIndex);
    void RemoveMapQuests(string mapIndex);

    /// <summary>Gives each open map its tasks if it has none, unless the player has moved on from it.</summary>
    void FixMapSideQuestActivationStatusOfMaps();

    /// <summary>None if the active map has no side quests.</summary>
    MapSideQuestsModel? GetCurrentMapSideQuestsModel();
    MapSideQuestsModel? GetMapSideQuestsModel(string mapIndex);
    ITaskHandler? GetTaskHandler(string taskType);

    /// <summary>What is in the chest if it opens now.</summary>
    IReadOnlyList<ExchangeData> GetChest(MapSideQuestsInfo map);

    /// <summary>True where there are none.</summary>
    bool IsMapSideQuestsCompleted(string mapIndex);

    /// <summary>The next finishing sequence begins where the bar of the active map stands now.</summary>
    void CacheCurrentMapSideQuestsProgress();
}

/// <summary>Something was done for a wish.</summary>
public sealed record MapSideQuestTaskProgressSignal(MapSideQuestModel MapSideQuestModel, QuestTaskModel QuestTaskModel);
public sealed record MapSideQuestCompletedSignal(MapSideQuestModel MapSideQuestModel);
public sealed record MapAllSideQuestsCompletedSignal(MapSideQuestsModel MapSideQuestsModel);

/// <summary>The player has taken what was in the chest.</summary>
public sealed record MapSideQuestsChestTakenSignal(MapSideQuestsInfo MapSideQuestsInfo);
