/*
 * Counts claims from one building, whatever was made there. Initialize subscribes to the claim
 * signals of production and farm buildings, and both end in Report, which adds the progress.
 * Readiness is a separate question, put to the production or farm manager: is a finished product
 * waiting whose claim would complete the task?
 */
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>Make anything in a certain building.</summary>
public sealed class CraftInBuildingTaskHandler : BasicTaskHandler, IInitializable
{
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;

    public override TaskType TaskType => TaskType.CraftInBuilding;

    public void Initialize()
    {
        // Workshops and farms announce claims by different signals, so both subscriptions are
        // needed for either kind of building to count.
        _signalBus.Subscribe<ProductionClaimedSignal>(OnProductionClaimed);
        _signalBus.Subscribe<FarmClaimedSignal>(OnFarmClaimed);
    }

    public override void ShowHint(QuestTaskModel task) =>
        TaskHintHelper.ShowMapItem(task.TaskInfo.MapIndex(), task.TaskInfo.ItemType(), task.TaskInfo.SubType());

    /// <summary>Only the last piece can complete it.</summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => task.Progress >= task.TaskInfo.Target - 1
        && _mapItemSearcher.FindMapItem(task.TaskInfo.ItemType(), task.TaskInfo.SubType()).DirectlyInteractableItems.Exists(HasProduct);

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.produce.any";

    /// <summary>
    /// Only asked once a single piece is missing: with a target of 5, progress 4 and one finished
    /// product are enough, while at 3 the search doesn't run. Building types other than these two
    /// are never ready.
    /// </summary>
    private bool HasProduct(MapItemDefinition building) => building.ItemType switch
    {
        MapItemType.ProductionBuilding => _productionManager.IsAnyProductOfBuildingCompleted(building),
        MapItemType.FarmBuilding => _farmManager.IsAnyProductOfBuildingCompleted(building),
        _ => false,
    };

    private void OnProductionClaimed(ProductionClaimedSignal signal) => Report(signal.MapItemDefinition);
    private void OnFarmClaimed(FarmClaimedSignal signal) => Report(signal.MapItemDefinition);

    /// <summary>
    /// One signal adds 1, however much was claimed. The parameters come from the building and not
    /// from the product, since any product will do.
    /// </summary>
    private void Report(MapItemDefinition building) =>
        _taskNotifyService.NotifyProgress(TaskType, ParametersOf(building), 1, QuestNotifyStrategy.Adding);
}
