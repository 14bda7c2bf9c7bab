/*
 * Turns one cleared item into progress for several kinds of task, from its exact type and subtype
 * to any item on that map, and then for the ground it covered. It keeps no state and doesn't check
 * for repeats, so a second call for the same item reports everything again.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Tells the quests what was cleared.</summary>
public sealed class ClearingReports
{
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;

    public void NotifyQuests(MapItemDefinition definition)
    {
        var type = definition.ItemType.ToString();
        Notify(TaskType.ClearMapItem, (TaskParameterConstants.MAP_ITEM_TYPE, type),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE, definition.ItemSubType));
        Notify(
            TaskType.ClearMapItemMultiple, (TaskParameterConstants.MAP_INDEX, definition.MapIndex),
            (TaskParameterConstants.MAP_ITEM_TYPE, type),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE, definition.ItemSubType));
        Notify(TaskType.ClearMapItemType, (TaskParameterConstants.MAP_ITEM_TYPE, type));
        Notify(TaskType.ClearAnyMapItem, (TaskParameterConstants.MAP_INDEX, definition.MapIndex));
        // One report per cell, so a task can name any cell of the item: a rectangle of 2 by 3
        // sends six.
        foreach (var cell in definition.Rect)
        {
            Notify(
                TaskType.ClearPosition, (TaskParameterConstants.MAP_INDEX, definition.MapIndex), (TaskParameterConstants.X, cell.X),
                (TaskParameterConstants.Y, cell.Y));
        }
    }

    /// <summary>
    /// Each report adds 1, whatever the item's size or price.
    /// </summary>
    private void Notify(TaskType taskType, params (string Key, object Value)[] about) =>
        _taskNotifyService.NotifyProgress(taskType, KeyValueParameters.Of(about), 1, QuestNotifyStrategy.Adding);
}
