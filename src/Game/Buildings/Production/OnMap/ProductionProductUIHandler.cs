using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.OnMap;

/// <summary>Goods can be fetched from the map.</summary>
public sealed record ProductionCollectUIAddedSignal(MapItem MapItem, ProductionSlotModel SlotModel);

/// <summary>The player tapped such a call; whether they got the goods is another matter.</summary>
public sealed record ProductionCollectUIPressedSignal;

/// <summary>The calls over workshops: what is ready, the newest at the right, and what is being made.</summary>
public sealed class ProductionProductUIHandler : BaseProductUIHandler
{
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly GoodsFlights _goodsFlights = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public override void AddProductUIsOfMapItem(MapItem mapItem)
    {
        if (mapItem.Definition.ItemType != MapItemType.ProductionBuilding
            || _productionManager.GetProductionModel(mapItem.Definition) is not { } model) return;
        foreach (var slot in _productionManager.GetOrderedSlotsOfState(model, ProductionSlotState.Complete).AsEnumerable().Reverse())
            AddCollectUI(mapItem, slot);
        foreach (var slot in model.SlotsAtWork(_productionManager.GetExtraSlotCount(mapItem.Definition)))
            AddProducingUI(mapItem, slot);
    }

    /// <summary>The call for a place whose goods are ready.</summary>
    public GoodsCall? GetCollectUI(MapItem mapItem, int slotId) =>
        GetProductUI<GoodsCall>(mapItem, call => call.TimeText == null && call.Subject is ProductionSlotModel slot && slot.Id == slotId);

    /// <summary>The call for a place where something is being made.</summary>
    public GoodsCall? GetProducingUI(MapItem mapItem, int slotId) =>
        GetProductUI<GoodsCall>(mapItem, call => call.TimeText != null && call.Subject is ProductionSlotModel slot && slot.Id == slotId);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<ProductionStartedSignal>(signal => RefreshAllProductUIsOfMapItem(signal.MapItemDefinition));
        Listen<ProductionCompletedSignal>(signal => RefreshAllProductUIsOfMapItem(signal.MapItemDefinition));
        Listen<ProductionTimersUpdatedSignal>(signal => RefreshAllProductUIsOfMapItem(signal.MapItemDefinition));
        Listen<ProductionClaimedSignal>(signal =>
        {
            if (FindMapItem(signal.MapItemDefinition) is { } workshop && GetCollectUI(workshop, signal.SlotModel.Id) is { } call)
                TakeProductUI(workshop, call);
        });
    }

    private void AddCollectUI(MapItem mapItem, ProductionSlotModel slot)
    {
        Add(mapItem, slot, GoodsCall.Ready, () => Collect(mapItem, slot));
        _signalBus.Fire(new ProductionCollectUIAddedSignal(mapItem, slot));
    }

    private void AddProducingUI(MapItem mapItem, ProductionSlotModel slot) => Add(
        mapItem, slot, GoodsCall.AtWork, () => Tap(mapItem), () => _productionManager.GetRemainingTime(mapItem.Definition, slot));

    private void Add(MapItem mapItem, ProductionSlotModel slot, Template<GoodsCall> look, Action onClick, Func<float>? remaining = null)
    {
        var call = look.Create(ProductUIRoot);
        call.Object.Name = $"Call_{mapItem.Definition.ItemSubType}_{slot.Id}";
        _inventoryInfoProvider.SetIcon(call.Icon, slot.ResourceItemType);
        call.Init(slot, onClick, remaining);
        AddProductUI(mapItem, call);
    }

    /// <summary>It counts as a tap on the workshop, so that whoever is led there has arrived.</summary>
    private void Tap(MapItem workshop) => _itemTaps.Tap(workshop);

    /// <summary>One click is enough for all that is ready there, as long as there is room: that one first.</summary>
    private void Collect(MapItem mapItem, ProductionSlotModel slot)
    {
        var place = mapItem.GetRectCenterWorldPosition();
        _signalBus.Subscribe<ProductionClaimedSignal>(OnClaimed);
        foreach (var ready in _productionManager.GetSlots(mapItem.Definition).Where(ready => ready.State == ProductionSlotState.Complete)
            .OrderBy(ready => ready != slot).ToList())
            if (!_productionManager.TryClaimClaimableSlot(mapItem.Definition, ready.Id)) break;
        _signalBus.Unsubscribe<ProductionClaimedSignal>(OnClaimed);
        _signalBus.Fire(new ProductionCollectUIPressedSignal());

        void OnClaimed(ProductionClaimedSignal signal) => _goodsFlights.Gain(signal.ClaimedExchanges, place);
    }
}
