/*
 * Turns changes in the stored amount of an item into progress reports for quest tasks.
 * StorageTaskHandler subscribes to the inventory signal in Initialize, lets only resource items
 * through and hands the old and new amounts to OnGoodsChanged, where each subclass decides what to
 * pass to Report. The collecting handler reports gains, which are added up, while the having
 * handler reports the new total, which replaces the stored progress.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>Tasks that follow what comes into the storage.</summary>
public abstract class StorageTaskHandler : GoodsTaskHandler, IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;

    public void Initialize() => _signalBus.Subscribe<InventoryUpdatedSignal>(OnInventoryUpdated);

    protected abstract void OnGoodsChanged(int goods, int before, int now);

    protected void Report(int goods, int amount, QuestNotifyStrategy strategy)
    {
        var parameters = KeyValueParameters.Of((TaskParameterConstants.RESOURCE_ITEM_TYPE, goods));
        _taskNotifyService.NotifyProgress(TaskType, parameters, amount, strategy);
    }

    /// <summary>Coins and gems have numbers of their own, which mean other things.</summary>
    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type == ExchangeType.ResourceItem) OnGoodsChanged(signal.SubType, signal.Old, signal.Current);
    }
}

/// <summary>Get more of something, wherever it comes from.</summary>
public sealed class CollectResourceItemTaskHandler : StorageTaskHandler, IMapCellHintableTask
{
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;

    public override TaskType TaskType => TaskType.CollectResourceItem;

    /// <summary>
    /// Asks the four building managers in turn and stops at the first with the product finished;
    /// what already lies in the storage plays no part.
    /// </summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => _productionManager.IsProductCompletedInAnyBuilding(GoodsOf(task))
        || _farmManager.IsProductCompletedInAnyBuilding(GoodsOf(task))
        || _animalBuildingManager.IsProductCompletedInAnyBuilding(GoodsOf(task))
        || _treeFarmManager.IsProductCompletedInAnyBuilding(GoodsOf(task));

    /// <summary>
    /// Searches the quest's own map and takes the first guidable source, as they come sorted for
    /// the viewpoint; null if there is none.
    /// </summary>
    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) =>
        _resourceItemSearcher.FindAllMapItemsInMap(task.QuestInfo.MapIndex, GoodsOf(task)).GetGuidableDefinitions(_hintableCells.Viewpoint)
            .FirstOrDefault()
            is { } source ? new(source.MapIndex, source.Rect.Position) : null;

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.collect";

    protected override void OnGoodsChanged(int goods, int before, int now)
    {
        // Using goods up must not undo what was collected, so only a rise counts: from 5 to 8
        // reports 3, from 8 to 5 reports nothing.
        if (now > before) Report(goods, now - before, QuestNotifyStrategy.Adding);
    }
}

/// <summary>Have so much of something in the storage, or where the next quest puts it.</summary>
public sealed class HaveResourceItemTaskHandler : StorageTaskHandler
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GoodsAhead _goodsAhead = null!;

    public override TaskType TaskType => TaskType.HaveResourceItem;

    /// <summary>
    /// GetTrueProgress depends on the inventory and on the goods ahead, so the services of both
    /// join the inherited ones.
    /// </summary>
    protected override IEnumerable<IService> Needs => [.. base.Needs, _inventoryManager, .. _goodsAhead.Needs];

    /// <summary>
    /// Goes through CountFor, so that progress read from the storage includes the goods ahead just
    /// as reported progress does.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        CountFor(task, _inventoryManager.GetValue(ExchangeType.ResourceItem, GoodsOf(task)));

    /// <summary>
    /// QuestCounter passes each reported amount through here before storing it: 4 in the storage
    /// and 2 ahead make a progress of 6.
    /// </summary>
    public override int CountFor(QuestTaskModel task, int amount) => amount + _goodsAhead.Count(task);

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.have";
    /// <summary>
    /// A fall is reported too, so progress can drop again when goods are used.
    /// </summary>
    protected override void OnGoodsChanged(int goods, int before, int now) => Report(goods, now, QuestNotifyStrategy.Changing);
}
