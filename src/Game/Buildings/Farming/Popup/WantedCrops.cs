using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Detail;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>Proposes seeds: whoever has just harvested may not know by heart what somebody waits for.</summary>
public sealed class WantedCrops
{
    [Inject] private readonly QuestGoods _questGoods = null!;
    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    /// <summary>What the story lacks, or else the customers of the market. None: there is enough for all.</summary>
    /// <param name="crops">What can be sown, the likeliest first.</param>
    public int? Find(IReadOnlyList<int> crops)
    {
        foreach (var crop in crops)
            if (_questGoods.IsLacking(crop)) return crop;
        foreach (var crop in crops)
            if (IsOrdered(crop)) return crop;
        return null;
    }

    private bool IsOrdered(int crop)
    {
        if (_merchantManager.GetDefaultMapItemDefinition() is not { Id: { } market }
            || _merchantManager.GetMerchantModel(MapTypeHelper.BaseMapIndex, market) is not { } merchant) return false;
        var ordered = _merchantManager.GetSeenOrders(merchant).SelectMany(order => order.Requirements)
            .Where(part => part.Type == ExchangeType.ResourceItem && part.SubType == crop).Sum(part => part.Value);
        return ordered > _inventoryManager.GetValue(ExchangeType.ResourceItem, crop);
    }
}
