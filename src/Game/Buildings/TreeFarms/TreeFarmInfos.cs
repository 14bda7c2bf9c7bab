using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>What content says of tree beds and their posts.</summary>
public static class TreeFarmInfos
{
    public static bool IsTreeFarmBed(this IBuildingInfoManager infos, string subType) =>
        infos.Table<TreeFarmBedInfoCollection>().Has(subType);
    public static TreeFarmBedInfo GetTreeFarmBedInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<TreeFarmBedInfoCollection>().Get(type);
    public static TreeFarmBedInfoCollection GetTreeFarmBedInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<TreeFarmBedInfoCollection>();
    public static bool IsTreeFarmPost(this IBuildingInfoManager infos, string subType) =>
        infos.Table<TreeFarmPostInfoCollection>().Has(subType);
    public static TreeFarmPostInfo GetTreeFarmPostInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<TreeFarmPostInfoCollection>().Get(type);
    public static TreeFarmPostInfoCollection GetTreeFarmPostInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<TreeFarmPostInfoCollection>();

    /// <summary>The tree that bears this, and the bed in which it grows; none for what no tree bears.</summary>
    public static (TreeFarmBedInfo Bed, RanchItemInfo Tree)? FindTreeOf(this IBuildingInfoManager infos, RanchItemManager trees, int goods)
    {
        foreach (var bed in infos.GetTreeFarmBedInfoCollection().TreeFarmBeds)
            foreach (var subType in bed.RanchItemSubTypes)
                if (trees.GetRanchItemInfo(subType) is var tree && tree.Product == goods) return (bed, tree);
        return null;
    }

    /// <summary>What the trees bear that can be planted from this very level on. They have no recipes.</summary>
    public static IEnumerable<int> GetUnlockedFruit(this IBuildingInfoManager infos, RanchItemManager trees, int level) =>
        infos.GetTreeFarmBedInfoCollection().TreeFarmBeds.SelectMany(bed => bed.RanchItemSubTypes).Select(trees.GetRanchItemInfo)
            .Where(tree => tree.UnlockLevel == level).Select(tree => tree.Product);
}
