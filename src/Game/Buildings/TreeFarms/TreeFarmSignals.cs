/*
 * Carries news of tree beds over the signal bus, as records that hold data and do nothing
 * themselves. TreeFarmPlacement fires the purchase of a bed last, once the bed is paid for and on
 * the map, and the behaviour of the post listens for it.
 */
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms;

public sealed record TreeFarmTreePurchasedSignal(MapItemDefinition MapItemDefinition, int TreeType);

/// <summary>It was watered.</summary>
public sealed record TreeFarmStartedSignal(MapItemDefinition MapItemDefinition, int TreeType);

/// <summary>
/// Hands over the model itself, whose state can change, so a listener that reads it later may find
/// another state.
/// </summary>
public sealed record TreeFarmProductionReadySignal(
    MapItemDefinition MapItemDefinition, TreeFarmModel TreeFarmModel, bool IsGemCompleted, bool IsFertilizerCompleted);

public sealed record TreeFarmClaimedSignal(MapItemDefinition MapItemDefinition, int TreeType);

/// <summary>It has borne all its fruit.</summary>
public sealed record TreeFarmDepletedSignal(MapItemDefinition MapItemDefinition, int TreeType);

/// <summary>The old tree is gone, and its bed free.</summary>
public sealed record TreeFarmExpirationClaimedSignal(MapItemDefinition MapItemDefinition, int TreeType);
public sealed record TreeFarmBedPurchasedSignal(MapItemDefinition MapItemDefinition);
public sealed record TreeFarmPopupShownSignal;
public sealed record TreeFarmPopupClosedSignal;
public sealed record TreeFarmPostPopupShownSignal(MapItemDefinition MapItemDefinition);
public sealed record TreeFarmPostPopupClosedSignal;
