using BrindleCove.Framework.Data;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Side;

/// <summary>The small tasks of each map. They count only while the player is there.</summary>
public interface IMapSideQuestManager : ITaskNotifyMember
{
    /// <summary>The map is open: gives it its tasks, unless it has them.</summary>
    void InitMapQuests(string mapIndex);
    void RemoveMapQuests(string mapIndex);

    /// <summary>Gives each open map its tasks if it has none, unless the player has moved on from it.</summary>
    void FixMapSideQuestActivationStatusOfMaps();

    /// <summary>What the active map wants, whether the player has begun there or not. None: it has no side quests.</summary>
    MapSideQuestsInfo? GetCurrentMapSideQuestsInfo();
    MapSideQuestsInfo? GetMapSideQuestsInfo(string mapIndex);

    /// <summary>None if the active map has no side quests.</summary>
    MapSideQuestsModel? GetCurrentMapSideQuestsModel();
    MapSideQuestsModel? GetMapSideQuestsModel(string mapIndex);
    ITaskHandler? GetTaskHandler(string taskType);

    /// <summary>What is in the chest if it opens now.</summary>
    IReadOnlyList<ExchangeData> GetChest(MapSideQuestsInfo map);

    bool IsCurrentMapSideQuestsExists();
    bool IsMapSideQuestExists(string mapIndex);

    /// <summary>True where there are none.</summary>
    bool IsCurrentMapSideQuestsCompleted();

    /// <inheritdoc cref="IsCurrentMapSideQuestsCompleted"/>
    bool IsMapSideQuestsCompleted(string mapIndex);

    /// <summary>All that the wishes of the active map ask for, added up; 0 where there are none.</summary>
    int GetCurrentMapSideQuestsTargetSum();

    /// <summary>What has been done of it.</summary>
    int GetCurrentMapSideQuestsProgressSum();

    /// <summary>From 0 to 1; each wish counts the same. 0 where there are none.</summary>
    float GetCurrentMapSideQuestsProgress();

    /// <inheritdoc cref="GetCurrentMapSideQuestsProgress"/>
    float GetMapSideQuestsProgress(string mapIndex);

    /// <summary>The next finishing sequence begins where the bar of the active map stands now.</summary>
    void CacheCurrentMapSideQuestsProgress();
}

/// <summary>Something was done for a wish.</summary>
public sealed record MapSideQuestTaskProgressSignal(MapSideQuestModel MapSideQuestModel, QuestTaskModel QuestTaskModel);
public sealed record MapSideQuestCompletedSignal(MapSideQuestModel MapSideQuestModel);
public sealed record MapAllSideQuestsCompletedSignal(MapSideQuestsModel MapSideQuestsModel);

/// <summary>The player has taken what was in the chest.</summary>
public sealed record MapSideQuestsChestTakenSignal(MapSideQuestsInfo MapSideQuestsInfo);
