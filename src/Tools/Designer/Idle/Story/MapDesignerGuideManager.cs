/*
 * Accepts guide requests of many kinds and starts none, so a reset has nothing to clear. The
 * general checks say that no guide is active, yet the check for a single quest says that one is,
 * so neither answer can be derived from the other.
 */
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>Nobody is led anywhere. Of each quest it says that somebody is being led there already.</summary>
public sealed class MapDesignerGuideManager : Component, IGuideManager
{
    public void AddCellPositionGuide(Vector2I cellPosition) { }
    public void AddMultipleCellPositionsGuide(IReadOnlyList<Vector2I> cellPositions) { }
    public void AddMapItemGuide(MapItemDefinition mapItemDefinition, bool isWorldPointerEnabled = true,
        bool isQuestBoundedCheckEnabled = true)
    { }
    public void AddMapItemGuide(MapItem mapItem, bool isWorldPointerEnabled = true, bool isQuestBoundedCheckEnabled = true) { }
    public void AddMultipleMapItemsGuide(IReadOnlyList<MapItemDefinition> mapItemDefinitions) { }
    public void AddAnimalGuide(MapItemDefinition mapItemDefinition, AnimalSlotModel animalSlotModel) { }
    public void AddStoryQuestGuide(int questId) { }
    public void AddStoryQuestGuide(string taskType) { }
    public void AddEventQuestGuide(int questId) { }
    public void AddEventRewardTrackGuide(int resourceItemType) { }
    public void AddExpeditionGuide(string mapIndex, bool indicateExpeditionArea) { }
    public void AddClanGuide() { }
    public void AddMergeGuide(int resourceItemType = -1) { }
    public void ResetGuide() { }
    public bool IsAnyGuideActive() => false;
    public bool IsAnyContinuousGuideActive() => false;
    /// <summary>
    /// True for any id, although the two checks above are false: a caller that starts a guide only
    /// where none is active then leaves the quest alone.
    /// </summary>
    public bool IsQuestGuideActive(int questId) => true;
    /// <summary>
    /// The number is not stored: after setting 7, the getter below still returns 0.
    /// </summary>
    public void SetPreSelectResourceItem(int preSelectResourceItem) { }
    public int GetPreSelectResourceItem() => 0; // no goods bear this number
    public void ClearPreSelectResourceItem() { }
    public void ClearPreSelectMapIndex() { }
}
