/*
 * Describes a game in which no decoration exists, is owned or is for sale. Lists come back empty,
 * single lookups come back null, and counts are 0, so the answers agree whichever way a caller
 * asks. Placing, flipping, removing and claiming have no effect. The slot model is the exception
 * among the lookups, as it is made on request.
 */
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>Nobody has anything to put up.</summary>
public sealed class MapDesignerDecorationManager : IdleManager, IDecorationManager
{
    public void ReplaceDecorationItemInSlot(MapItem slotMapItem, string decorationItemDefinitionId) { }
    public void PlaceDecorationItemToSlot(string slotDefinitionId, string decorationItemDefinitionId, bool isFlipped) { }
    public void RemoveDecorationItemToSlot(string slotDefinitionId, string decorationItemDefinitionId) { }
    public void SetFlipped(string slotDefinitionId, bool isFlipped) { }
    public bool CanClaimDecorationItemReward(string decorationItemDefinitionId) => false;
    public void ClaimDecorationItemReward(string decorationItemDefinitionId, int type, Vector3 startPosition) { }
    public bool IsForSaleNow(DecorationItemInfo info) => false;
    public bool BuyDecorationItemWithGem(int type, int price) => false;
    /// <summary>
    /// Empty even when the current map has slots, because the map is not looked at.
    /// </summary>
    public List<MapItem> GetAllDecorationItemSlotsOfCurrentMap() => [];
    public IReadOnlyList<DecorationItemInfo> GetAllDecorationItemInfoList() => [];
    /// <summary>
    /// The type allows null, but an empty list is given for each category, as it is for the models
    /// by category.
    /// </summary>
    public IReadOnlyList<DecorationItemInfo>? GetDecorationItemsInfoListByCategory(DecorationItemCategory category) => [];
    public DecorationItemInfo? GetDecorationItemInfoByType(int type) => null;
    /// <summary>
    /// The return type allows no null, so a new model is made for whatever id comes in, without a
    /// check that such a slot exists.
    /// </summary>
    public DecorationItemSlotModel GetSlotModel(string slotDefinitionId) => new(slotDefinitionId);
    public List<DecorationItemModel> GetAllDecorationItemModels() => [];
    public IReadOnlyList<DecorationItemModel>? GetDecorationItemsModelsByCategory(DecorationItemCategory category) => [];
    public DecorationItemModel? GetDecorationItemModel(string? decorationItemDefinitionId) => null;
    public DecorationItemModel? GetDecorationItemModelByType(int type) => null;
    public DecorationSlotItemBehaviour? GetDecorationSlotItemBehaviour(MapItem? mapItem) => null;
    public bool IsDecorationItemBought(int type) => false;
    public bool IsAnyUnPlacedItemExist(int type) => false;
    public int GetUnPlacedItemCount(int type) => 0;
    public int GetRemainingCooldownTimeOfDecorationItem(string decorationItemDefinitionId) => 0;
}
