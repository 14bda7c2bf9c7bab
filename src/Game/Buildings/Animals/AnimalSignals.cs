using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals;

public sealed record AnimalPurchasedSignal(MapItemDefinition MapItemDefinition, AnimalSlotModel SlotModel);

/// <summary>It was fed.</summary>
public sealed record AnimalProductionStartedSignal(MapItemDefinition MapItemDefinition, AnimalSlotModel SlotModel);

public sealed record AnimalProductionReadySignal(
    MapItemDefinition MapItemDefinition, AnimalSlotModel SlotModel, bool IsGemCompleted, bool IsFertilizzerCompleted);

public sealed record AnimalProductionClaimedSignal(MapItemDefinition MapItemDefinition, AnimalSlotModel SlotModel);

/// <summary>It has given all it had.</summary>
public sealed record AnimalDepletedSignal(MapItemDefinition MapItemDefinition, AnimalSlotModel SlotModel);

/// <summary>The call over a house has come, changed or gone.</summary>
public sealed record AnimalCollectUIRefreshSignal;

/// <summary>It has left, and its place is free.</summary>
public sealed record AnimalExpirationClaimedSignal(MapItemDefinition MapItemDefinition, AnimalSlotModel SlotModel);
