/*
 * Keeps no event and no quest group: both attempts to set one report false, the callbacks for
 * their start and end do nothing, and the token name is empty rather than null, so string code can
 * take it as it is.
 */
using BrindleCove.Game.Live.Tides;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>No tide brings anything.</summary>
public sealed class MapDesignerPeriodicQuestManager : IdleManager, IPeriodicQuestManager
{
    public void SetConfiguration() { }
    public void OnEventActivated() { }
    public void OnNoMoreNewEvent() { }
    public void CheckQuestGroup() { }
    public bool TrySetAvailableEvent() => false;
    public bool TrySetAvailableQuestGroup() => false;
    public void OnAllQuestGroupsEnd() { }
    public void OnQuestGroupActivated() { }
    public void OnQuestGroupExpired() { }
    public void EndCurrentEvent() { }
    public void OnEventExpired() { }
    public string GetCurrentEventTokenName() => "";
}
