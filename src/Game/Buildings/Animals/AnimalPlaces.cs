using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>Finds the animals on the map.</summary>
public sealed class AnimalPlaces
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    /// <summary>Where goods hop out of the animal. Of one that nobody sees: its house.</summary>
    public Vector3 Of(MapItemDefinition building, AnimalSlotModel slot) =>
        Behaviour(building)?.GetSlot(slot.Id)?.GetUIAnchorPosition() ?? building.GetRectCenterWorldPosition();

    private AnimalBuildingItemBehaviour? Behaviour(MapItemDefinition building) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.Find(building)
            ?.GetMapItemBehaviour<AnimalBuildingItemBehaviour>();
}
