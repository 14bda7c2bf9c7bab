namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>A building has grown by a stage.</summary>
public sealed record BuildingUpgradedSignal(string MapItemDefinitionId);
