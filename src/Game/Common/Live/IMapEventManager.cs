namespace BrindleCove.Game.Common.Live;

/// <summary>The event that runs now, with its islands and quests. Everything is false or none while there is none.</summary>
public interface IMapEventManager : IService
{
    string? GetCurrentEventMapName();

    /// <summary>Finished, whether its reward was claimed or not.</summary>
    bool IsQuestCompleted(int questId);
    bool IsQuestInActivatedState(int questId);

    /// <summary>All for which <see cref="IsQuestCompleted"/> holds.</summary>
    IReadOnlyList<int> GetCompletedQuestIds() => [];
}
