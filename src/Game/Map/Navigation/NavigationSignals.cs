using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Navigation;

/// <summary>These areas of the map have to be calculated anew.</summary>
public sealed record NavGroupDirtiedSignal(string MapIndex, NavigationGroupType NavigationGroupType);

/// <summary>An item is gone, and it is known where one can walk since then.</summary>
public sealed record MapItemDataRemovedPostReachableCalculationsSignal(MapItemDefinition MapItemDefinition);
