using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Gets more of some goods, whatever is in the storage.</summary>
public sealed class AutoPlayCollectResourceItemTaskHandler : AutoPlayTaskHandler
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public override TaskType TaskType => TaskType.CollectResourceItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        if (task.Progress >= info.Target) yield break;
        var goods = info.Goods();
        var needed = _inventoryManager.GetValue(ExchangeType.ResourceItem, goods) + info.Target - task.Progress;
        Hints.ShowResourceItem(goods, task.QuestInfo.MapIndex);
        yield return Wait.Seconds(1);
        yield return Collect(Goods(goods, needed));
    }
}
