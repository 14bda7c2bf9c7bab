using System.Collections;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>Lets items appear as the fog opens: shapes become pale, pale ones become clear, and hidden ones are made.</summary>
public sealed class ItemUncovering
{
    /// <summary>So many cells are done between two looks at the clock.</summary>
    private const int CellsBetweenLooks = 32;

    /// <summary>New items in one frame. With more of them, the next collection of garbage would halt the game for too long.</summary>
    private const int ItemsAtOnce = 8;
    private const int ItemsOfLand = 20;

    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly RevealReports _reports = null!;

    private readonly List<(MapItem Item, bool IsClear)> _itemsToRefresh = [];
    private readonly List<(MapItem Item, bool IsBoundary)> _itemsNewlyCreated = [];

    /// <summary>Everything at once.</summary>
    public void RefreshNow()
    {
        var (model, items) = (Model, Items);
        var clouds = model.CloudsModel!; // built before anything is refreshed
        _reports.Begin(model.MapDefinitionsRawData.Index);
        foreach (var cell in model.MapDefinitionsRawData.MapRect)
        {
            var (isInner, isBoundary) = (clouds.IsHidden(cell), clouds.IsBoundaryPosition(cell));
            if (items.GetMapItemAtCell(cell) is { } item)
            {
                if (isInner || isBoundary) RefreshHidden(item, model);
                else Show(item);
            }
            else if (isInner || IsChangingItemHere(cell, model)) continue;
            else if (FindHidden(cell, model) is { } definition && items.TryCreateMapItem(definition) is { } found)
                Appear(found, isBoundary);
            else _reports.Position(cell);
        }
    }

    /// <summary>Creates what came out of the fog, unseen as yet, and notes what has to change.</summary>
    public IEnumerator Scan(TimeSlice slice)
    {
        var (model, items) = (Model, Items);
        var clouds = model.CloudsModel!; // built before anything is refreshed
        _itemsToRefresh.Clear();
        _itemsNewlyCreated.Clear();
        _reports.Begin(model.MapDefinitionsRawData.Index);
        var (count, next) = (0, ItemsAtOnce);
        foreach (var cell in model.MapDefinitionsRawData.MapRect)
        {
            var (isInner, isBoundary) = (clouds.IsHidden(cell), clouds.IsBoundaryPosition(cell));
            if (items.GetMapItemAtCell(cell) is { } item) _itemsToRefresh.Add((item, !isInner && !isBoundary));
            else if (!isInner && !IsChangingItemHere(cell, model)) CreateOrReport(cell, isBoundary, model);
            var isCrowd = _itemsNewlyCreated.Count >= next;
            if (!isCrowd && (++count % CellsBetweenLooks != 0 || !slice.IsOver)) continue;
            next = _itemsNewlyCreated.Count + ItemsAtOnce;
            yield return null;
            slice.Restart();
        }
    }

    /// <summary>So much has just come out of the fog that it is more than its next edge.</summary>
    public bool HasFoundLand => _itemsNewlyCreated.Count >= ItemsOfLand;

    /// <summary>Shows what the scan has found, together with the fog.</summary>
    public void ShowFound()
    {
        foreach (var (item, isClear) in _itemsToRefresh)
        {
            if (!StillStands(item)) continue;
            if (!isClear) RefreshHidden(item, Model);
            else if (item.ViewState is MapItemViewState.Ghost or MapItemViewState.Foggy)
            {
                _reports.Item(item.Definition);
                Show(item);
            }
        }

        foreach (var (item, isBoundary) in _itemsNewlyCreated)
        {
            if (!item.IsAlive()) continue;
            item.SetRenderersActive(true);
            if (StillStands(item)) FadeIn(item, isBoundary);
        }

        _itemsToRefresh.Clear();
        _itemsNewlyCreated.Clear();
    }

    private MapItemsController Items => _mapLoadManager.GetActiveMap()!.MapItemsController;
    private bool IsHidden(Vector2I cell) => Model.CloudsModel!.IsHidden(cell); // built before anything is refreshed
    private UnifiedMapDataModel Model => _mapPlacementDataManager.GetActiveMapDataModel()!; // only asked while a map is active

    /// <summary>
    /// False: it was cleared while the scan went on. What the story hides stands there all the same, and is seen some day.
    /// </summary>
    private bool StillStands(MapItem item) => item.IsAlive() && Items.Find(item.Definition) == item;

    private static bool ShowsThroughFog(MapItem item, UnifiedMapDataModel model) =>
        model.CellsWith(MetaType.VisibleUnderCloud).Overlaps(item.Definition.Rect);

    private static void FadeIn(MapItem item, bool isBoundary)
    {
        if (isBoundary) item.AnimateZeroToGhostView();
        else item.AnimateZeroToNormalView();
    }

    private static void Show(MapItem item)
    {
        if (item.ViewState == MapItemViewState.Foggy) TurnPale(item);
        if (item.ViewState == MapItemViewState.Ghost) item.AnimateGhostToNormalView();
    }

    private static void TurnPale(MapItem item)
    {
        item.SetGhostView();
        item.EnableColliders();
        item.RefreshSortings(); // it no longer stands above the fog
    }

    private void RefreshHidden(MapItem item, UnifiedMapDataModel model)
    {
        if (item.ViewState != MapItemViewState.Foggy) return;
        if (!ShowsThroughFog(item, model) || !IsHidden(item.Definition.Rect.Position))
        {
            if (HasWalkableSide(item)) TurnPale(item);
            return;
        }

        if (!Items.IsSurroundedByDeepFog(item.Definition.Rect)) TurnPale(item);
    }

    private bool HasWalkableSide(MapItem item) => SidesOf(item).Any(
        cell => !IsHidden(cell) && _navigationManager.IsPositionNavigatable(item.Definition.MapIndex, cell));

    private static RectIntNeighbourIterator SidesOf(MapItem item) => new(item.Definition.Rect, includeDiagonal: false);

    /// <summary>What stands there one after the other takes care of itself.</summary>
    private bool IsChangingItemHere(Vector2I cell, UnifiedMapDataModel model) =>
        model.MultipleStateMapItemDefinitionsByMainPosition.TryGetValue(cell, out var definition)
        && Items.ProcessedMapItemDictionary.TryGetValue(definition.Id!, out var item) && item.IsThere;

    /// <summary>The item whose place has just come out of the fog. One whose cells are taken stays away, as when a map is loaded.</summary>
    private MapItemDefinition? FindHidden(Vector2I cell, UnifiedMapDataModel model) =>
        model.MapItemDefinitionsByMainPosition.TryGetValue(cell, out var definition) && Items.IsNonInnerItemSpawnable(definition)
        && Items.GetMapItemsInsideRect(definition.Rect).Count == 0
            ? definition
            : null;

    private void CreateOrReport(Vector2I cell, bool isBoundary, UnifiedMapDataModel model)
    {
        if (FindHidden(cell, model) is not { } definition || Items.TryCreateMapItem(definition) is not { } item)
        {
            _reports.Position(cell);
            return;
        }

        item.SetRenderersActive(false);
        _itemsNewlyCreated.Add((item, isBoundary));
        _reports.ItemWithCells(definition);
    }

    private void Appear(MapItem item, bool isBoundary)
    {
        FadeIn(item, isBoundary);
        _reports.ItemWithCells(item.Definition);
    }
}
