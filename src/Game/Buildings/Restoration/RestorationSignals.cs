using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Restoration;

/// <param name="MapItemDefinition">The building.</param>
/// <param name="Stage">The number of stages that are done.</param>
/// <param name="IsRestorationFinished">It was the last one.</param>
public sealed record RestorationStageCompletedSignal(MapItemDefinition MapItemDefinition, int Stage, bool IsRestorationFinished);

/// <summary>The building is whole.</summary>
public sealed record RestorationFinishedSignal(MapItemDefinition MapItemDefinition, int Stage);

/// <summary>The building is a ruin again.</summary>
public sealed record RestorationResetSignal(MapItemDefinition MapItemDefinition);

/// <summary>The building looks like its new stage now.</summary>
public sealed record RestorationAnimationFinishedSignal(MapItem MapItem);

// For lessons that follow the player into the window. The present ones wait for its buttons.
public sealed record RestorationPopupShownSignal;

public sealed record RestorationPopupClosedSignal;

/// <summary>A building that one can walk across when it is whole has changed.</summary>
public sealed record NavigatableRestorationUpdatedSignal(MapItemDefinition MapItemDefinition);
