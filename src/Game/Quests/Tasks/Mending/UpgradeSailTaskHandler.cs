/*
 * Measures a task by the stage of a ship on the base map. ShipOf picks the first target there, and
 * progress, readiness and automatic completion ask the sail manager about that ship. The hint
 * opens the ship itself while the base map is active, by firing the signal of a successful touch,
 * and otherwise leaves it to TaskHintHelper to lead there.
 */
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Make the ship reach further. It lies at home.</summary>
public sealed class UpgradeSailTaskHandler : BasicTaskHandler, IMapCellHintableTask
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;

    public override TaskType TaskType => TaskType.UpgradeSail;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _mapLoadManager, _mapPlacementDataManager, _sailManager];

    /// <summary>
    /// If no ship is found the stored progress is kept rather than falling to 0.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        ShipOf(task.TaskInfo) is { } ship ? _sailManager.GetStage(ship) : task.Progress;
    public override bool IsTaskReadyToComplete(QuestTaskModel task) =>
        ShipOf(task.TaskInfo) is { } ship && _sailManager.IsReadyToUpgradeStage(ship);
    public override List<MapItemDefinition> GetMapItemDefinitions(QuestTaskModel task) => task.TaskInfo.TargetsOn(Home);

    /// <summary>A new version may ask for less than the ship has by now.</summary>
    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // The stage is only raised: for a target of 2, a ship at stage 1 is set to 2 and one at
        // stage 3 stays as it is.
        if (ShipOf(task) is { } ship && _sailManager.GetStage(ship) < task.Target) _sailManager.HardSetStage(ship, task.Target);
    }

    public override void ShowHint(QuestTaskModel task)
    {
        var (type, subType) = (task.TaskInfo.ItemType(), task.TaskInfo.SubType());
        // This search names no map, so it is made only while the base map is active; on another
        // map the null leads to the fallback below.
        var ship = _mapLoadManager.IsActiveMapBase()
            ? _mapItemSearcher.FindMapItem(type, subType).DirectlyInteractableItems.FirstOrDefault()
            : null;
        // A definition alone can't be touched, so its item on the active map must be found as
        // well. A ship that isn't null implies that the base map is active, on which the use of
        // GetActiveMap without a null check relies.
        if (ship != null && _mapLoadManager.GetActiveMap()!.MapItemsController.Find(ship) is { } item)
            _signalBus.Fire(new MapItemTouchSuccessSignal(item));
        else TaskHintHelper.ShowMapItem(MapTypeHelper.BaseMapIndex, type, subType);
    }

    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) => _hintableCells.Find(task.QuestInfo.MapIndex, task.TaskInfo);

    protected override string GetTitleKey(QuestTaskModel task) => "task.upgrade.sailbuilding";

    /// <summary>
    /// Looked up at each use, so no map data is held here that could go stale.
    /// </summary>
    private UnifiedMapDataModel? Home => _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex);
    private MapItemDefinition? ShipOf(TaskInfo task) => task.TargetsOn(Home).FirstOrDefault();
}
