/*
 * Removes a destroyable item within the call, after its costs and gains have been priced and
 * handed to the report. Nothing is ever put in a queue, so the questions about queues and busy
 * characters have fixed answers, and the other ways of removing do nothing.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Designer.Island.Report;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>Clears at once: nobody walks there, nobody pays. What it would cost and give goes into the report.</summary>
public sealed class MapDesignerMapItemRemoveManager : IMapItemRemoveManager
{
    [Inject] private readonly InstantRemoval _removal = null!;
    [Inject] private readonly MapDesignerReportManager _mapDesignerReportManager = null!;
    [Inject] private readonly ClearingPrices _clearingPrices = null!;
    [Inject] private readonly ItemPrices _prices = null!;

    /// <summary>
    /// Both energy figures come straight from the clearing prices; asking for them removes nothing
    /// and reports nothing.
    /// </summary>
    public int GetRequiredEnergy(MapItemDefinition mapItemDefinition) => _clearingPrices.GetRequiredEnergy(mapItemDefinition);
    public int GetRequiredEnergyNonBuffed(MapItemDefinition mapItemDefinition) =>
        _clearingPrices.GetRequiredEnergyNonBuffed(mapItemDefinition);

    public bool TryRemoveMapItem(MapItem mapItem, bool isApplicationQuiting, bool partialRemovable)
    {
        var definition = mapItem.Definition;
        // False means that nothing has happened: the item stays and the report is untouched.
        if (!definition.IsDestroyable) return false;
        var totals = new TotalItemExchanges();
        // Add fills the totals and tells whether the item has prices. Without them only a warning
        // is logged and the removal still goes on, so such an item is missing from the report's
        // sums.
        if (_prices.Add(definition, totals)) _mapDesignerReportManager.AddCleared(totals);
        else LogManager.sendLogWarningEvent($"{definition} has no row in MapItems: it costs and gives nothing");
        _removal.Remove(mapItem);
        return true;
    }

    public void RemoveMapItemWithNoAction(MapItem mapItem) { }
    public void MakeInteractableAllQueuedItems() { }
    public void RemoveMapItemsWithPowerUp(List<MapItem> mapItems) { }
    /// <summary>
    /// Stays true even right after a removal, so whoever waits for the queue to empty can go on at
    /// once.
    /// </summary>
    public bool IsQueueEmpty() => true;
    public bool IsBusy(CharacterController character) => false;
    public bool IsMapItemInQueue(MapItem mapItem) => false;
}
