using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Leads the player somewhere: one guide after the other.</summary>
public interface IGuideManager
{
    void AddCellPositionGuide(Vector2I cellPosition);

    /// <summary>To the first of them. If nobody gets there yet, the others are shown for a moment, too.</summary>
    void AddMultipleCellPositionsGuide(IReadOnlyList<Vector2I> cellPositions);

    /// <param name="mapItemDefinition">It may lie in the fog.</param>
    /// <param name="isWorldPointerEnabled">A pointer stands over the fog.</param>
    /// <param name="isQuestBoundedCheckEnabled">If the story holds it back, the quest is named that must come first.</param>
    void AddMapItemGuide(MapItemDefinition mapItemDefinition, bool isWorldPointerEnabled = true, bool isQuestBoundedCheckEnabled = true);
    void AddMapItemGuide(MapItem mapItem, bool isWorldPointerEnabled = true, bool isQuestBoundedCheckEnabled = true);

    /// <summary>Any of them will do.</summary>
    void AddMultipleMapItemsGuide(IReadOnlyList<MapItemDefinition> mapItemDefinitions);
    void AddAnimalGuide(MapItemDefinition mapItemDefinition, AnimalSlotModel animalSlotModel);
    void AddStoryQuestGuide(int questId);

    /// <summary>To the quest that leads to a task of this type.</summary>
    void AddStoryQuestGuide(string taskType);

    /// <summary>To a quest of the event that is played, unless the player is led there already.</summary>
    void AddEventQuestGuide(int questId);

    /// <summary>To the gift of the event that holds such goods.</summary>
    void AddEventRewardTrackGuide(int resourceItemType);

    /// <param name="mapIndex">Where the journey shall go.</param>
    /// <param name="indicateExpeditionArea">
    /// First the button of the chart is shown; otherwise the chart opens by itself. The way home is always shown at its own button.
    /// </param>
    void AddExpeditionGuide(string mapIndex, bool indicateExpeditionArea);

    void AddClanGuide();

    /// <param name="resourceItemType">What the player wants to win there; -1: nothing in particular.</param>
    void AddMergeGuide(int resourceItemType = -1);

    /// <summary>Ends the guide that runs and forgets those that wait.</summary>
    void ResetGuide();

    /// <summary>The player is being led somewhere.</summary>
    bool IsAnyGuideActive();

    /// <summary>A path or a row of places is being followed, so nobody else shows the player what to clear next.</summary>
    bool IsAnyContinuousGuideActive();
    bool IsQuestGuideActive(int questId);

    /// <summary>The next window shall have these goods chosen.</summary>
    void SetPreSelectResourceItem(int preSelectResourceItem);

    /// <summary>-1: none in particular.</summary>
    int GetPreSelectResourceItem();
    void ClearPreSelectResourceItem();
    void ClearPreSelectMapIndex();
}
