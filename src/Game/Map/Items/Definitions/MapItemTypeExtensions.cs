namespace BrindleCove.Game.Map.Items.Definitions;

/// <summary>The groups of item kinds that the rules of the map speak of.</summary>
public static class MapItemTypeExtensions
{
    /// <summary>What players clear, and the chests that they open, but for those that stay for a while only.</summary>
    public static bool IsBasicMapItem(this MapItemType type) => type is
        MapItemType.Tree or MapItemType.Bush or MapItemType.Flower or MapItemType.Rock or MapItemType.Other or MapItemType.Chest
        or MapItemType.SpecialChest or MapItemType.RewardedAdChest or MapItemType.DynamicChest or MapItemType.GeneratorItem
        or MapItemType.Wall or MapItemType.OfferItem or MapItemType.DynamiteMapItem or MapItemType.SelectableRewardItem;

    /// <summary>They stand everywhere, and lie under many a click that was meant for something else.</summary>
    public static bool IsPlantOrRock(this MapItemType type) =>
        type is MapItemType.Tree or MapItemType.Bush or MapItemType.Flower or MapItemType.Rock;

    /// <summary>
    /// Where the hint leads when a quest wants just anything cleared. Whether players clear something tells <see cref="IsBasicMapItem"/>.
    /// </summary>
    public static bool IsClearableMapItem(this MapItemType type) => type is
        MapItemType.Tree or MapItemType.Bush or MapItemType.Flower or MapItemType.Rock or MapItemType.Chest
        or MapItemType.OfferItem or MapItemType.TimerMapItem;

    public static bool IsBuilding(this MapItemType type) =>
        type.IsLevelUpShowBuilding() || type is
            MapItemType.FarmPost or MapItemType.TreeFarmPost or MapItemType.RestorableBuilding or MapItemType.TeaserInfoItem;

    /// <summary>
    /// Somebody may live there. Beds, posts, signposts, bridges and what gives something, such as a well, count as buildings, too.
    /// </summary>
    public static bool IsHouse(this MapItemDefinition item) =>
        item.ItemType.IsBuilding() && !item.IsNavigatable && item.ItemType is not (MapItemType.FarmBuilding or MapItemType.FarmPost
            or MapItemType.TreeFarmBed or MapItemType.TreeFarmPost or MapItemType.TeaserInfoItem or MapItemType.ClaimableBuilding);

    /// <summary>Buildings that the level-up window may present.</summary>
    public static bool IsLevelUpShowBuilding(this MapItemType type) => type is
        MapItemType.GameBuilding or MapItemType.ProductionBuilding or MapItemType.FurnaceBuilding or MapItemType.FarmBuilding
        or MapItemType.TreeFarmBed or MapItemType.AnimalBuilding or MapItemType.SailBuilding or MapItemType.MerchantBuilding
        or MapItemType.CargoPortBuilding or MapItemType.TavernBuilding or MapItemType.ClaimableBuilding or MapItemType.MineBuilding;

    /// <summary>Cleared at the tap, without a character.</summary>
    public static bool IsInstantRemoveItem(this MapItemType type) =>
        type is MapItemType.Chest or MapItemType.DynamicChest or MapItemType.TimerMapItem;

    /// <summary>
    /// Opened, not cleared, and never for energy: most open without anybody who could get tired, and over a special chest nobody would see
    /// that price.
    /// </summary>
    public static bool IsOnlyOpened(this MapItemType type) => type.IsInstantRemoveItem()
        || type is MapItemType.SpecialChest or MapItemType.RewardedAdChest or MapItemType.SelectableRewardItem;

    public static bool IsRespawnIgnoreBasicItem(this MapItemType type) => type is
        MapItemType.Chest or MapItemType.SpecialChest or MapItemType.RewardedAdChest or MapItemType.DynamicChest
        or MapItemType.GeneratorItem or MapItemType.Wall or MapItemType.MultipleItems or MapItemType.OfferItem
        or MapItemType.DynamiteMapItem;

    public static bool IsGameBuilding(this MapItemType type) => type == MapItemType.GameBuilding;
    public static bool IsProductionBuilding(this MapItemType type) => type == MapItemType.ProductionBuilding;
    public static bool IsFurnaceBuilding(this MapItemType type) => type == MapItemType.FurnaceBuilding;
    public static bool IsFarmBuilding(this MapItemType type) => type == MapItemType.FarmBuilding;
    public static bool IsFarmPost(this MapItemType type) => type == MapItemType.FarmPost;
    public static bool IsTreeFarmBed(this MapItemType type) => type == MapItemType.TreeFarmBed;
    public static bool IsTreeFarmPost(this MapItemType type) => type == MapItemType.TreeFarmPost;
    public static bool IsAnimalBuilding(this MapItemType type) => type == MapItemType.AnimalBuilding;
    public static bool IsSailBuilding(this MapItemType type) => type == MapItemType.SailBuilding;
    public static bool IsRestorableBuilding(this MapItemType type) => type == MapItemType.RestorableBuilding;
    public static bool IsMerchantBuilding(this MapItemType type) => type == MapItemType.MerchantBuilding;
    public static bool IsCargoPortBuilding(this MapItemType type) => type == MapItemType.CargoPortBuilding;
    public static bool IsTavernBuilding(this MapItemType type) => type == MapItemType.TavernBuilding;
    public static bool IsClaimableBuilding(this MapItemType type) => type == MapItemType.ClaimableBuilding;
    public static bool IsMineBuilding(this MapItemType type) => type == MapItemType.MineBuilding;
    public static bool IsSpecialChest(this MapItemType type) => type == MapItemType.SpecialChest;
    public static bool IsRewardedChest(this MapItemType type) => type == MapItemType.RewardedAdChest;
    public static bool IsDynamicChest(this MapItemType type) => type == MapItemType.DynamicChest;
    public static bool IsEncounter(this MapItemType type) => type == MapItemType.Encounter;
    public static bool IsDecorationSlot(this MapItemType type) => type == MapItemType.DecorationSlot;

    /// <summary>Beds and decorations are held still to be moved. Holding anything else is only a slow click.</summary>
    public static bool IsHeldInPlace(this MapItemType type) => type.IsFarmBuilding() || type.IsDecorationSlot();
    public static bool IsMultiStateMapItem(this MapItemType type) => type == MapItemType.MultipleItems;
    public static bool IsOfferItem(this MapItemType type) => type == MapItemType.OfferItem;
    public static bool IsDynamiteMapItem(this MapItemType type) => type == MapItemType.DynamiteMapItem;
    public static bool IsTimerMapItem(this MapItemType type) => type == MapItemType.TimerMapItem;
    public static bool IsRemoteAltered(this MapItemType type) => type == MapItemType.RemoteAltered;
    public static bool IsGround(this MapItemType type) => type == MapItemType.Ground;
    public static bool IsTeaserInfoItem(this MapItemType type) => type == MapItemType.TeaserInfoItem;
    public static bool IsSelectableRewardItem(this MapItemType type) => type == MapItemType.SelectableRewardItem;
}
