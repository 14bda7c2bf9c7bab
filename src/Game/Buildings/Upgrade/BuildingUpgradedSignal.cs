using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>A building has grown by a stage.</summary>
/// <param name="MapItemDefinition">The building.</param>
/// <param name="CurrentStage">The stage that it has reached.</param>
public sealed record BuildingUpgradedSignal(MapItemDefinition MapItemDefinition, int CurrentStage)
{
    public string? MapItemDefinitionId => MapItemDefinition.Id;
}
