namespace BrindleCove.Game.Quests.Side;

/// <summary>The small tasks of each map.</summary>
public interface IMapSideQuestManager : IService
{
    /// <summary>The map has just been opened.</summary>
    void InitMapQuests(string mapIndex);

    /// <summary>Gives an open map its tasks if it has none.</summary>
    void FixMapSideQuestActivationStatusOfMaps();
}
