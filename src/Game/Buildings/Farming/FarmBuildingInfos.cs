/*
 * Shortcuts to the tables of beds and of posts, so that callers needn't name the table types. Each
 * call asks the building info manager for the table anew and keeps nothing.
 */
namespace BrindleCove.Game.Buildings.Farming;

/// <summary>What content says of beds and their posts.</summary>
public static class FarmBuildingInfos
{
    public static bool IsFarmBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<FarmBuildingInfoCollection>().Has(subType);
    public static FarmBuildingInfo GetFarmBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<FarmBuildingInfoCollection>().Get(type);
    public static FarmBuildingInfoCollection GetFarmBuildingInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<FarmBuildingInfoCollection>();
    /// <summary>
    /// Takes the post's own type, not that of its beds. From a bed type, FindFarmPostOf leads to
    /// the post by searching the list for the first match.
    /// </summary>
    public static FarmPostInfo GetFarmPostInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<FarmPostInfoCollection>().Get(type);

    /// <summary>Where beds of this type are bought; none if nowhere.</summary>
    public static FarmPostInfo? FindFarmPostOf(this IBuildingInfoManager infos, string bedType) =>
        infos.Table<FarmPostInfoCollection>().FarmPostInfos.Find(post => post.FarmBuildingType == bedType);
    public static FarmPostInfoCollection GetFarmPostInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<FarmPostInfoCollection>();
}
