/*
 * Shows a call over a mine for each waiting find and takes it away once that find is claimed.
 * MineCompletedSignal refreshes the calls of a mine, and MineClaimedSignal removes a single one.
 * Tapping a call claims nothing by itself: it fires a signal that MineBuildingItemBehaviour turns
 * into a tap on the mine.
 */
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Mines;

/// <summary>One call over a mine for each find that waits there.</summary>
public sealed class MineCollectUIHandler : BaseProductUIHandler
{
    [Inject] private readonly IMineManager _mineManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public override void AddProductUIsOfMapItem(MapItem mapItem)
    {
        if (mapItem.Definition.ItemType != MapItemType.MineBuilding || _mineManager.GetMineModel(mapItem.Definition) is not { } model)
            return;
        foreach (var find in model.WaitingClaimsRewards) AddCollectUI(mapItem, find);
    }

    /// <summary>
    /// Init gives the call its find as the subject, and by that it is found again.
    /// </summary>
    public GoodsCall? GetCollectUI(MapItem mapItem, MineSlotReward find) => GetProductUI<GoodsCall>(mapItem, call => call.Subject == find);

    public void AddCollectUI(MapItem mapItem, MineSlotReward find)
    {
        var call = GoodsCall.Ready.Create(ProductUIRoot);
        call.Object.Name = $"Find_{find.Order}";
        // A resource item is preferred to other rewards: a find of coins and ore shows the ore.
        // Rewards[0] needs a find that isn't empty, and GenerateMineRewards adds no empty ones.
        _inventoryInfoProvider.SetIcon(call.Icon, find.ResourceItemRewards.FirstOrDefault() ?? find.Rewards[0]);
        call.Init(find, () => _signalBus.Fire(new MineCollectUIButtonClickedSignal()));
        AddProductUI(mapItem, call);
    }

    /// <summary>Those for which there is no room yet stay as they are.</summary>
    public void RemoveCollectUI(MapItem mapItem, MineSlotReward find)
    {
        if (GetCollectUI(mapItem, find) is { } call) TakeProductUI(mapItem, call);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<MineCompletedSignal>(signal => RefreshAllProductUIsOfMapItem(signal.MapItemDefinition));
        Listen<MineClaimedSignal>(signal =>
        {
            // If the mine isn't found among the map items, there is no call to take away.
            if (FindMapItem(signal.MapItemDefinition) is { } mine) RemoveCollectUI(mine, signal.ClaimedSlotReward);
        });
    }
}
