using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Buildings;

/// <summary>
/// What the player can have by now: they have the level, no quest holds it back, and what makes it is no ruin any more and has grown
/// enough.
/// </summary>
public sealed class GoodsInReach
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly RecipeQuests _recipeQuests = null!;
    [Inject] private readonly IGoodsFinder _goodsFinder = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public bool Contains(int goods)
    {
        var maker = _buildingInfoManager.GetBuildingInfoPairOfResourceItem(goods);
        if (maker.MapItemType == nameof(MapItemType.TreeFarmBed)) return HasLevelFor(goods) && IsOrchardOpen;
        if (_buildingInfoManager.GetRecipe(goods) is not { } recipe) return _goodsFinder.LiesInReach(goods);
        return HasLevelFor(goods) && _recipeQuests.AreDone(recipe) && !WaitsForPost(maker)
            && !_buildingInfoManager.IsSuperProductLockedInAnyBuilding(goods) && !IsRuin(maker);
    }

    /// <summary>The same, and where animals give it, the player has one that still does, or so much of it left.</summary>
    public bool CanBeHadNow(int goods, int amount = 1) =>
        Contains(goods) && (CountAnimalsFor(goods) != 0 || _inventoryManager.GetValue(ExchangeType.ResourceItem, goods) >= amount);

    /// <summary>How many of the player's animals give it now. Null if it comes from something else.</summary>
    public int? CountAnimalsFor(int goods) =>
        _buildingInfoManager.GetBuildingInfoPairOfResourceItem(goods).MapItemType == nameof(MapItemType.AnimalBuilding)
            ? _animalBuildingManager.CountAnimalsThatGive(goods)
            : null;

    /// <summary>Nobody has mended one of that kind yet.</summary>
    public bool IsRuin(GoodsMaker maker) => _buildingInfoManager.IsRestorableBuilding(maker.SubType)
        && !_restorationManager.IsAnyRestorationFinished(MapTypeHelper.BaseMapIndex, maker.MapItemType, maker.SubType);

    private bool HasLevelFor(int goods) => _buildingInfoManager.GetUnlockLevelOfResourceItem(goods) <= _levelManager.GetLevel();

    /// <summary>Trees are planted where their post stands.</summary>
    private bool IsOrchardOpen =>
        HomeItems.Any(item => item.ItemType == MapItemType.TreeFarmPost && _metaManager.IsMapItemQuestRequirementSatisfied(item));

    /// <summary>It grows in beds that the story doesn't sell yet.</summary>
    private bool WaitsForPost(GoodsMaker maker) =>
        maker.MapItemType == nameof(MapItemType.FarmBuilding) && _buildingInfoManager.FindFarmPostOf(maker.SubType) is { } post
        && HomeItems.Any(item => item.ItemType == MapItemType.FarmPost && item.ItemSubType == post.Type
            && !_metaManager.IsMapItemQuestRequirementSatisfied(item));

    private IEnumerable<MapItemDefinition> HomeItems =>
        _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex)?.MapItemDefinitionsByDefinitionId.Values.AsEnumerable() ?? [];
}
