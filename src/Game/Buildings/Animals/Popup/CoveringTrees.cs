/*
 * Makes fruit trees transparent and unclickable where they hide the animals of a house, and undoes
 * that later. StepBack remembers the trees it changed, and Return restores just those.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>Fruit trees in front of a house let the player see and reach its animals while its window is open.</summary>
public sealed class CoveringTrees
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    private readonly List<MapItem> _trees = [];

    public void StepBack(MapItem house, IReadOnlyList<AnimalBuildingSlot> animals)
    {
        // Restores the trees of an earlier call first; otherwise they could be listed twice or
        // mixed with those of another house.
        Return();
        // The animals' places on the screen are worked out once, for the camera as it stands now.
        var places = animals.Select(animal => _cameraController.GetCamera().WorldToScreen(animal.GetUIAnchorPosition())).ToList();
        foreach (var tree in _mapLoadManager.GetActiveMap()!.MapItemsController.GetAllMapItems())
            if (tree.Definition.ItemType == MapItemType.TreeFarmBed && DepthOf(tree) < DepthOf(house)
                && places.Exists(place => Covers(tree, place))) _trees.Add(tree);
        foreach (var tree in _trees)
        {
            tree.SetTransparentView();
            tree.DisableColliders();
        }
    }

    public void Return()
    {
        // Trees removed in the meantime are skipped. As the list is emptied afterwards, a second
        // call does nothing.
        foreach (var tree in _trees.Where(tree => tree.IsValidObj()))
        {
            tree.SetNormalView();
            tree.EnableColliders();
        }

        _trees.Clear();
    }

    /// <summary>
    /// Compares with the box around each collider on the screen, so a tree may count although its
    /// outline just misses the animal.
    /// </summary>
    private bool Covers(MapItem tree, Vector2 place) =>
        tree.Colliders.Exists(shape => shape.IsAlive() && shape.GetScreenBox(_cameraController.GetCamera()).Contains(place));

    /// <summary>The nearer it stands, the less.</summary>
    private static float DepthOf(MapItem item) => item.GetRectCenterWorldPosition().X + item.GetRectCenterWorldPosition().Z;
}
