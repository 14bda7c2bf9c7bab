using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Sorting;

/// <summary>Nothing tells how much room the item takes on the screen.</summary>
public sealed class IsometricSorterException(MapItem mapItem)
    : Exception(
        $"--- Map Item {mapItem.Object.Name} is not correctly created! Check Colliders and Renderers. Be sure nothing is wrong! ---")
{
    public MapItem MapItem { get; } = mapItem;
}
