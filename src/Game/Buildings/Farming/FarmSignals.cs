using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Something was sown.</summary>
public sealed record FarmStartedSignal(MapItemDefinition MapItemDefinition, FarmRecipe Recipe, FarmModel Model);

/// <summary>It is ripe: by itself, or because the player paid gems or gave compost.</summary>
public sealed record FarmCompletedSignal(
    MapItemDefinition MapItemDefinition, FarmRecipe? Recipe, FarmModel Model, bool IsGemCompleted, bool IsFertilizzerCompleted);

/// <summary>It was harvested.</summary>
public sealed record FarmClaimedSignal(MapItemDefinition MapItemDefinition, FarmRecipe Recipe, FarmModel Model);

/// <summary>The bed was emptied of something that brings nothing.</summary>
public sealed record FarmClearedSignal(FarmModel Model);

/// <summary>There is one more bed.</summary>
public sealed record FarmPurchasedSignal(MapItemDefinition MapItemDefinition);
