using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>Something was given for the ship, and somebody builds it in.</summary>
public sealed record SailWorkSignal(MapItemDefinition MapItemDefinition);

/// <summary>The ship has a new stage.</summary>
public sealed record SailUpgradeStageCompleteSignal(MapItemDefinition MapItemDefinition);

/// <summary>That was the last one.</summary>
public sealed record SailUpgradeFinishedSignal(MapItemDefinition MapItemDefinition);
