using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Decorations;

/// <summary>
/// What the player owns to adorn the islands with. How many they have of a type stands in the inventory; here is known where they
/// stand and what they still give. Any decoration may stand on any slot.
/// </summary>
public interface IDecorationManager : INeededForPlay
{
    /// <summary>Puts a decoration on a slot; what stood there goes back into storage.</summary>
    void ReplaceDecorationItemInSlot(MapItem slotMapItem, string decorationItemDefinitionId);

    /// <summary>The same. Refused, with a line in the log, if the slot was never looked at or all copies are placed.</summary>
    void PlaceDecorationItemToSlot(string slotDefinitionId, string decorationItemDefinitionId, bool isFlipped);

    /// <summary>Back into storage. A running cooldown waits there.</summary>
    void RemoveDecorationItemToSlot(string slotDefinitionId, string decorationItemDefinitionId);

    /// <summary>Only notes whether what stands there is mirrored. Whoever mirrors it calls this.</summary>
    void SetFlipped(string slotDefinitionId, bool isFlipped);

    /// <summary>To be asked of one that is placed.</summary>
    bool CanClaimDecorationItemReward(string decorationItemDefinitionId);

    /// <param name="decorationItemDefinitionId">What gives.</param>
    /// <param name="type">Its type.</param>
    /// <param name="startPosition">Where on the map the icons start.</param>
    void ClaimDecorationItemReward(string decorationItemDefinitionId, int type, Vector3 startPosition);

    /// <summary>It is for sale, and the player's level is high enough.</summary>
    bool IsForSaleNow(DecorationItemInfo info);

    /// <summary>False, and nothing has changed: it isn't for sale now, or the player has too few gems.</summary>
    /// <param name="type">What they buy.</param>
    /// <param name="price">What they were shown.</param>
    bool BuyDecorationItemWithGem(int type, int price);

    List<MapItem> GetAllDecorationItemSlotsOfCurrentMap();
    IReadOnlyList<DecorationItemInfo> GetAllDecorationItemInfoList();
    IReadOnlyList<DecorationItemInfo>? GetDecorationItemsInfoListByCategory(DecorationItemCategory category);
    DecorationItemInfo? GetDecorationItemInfoByType(int type);

    /// <summary>An empty one if nobody has looked at the slot yet.</summary>
    DecorationItemSlotModel GetSlotModel(string slotDefinitionId);
    List<DecorationItemModel> GetAllDecorationItemModels();
    IReadOnlyList<DecorationItemModel>? GetDecorationItemsModelsByCategory(DecorationItemCategory category);
    DecorationItemModel? GetDecorationItemModel(string? decorationItemDefinitionId);
    DecorationItemModel? GetDecorationItemModelByType(int type);
    DecorationSlotItemBehaviour? GetDecorationSlotItemBehaviour(MapItem? mapItem);

    bool IsDecorationItemBought(int type);

    /// <summary>At least one is in storage.</summary>
    bool IsAnyUnPlacedItemExist(int type);
    int GetUnPlacedItemCount(int type);

    /// <summary>Seconds; 0 if it doesn't rest, or waits in storage with what is left of its rest.</summary>
    int GetRemainingCooldownTimeOfDecorationItem(string decorationItemDefinitionId);
}
