/*
 * Answers for tree farms without beds, trees or posts, and needs no other manager to do so. The
 * one object it hands out is a new model made from the definition; everything else is null, empty,
 * 0 or a fixed yes or no. Planting, producing and claiming report false or do nothing, so no call
 * changes what a later one returns. The limits, for a bed as for a single item, are described as
 * already at their end.
 */
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>No tree is ever planted.</summary>
public sealed class MapDesignerTreeFarmManager : IdleManager, ITreeFarmManager
{
    public void CheckInitial(MapItemDefinition mapItemDefinition) { }
    /// <summary>
    /// Cannot return null, so a model comes back even for a definition that IsTreeFarmBed denies.
    /// AddTreeFarmModel does not store it, and the next call makes another.
    /// </summary>
    public TreeFarmModel GetTreeFarmModel(MapItemDefinition mapItemDefinition) => new(mapItemDefinition);
    public void AddTreeFarmModel(TreeFarmModel model, string mapIndex) { }
    public bool IsTreeFarmBed(MapItemDefinition mapItemDefinition) => false;
    public RanchItemInfo? GetTree(MapItemDefinition mapItemDefinition) => null;
    /// <summary>
    /// Without a post there is no id to go on with, and the lookups by post id below give null as
    /// well.
    /// </summary>
    public MapItemDefinition? GetPost(MapItemDefinition mapItemDefinition) => null;
    public MapItem? GetTreeFarmPostMapItemById(string postDefinitionId) => null;
    public TreeFarmPostInfo? GetTreeFarmPostInfoByDefId(string postDefinitionId) => null;
    public bool IsTreeReady(int treeType) => false;
    public int GetTotalTreeCountInPost(string mapIndex, string postDefinitionId) => 0;
    public int GetTreeCountAtPost(string mapIndex, string postDefinitionId, int treeType) => 0;
    /// <summary>
    /// The default of a pair of ints is (0, 0), so both numbers can be read without a check.
    /// </summary>
    public (int, int) CountTrees(MapItemDefinition mapItemDefinition, int treeType) => default;
    public int GetTreeFarmBedCount(TreeFarmPostInfo post) => 0;
    public void SetSelectedTreeFarm(MapItem? mapItem, bool isSelected) { }
    public bool PlantTree(MapItemDefinition mapItemDefinition, int treeType) => false;
    public bool StartProduction(MapItemDefinition mapItemDefinition) => false;
    public bool ClaimProduction(MapItemDefinition mapItemDefinition) => false;
    public void ClaimDepleted(MapItemDefinition mapItemDefinition) { }
    public float GetRemainingTime(MapItemDefinition mapItemDefinition) => 0;
    public int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition) => 0;
    /// <summary>
    /// Refuses whatever price was agreed, and nothing is spent here. GetCompleteWithGemAmount gives
    /// 0, so a caller must not take that price for an offer.
    /// </summary>
    public bool CompleteWithGem(MapItemDefinition mapItemDefinition, int? agreedPrice = null) => false;
    public bool UseFertilizer(MapItemDefinition mapItemDefinition) => false;
    public (int, int, int) GetFertilizer() => default;
    public bool IsProductOfTreeFarm(int resourceItemType, string treeBedType) => false;
    public bool CanBear(MapItemDefinition mapItemDefinition, int resourceItemType) => false;
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => false;
    public int GetTreeProductionTime(MapItemDefinition mapItemDefinition, RanchItemInfo tree) => 0;
    /// <summary>
    /// A new empty list each time, so whoever goes through the pivots simply finds no cell.
    /// </summary>
    public List<Vector2I> GetTreeFarmPivotMetas(string mapIndex, string postType) => [];
    public MapItem? GetMapItemAtCell(Vector2I cell) => null;
    public string GetMapItemDefinitionIdForTreeFarmBed(string mapIndex, TreeFarmPostInfo post) => "";
    public int GetCurrentLimit(MapItemDefinition mapItemDefinition) => 0;
    /// <summary>
    /// True although the current limit is 0: it means that no higher step exists, and so the next
    /// limit is null.
    /// </summary>
    public bool IsMaxLimitReached(MapItemDefinition mapItemDefinition) => true;
    public LimitInfo? GetNextAvailableLimitInfo(MapItemDefinition mapItemDefinition) => null;
    public int GetItemCurrentLimit(MapItemDefinition mapItemDefinition, int itemType) => 0;
    /// <summary>
    /// Keeps the same rule for a single item type: limit 0, maximum reached, no next limit.
    /// </summary>
    public bool IsItemMaxLimitReached(MapItemDefinition mapItemDefinition, int itemType) => true;
    public LimitInfo? GetItemNextAvailableLimitInfo(MapItemDefinition mapItemDefinition, int itemType) => null;
}
