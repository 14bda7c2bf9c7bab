using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>What can be done with a tree bed: plant a tree, water it, wait for it or harvest it.</summary>
public sealed class TreeFarmPopup : MapItemPopup
{
    /// <summary>From the bed to the middle of a tool that hangs below it.</summary>
    private const float GapToTool = 128;

    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    private float _rowOfTool;

    public TreeFarmSelectArea TreeSelectArea { get; set; } = null!; // all are set by the template
    public TreeFarmFeedArea TreeFarmFeedArea { get; set; } = null!;
    public MissingGoodsArea FeedBuyArea { get; set; } = null!;
    public TreeFarmProducingArea ProductionInfoArea { get; set; } = null!;
    public TreeFarmCollectArea CollectArea { get; set; } = null!;

    public override void OnClose()
    {
        if (MapItem is not null) _treeFarmManager.SetSelectedTreeFarm(MapItem, false);
        base.OnClose();
        SignalBus.Fire<TreeFarmPopupClosedSignal>();
    }

    protected override void OnStart()
    {
        if (Data is not TreeFarmPopupData { MapItem: var bed } || !bed.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        HangOver(bed);
        _treeFarmManager.CheckInitial(bed.Definition);
        ShowArea();
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<TreeFarmProductionReadySignal>(OnReady);
        _treeFarmManager.SetSelectedTreeFarm(bed, true);
        SignalBus.Fire<TreeFarmPopupShownSignal>();
    }

    protected override bool HangsBelow => _rowOfTool < 0;

    /// <summary>The arrows point at the bed, wherever there is room for the trees and tools.</summary>
    protected override void OnShift()
    {
        foreach (var tool in Tools) tool.PointAt(WayToThing);
        TreeSelectArea.PointArrows();
    }

    private BaseActionArea[] Tools => field ??= [TreeFarmFeedArea, ProductionInfoArea, CollectArea];

    /// <summary>Over the tree, or below its bed if there is no room above.</summary>
    protected override void HangTools()
    {
        if (TreeSelectArea.Object.ActiveSelf) return; // those hang round the bed
        var (middle, above) = (PlaceOf(Middle).Y, TreeFarmPopupTemplates.ToolAbove);
        _rowOfTool = middle + above + (ArcBuilders.ItemSize / 2) <= RoomOnCanvas.YMax ? above : PlaceOf(Foot).Y - middle - GapToTool;
        foreach (var tool in Tools) tool.HangAt(_rowOfTool);
    }

    private void ShowArea()
    {
        var state = _treeFarmManager.GetTreeFarmModel(MapItem.Definition).State;
        TreeSelectArea.Object.SetActive(state == TreeFarmState.Empty);
        TreeFarmFeedArea.Place.Object.SetActive(state == TreeFarmState.Waiting);
        ProductionInfoArea.Place.Object.SetActive(state == TreeFarmState.Producing);
        CollectArea.Place.Object.SetActive(state == TreeFarmState.ReadyToClaim);
        HangTools();
        if (state == TreeFarmState.Empty) TreeSelectArea.Init(MapItem);
        else if (state == TreeFarmState.Waiting) ShowFeed();
        else if (state == TreeFarmState.Producing) ProductionInfoArea.Init(MapItem);
        else CollectArea.Init(MapItem);
        KeepContentInside();
    }

    /// <summary>The bucket says enough by itself; only when it is empty there is something to read.</summary>
    private void ShowFeed()
    {
        TreeFarmFeedArea.Init(MapItem);
        if (_treeFarmManager.GetTree(MapItem.Definition) is { } tree) InitBuyArea(tree.Ingredient);
    }

    private void InitBuyArea(int ingredient)
    {
        var isThere = _inventoryManager.GetValue(ExchangeType.ResourceItem, ingredient) > 0;
        FeedBuyArea.Object.SetActive(!isThere);
        if (isThere) return;
        FeedBuyArea.Init(
            ingredient, TreeFarmTexts.NothingToDrink, LogConstants.TREEFARM_BUY_MISSING_INGREDIENTS, ingredient,
            BankPopupShowSource.TreeFarmGem);
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type == ExchangeType.ResourceItem && !IsClosing && TreeFarmFeedArea.Place.Object.ActiveSelf
            && !TreeFarmFeedArea.DraggableItem.IsDragging) ShowFeed();
    }

    /// <summary>There is something else to do now. Compost may still be under the finger, on its way to the next bed.</summary>
    private void OnReady(TreeFarmProductionReadySignal signal)
    {
        if (signal.MapItemDefinition.Id == MapItem.Definition.Id && !signal.IsFertilizerCompleted) CloseIfOpen();
    }
}

public sealed class TreeFarmPopupData(MapItem mapItem) : PopupData(nameof(TreeFarmPopup))
{
    /// <summary>The bed.</summary>
    public MapItem MapItem => mapItem;
}
