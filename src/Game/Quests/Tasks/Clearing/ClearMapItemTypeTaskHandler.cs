/*
 * Supplies the hint, picture and title for tasks that name a type but no sub-type, borrowing title
 * keys and sprite names from ClearMapItemTaskHandler so that both read alike.
 */
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks.Clearing;

/// <summary>Clear things of one sort, such as trees, whichever they are.</summary>
public sealed class ClearMapItemTypeTaskHandler : BasicTaskHandler
{
    public override TaskType TaskType => TaskType.ClearMapItemType;

    /// <summary>
    /// The null stands for the sub-type, which this task leaves open.
    /// </summary>
    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowMapItem(task.TaskInfo.ItemType(), null);

    public override void SetThumbnailSprite(Image image, QuestTaskModel task) =>
        ThumbnailProvider.SetSprite(image, ThumbnailBundle, ClearMapItemTaskHandler.ThumbnailOf(task.TaskInfo.ItemType()));

    protected override string GetTitleKey(QuestTaskModel task) => ClearMapItemTaskHandler.TitleKeyOf(task.TaskInfo.ItemType());
}
