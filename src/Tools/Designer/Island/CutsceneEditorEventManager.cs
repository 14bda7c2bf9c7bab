/*
 * Answers as if there were no map event: the activity checks are false, names are empty, lookups
 * give null and lists come back empty. No answer depends on its argument, so a real event's map or
 * quest is treated like an unknown one.
 */
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Model;
using BrindleCove.Tools.Designer.Idle;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>No event runs, whatever the calendar says: its islands lie there like all others.</summary>
public sealed class CutsceneEditorEventManager : IdleManager, IMapEventManager
{
    public bool IsAnyPlayableEventActive => false;
    public string GetCurrentEventMapName() => "";
    public bool IsEventMapLoaded() => false;
    public string GetCurrentEventTokenName() => "";
    public bool IsQuestCompleted(int questId) => false;
    public bool IsQuestInActivatedState(int questId) => false;
    public MapInfo? GetEventMapInfoByName(string mapIndex) => null;
    public IEnumerable<EventQuestModel> GetAllQuests() => [];
    public EventQuestInfo? GetEventQuestInfo(int storyQuestId) => null;
    public IReadOnlyList<EventQuestModel> GetEventStoryQuestsInState(QuestState state) => [];
    public EventQuestModel? GetQuestThatLeadsThere() => null;
    /// <summary>
    /// False also for a map that has no story quests at all, so code that waits for a finished map
    /// is not set off.
    /// </summary>
    public bool AreAllStoryQuestOfMapClaimed(string mapIndex) => false;
    public bool IsEventContainsReward(int type, int subType) => false;
    public bool RewardTrackContainsResource(int resourceItemType) => false;
    public void ShowEventPopup() { }
}
