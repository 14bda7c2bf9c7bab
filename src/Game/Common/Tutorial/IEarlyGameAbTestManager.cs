namespace BrindleCove.Game.Common.Tutorial;

/// <summary>Which opening of the game this player gets. Settled once, and for good.</summary>
public interface IEarlyGameAbTestManager : IService
{
    bool IsDefaultTutorial();

    /// <summary>"default", or what remote values and designers call another opening.</summary>
    string GetGroupKey();

    IReadOnlyList<int> GetDefaultQuests();
    IReadOnlyList<int> GetAlternativeQuests();

    /// <summary>Takes the things of the other openings off the map.</summary>
    void RemoveAbTestMapItems(string mapIndex);

    /// <summary>It belongs to one of the paths, not to the story that all share.</summary>
    bool IsABRelatedQuest(int questId);

    /// <summary>It belongs to the path that this player doesn't take, and counts as finished all the same.</summary>
    bool IsOppositeQuestline(int questId);
}
