using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>The ground on which players lay beds, now or later. Nothing else may stand there.</summary>
public static class BedGround
{
    /// <param name="cellsWith">The cells that the designers of the island have marked so.</param>
    public static IEnumerable<Vector2I> Of(Func<MetaType, IEnumerable<Vector2I>> cellsWith) => cellsWith(MetaType.FarmZone)
        .Concat(cellsWith(MetaType.TreeFarmBedPivot).SelectMany(place => TreeFarmPlacement.RectOf(place).ToIEnumerable()));
}
