/*
 * Takes every request for a guide and shows none. Nothing is remembered between calls, so no guide
 * is ever active and resetting has nothing to undo.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.StandIns;

/// <summary>Nobody is led anywhere.</summary>
public sealed class NoGuides : StandIn<IGuideManager>, IGuideManager
{
    public void AddCellPositionGuide(Vector2I cellPosition) { }
    public void AddMapItemGuide(MapItemDefinition mapItemDefinition, bool isWorldPointerEnabled = true, bool isQuestBoundedCheckEnabled = true) { }
    public void AddStoryQuestGuide(int questId) { }
    public void AddStoryQuestGuide(string taskType) { }
    public void AddEventQuestGuide(int questId) { }
    public void AddExpeditionGuide(string mapIndex, bool indicateExpeditionArea) { }
    public void ResetGuide() { }
    public bool IsAnyContinuousGuideActive() => false;
    /// <summary>
    /// Stays -1 whatever was called before, since no selection is stored here and
    /// ClearPreSelectResourceItem changes nothing.
    /// </summary>
    public int GetPreSelectResourceItem() => -1;
    public void ClearPreSelectResourceItem() { }
}
