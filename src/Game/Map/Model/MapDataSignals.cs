using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Model;

/// <summary>An item was cleared off the map's data.</summary>
public sealed record MapItemDataRemovedSignal(MapItemDefinition MapItemDefinition);

/// <summary>An item came to the map's data: the next one of a place with several, or one that has grown again.</summary>
public sealed record MapItemDataAddedSignal(MapItemDefinition MapItemDefinition);

/// <summary>The data of a whole map was dropped.</summary>
public sealed record MapDataRemovedSignal(string MapIndex);
