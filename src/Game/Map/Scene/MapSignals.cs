using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Scene;

/// <summary>The first word of a map that is being loaded. Its services may not be ready yet.</summary>
public sealed record MapLoadingStartedSignal(string LoadingMapIndex);

/// <summary>All services that the map needs are ready; its data comes next.</summary>
public sealed record MapLoadStartedSignal(string MapIndex);

/// <summary>The items that stand on the map are settled. If it isn't known yet where one can walk there, that is found out now.</summary>
public sealed record MapRecalculateNavGroupsSignal(string MapIndex);

public sealed record MapItemsCreatedSignal(string LoadedMapIndex);
public sealed record MapLoadingCompletedSignal(string LoadedMapIndex);
public sealed record MapUnloadingStartedSignal(string UnloadingMapIndex);

/// <summary>An item has appeared on the active map.</summary>
public sealed record MapItemCreatedSignal(MapItem MapItem);

/// <summary>Asks the animated behaviours of an item to play an animation.</summary>
public sealed record MapItemAnimationChangedSignal(MapItemDefinition MapItemDefinition, string AnimationName, bool IsLoop);

/// <summary>All renderers of the map stand in their new order.</summary>
public sealed record MapItemSortingsRefreshedSignal;

/// <summary>The staff wants other limits of the zoom; x is the nearest view, y the farthest.</summary>
public sealed record CheatMapZoomSignal(Vector2 BaseZoomValues, Vector2 ExpZoomValues);
