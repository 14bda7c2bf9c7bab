/*
 * Gives the player the animals, farm beds, ships and larger buildings or stores that a quest task
 * asks for, by working directly on the managers that hold them. Get is the way in: it looks up the
 * map's model, picks a branch by the task's type and, for things that are counted, passes on only
 * the number still missing. The map needs its data model by then, so QuestJump loads its maps
 * first and calls Get for each task right after the task's handler has completed it. Nothing is
 * remembered here between calls.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>What the story has had the player buy and enlarge. Later quests count on it.</summary>
internal sealed class Belongings
{
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly BuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly IInventoryStageManager _inventoryStageManager = null!;
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    /// <summary>Nothing for most tasks, and only what the player hasn't got yet.</summary>
    public void Get(string mapIndex, QuestTaskModel model)
    {
        // Without a data model nothing is given, not even the stages of inventory and energy,
        // which don't look at the map.
        if (_mapPlacementDataManager.GetMapDataModel(mapIndex) is not { } map) return;
        var task = model.TaskInfo;
        switch (task.Type)
        {
            // The type is text that is compared with the names of the enum's members, so renaming
            // a member stops its branch from matching.
            case nameof(TaskType.BuyAnimal):
                BuyAnimals(map, task, CountMissing(model));
                break;
            case nameof(TaskType.BuyFarm):
                LayBeds(map, task, CountMissing(model));
                break;
            case nameof(TaskType.BuyShip):
                BuyShips(map, task, CountMissing(model));
                break;
            case nameof(TaskType.Upgrade):
                // Target is a stage to reach here, not a number of buildings, and only the first
                // building that fits is enlarged.
                foreach (var building in task.TargetsOn(map).Take(1)) Enlarge(building, task.Target);
                break;
            case nameof(TaskType.InventoryUpgrade):
                // The stage is set in one go and only upwards: at stage 4, a task for stage 3
                // changes nothing.
                if (_inventoryStageManager.CurrentStage < task.Target) _inventoryStageManager.SetStage(task.Target);
                break;
            case nameof(TaskType.EnergyCapacityUpgrade):
                // Energy rises stage by stage. The check for the last stage ends the loop when the
                // task asks for more than there is.
                while (_energyCapacityManager.Stage < task.Target && !_energyCapacityManager.IsMaxStageReached())
                    _energyCapacityManager.UpgradeEnergyCapacity();
                break;
        }
    }

    /// <summary>
    /// Zero or less once the target is reached: target 3 with progress 5 gives -2. The loops then
    /// don't run, and Take yields nothing.
    /// </summary>
    private int CountMissing(QuestTaskModel task) => task.TaskInfo.Target - _taskHandlersManager.GetTrueProgress(task);

    private void BuyAnimals(UnifiedMapDataModel map, TaskInfo task, int count)
    {
        var animal = task.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE);
        foreach (var info in _buildingInfoManager.Table<AnimalBuildingInfoCollection>().AnimalBuildings)
        {
            // The task names an animal, not a building, so the building is found by the recipe for
            // that animal.
            if (info.Recipes.Find(recipe => recipe.AnimalType == animal) is not { } recipe) continue;
            var home = map.MapDefinitionsRawData.MapItemDefinitions.Find(item => item.ItemType.IsAnimalBuilding()
                && item.ItemSubType == info.Type);
            if (home is null) continue;
            _animalBuildingManager.CheckInitial(home);
            // Ends at the count or at a full home, whichever comes first: with 3 missing and room
            // for 2, two animals are added.
            for (var i = 0; i < count && !_animalBuildingManager.IsFull(home); i++) _animalBuildingManager.AddToSlot(home, recipe);
        }
    }

    private void LayBeds(UnifiedMapDataModel map, TaskInfo task, int count)
    {
        var (index, type) = (map.MapDefinitionsRawData.Index, task.SubType());
        if (_buildingInfoManager.FindFarmPostOf(type) is not { } post) return;
        // A set, since IsFree looks up each cell of each bed that is tried.
        var soil = _farmManager.GetFarmZoneMetas(index, post.Type).ToHashSet();
        for (var i = 0; i < count; i++)
        {
            // The search begins anew for each bed and counts on AddPlacement to have marked the
            // cells of the one before. A set promises no order, so sorting by X, then Y, keeps the
            // layout predictable.
            var place = soil.OrderBy(cell => cell.X).ThenBy(cell => cell.Y).Select(cell => FarmPlacement.NewBed(index, post, cell))
                .FirstOrDefault(IsFree);
            if (place is null) return;
            // Only the bed that is kept asks for an id, and it has it before either manager gets
            // to know the bed.
            place.Id = _farmManager.GetMapItemDefinitionIdForFarmBed(index, type);
            _mapPlacementDataManager.AddPlacement(place);
            _farmManager.AddFarmModel(new(place), index);
        }

        bool IsFree(MapItemDefinition bed)
        {
            // One cell off the soil or already taken rules out the whole place, even if the rest
            // of the bed would fit.
            foreach (var cell in bed.Rect)
                if (!soil.Contains(cell) || map.MapItemDefinitionsByRectPositions.ContainsKey(cell)) return false;
            return true;
        }
    }

    private void BuyShips(UnifiedMapDataModel map, TaskInfo task, int count)
    {
        foreach (var port in task.TargetsOn(map).Take(1))
        {
            _cargoPortManager.CheckInitial(port);
            if (_cargoPortManager.GetCargoPortModel(port.MapIndex, port.Id!) is not { } model) return;
            // The list is complete before the first purchase, because buying may change the very
            // states by which the berths are chosen. Fewer berths for sale than ships missing
            // means fewer ships.
            foreach (var berth in model.Slots.Where(berth => berth.State == CargoVehicleState.BuyEnabled).Take(count).ToList())
            {
                // The price is asked for each berth in turn, and its coins go through the exchange
                // before the vehicle is bought.
                var price = new ExchangeData(ExchangeType.Score, ScoreType.Coin, _cargoPortManager.GetCargoVehiclePrice(model, berth));
                _exchangeManagerWrapper.ProcessAtomic(price, LogConstants.CHEAT_APPLY);
                _cargoPortManager.BuyNewVehicle(model, berth);
            }
        }
    }

    /// <summary>Nobody hears of it: windows and prices of the island that is about to go have nothing to do with it.</summary>
    private void Enlarge(MapItemDefinition building, int stage)
    {
        if (_buildingUpgradeManager.GetIUpgradeableBuildingManager(building.ItemType) is not { } owner) return;
        _productionManager.InitializeProductionModel(building); // nobody has used it yet
        // Upgrade does its work inside the condition. From stage 1 with target 5 and a maximum of
        // 3 it runs twice; a refused upgrade ends the loop, which would else never finish.
        while (owner.GetStage(building) < Math.Min(stage, owner.GetMaxStage(building)) && owner.Upgrade(building)) { }
    }
}
