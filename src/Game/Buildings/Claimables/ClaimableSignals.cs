using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Claimables;

/// <summary>What is shown over the building has changed.</summary>
public sealed record ClaimableUIUpdatedSignal(MapItemDefinition MapItemDefinition);

/// <summary>It has given something.</summary>
public sealed record ClaimableClaimedSignal(MapItemDefinition MapItemDefinition);

/// <summary>It has rested. None if it isn't on its map any more.</summary>
public sealed record ClaimableTimerFinishedSignal(MapItemDefinition? MapItemDefinition);
public sealed record BoostClaimablePopupClosedSignal(MapItemDefinition MapItemDefinition);
