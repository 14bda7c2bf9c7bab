/*
 * Reports no encounter as completed and keeps no encounter data, so completing or removing one has
 * no effect on later answers.
 */
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.StandIns;

/// <summary>Nobody stands in the way.</summary>
public sealed class NoEncounters : StandIn<IEncounterManager>, IEncounterManager
{
    public bool IsEncounterCompleted(MapItemDefinition mapItemDefinition) => false;
    public void AutoCompleteEncounter(string mapIndex, MapItemDefinition mapItemDefinition) { }
    public void RemoveEncounterData(MapItemDefinition mapItemDefinition) { }
    /// <summary>
    /// An empty key, not null, goes with PlayerActionType.None below for any encounter type.
    /// </summary>
    public string GetStoryQuestTaskTranslationKey(string encounterType) => "";
    public PlayerActionType GetPlayerActionType(string encounterType) => PlayerActionType.None;
}
