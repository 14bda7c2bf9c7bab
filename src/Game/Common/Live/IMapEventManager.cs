using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Common.Live;

/// <summary>The event that runs now, with its islands and quests. Nearly everything is false or none while there is none.</summary>
public interface IMapEventManager : IService
{
    bool IsAnyPlayableEventActive { get; }

    /// <summary>The island on which the event is played at the moment.</summary>
    string? GetCurrentEventMapName();

    /// <summary>An island of any event, also of one that isn't there now.</summary>
    MapInfo? GetEventMapInfoByName(string mapIndex);

    /// <summary>The player is there.</summary>
    bool IsEventMapLoaded();

    /// <summary>The name of its token's picture; empty if no event runs.</summary>
    string GetCurrentEventTokenName();

    /// <summary>Finished, whether its reward was claimed or not.</summary>
    bool IsQuestCompleted(int questId);
    bool IsQuestInActivatedState(int questId);

    /// <summary>All quests of the event, also those that still wait.</summary>
    IEnumerable<EventQuestModel> GetAllQuests();

    /// <summary>None if the event has no such quest.</summary>
    EventQuestInfo? GetEventQuestInfo(int storyQuestId);

    /// <summary>The steps of the stories of all its islands.</summary>
    IReadOnlyList<EventQuestModel> GetEventStoryQuestsInState(QuestState state);

    /// <summary>The first open quest of the event that asks for a journey.</summary>
    EventQuestModel? GetQuestThatLeadsThere();

    /// <summary>
    /// False until each step of its story was paid. True where there is no story, as on islands that don't belong to the event.
    /// </summary>
    bool AreAllStoryQuestOfMapClaimed(string mapIndex);

    /// <summary>A gift for tokens holds such a thing.</summary>
    bool IsEventContainsReward(int type, int subType);

    /// <summary>The same for goods.</summary>
    bool RewardTrackContainsResource(int resourceItemType);

    /// <summary>Opens the window of the event, in its turn.</summary>
    void ShowEventPopup();
}
