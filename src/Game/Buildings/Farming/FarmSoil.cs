using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The cells on which the beds of a post may lie.</summary>
public static class FarmSoil
{
    public static IReadOnlyList<Vector2I> SoilOf(this MetaManager metas, string mapIndex, string farmPostType) =>
        metas.GetAllPositionsWithMeta(mapIndex, MetaType.FarmZone, data => data.FirstOrDefault() == farmPostType);
}
