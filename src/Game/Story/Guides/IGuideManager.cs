using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Leads the player somewhere: one guide after the other.</summary>
public interface IGuideManager : IService
{
    void AddCellPositionGuide(Vector2I cellPosition);
    void AddMapItemGuide(MapItemDefinition mapItemDefinition, bool isWorldPointerEnabled = true, bool isQuestBoundedCheckEnabled = true);
    void AddStoryQuestGuide(int questId);
    void AddStoryQuestGuide(string taskType);
    void AddEventQuestGuide(int questId);
    void AddExpeditionGuide(string mapIndex, bool indicateExpeditionArea);

    /// <summary>Ends the guide that runs and forgets those that wait.</summary>
    void ResetGuide();
    bool IsAnyContinuousGuideActive();

    /// <summary>-1: none in particular.</summary>
    int GetPreSelectResourceItem();
    void ClearPreSelectResourceItem();
}
