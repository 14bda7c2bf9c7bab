using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Encounters;

/// <summary>Beasts and other trouble in the way, which take more than one attempt.</summary>
public interface IEncounterManager : IService
{
    bool IsEncounterCompleted(MapItemDefinition mapItemDefinition);

    /// <summary>Ends it without a fight, for a task that ends by itself.</summary>
    void AutoCompleteEncounter(string mapIndex, MapItemDefinition mapItemDefinition);

    /// <summary>Forgets how far the player got with it.</summary>
    void RemoveEncounterData(MapItemDefinition mapItemDefinition);

    /// <summary>Empty for an encounter that nobody knows.</summary>
    string GetStoryQuestTaskTranslationKey(string encounterType);

    /// <summary>What the player does there.</summary>
    PlayerActionType GetPlayerActionType(string encounterType);
}
