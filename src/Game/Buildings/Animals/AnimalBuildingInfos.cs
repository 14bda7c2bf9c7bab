/*
 * Extension methods that reach the animal building table through the building info manager. They
 * keep nothing and ask for the table on each call. FindHouseOf searches the houses in list order
 * and returns the first with a recipe for the animal, or null.
 */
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

    /// <summary>Where such animals live; none if nowhere.</summary>
    public static AnimalBuildingInfo? FindHouseOf(this IBuildingInfoManager infos, string animal) =>
        infos.Table<AnimalBuildingInfoCollection>().AnimalBuildings
            .Find(house => house.Recipes.Exists(recipe => recipe.AnimalType == animal));
}
