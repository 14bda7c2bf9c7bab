/*
 * Records per map which items the player has cleared or partly paid for, and carries this to and
 * from the save. A partial payment adds to a record found by item id; ClearItem replaces that
 * record with a cleared cell, and RemoveClearedPosition takes both away. Each of these changes
 * ends in Save. The cells and their folding into chunks are left to MapClearDataModel.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

/// <summary>What the player has cleared, wholly or in part, on every map.</summary>
public sealed class MapClearDataManager : SavedByMap<MapClearDataModel, WispMapClearDictData, WispMapClearData>, IDataResettable
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly EssentialMapItemsManager _essentialMapItemsManager = null!;

    protected override bool IsUseAssetLoader => false;
    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_MAPCLEARDICT;

    public override IReadOnlyList<IService?> GetDependencies() => [.. base.GetDependencies(), _essentialMapItemsManager];

    /// <summary>An empty one where nothing was cleared yet.</summary>
    public MapClearDataModel GetMapClearDataModel(string mapIndex) => GetOrCreateMapModel(mapIndex);

    public bool IsPositionCleared(string mapIndex, Vector2I cell) => GetModel(mapIndex)?.IsCleared(cell) ?? false;

    /// <summary>
    /// Matched by id, not by position or kind, so the things that follow one another on one place
    /// under the same id share a record.
    /// </summary>
    public PartiallyClearedPosition? GetPartiallyClearedData(MapItemDefinition definition) =>
        GetModel(definition.MapIndex)?.PartiallyClearedPositions.Find(item => item.MapItemDefinitionId == definition.Id);

    /// <summary>It is gone, or paid in part, now or earlier. Else whoever went there turned back or couldn't pay.</summary>
    public bool HasDoneSomething(MapItemRemoveProcessEndedSignal signal) =>
        signal.IsCompletelyRemoved || GetPartiallyClearedData(signal.MapItem.Definition) is { SpentEnergy: > 0 };

    /// <summary>The item is off the map.</summary>
    public void ClearItem(MapItemDefinition definition)
    {
        // Throws if the map has no data, before anything has been changed.
        var items = GetMapDataModel(definition.MapIndex).MapItemDefinitionsByMainPosition;
        // The chunk folds only if no item has its main position in it, this cell included. So the
        // item's data must be off the map first; otherwise just the cell is noted. For cell (23,
        // 7) the 10 by 10 cells from (20, 0) are checked.
        GetMapClearDataModel(definition.MapIndex).Clear(definition.Rect.Position, items.ContainsKey);
        RemovePartialRecord(definition);
        Save();
    }

    /// <summary>The cell no longer counts as cleared: an item stands there again.</summary>
    public void RemoveClearedPosition(MapItemDefinition definition)
    {
        // If the chunk was folded, it is split into its 100 cells and this one is taken out, so
        // the other 99 still count as cleared.
        GetMapClearDataModel(definition.MapIndex).Restore(definition.Rect.Position);
        RemovePartialRecord(definition);
        Save();
    }

    /// <param name="definition">The item.</param>
    /// <param name="energy">Paid now.</param>
    /// <param name="partiallyGivenRewards">What this payment has given.</param>
    public void PartiallyRemoveMapItem(MapItemDefinition definition, int energy, List<ExchangeData> partiallyGivenRewards)
    {
        // The first payment makes the record and later ones add to it: 3 energy, then 2, leaves
        // SpentEnergy at 5. Rewards are summed by type and subtype.
        var item = GetPartiallyClearedData(definition) ?? AddPartialRecord(definition);
        item.SpentEnergy += energy;
        item.AddRewards(partiallyGivenRewards);
        Save();
    }

    /// <summary>Its clearing begins anew from here.</summary>
    public void ResetPartiallyClearedData(MapItemDefinition definition, int spentEnergy, int clearCount)
    {
        // Drops the old record first, since a second one with the same id would be hidden behind
        // it in lookups. The rewards given so far are forgotten with it.
        RemoveClearedPosition(definition);
        var item = AddPartialRecord(definition);
        (item.SpentEnergy, item.ClearCount) = (spentEnergy, clearCount);
        // The save inside RemoveClearedPosition came before the new record existed, so another is
        // needed.
        Save();
    }

    /// <summary>Before <see cref="CheckClearData"/>, on a map that was just put together.</summary>
    public void FixClearDataForCrucialMapItems(string mapIndex, UnifiedMapDataModel model) => ClearDataRepair.FixCrucialItems(
        GetMapClearDataModel(mapIndex), model, _essentialMapItemsManager.GetNoLongerEssentialMapItemDefinitionIds(mapIndex));

    public void CheckClearData(string mapIndex, UnifiedMapDataModel model) =>
        ClearDataRepair.RemoveClearedItems(GetMapClearDataModel(mapIndex), model);

    protected override Dictionary<string, WispMapClearData> MapsIn(WispMapClearDictData record) => record.MapClears;
    protected override MapClearDataModel Read(string mapIndex, WispMapClearData saved) => MapClearDataModel.FromWispData(mapIndex, saved);
    protected override WispMapClearData? Write(MapClearDataModel model) => model.IsEmpty ? null : model.ToWispData();

    private UnifiedMapDataModel GetMapDataModel(string mapIndex) =>
        _mapPlacementDataManager.GetMapDataModel(mapIndex) ?? throw new InvalidOperationException($"No data of the map \"{mapIndex}\"");

    /// <summary>
    /// Call it only when the item has no record yet, as it doesn't look for one. Saving is left to
    /// the caller.
    /// </summary>
    private PartiallyClearedPosition AddPartialRecord(MapItemDefinition definition)
    {
        var item = new PartiallyClearedPosition(definition.Id!);
        GetMapClearDataModel(definition.MapIndex).PartiallyClearedPositions.Add(item);
        return item;
    }

    /// <summary>
    /// Does nothing for an item that was never paid in part.
    /// </summary>
    private void RemovePartialRecord(MapItemDefinition definition)
    {
        if (GetPartiallyClearedData(definition) is { } item)
            GetMapClearDataModel(definition.MapIndex).PartiallyClearedPositions.Remove(item);
    }
}
