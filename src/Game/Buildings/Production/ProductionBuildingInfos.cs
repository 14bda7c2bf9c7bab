/*
 * Extension methods that let callers ask the building info tables about workshops by subtype; the
 * manager tests a saved type with IsProductionBuilding before it reads that type's upgrade steps
 * for the repair.
 */
namespace BrindleCove.Game.Buildings.Production;

/// <summary>What content says of workshops.</summary>
public static class ProductionBuildingInfos
{
    public static bool IsProductionBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<ProductionBuildingInfoCollection>().Has(subType);
    public static ProductionBuildingInfo GetProductionBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<ProductionBuildingInfoCollection>().Get(type);
    public static ProductionBuildingInfoCollection GetProductionBuildingInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<ProductionBuildingInfoCollection>();
}
