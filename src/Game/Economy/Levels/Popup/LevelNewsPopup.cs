using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// A row of everything that can be had from this level on. What still waits for the story is announced by that. It can be moved with arrows
/// if it is too long.
/// </summary>
public sealed class LevelNews : Component
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly GoodsInReach _goodsInReach = null!;

    // Set by the template.
    public ScrollView UnlockScrollView { get; set; } = null!;
    public Template<LevelUpUnlockedItem> UnlockedItemTemplate { get; set; } = null!;
    public ScrollArrows Arrows { get; set; } = null!;

    /// <summary>The player wants to be led to this building.</summary>
    public Action<MapItemDefinition>? Chosen { get; set; }

    /// <summary>False: the level opens nothing.</summary>
    public bool Show(int level)
    {
        ShowBuildings(level);
        var products = _buildingInfoManager.GetUnlockedRecipes(level);
        foreach (var product in products.Where(product => !IsHeld(product) && _goodsInReach.Contains(product)))
            NewItem().Init(product);
        ShowLimits(level);
        var cards = UnlockScrollView.Content.Children;
        Object.SetActive(cards.Count > 0);
        if (cards.Count > 1)
            foreach (var card in cards) card.Object.Get<LevelUpUnlockedItem>()!.ShareRow();
        Arrows.Refresh();
        return Object.ActiveSelf;
    }

    /// <summary>Quests and chests have brought it before: nobody calls new what lies in the player's storage.</summary>
    private bool IsHeld(int product) => _inventoryManager.GetValue(ExchangeType.ResourceItem, product) > 0;

    private void ShowBuildings(int level)
    {
        foreach (var item in ItemsInReach.Where(item => item.ItemType.IsLevelUpShowBuilding()))
            if (_buildingInfoManager.GetLevelUnlockableBuildingInfo(item.ItemSubType) is { } building && building.UnlockLevel == level)
                NewItem().InitNewBuilding(DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME, item.ItemSubType,
                    building.TranslationKey, () => Chosen?.Invoke(item));
    }

    private IEnumerable<MapItemDefinition> ItemsInReach =>
        _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex) is not { } home ? []
        : home.MapDefinitionsRawData.MapItemDefinitions.Where(item =>
            !_metaManager.IsMapItemInteractionLockedByQuests(item) && home.CloudsModel?.IsClearPosition(item.Rect.Position) == true);

    /// <summary>There is no room in a ruin.</summary>
    private bool HasRoom(MapItemDefinition item) => !_buildingInfoManager.IsRestorableBuilding(item.ItemSubType)
        || _restorationManager.IsAnyRestorationFinished(MapTypeHelper.BaseMapIndex, item.ItemType.ToString(), item.ItemSubType);

    private void ShowLimits(int level)
    {
        var open = ItemsInReach.Where(HasRoom).Select(item => item.ItemSubType).ToHashSet(StringComparer.Ordinal);
        foreach (var collection in _buildingInfoManager.GetLimitableInfoCollections())
        {
            foreach (var info in collection.GetLimitableInfoList())
            {
                var limits = LimitHelper.GetSortedLimits(info.GetLimitInfoList());
                var more = LimitHelper.GetLimit(limits, level, true) - LimitHelper.GetLimit(limits, level - 1, true);
                if (more > 0 && open.Contains(info.GetLimitableType()))
                    NewItem().InitLimitItem(collection.GetLimitThumbnailsBundleName(), info.GetLimitableType(), info.TranslationKey, more);
            }
        }
    }

    private LevelUpUnlockedItem NewItem() => UnlockedItemTemplate.Create(UnlockScrollView.Content);
}
