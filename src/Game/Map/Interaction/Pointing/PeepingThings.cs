using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Interaction.Pointing;

/// <summary>
/// A chest that peeps out from behind a palm is what one clicks on, also where the leaves hide the rest of it. So is what somebody has
/// asked for. Nobody means the palm there, unless it is asked for itself.
/// </summary>
public sealed class PeepingThings
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ClearableItems _clearableItems = null!;
    [Inject] private readonly ItemsInSight _itemsInSight = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IOpenTasks _openTasks = null!;

    private readonly List<Hit> _hits = [];

    /// <param name="front">Lies under the mouse, or the finger.</param>
    /// <param name="pixels">The place of that.</param>
    /// <returns>What is meant instead. None: the thing in front.</returns>
    public MapItemCollider? Find(MapItem front, Vector2 pixels)
    {
        if (front.Definition.ItemType is not (MapItemType.Tree or MapItemType.Bush) || _openTasks.AskFor(front)) return null;
        _cameraController.GetCamera().HitAll(pixels, _hits);
        return _hits.Select(hit => hit.Collider.Object.Get<MapItemCollider>()).OfType<MapItemCollider>()
            .FirstOrDefault(thing => thing.MapItem != front && IsWorthMore(thing.MapItem) && _itemsInSight.Peeps(thing.MapItem));
    }

    private bool IsWorthMore(MapItem item) =>
        (!item.Definition.ItemType.IsPlantOrRock() || _mapItemInfoManager.GetInfo(item.Definition) is { IsTreasure: true }
            || _openTasks.AskFor(item))
        && _clearableItems.FindInteractable(item.Definition) != null;
}
