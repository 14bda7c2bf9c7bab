using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Finds the cell at which a task of a kind of map items points: that of the item that is easiest to get at, and to see.</summary>
public sealed class HintableCells
{
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ItemsInSight _itemsInSight = null!;

    /// <summary>From where the player looks.</summary>
    public Vector3 Viewpoint => _cameraController.CameraPositionController.GetWorldPosition();

    public MapCellHintData? Find(string mapIndex, TaskInfo task) =>
        FindItem(mapIndex, task) is { } item ? new(item.MapIndex, item.Rect.Position) : null;

    /// <inheritdoc cref="MapItemSearcher.FindMended"/>
    public MapCellHintData? FindMended(string mapIndex, TaskInfo task) =>
        _mapItemSearcher.FindMended(mapIndex, task.ItemType(), task.SubType()) is { } item ? new(mapIndex, item.Rect.Position) : null;

    public MapItemDefinition? FindItem(string mapIndex, TaskInfo task)
    {
        var found = _mapItemSearcher.FindAllMapItemsInMap(mapIndex, task.ItemType(), task.SubType());
        var easiest = found.GetGuidableDefinitions(Viewpoint).FirstOrDefault(); // sorts them, too
        return _itemsInSight.Choose(found.DirectlyInteractableItems) ?? easiest;
    }
}
