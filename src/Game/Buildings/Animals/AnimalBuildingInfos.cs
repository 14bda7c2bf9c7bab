namespace BrindleCove.Game.Buildings.Animals;

/// <summary>What content says of animals.</summary>
public static class AnimalBuildingInfos
{
    public static bool IsAnimalBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<AnimalBuildingInfoCollection>().Has(subType);
    public static AnimalBuildingInfo GetAnimalBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<AnimalBuildingInfoCollection>().Get(type);
    public static AnimalBuildingInfoCollection GetAnimalBuildingInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<AnimalBuildingInfoCollection>();
}
