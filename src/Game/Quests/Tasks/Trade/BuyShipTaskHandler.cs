using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>Buy a ship for a port. Whoever has them all has done it.</summary>
public sealed class BuyShipTaskHandler : BuildingDeedTaskHandler, IItemRestorationRequiredTaskHandler
{
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    public override TaskType TaskType => TaskType.BuyShip;
    protected override MapItemType Building => MapItemType.CargoPortBuilding;
    protected override IEnumerable<IService> Needs => [.. base.Needs, _cargoPortManager, _mapPlacementDataManager];

    public override int GetTrueProgress(QuestTaskModel task)
    {
        var port = task.TaskInfo.TargetsOn(_mapPlacementDataManager.GetMapDataModel(task.TaskInfo.MapIndex())).FirstOrDefault();

        // A port that nobody has seen yet has no berths, and so no ships.
        var berths = _cargoPortManager.GetSlotModels(port);
        return berths.Count > 0 && berths.All(berth => berth.IsVehiclePurchased) ? task.TaskInfo.Target : task.Progress;
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.cargoport.buyship";
}
