using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Model;

/// <summary>An item was taken off the map's data: cleared by somebody, or gone by itself.</summary>
public sealed record MapItemDataRemovedSignal(MapItemDefinition MapItemDefinition);

/// <summary>
/// An item came to the data of the active map: what stands now on a place with several, one that came back because it is needed, or a bed
/// that the player has laid. What comes back while a map is being loaded isn't told.
/// </summary>
public sealed record MapItemDataAddedSignal(MapItemDefinition MapItemDefinition);

/// <summary>The data of a whole map was dropped.</summary>
public sealed record MapDataRemovedSignal(string MapIndex);
