using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Navigation.Reachability;

/// <summary>
/// Sees to it that what the player has begun to use stays within reach. A new version of a map may have put something in the way;
/// that is cleared when the map is loaded, and costs nothing.
/// </summary>
public interface IItemReachabilityManager : IService
{
    /// <summary>Opens a way to a cell of the active map, or says by a signal that there is none.</summary>
    void ClearPathForObjects(Vector2I targetPos);

    /// <summary>It is a thing that can be cleared, won or mended, and the story lets that happen now.</summary>
    bool IsMapItemAvailable(MapItemDefinition mapItemDefinition);
}
