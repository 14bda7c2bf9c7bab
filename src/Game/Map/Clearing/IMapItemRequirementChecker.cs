using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Whether the player has what it takes to clear an item.</summary>
public interface IMapItemRequirementChecker
{
    bool HasRequirement(MapItemDefinition mapItemDefinition);
    bool IsRequirementReady(MapItemDefinition mapItemDefinition);
    bool IsEnergyRequirementReady(MapItemDefinition mapItemDefinition);
    bool IsInventoryItemRequirementReady(MapItemDefinition mapItemDefinition);

    /// <summary>Level and story allow it, whatever it costs.</summary>
    bool IsSearchItemRequirementReady(MapItemDefinition mapItemDefinition);
    bool IsLevelRequirementReady(MapItemDefinition mapItemDefinition);
}
