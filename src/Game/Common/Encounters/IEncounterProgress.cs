using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Encounters;

/// <summary>How far the player is with the animals and others in the way.</summary>
public interface IEncounterProgress : IService
{
    bool IsEncounterCompleted(MapItemDefinition mapItemDefinition);

    /// <summary>Such goods are among its rewards.</summary>
    bool Gives(string encounterType, int goods);

    /// <summary>Ends it without play: a task ends by itself, or the encounter must make way.</summary>
    void AutoCompleteEncounter(string mapIndex, MapItemDefinition mapItemDefinition);

    /// <summary>Forgets how far the player got with it.</summary>
    void RemoveEncounterData(MapItemDefinition mapItemDefinition);
}
