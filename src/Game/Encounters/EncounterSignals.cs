using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Encounters;

/// <summary>The player has done enough there.</summary>
/// <param name="MapItemDefinition">The encounter.</param>
/// <param name="IsRemoved">It leaves the map.</param>
public sealed record EncounterCompletedSignal(MapItemDefinition MapItemDefinition, bool IsRemoved);
