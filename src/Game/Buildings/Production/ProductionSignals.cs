using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production;

public sealed record ProductionStartedSignal(MapItemDefinition MapItemDefinition, ProductionRecipe Recipe, ProductionSlotModel SlotModel);

/// <summary>It can be fetched.</summary>
public sealed record ProductionCompletedSignal(MapItemDefinition MapItemDefinition, ProductionSlotModel SlotModel);

/// <param name="MapItemDefinition">The workshop.</param>
/// <param name="SlotModel">How the place was before it was emptied.</param>
/// <param name="ClaimedExchanges">What the player got.</param>
public sealed record ProductionClaimedSignal(MapItemDefinition MapItemDefinition, ProductionSlotModel SlotModel,
    IReadOnlyList<ExchangeData> ClaimedExchanges);

public sealed record ProductionSlotAddedSignal(MapItemDefinition MapItemDefinition, ProductionSlotModel SlotModel);

/// <summary>What waits in the workshop was planned anew. That may be nothing, or be ready when it would have been before.</summary>
public sealed record ProductionTimersUpdatedSignal(MapItemDefinition MapItemDefinition, ProductionModel ProductionModel);
