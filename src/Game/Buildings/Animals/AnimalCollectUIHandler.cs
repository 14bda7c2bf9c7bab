using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>One call over a house as soon as one of its animals has something to give. A tap collects it from all of them.</summary>
public sealed class AnimalCollectUIHandler : BaseProductUIHandler
{
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public override void AddProductUIsOfMapItem(MapItem mapItem)
    {
        if (mapItem.Definition.ItemType != MapItemType.AnimalBuilding) return;
        var places = _animalBuildingManager.GetAnimalBuildingSlots(mapItem) ?? [];
        if (places.FirstOrDefault(slot => slot.GetSlotModel()?.State == AnimalState.ReadyToClaim) is { } ready)
            AddCollectUI(mapItem, ready);
    }

    /// <param name="mapItem">The house.</param>
    /// <param name="ready">Whoever has something to give.</param>
    public void AddCollectUI(MapItem mapItem, AnimalBuildingSlot ready)
    {
        if (_animalBuildingManager.GetRecipeOfSlotModel(mapItem.Definition, ready.GetSlotModel()!) is not { } animal) return;

        var call = GoodsCall.Ready.Create(ProductUIRoot);
        call.Button.Object.Name = $"Collect_{mapItem.Definition.ItemSubType}";
        _inventoryInfoProvider.SetIcon(call.Icon, animal.Product);
        call.Init(ready, () => _itemTaps.Tap(mapItem)); // the house begins with whoever has something to give
        AddProductUI(mapItem, call);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<AnimalProductionReadySignal>(signal => Refresh(signal.MapItemDefinition));
        Listen<AnimalProductionClaimedSignal>(signal => Refresh(signal.MapItemDefinition));
    }

    private void Refresh(MapItemDefinition house)
    {
        RefreshAllProductUIsOfMapItem(house);
        _signalBus.Fire<AnimalCollectUIRefreshSignal>();
    }
}
