/*
 * Runs the flood fill for one navigation group, either inside the call or in slices over several
 * frames. An heir names its group and judges single items; CrossingRule puts that judgement before
 * the fill and remembers it in the two item caches, which the caller passes from one calculator to
 * the next. The fill itself is borrowed from a pool and holds the progress between slices.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>
/// Spreads from the map's pivot over free cells and over those items that its heirs let it cross. Cells that designers closed
/// or keep under fog are never entered.
/// </summary>
public abstract class MainNavigationGroupCalculator : Service, INavigationGroupCalculator
{
    /// <summary>So many cells are done between two looks at the clock.</summary>
    private const int StepsBetweenLooks = 512;

    [Inject] protected readonly MetaManager MetaManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly NavGroupCalculationPools _pools = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [MetaManager];

    public abstract NavigationGroupType GetNavGroup();

    /// <summary>Whether the group spreads across the item.</summary>
    public abstract bool GetMapItemEligibility(UnifiedMapDataModel mapModel, MapItemDefinition mapItemDefinition);

    public void Calculate(
        CellSet navGroupToCalculate, UnifiedMapDataModel mapModel, ItemGroups cachedEligibleItems, ItemGroups cachedUneligibleItems)
    {
        var fill = _pools.GetFill();
        var rule = new CrossingRule(this, mapModel, cachedEligibleItems, cachedUneligibleItems);
        fill.Begin(navGroupToCalculate, mapModel, rule);
        // With int.MaxValue steps the fill runs to its end in this one call.
        fill.Spread(navGroupToCalculate, mapModel.ItemGrid, rule, int.MaxValue);
        _pools.ReleaseFill(fill);
    }

    public async Task CalculateAsync(
        CellSet navGroupToCalculate, UnifiedMapDataModel mapModel, ItemGroups cachedEligibleItems, ItemGroups cachedUneligibleItems,
        CancellationToken cancellationToken)
    {
        var fill = _pools.GetFill();
        try
        {
            var slice = TimeSlice.Start(_userManager, NavGroupCalculationConstants.YIELD_INTERVAL_MULTIPLIER_KEY, "1.0");
            var rule = new CrossingRule(this, mapModel, cachedEligibleItems, cachedUneligibleItems);
            fill.Begin(navGroupToCalculate, mapModel, rule);
            // The body must run at least once: even if Begin found nowhere to go, Spread still
            // adds the pivot. With 1200 cells to visit, the rounds take 512, 512 and 176.
            do
            {
                cancellationToken.ThrowIfCancellationRequested();
                fill.Spread(navGroupToCalculate, mapModel.ItemGrid, rule, StepsBetweenLooks);
                // In a do loop this goes on to the condition, so a finished fill ends without
                // another frame.
                if (!slice.IsOver) continue;
                await Wait.NextFrame;
                slice.Restart();
            }
            while (!fill.IsDone);

            // Cancellation may come during the wait after the last slice. Without this look the
            // run would count as done.
            cancellationToken.ThrowIfCancellationRequested();
        }
        finally
        {
            _pools.ReleaseFill(fill);
        }
    }

    /// <summary>One can walk across it as it is now.</summary>
    protected bool IsCrossable(UnifiedMapDataModel mapModel, MapItemDefinition item, FinishedBuildings finishedBuildings)
    {
        // The entry found by id is judged in place of the item passed in, and whatever the item's
        // type.
        if (mapModel.MultipleStateMapItemDefinitionsByDefinitionId.TryGetValue(item.Id!, out var current))
            return IsEligibleMultipleItem(current, mapModel);
        return item.ItemType switch
        {
            MapItemType.RestorableBuilding => finishedBuildings.IsRestored(item),
            MapItemType.RemoteAltered => finishedBuildings.IsAltered(item),
            MapItemType.MultipleItems => IsEligibleMultipleItem(item, mapModel),
            var type => type.IsGround(),
        };
    }

    /// <summary>The last of the things that stand there one after the other is reached.</summary>
    private bool IsEligibleMultipleItem(MapItemDefinition multipleMapItemDef, UnifiedMapDataModel mapModel)
    {
        if (!multipleMapItemDef.IsNavigatable) return false;
        // No record means that nothing is cleared yet. If FinalSubItemIndex is 2, counts of 0 and
        // 1 block the way and 2 opens it; an id without a definition blocks it too.
        var cleared = _mapClearDataManager.GetPartiallyClearedData(multipleMapItemDef)?.ClearCount ?? 0;
        return mapModel.MapDefinitionsRawData.MultipleItemDefinitionById.TryGetValue(multipleMapItemDef.Id!, out var item)
            && cleared == item.FinalSubItemIndex;
    }
}
