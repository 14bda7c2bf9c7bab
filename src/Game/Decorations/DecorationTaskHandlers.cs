/*
 * Measures, describes and finishes quest tasks about owning or placing one type of decoration. The
 * base class reads the type from the task's parameters, counts copies in the inventory and can
 * give a missing one. Owning is judged by that inventory count, placing by the placed and total
 * counts of DecorationManager's model. Automatic completion uses the same exchange and placing
 * calls as play does, so inventory, model and signals stay in step.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Decorations;

/// <summary>Tasks about one kind of decoration.</summary>
public abstract class DecorationTaskHandler : BasicTaskHandler
{
    [Inject] protected readonly InventoryManager InventoryManager = null!;
    [Inject] protected readonly InventoryInfoProvider InventoryInfoProvider = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    /// <summary>
    /// Derived handlers extend this list rather than replace it, so the inventory services stay in
    /// it.
    /// </summary>
    protected override IEnumerable<IService> Needs => [.. base.Needs, InventoryManager, InventoryInfoProvider];

    protected override string Describe(QuestTaskModel task) =>
        LocalizationManager.GetLocalizedString(GetTitleKey(task), "decoration",
            _goodsNames.Of(new ExchangeData(ExchangeType.DecorationItem, DecorationOf(task.TaskInfo), 1)));

    /// <summary>
    /// The task must carry this parameter; progress, title and icon all depend on it.
    /// </summary>
    protected static int DecorationOf(TaskInfo task) => task.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE);
    protected int CountOf(TaskInfo task) => InventoryManager.GetValue(ExchangeType.DecorationItem, DecorationOf(task));

    protected void GiveIfMissing(TaskInfo task)
    {
        // Gives a single copy, and only at a count of 0, so finishing a task automatically doesn't
        // add to what the player already has.
        if (CountOf(task) < 1)
            _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.DecorationItem, DecorationOf(task), 1),
                LogConstants.QUEST_AUTO_FINISHED);
    }
}

/// <summary>Own a decoration.</summary>
public sealed class HaveDecorationItemTaskHandler : DecorationTaskHandler
{
    public override TaskType TaskType => TaskType.HaveDecorationItem;

    /// <summary>
    /// The plain number owned, wherever the copies are, placed or stored.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) => CountOf(task.TaskInfo);
    public override void AutoCompleteTask(string mapIndex, TaskInfo task) => GiveIfMissing(task);
    public override void SetThumbnailSprite(Image image, QuestTaskModel task) =>
        InventoryInfoProvider.SetDecorationItemIcon(image, DecorationOf(task.TaskInfo));

    public override void ShowHint(QuestTaskModel task)
    {
        var mapIndex = task.QuestInfo.MapIndex;
        // The map index is passed on only for an event map; for other maps the hint gets null.
        TaskHintHelper.ShowDecorationItem(DecorationOf(task.TaskInfo), MapTypeHelper.IsEventMap(mapIndex) ? mapIndex : null);
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.decorationitem.have";
}

/// <summary>Put a decoration on a stand. The task names one, to lead there, but any of them will do.</summary>
public sealed class PlaceDecorationTaskHandler : DecorationTaskHandler
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly IFreeStands _freeStands = null!;

    public override TaskType TaskType => TaskType.PlaceDecoration;
    protected override IEnumerable<IService> Needs => [.. base.Needs, _mapLoadManager, _decorationManager];

    /// <summary>More copies stand on the islands than lie in the storage.</summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        _decorationManager.GetDecorationItemModelByType(DecorationOf(task.TaskInfo)) is { } item
            && item.PlacedCount > item.TotalCount - item.PlacedCount
            ? 1
            : 0;

    /// <summary>
    /// Only the type is compared. The stand in the notification and ignoreMapIndex play no part, so
    /// placing the decoration on another stand counts too.
    /// </summary>
    public override bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex) =>
        notificationParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE) == DecorationOf(task.TaskInfo);

    /// <summary>
    /// Progress is 1 when more than half of the copies stand, otherwise 0. With 3 copies and 2
    /// placed, 2 is more than 1 and gives 1; with 2 copies and 1 placed, 1 isn't more than 1 and
    /// gives 0.
    /// </summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => GetTrueProgress(task) >= task.TaskInfo.Target;
    public override void ShowHint(QuestTaskModel task) =>
        TaskHintHelper.ShowDecorationSlot(task.TaskInfo.Stand(), _freeStands.IsFree);

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // Has to come first: the gift changes the inventory, from which the model looked up next
        // is made.
        GiveIfMissing(task);
        if (_decorationManager.GetDecorationItemModelByType(DecorationOf(task)) is not { } item
            || item.PlacedCount == item.TotalCount) return; // it has its stand
        // Creates the slot if it isn't known yet, since placing refuses unknown slots.
        var slot = _decorationManager.GetSlotModel(task.Stand());
        // Whatever stands there goes back to storage, and the new decoration takes over the slot's
        // mirroring.
        _decorationManager.PlaceDecorationItemToSlot(slot.MapItemDefinitionId, item.DecorationItemDefinitionId, slot.Flipped);
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.decorationitem.place";
}
