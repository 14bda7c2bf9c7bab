/*
 * Puts the animals that a buying task asks for into their buildings on a map. Buy passes over
 * other kinds of task and maps without a data model, then finds the right buildings by their
 * recipes.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>The animals that the story has had the player buy. Later quests count on them.</summary>
internal sealed class Livestock
{
    [Inject] private readonly BuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    public void Buy(string mapIndex, TaskInfo task)
    {
        if (task.Type != nameof(TaskType.BuyAnimal) || _mapPlacementDataManager.GetMapDataModel(mapIndex) is not { } map) return;
        var animal = task.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE);
        foreach (var info in _buildingInfoManager.Table<AnimalBuildingInfoCollection>().AnimalBuildings)
        {
            if (info.Recipes.Find(recipe => recipe.AnimalType == animal) is not { } recipe) continue;
            // Takes the first building of that type on the map; a type that doesn't stand there is
            // passed over.
            var home = map.MapDefinitionsRawData.MapItemDefinitions.Find(item => item.ItemType.IsAnimalBuilding() && item.ItemSubType == info.Type);
            if (home is null) continue;
            _animalBuildingManager.CheckInitial(home);
            // Room limits the number: a target of 4 with 3 free slots adds three animals, and a
            // full home gets none.
            for (var i = 0; i < task.Target && !_animalBuildingManager.IsFull(home); i++) _animalBuildingManager.AddToSlot(home, recipe);
        }
    }
}
