using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>Tasks about one kind of goods, whose icon stands for them.</summary>
public abstract class GoodsTaskHandler : BasicTaskHandler
{
    [Inject] protected readonly InventoryInfoProvider InventoryInfoProvider = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    protected override IEnumerable<IService> Needs => [.. base.Needs, InventoryInfoProvider];

    /// <summary>The way to the goods depends on what is to be done with them.</summary>
    protected virtual TaskType? HintedDeed => null;

    public override void ShowHint(QuestTaskModel task) =>
        TaskHintHelper.ShowResourceItem(GoodsOf(task), task.OnlyMapIndex, HintedDeed);

    public override void SetThumbnailSprite(Image image, QuestTaskModel task) => InventoryInfoProvider.SetIcon(image, GoodsOf(task));

    /// <summary>Names the goods, too: icons don't tell everybody.</summary>
    protected override string Describe(QuestTaskModel task) =>
        LocalizationManager.GetLocalizedString(GetTitleKey(task), "goods", _goodsNames.Of(GoodsOf(task)));

    protected static int GoodsOf(QuestTaskModel task) =>
        task.TaskInfo.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE);
}
