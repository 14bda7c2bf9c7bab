using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// Finds what can be had from a level on. What still waits for the story, as home itself does at first, is announced by that.
/// </summary>
public sealed class LevelOpenings
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly GoodsInReach _goodsInReach = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;

    /// <summary>Buildings first, then goods, then room for more of something.</summary>
    /// <param name="level">The level.</param>
    /// <param name="leadTo">A click on a building.</param>
    /// <returns>For each of them what fills its row.</returns>
    public IReadOnlyList<Action<LevelUpUnlockedItem>> Find(int level, Action<MapItemDefinition> leadTo) =>
        [.. Find(level, leadTo, FindProducts(level)), .. FindRoomForEnergy(level)];

    /// <summary>
    /// The same as the level comes, without goods that quests and chests have brought before, and without room for more energy: that is
    /// told with its rewards.
    /// </summary>
    public IReadOnlyList<Action<LevelUpUnlockedItem>> FindNews(int level) => Find(level, _ => { }, FindProducts(level).Where(IsNew));

    /// <summary>All of it is read as news from there.</summary>
    private bool IsHomeKnown => _expeditionManager.GetExpeditionState(MapTypeHelper.BaseMapIndex).IsOpen();

    private IReadOnlyList<Action<LevelUpUnlockedItem>> Find(int level, Action<MapItemDefinition> leadTo, IEnumerable<int> products)
    {
        if (!IsHomeKnown) return [];
        return
        [
            .. FindBuildings(level, leadTo),
            .. products.Select<int, Action<LevelUpUnlockedItem>>(product => row => row.Init(product, IsNew(product))),
            .. FindLimits(level),
        ];
    }

    private IEnumerable<Action<LevelUpUnlockedItem>> FindBuildings(int level, Action<MapItemDefinition> leadTo)
    {
        foreach (var item in ItemsInReach.Where(item => item.ItemType.IsLevelUpShowBuilding()))
            if (_buildingInfoManager.GetLevelUnlockableBuildingInfo(item.ItemSubType) is { } building && building.UnlockLevel == level)
                yield return row => row.InitNewBuilding(DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME, item.ItemSubType,
                    building.TranslationKey, isRuin: !_restorationManager.IsWhole(item), () => leadTo(item));
    }

    private IEnumerable<int> FindProducts(int level) => _buildingInfoManager.GetUnlockedRecipes(level)
        .Concat(_buildingInfoManager.GetUnlockedFruit(_ranchItemManager, level)).Where(_goodsInReach.Contains);

    private bool IsNew(int product) => !_inventoryManager.HasEverHeld(ExchangeType.ResourceItem, product);

    /// <summary>
    /// Out of the fog, or beside a way, or always seen, as from the sea: nobody knows how the fog lies at home until the player has been
    /// there.
    /// </summary>
    private IEnumerable<MapItemDefinition> ItemsInReach =>
        _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex) is not { } home ? []
        : home.MapDefinitionsRawData.MapItemDefinitions.Where(item => !_metaManager.IsMapItemInteractionLockedByQuests(item)
            && (home.CloudsModel?.IsClearPosition(item.Rect.Position) == true
                || home.CellsWith(MetaType.AlwaysVisible).Overlaps(item.Rect)
                || _navigationManager.CanReachOnceCalculated(item)));

    private IEnumerable<Action<LevelUpUnlockedItem>> FindRoomForEnergy(int level)
    {
        var more = _experienceManager.GetTotalEnergyIncrease(level) - _experienceManager.GetTotalEnergyIncrease(level - 1);
        if (IsHomeKnown && more > 0) yield return row => row.InitMoreEnergy(more);
    }

    private IEnumerable<Action<LevelUpUnlockedItem>> FindLimits(int level)
    {
        var open = ItemsInReach.Where(_restorationManager.IsWhole).Select(item => (item.ItemType, item.ItemSubType)).ToHashSet();
        foreach (var collection in _buildingInfoManager.GetLimitableInfoCollections())
        {
            var kind = BuildingTableAttribute.KindOf(collection);
            foreach (var limitable in collection.GetLimitableInfoList())
            {
                var limits = LimitHelper.GetSortedLimits(limitable.GetLimitInfoList());
                var more = LimitHelper.GetLimit(limits, level, true) - LimitHelper.GetLimit(limits, level - 1, true);
                if (more > 0 && open.Contains((kind, limitable.GetLimitableType())))
                    yield return row => row.InitLimitItem(
                        collection.GetLimitThumbnailsBundleName(), limitable.GetLimitableType(), limitable.TranslationKey, more);
            }
        }
    }
}
