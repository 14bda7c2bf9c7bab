/*
 * Turns what comes out of the fog into quest progress, with an amount of 1 for each item or cell
 * told of. Begin has to run first: it stores the map index that goes into the parameters, and
 * whether positions are counted, and the later reports reuse both.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>
/// Tells the quests what came out of the fog. Every free cell is told of again and again, so nothing is made where nobody counts it.
/// </summary>
public sealed class RevealReports
{
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;

    private string _mapIndex = "";
    private bool _tellsOfPositions;

    public void Begin(string mapIndex)
    {
        _mapIndex = mapIndex;
        // Asked once per Begin instead of once per cell, so a position task that starts later is
        // noticed only at the next Begin.
        _tellsOfPositions = _taskNotifyService.IsAnybodyCounting(TaskType.RevealPosition);
    }

    public void Item(MapItemDefinition definition)
    {
        var parameters = NewParameters();
        parameters.AddParam(TaskParameterConstants.MAP_ITEM_TYPE, definition.ItemType.ToString());
        parameters.AddParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE, definition.ItemSubType);
        _taskNotifyService.NotifyProgress(TaskType.RevealMapItem, parameters, 1, QuestNotifyStrategy.Adding);
    }

    public void ItemWithCells(MapItemDefinition definition)
    {
        // The item is told of even if nobody counts positions; only its cells depend on that.
        Item(definition);
        foreach (var cell in definition.Rect) Position(cell);
    }

    public void Position(Vector2I cell)
    {
        if (!_tellsOfPositions) return;
        var parameters = NewParameters();
        parameters.AddParam(TaskParameterConstants.X, cell.X);
        parameters.AddParam(TaskParameterConstants.Y, cell.Y);
        _taskNotifyService.NotifyProgress(TaskType.RevealPosition, parameters, 1, QuestNotifyStrategy.Adding);
    }

    private KeyValueParameters NewParameters() => KeyValueParameters.Of((TaskParameterConstants.MAP_INDEX, _mapIndex));
}
