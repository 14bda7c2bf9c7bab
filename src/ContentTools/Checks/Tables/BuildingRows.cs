using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Games;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>The rows of all kinds of buildings, whichever table they stand in.</summary>
internal static class BuildingRows
{
    public static List<BuildingRow> Buildings(this GameContent content) =>
    [
        .. Of(content.Table<AnimalBuildingInfoCollection>("AnimalBuildings").AnimalBuildings, "AnimalBuildings", MapItemType.AnimalBuilding),
        .. Of(content.Table<CargoPortBuildingInfoCollection>("CargoPortBuildings").CargoPortBuildings, "CargoPortBuildings",
            MapItemType.CargoPortBuilding),
        .. Of(content.Table<ClaimableBuildingInfoCollection>("ClaimableBuildings").ClaimableBuildings, "ClaimableBuildings",
            MapItemType.ClaimableBuilding),
        .. Of(content.Table<FarmBuildingInfoCollection>("FarmBuildings").FarmBuildings, "FarmBuildings", MapItemType.FarmBuilding),
        .. Of(content.Table<FarmPostInfoCollection>("FarmPosts").FarmPostInfos, "FarmPosts", MapItemType.FarmPost),
        .. Of(content.Table<FurnaceBuildingInfoCollection>("FurnaceBuildings").FurnaceBuildings, "FurnaceBuildings", MapItemType.FurnaceBuilding),
        .. Of(content.Table<GameBuildingInfoCollection>("GameBuildings").GameBuildingInfos, "GameBuildings", MapItemType.GameBuilding),
        .. Of(content.Table<MerchantBuildingInfoCollection>("MerchantBuildings").MerchantBuildings, "MerchantBuildings",
            MapItemType.MerchantBuilding),
        .. Of(content.Table<MineBuildingInfoCollection>("MineBuildings").MineBuildings, "MineBuildings", MapItemType.MineBuilding),
        .. Of(content.Table<ProductionBuildingInfoCollection>("ProductionBuildings").ProductionBuildings, "ProductionBuildings",
            MapItemType.ProductionBuilding),
        .. Of(content.Table<RestorableBuildingInfoCollection>("RestorableBuildings").RestorableBuildings, "RestorableBuildings",
            MapItemType.RestorableBuilding),
        .. Of(content.Table<SailBuildingInfoCollection>("SailBuildings").SailBuildings, "SailBuildings", MapItemType.SailBuilding),
        .. Of(content.Table<TavernBuildingInfoCollection>("TavernBuildings").TavernBuildingInfos, "TavernBuildings", MapItemType.TavernBuilding),
        .. Of(content.Table<TreeFarmBedInfoCollection>("TreeFarmBeds").TreeFarmBeds, "TreeFarmBeds", MapItemType.TreeFarmBed),
        .. Of(content.Table<TreeFarmPostInfoCollection>("TreeFarmPosts").TreeFarmPostInfos, "TreeFarmPosts", MapItemType.TreeFarmPost),
    ];

    private static IEnumerable<BuildingRow> Of(IEnumerable<LevelUnlockableBuildingInfo> infos, string table, MapItemType kind) =>
        infos.Select(info => new BuildingRow(table, kind, info));
}

internal sealed record BuildingRow(string Table, MapItemType Kind, LevelUnlockableBuildingInfo Info)
{
    public string SubType => Info.Type;
    public IReadOnlyList<RestorationRequirement> Stages => (Info as RestorableBuildingInfo)?.RestorationRequirements ?? [];

    public Mistake Wrong(string cure) => Mistake.InTable(Table, SubType, cure);
}
