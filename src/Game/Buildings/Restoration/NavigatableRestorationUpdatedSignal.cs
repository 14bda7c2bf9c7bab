using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>A building that one can walk across when it is whole has changed.</summary>
public sealed record NavigatableRestorationUpdatedSignal(MapItemDefinition MapItemDefinition);
