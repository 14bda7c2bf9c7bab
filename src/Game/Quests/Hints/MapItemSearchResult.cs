using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>What was found on one map, by how easily the player gets there. Each item stands in one list.</summary>
public sealed class MapItemSearchResult(string mapIndex)
{
    public string MapIndex { get; } = mapIndex;

    /// <summary>Free of fog: it can be tapped now.</summary>
    public List<MapItemDefinition> DirectlyInteractableItems { get; } = [];

    /// <summary>Clearing for energy leads there.</summary>
    public List<MapItemDefinition> EnergyAccessibleItems { get; } = [];

    /// <summary>Clearing does, but some of it asks for goods.</summary>
    public List<MapItemDefinition> BasicItemAccessibleItems { get; } = [];
    public List<MapItemDefinition> AccessibleItems { get; } = [];
    public List<MapItemDefinition> OtherItems { get; } = [];

    /// <summary>The story holds them back.</summary>
    public List<MapItemDefinition> QuestBoundedItems { get; } = [];

    /// <summary>Where an animal can give it.</summary>
    public MapItemDefinition? AnimalSlotBuildingMapItem { get; set; }

    /// <summary>That animal.</summary>
    public AnimalSlotModel? AnimalSlotModel { get; set; }

    /// <summary>Beds that can grow it.</summary>
    public List<MapItemDefinition> FarmModels { get; } = [];
    public List<MapItemDefinition> TreeFarmModels { get; } = [];

    public bool Found => AnimalSlotBuildingMapItem is not null || Graded.Concat([FarmModels, TreeFarmModels]).Any(items => items.Count > 0);

    /// <summary>The story lets the player have them, and they are out of the fog, or there is a way.</summary>
    public IEnumerable<MapItemDefinition> OpenItems =>
        [.. DirectlyInteractableItems, .. EnergyAccessibleItems, .. BasicItemAccessibleItems, .. AccessibleItems];

    public bool IsOnlyQuestBounded() => QuestBoundedItems.Count > 0 && !OpenItems.Any();

    /// <summary>Puts an item that the story doesn't hold back into its list.</summary>
    /// <param name="item">The item.</param>
    /// <param name="map">Where it stands.</param>
    /// <param name="navigation">Knows the ways.</param>
    /// <param name="isInReach">False: it only counts if it is free or if energy leads there.</param>
    internal void Add(MapItemDefinition item, UnifiedMapDataModel map, INavigationManager navigation, bool isInReach = true)
    {
        var items = map.CloudsModel?.IsClearPosition(item.Rect.Position) == true ? DirectlyInteractableItems
            : Touches(NavigationGroupType.EnergyAccessible) ? EnergyAccessibleItems
            : !isInReach ? null
            : Touches(NavigationGroupType.BasicItemAccessible) ? BasicItemAccessibleItems
            : Touches(NavigationGroupType.Accessible) ? AccessibleItems : OtherItems;
        items?.Add(item);

        bool Touches(NavigationGroupType group) => navigation.IsCellReachable(MapIndex, item.Rect, group, allowDirtiedMap: false);
    }

    /// <summary>In the order in which a guide should offer them. Each list is sorted when it is reached.</summary>
    public IEnumerable<MapItemDefinition> GetGuidableDefinitions(Vector3 closestPositionForSorting)
    {
        List<MapItemDefinition>[] beds = [FarmModels, TreeFarmModels];
        var bedsFirst = DirectlyInteractableItems.FirstOrDefault()?.ItemType is MapItemType.FarmPost or MapItemType.TreeFarmPost;
        foreach (var items in bedsFirst ? beds.Concat(Graded) : Graded.Concat(beds))
        {
            SortMapItemDefinitions(items, closestPositionForSorting);
            foreach (var item in items) yield return item;
        }
    }

    /// <summary>The most useful kind first, then the nearest.</summary>
    public static void SortMapItemDefinitions(List<MapItemDefinition> definitions, Vector3 closestPosition) =>
        definitions.Sort((a, b) => GetItemTypePriority(b.ItemType) - GetItemTypePriority(a.ItemType) is not 0 and var byKind
            ? byKind
            : Distance(a, closestPosition).CompareTo(Distance(b, closestPosition)));

    public static int GetItemTypePriority(MapItemType type) => type switch
    {
        MapItemType.Tree or MapItemType.Bush or MapItemType.Flower or MapItemType.Rock or MapItemType.Other or MapItemType.Chest
            or MapItemType.GeneratorItem => 1000,
        MapItemType.ProductionBuilding => 990,
        MapItemType.FurnaceBuilding => 980,
        MapItemType.FarmBuilding => 970,
        MapItemType.FarmPost => 960,
        MapItemType.TreeFarmPost => 950,
        MapItemType.TreeFarmBed => 940,
        MapItemType.AnimalBuilding => 930,
        MapItemType.RestorableBuilding => 920,
        MapItemType.MerchantBuilding => 910,
        MapItemType.CargoPortBuilding => 900,
        MapItemType.ClaimableBuilding => 890,
        MapItemType.Encounter => 880,
        MapItemType.TavernBuilding => 870,
        _ => 0,
    };

    private List<MapItemDefinition>[] Graded =>
        [DirectlyInteractableItems, EnergyAccessibleItems, BasicItemAccessibleItems, AccessibleItems, QuestBoundedItems, OtherItems];

    private static float Distance(MapItemDefinition definition, Vector3 position) =>
        Vector3.Distance(definition.GetRectCenterWorldPosition(), position);
}
