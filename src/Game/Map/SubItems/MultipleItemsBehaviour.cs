using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.SubItems;

/// <summary>
/// A place on which several things stand one after the other. It is nothing to look at itself: it puts the first of them there,
/// and the next one when that is done. All bear its id, so the save knows by one number how far the player is.
/// </summary>
public sealed class MultipleItemsBehaviour : MapItemBehaviour
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly EssentialMapItemsManager _essentialMapItemsManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;

    private List<MapItemTypeTuple> _kinds = [];
    private MapItemDefinition? _activeSubItemDefinition;
    private MapItem? _activeSubItem;
    private int _activeSubItemIndex;
    private bool _removedDataCompletely;

    public override void Init()
    {
        _kinds = Map.MapDefinitionsRawData.MultipleItemDefinitionById[Root.Id!].SubItemTypeTuples;
        _activeSubItemIndex = Math.Min(_mapClearDataManager.GetPartiallyClearedData(Root)?.ClearCount ?? 0, _kinds.Count - 1);
        (_activeSubItemDefinition, _activeSubItem, _removedDataCompletely) = (null, null, false);
        IsInitialized = true;
    }

    protected override void OnEnable()
    {
        Listen<MapItemCreatedSignal>(OnMapItemCreated);
        Listen<MapItemDataRemovedSignal>(OnMapItemDataRemoved);
        Listen<EssentialMapItemInvalidatedSignal>(OnEssentialMapItemInvalidated);
        Listen<MapItemRemoveProcessEndedSignal>(OnMapItemRemoveEnded);
        Listen<RestorationFinishedSignal>(OnRestorationFinished);
        Listen<MapUnloadingStartedSignal>(PutRootItemBack);
        Begin(); // the story may have hidden the place until now, and whoever is hidden hears nothing
    }

    private MapItemDefinition Root => MapItem.Definition;
    private UnifiedMapDataModel Map => _mapPlacementDataManager.GetMapDataModel(Root.MapIndex)!; // it is the active one
    private MapItemsController Items => _mapLoadManager.GetActiveMap()!.MapItemsController;
    private bool IsFinalSubItem => _activeSubItemIndex == _kinds.Count - 1;

    private void OnMapItemCreated(MapItemCreatedSignal signal)
    {
        if (signal.MapItem == MapItem) Begin();
    }

    private void Begin()
    {
        if (!IsInitialized || _activeSubItemDefinition != null) return;
        RemoveRootItem(removeCompletely: false);
        CreateSubItemData();
        CreateSubItem();
    }

    private void RemoveRootItem(bool removeCompletely)
    {
        Map.RemoveItem(Root);
        Items.RemoveMapItemFromLookupDictionary(Root);
        if (removeCompletely) Map.RemoveMultiStateMapItem(Root);
    }

    /// <summary>The data of the map outlives the visit. Whoever comes back must find the place again, not only what stood there.</summary>
    private void PutRootItemBack()
    {
        if (!IsInitialized || _activeSubItemDefinition == null || _removedDataCompletely
            || _mapPlacementDataManager.GetMapDataModel(Root.MapIndex) is not { } map) return;
        IsInitialized = false;
        map.RemoveItem(Root);
        map.RemoveMultiStateMapItem(Root);
        map.AddItem(Root);
    }

    private void CreateSubItemData()
    {
        var item = Root.Clone();
        (item.ItemType, item.ItemSubType) = (_kinds[_activeSubItemIndex].Type, _kinds[_activeSubItemIndex].Subtype);
        (item.IsDestroyable, item.IsNavigatable) = (true, true);
        _activeSubItemDefinition = item;
        Map.AddItem(item);
        _signalBus.Fire(new MapItemDataAddedSignal(item));
    }

    private void CreateSubItem()
    {
        var definition = _activeSubItemDefinition!;
        _activeSubItem = Items.GetMapItemAtCell(definition.Rect.Position) ?? Items.TryCreateMapItem(definition);
        Items.ProcessedMapItemDictionary[Root.Id!] = MapItem;
        if (_cloudManager.IsBoundaryPosition(definition.Rect.Position)) _activeSubItem?.SetGhostView();
    }

    /// <summary>The next one's data stands there as soon as that of the one before goes; it is seen when the work is done.</summary>
    private void OnMapItemDataRemoved(MapItemDataRemovedSignal signal)
    {
        if (!IsInitialized || _activeSubItemDefinition is not { } removed || signal.MapItemDefinition != removed || _removedDataCompletely)
            return;
        if (removed.ItemType.IsEncounter()) _signalBus.Fire(new SubItemEncounterCompletedSignal(removed, _activeSubItemIndex));
        if (IsFinalSubItem)
        {
            _removedDataCompletely = true;
            RemoveRootItem(removeCompletely: true);
            return;
        }

        _activeSubItemIndex++;
        _mapClearDataManager.ResetPartiallyClearedData(Root, 0, _activeSubItemIndex);
        CreateSubItemData();
    }

    private void OnMapItemRemoveEnded(MapItemRemoveProcessEndedSignal signal)
    {
        if (!IsInitialized || signal.MapItem != _activeSubItem || !signal.IsCompletelyRemoved) return;
        if (!_removedDataCompletely)
        {
            CreateSubItem();
            _mapSortingManager.RefreshSortings();
            return;
        }

        _activeSubItem = null;
        IsInitialized = false;
        Items.ProcessedMapItemDictionary.Remove(Root.Id!);
        MapItem.Object.SetActive(false);
    }

    private void OnRestorationFinished(RestorationFinishedSignal signal)
    {
        if (!IsInitialized || _activeSubItemDefinition is not { } restored || signal.MapItemDefinition != restored) return;
        var (index, replaced) = (_activeSubItemIndex, IsFinalSubItem ? null : _activeSubItem);
        if (replaced != null)
        {
            _mapPlacementDataManager.RemoveMapItem(restored);
            Items.RemoveMapItemFromLookupDictionary(restored);
            replaced.DisposeBehaviours();
            replaced.Object.SetActive(false);
        }

        _signalBus.Fire(new SubItemRestorationFinishedSignal(restored, index)); // before the next one looks how far it is itself
        if (replaced != null) _signalBus.Fire(new MapItemRemoveProcessEndedSignal(replaced, null, IsCompletelyRemoved: true));
    }

    /// <summary>Only with the last of them is the place itself done with.</summary>
    private void OnEssentialMapItemInvalidated(EssentialMapItemInvalidatedSignal signal)
    {
        if (IsInitialized && !_removedDataCompletely && signal.InvalidatedMapItemDefinitionId == _activeSubItemDefinition?.Id)
            _essentialMapItemsManager.MakeEssential(Root.MapIndex, Root.Id!);
    }
}
