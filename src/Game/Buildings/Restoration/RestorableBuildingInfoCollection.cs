/*
 * Holds the rows for map items of the kind RestorableBuilding. The base class gets them through
 * Infos, which hands over the RestorableBuildings list, and its lookup InfosByType is offered
 * again as RestorableBuildingInfosByType.
 */
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Buildings that do nothing but get restored.</summary>
[BuildingTable(RESTORABLE_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.RestorableBuilding, SearchPlace = 1)]
public sealed class RestorableBuildingInfoCollection : InfoTable<RestorableBuildingInfo>
{
    public const string RESTORABLE_BUILDING_INFO_COLLECTION_PATH = "RestorableBuildings";

    public List<RestorableBuildingInfo> RestorableBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, RestorableBuildingInfo> RestorableBuildingInfosByType => InfosByType;
    protected override List<RestorableBuildingInfo> Infos => RestorableBuildings;
}
